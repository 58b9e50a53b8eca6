/*
 * Checks how bundles get from the content host to the device and into memory, and how their assets
 * are found, counted and let go. A bundle has to be published before useManifest makes it known,
 * and its request finishes only after that. The AssetManager fixture does both for two small
 * bundles, while BundleRequests leaves it to the tests, as some of them are about the manifest
 * itself. Downloads and most callbacks advance with the frames that the wait functions run.
 */
#include "client/assets/UniversalAssetManager.h"

#include "client/spare/assets/ExternalResources.h"
#include "engine/content/Assets.h"
#include "engine/world/Animator.h"
#include "tests/client/assets/ContentTest.h"

namespace halvard {
namespace {

struct AssetManager : ContentTest {
    std::string answers;  // "Hit+" with an asset, "Hit-" with nothing

    AssetManager() {
        publish("effects", {{"fx/Hit.template", object("Hit")}, {"fx/Miss.template", object("Miss")}});
        publish("sounds", {{"Click.txt", "click"}});
        useManifest();
    }

    // The callback gets the asset name in lower case, so asking for "Hit" adds "hit+" or "hit-".
    // The result is false if the request is refused, in which case no callback follows.
    bool ask(const char* bundle, const char* asset,
             LoadingRequestPriorityLevel priority = LoadingRequestPriorityLevel::MIDDLE) {
        return assets.GetAssetAsync(
            [this](const std::string&, const std::string& name, const std::string&, const Ref<Asset>& found) {
                answers += name + (found ? "+" : "-");
            },
            bundle, asset, {}, priority);
    }
};

TEST_F(AssetManager, HandsOutCountedReferencesInAnyCase) {
    load("effects");
    // The file was published as "fx/Hit.template"; its bare name in any case finds it, and
    // ".prefab" stands for a template.
    auto hit = assets.GetAsset("Effects", "HIT", ".prefab");
    EXPECT_TRUE(cast<Template>(hit));
    EXPECT_EQ(assets.GetAsset("effects", "hit", ".prefab"), hit);
    EXPECT_EQ(assets.GetRefCount("effects", "Hit"), 2);
    EXPECT_TRUE(assets.HasAsset("effects", "Miss"));
    // The folder is not part of the name that this check takes, although GetAsset accepts
    // "fx/Hit".
    EXPECT_FALSE(assets.HasAsset("effects", "fx/Miss"));

    expectLog("Failed to load an asset(effects, none)");
    expectLog("Failed to load Asset(effects, none)");
    EXPECT_FALSE(assets.GetAsset("effects", "None"));
}

TEST_F(AssetManager, TheExtensionTellsAssetsOfOneNameApart) {
    publish("models", {{"Orc.animator", "{}"}, {"Orc.json", "{}"}, {"Orc.template", object("Orc")}});
    useManifest();
    const auto take = [&](const char* name, const char* extension) {
        // Each case starts with nothing cached, or an asset taken before under the same name could
        // hide a wrong choice.
        assets.Destroy();
        load("models");
        return assets.GetAsset("models", name, extension);
    };
    EXPECT_TRUE(cast<Template>(take("Orc.FBX", "")));
    EXPECT_TRUE(cast<Data>(take("Orc", ".json")));
    EXPECT_TRUE(cast<AnimationController>(take("Orc", ".controller")));
    // No file fits this extension, so the answer must be nothing rather than another asset called
    // Orc.
    expectLog("Failed to load");
    EXPECT_FALSE(take("Orc", ".mat"));
}

TEST_F(AssetManager, ABundleComesBackHoweverTheManifestSpellsIt) {
    publish("Weapons", {{"Axe.txt", "axe"}});
    useManifest();
    load("Weapons");
    // Something has to be taken from the bundle, as UnloadAll leaves alone those that nobody has
    // used.
    assets.GetAsset("weapons", "Axe");
    assets.UnloadAll();
    // The request has to bring back a bundle that the manifest spells with a capital, though the
    // asset was last taken under "weapons".
    EXPECT_TRUE(ask("Weapons", "Axe"));
    waitUntil([&] { return !answers.empty(); });
    EXPECT_EQ(answers, "axe+");
}

TEST_F(AssetManager, LoadsWhatIsNamedAndDropsWhatNobodyHolds) {
    load("effects");
    assets.AddAssetPathToLoad("effects/fx/Hit");
    assets.LoadAllAssets("effects");
    // The bundle has two assets, but only the one named beforehand is loaded.
    EXPECT_EQ(assets.GetAllAssets("effects").size(), 1u);
    assets.GetAsset("effects", "fx/Hit");
    // From here on nobody counts as a holder of Hit, while Miss is taken after the reset and must
    // stay.
    assets.ResetRefCount();
    auto held = assets.LoadAsset("effects", "Miss");
    LoopUpdater::Instance->start(assets.UnloadUnusedAssetAsync());
    // The routine lets almost a minute pass before it drops anything: Hit is still cached after 58
    // seconds and gone after 63.
    frames(58, 1);
    EXPECT_TRUE(assets.IsAssetCached("effects", "fx/Hit"));
    frames(5, 1);
    EXPECT_EQ(assets.GetAllAssets("effects"), std::vector{held});
}

TEST_F(AssetManager, ReleasedBundleIsUnloadedAndFetchedAnew) {
    load("effects");
    auto hit = assets.GetAsset("effects", "Hit", ".prefab");
    auto miss = assets.GetAsset("effects", "Miss", ".prefab");
    assets.ReleaseAsset("effects", "None");  // counts for nothing
    assets.ReleaseAsset("effects", "Hit");
    // Hit was taken once but is released twice. The surplus must not be charged to Miss, which
    // keeps the bundle loaded until it is released itself.
    assets.ReleaseAsset("effects", "Hit");
    EXPECT_TRUE(miss);
    assets.ReleaseAsset("effects", "Miss");
    EXPECT_FALSE(miss);
    EXPECT_FALSE(assets.IsAssetBundleLoaded("effects"));
    // Nobody asks for the bundle here: after its unloading it comes back by itself within the next
    // frames.
    waitUntil([&] { return assets.IsAssetBundleLoaded("effects"); });
    EXPECT_TRUE(assets.GetAsset("effects", "Miss", ".prefab"));
}

TEST_F(AssetManager, RequestsWaitForTheirBundleAndLetOthersPass) {
    load("sounds");
    load("effects");
    // Makes the bundle count as used, so that UnloadAll drops it. Nothing is taken from "sounds",
    // which therefore stays loaded.
    assets.GetAsset("effects", "Hit");
    assets.UnloadAll();
    using enum LoadingRequestPriorityLevel;
    EXPECT_TRUE(ask("effects", "Hit", HIGHEST));
    EXPECT_TRUE(ask("effects", "Miss", HIGHEST));
    EXPECT_TRUE(ask("sounds", "Click", LOW));
    EXPECT_EQ(answers, "");
    engine.frame(0.02f);
    // The request with the lowest priority is answered first, because its bundle is there. Those
    // with the highest wait for theirs without holding up the queue.
    EXPECT_EQ(answers, "click+");
    waitUntil([&] { return answers.ends_with("miss+"); });
    EXPECT_EQ(answers, "click+hit+miss+");
    EXPECT_TRUE(ask("effects", "Hit"));  // inside the call
    EXPECT_EQ(answers, "click+hit+miss+hit+");
}

TEST_F(AssetManager, EveryRequestIsAnsweredOnce) {
    publish("lost", {{"Click.txt", "lost"}});
    useManifest();
    assets.InitializeHandler("lost");
    // The manifest still lists the bundle but the host no longer has it, so each try ends in a
    // 404. The number in the log falls to 0 with the last one.
    host.clear();
    EXPECT_TRUE(ask("lost", "Click"));
    expectLog("HTTP status 404(lost, 3)");
    expectLog("HTTP status 404(lost, 0)");
    expectLog("HTTP status 404(lost, ");
    waitUntil([&] { return !answers.empty(); });
    EXPECT_EQ(answers, "click-");

    EXPECT_TRUE(ask("lost", "Click"));
    // Clearing answers the open request with nothing inside the call. Deleting the handler, below,
    // must do so by the next frame at the latest.
    assets.Clear();
    EXPECT_EQ(answers, "click-click-");
    EXPECT_TRUE(ask("lost", "Click"));
    assets.DeleteAssetHandler("lost");
    engine.frame(0.02f);
    EXPECT_EQ(answers, "click-click-click-");

    expectLog("There is no asset handler(lost)");
    // Without a handler the request is refused at once, and the false result takes the place of an
    // answer.
    EXPECT_FALSE(ask("lost", "Click"));
    frames(9);
    EXPECT_EQ(answers, "click-click-click-");
}

TEST_F(AssetManager, UnloadsWhatIsUsedButNotPersistent) {
    publish("ui_atlases", {{"Icons.txt", ""}});
    useManifest();
    for (const char* name : {"effects", "sounds", "ui_atlases"}) load(name);
    assets.SetPersistentHandler("ui_atlases", true);
    auto icons = assets.GetAsset("ui_atlases", "Icons");
    auto click = assets.GetAsset("sounds", "Click");
    // The count of Icons is back at 0, so only the persistent mark keeps it loaded. Click goes
    // although it was never released.
    assets.ReleaseAsset("ui_atlases", "Icons");
    assets.UnloadAll();
    EXPECT_TRUE(icons);
    EXPECT_FALSE(click);
    EXPECT_TRUE(assets.IsAssetBundleLoaded("effects"));  // nobody has taken anything from it
    EXPECT_FALSE(assets.IsAssetBundleLoaded("sounds"));
}

TEST_F(AssetManager, ScenePathsComeOnceEvenWithoutTheBundle) {
    publish("scenes/florin", {{"Maps/Florin_01.scene", object("Ground")}});
    useManifest();
    std::string answers;
    auto ask = [&](const char* bundle, const char* scene) {
        assets.GetScenePath(bundle, scene, [&](const std::string& path) { answers += "<" + path + ">"; });
    };
    ask("scenes/florin", "florin_01");
    waitUntil([&] { return !answers.empty(); });
    // The bundle is loaded by now, so the answer comes inside the call. It has no such scene,
    // which gives an empty path.
    ask("scenes/florin", "Florin_02");
    EXPECT_EQ(answers, "<Maps/Florin_01.scene><>");
    expectLog("The manifest does not list scenes/none");
    // A bundle that the manifest does not list must also lead to one empty answer, or the caller
    // would wait for ever.
    ask("scenes/none", "None");
    frames(9);
    EXPECT_EQ(answers, "<Maps/Florin_01.scene><><>");

    // The path handed out is what the engine loads a scene by; the scene's name is the file name
    // without folder and extension.
    engine.loadScene("Maps/Florin_01.scene");
    engine.frame(0.02f);
    EXPECT_EQ(engine.activeScene().name, "Florin_01");
    EXPECT_TRUE(findObject("Ground"));
}

TEST_F(AssetManager, ListedAssetsAreLoadedAheadOnce) {
    load("effects");
    auto object = SceneObject::create("object");
    auto library = object->add<ExternalResourceLibrary>();
    AssetSetting hit;
    hit.Set("effects", "Hit");
    library->Add(hit);
    // The same asset in another spelling, and the same object added twice below, must still count
    // as one resource.
    library->Add("Effects", "HIT");
    ExternalResourceLoader loader;
    // With nothing to load the progress is complete, not 0.
    EXPECT_EQ(loader.LoadingProgress(), 1);
    loader.Add(object);
    loader.Add(object);
    EXPECT_EQ(loader.TotalResourceCount(), 1);
    EXPECT_EQ(loader.LoadingProgress(), 0);
    loader.LoadExternalResource();
    EXPECT_EQ(loader.LoadingProgress(), 1);
    EXPECT_EQ(assets.GetRefCount("effects", "Hit"), 1);
}

struct BundleRequests : ContentTest {};

TEST_F(BundleRequests, ManifestIsTriedFourTimesAndDoneOnce) {
    // The address ends in a slash here, which must not be doubled in the path that the host is
    // asked for.
    assets.setUri(server.address("/"));
    expectLog("HTTP status 404");
    expectLog("Failed to download AssetBundleManifest(3)");
    expectLog("Failed to download AssetBundleManifest(");
    expectLog("Failed to load AssetBundleManifest.");
    auto operation = assets.RequestToLoadAssetBundleManifest();
    // While a request is running, another one joins it and gets the same operation.
    EXPECT_EQ(assets.RequestToLoadAssetBundleManifest(), operation);
    waitFor(operation);
    EXPECT_TRUE(operation->isHttpError);
    // One first try and three repeats; only then does the operation end with an error.
    EXPECT_EQ(fetched, std::vector<std::string>(4, "/Android/Android"));

    publish("effects", {});
    host["/Android/Android"] = manifest.pack();
    // The failed operation is not handed out again: a new request tries anew and finds the
    // manifest, which the host now has.
    operation = assets.RequestToLoadAssetBundleManifest();
    waitFor(operation);
    EXPECT_EQ(operation->error, "");
    EXPECT_EQ(assets.GetAllAssetBundleNames(), std::vector<std::string>{"effects"});
}

TEST_F(BundleRequests, WaitForTheManifestAndAreJoined) {
    publish("effects", {{"Hit.txt", ""}});
    auto operation = assets.RequestToLoadAssetBundle("effects", true);
    // The first request wants the file only on the device, the second wants it loaded. Their
    // common operation has to satisfy both, so the bundle is loaded in the end.
    EXPECT_EQ(assets.RequestToLoadAssetBundle("effects"), operation);
    frames(9);
    // Without a manifest the request can neither succeed nor fail, so it stays open until one is
    // known.
    EXPECT_FALSE(operation->done());
    useManifest();
    waitFor(operation);
    EXPECT_TRUE(assets.IsAssetBundleLoaded("effects"));
    EXPECT_TRUE(assets.RequestToLoadAssetBundle("effects")->done());

    waitFor(assets.RequestToLoadAssetBundle("effects", true));  // only to the device
    EXPECT_FALSE(assets.IsAssetBundleLoaded("effects"));
    // The bundle's contents can be looked up without loading it, and the file kept on the device
    // makes one download enough for all these requests.
    EXPECT_TRUE(assets.HasAsset("effects", "Hit"));
    EXPECT_EQ(fetched.size(), 1u);
}

TEST_F(BundleRequests, OtherContentIsNeverKept) {
    publish("effects", {{"Hit.txt", "hit"}});
    useManifest();
    const std::string whole = host["/Android/effects"];
    // The right length with another last byte, one byte less, and one byte more.
    const std::pair<std::string, const char*> cases[] = {
        {whole.substr(0, whole.size() - 1) + "p", "does not match its hash"},
        {whole.substr(0, whole.size() - 1), "is too short"},
        {whole + "s", "is too long"},
    };
    for (const auto& [content, problem] : cases) {
        host["/Android/effects"] = content;
        fetched.clear();
        expectLog(problem);
        auto operation = assets.RequestToLoadAssetBundle("effects");
        waitFor(operation);
        EXPECT_TRUE(operation->error.ends_with(problem)) << operation->error;
        // After four failed tries the progress is back at 0 and the folder is empty, so no
        // unfinished file is left behind either.
        EXPECT_EQ(operation->progress(), 0);
        EXPECT_EQ(fetched.size(), 4u);
        EXPECT_TRUE(std::filesystem::is_empty(dataFolder() + "/bundles"));
    }
}

TEST_F(BundleRequests, ThoseOnTheDeviceDoNotCostAFrameEach) {
    for (const char* name : {"effects", "sounds", "weapons"}) publish(name, {{name, name}});
    useManifest();
    waitFor(assets.RequestToLoadAllAssetBundle().back());
    // Drops the bundles from memory but not from the device, so the next loading needs no
    // download.
    assets.Destroy();
    const RoutineHandle loading = LoopUpdater::Instance->start(assets.CoroutineRequestToLoadAllAssetBundle());
    // A single frame has to do for all three bundles. Waiting a frame for each would add up over a
    // long manifest.
    engine.frame(0.02f);
    EXPECT_TRUE(loading.done());
    EXPECT_TRUE(assets.IsAssetBundleLoaded("weapons"));
}

TEST_F(BundleRequests, AllAreLoadedInOrderAndFailuresTold) {
    for (const char* name : {"atlases", "jsontables", "shaders", "gamesettings", "scenes/empty",
                             "scenes/florin", "map/bg_baltmap1"})
        publish(name, {{name, name}});
    // The manifest goes on listing this bundle, so its download fails while the others must still
    // be loaded.
    host.erase("/Android/shaders");
    useManifest();
    expectLog("HTTP status 404(shaders, ");
    std::string loaded, failed;
    const auto tell = [&](const AssetBundleLoadingAsyncOperation& operation) {
        // Failed names are joined without a space, so a failure told twice would show as
        // "shadersshaders".
        operation.error.empty() ? loaded += operation.assetBundleName + " "
                                : failed += operation.assetBundleName;
    };
    const RoutineHandle loading =
        LoopUpdater::Instance->start(assets.CoroutineRequestToLoadAllAssetBundle(tell));
    waitUntil([&] { return loading.done(); });
    EXPECT_EQ(failed, "shaders");
    // The order is neither that of publishing nor that of the alphabet: settings and tables come
    // before the atlases. The two map bundles are left out, while "scenes/empty" is loaded with
    // the rest.
    EXPECT_EQ(loaded, "gamesettings jsontables atlases scenes/empty ");
}

}  // namespace
}  // namespace halvard
