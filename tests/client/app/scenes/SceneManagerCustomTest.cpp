/*
 * Sends scene actions to the manager and checks which scene becomes active, which callbacks run
 * and how a load recovers from bad content. The fixture publishes two scene bundles and a small
 * stage table, and each callback adds its name to one string, so a test can tell which of them ran
 * and in what order. A change to a stage starts in the empty scene, loads what the stage needs,
 * activates its scene and then creates the stage's game.
 */
#include "client/services/SceneManagerCustom.h"

#include "client/app/scenes/EmptySceneState.h"
#include "client/assets/AssetManagementAssistant.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/spare/scenes/SpareStates.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/platform/Files.h"
#include "engine/services/Preferences.h"
#include "tests/client/assets/StartTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// Stages 7 and 10 share a scene, but 10 also has a stage group, whose maps must be loaded. The
// scene of stage 8 is not published at first, and 9 has no row in the table.
constexpr uint32_t florin = 7, prison = 8, unknown = 9, arena = 10;

// These stages have nothing to play with.
struct NoGame : Immortal<NoGame> {
    void onLateFrame() override {
        if (const auto game = GameInfoBase::G_GameInfo) game->stopAll();
    }
};

struct Scenes : StartTest {
    TestRows stages{StageLowData::StageInfoInfoList, R"([{"TID_ui": 7, "SceneName_c": "Florin_01"},
                                                         {"TID_ui": 8, "SceneName_c": "Prison"},
                                                         {"TID_ui": 10, "SceneName_c": "Florin_01", "StageGroup_ui": 1200}])"};
    std::string called;

    Scenes() {
        publish("scenes/loginscene3", {{"LoginScene3.scene", object("Login")}});
        publish("scenes/florin", {{"Maps/Florin_01.scene", object("Florin")}});
        useManifest();
        SceneManagerCustom::instance();
        NoGame::instance();
    }

    // The stage is chosen through LastStageId, so it is set before the action that reads it.
    void goToStage(uint32_t stage, const std::string& name) {
        NetData::instance()->MainUserInfo->Cuid = 1;
        NetData::instance()->MainUserInfo->LastStageId = stage;
        SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE, [this, name] { called += name + " "; });
    }
    // The scene becomes active before the stage's game exists and its callback has run, hence the
    // extra frames.
    void waitForScene(const std::string& name) {
        waitUntil([&] { return engine.activeScene().name == name; });
        frames(3);
    }
};

TEST_F(Scenes, AStageStandsWhenItsCallbackRuns) {
    goToStage(florin, "florin");
    EXPECT_EQ(SceneManagerCustom::instance()->CurrState(), SceneState::EMPTY_SCENE);
    EXPECT_TRUE(LoopUpdater::Instance->IsSceneLoading);
    waitForScene("Florin_01");
    EXPECT_EQ(called, "florin ");
    EXPECT_TRUE(findOne<StageGameInfo>());
    EXPECT_FALSE(LoopUpdater::Instance->IsSceneLoading);

    SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN);
    // Checked without a frame in between: the request itself already lets go of the old scene's
    // bundle.
    EXPECT_FALSE(assets.LookupResourceHandler("scenes/florin"));
    waitForScene("LoginScene3");
    // This action has no callback, and that of the stage must not run a second time.
    EXPECT_EQ(called, "florin ");
}

TEST_F(Scenes, AStageBeginsWhenTheObjectsOfItsSceneHaveStarted) {
    struct Scenery : Component {
        bool started = false;
        void onStart() override { started = true; }
    };
    goToStage(florin, "florin");
    waitUntil([this] { return engine.activeScene().name == "Florin_01"; });
    // Added once the scene is active, so its onStart is still to come. If the stage began without
    // waiting for it, started would be false below.
    auto scenery = SceneObject::create("Scenery")->add<Scenery>();
    waitUntil([] { return bool(findOne<StageGameInfo>()); });
    EXPECT_TRUE(scenery->started);
}

TEST_F(Scenes, TheLastOfSeveralActionsCounts) {
    SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN, [this] { called += "login "; });
    // Lets the change to the login scene get under way before it is replaced. Its callback is
    // dropped with it.
    frames(1);
    goToStage(florin, "florin");
    waitForScene("Florin_01");
    EXPECT_EQ(called, "florin ");

    // While the login scene is on its way, and in the empty scene, where the client may also stay.
    SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN);
    waitUntil([] { return SceneManagerCustom::instance()->CurrState() == SceneState::LOGIN; });
    SceneManagerCustom::ActionEvent(SceneAction::GO_EMPTYSCENE);
    // Long enough for the login scene to show up if its load had not been given up.
    frames(100);
    EXPECT_EQ(engine.activeScene().name, "EmptyScene");
    goToStage(florin, "again");
    waitForScene("Florin_01");
    EXPECT_EQ(called, "florin again ");
}

TEST_F(Scenes, ACallbackMayAskForTheNextScene) {
    // The new request arrives while the manager is still finishing the old one, which must not
    // wipe it out.
    SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN, [this] { goToStage(florin, "florin"); });
    waitForScene("Florin_01");
    EXPECT_EQ(called, "florin ");
}

TEST_F(Scenes, AnActionAtAnyMomentOfALoadLeadsToItsOwnScene) {
    // Each round sends the action one frame later, from 0 to 5 frames after the stage state
    // begins, to meet the load at different steps.
    for (int framesBefore = 0; framesBefore < 6; ++framesBefore) {
        SCOPED_TRACE(framesBefore);
        goToStage(florin, "florin");
        waitUntil([] { return SceneManagerCustom::instance()->CurrState() == SceneState::STAGE; });
        frames(framesBefore);
        // In the later rounds the stage may already have called back, which is allowed; from here
        // on only the login callback may run.
        called.clear();
        SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN, [this] { called += "login "; });
        waitForScene("LoginScene3");
        EXPECT_EQ(called, "login ");
        EXPECT_FALSE(findOne<StageGameInfo>());
    }
}

TEST_F(Scenes, AStageWaitsForItsMaps) {
    publish("mapsource_coloseum", {{"Sand.txt", "sand"}});
    useManifest();
    // Swapped after the manifest was made, so the download no longer fits it. The good bytes are
    // kept for the second try.
    const std::string map = std::exchange(host["/Android/mapsource_coloseum"], "damaged");
    expectLog("mapsource_coloseum");
    goToStage(arena, "arena");
    EXPECT_EQ(waitForQuestion(), "retry");
    host["/Android/mapsource_coloseum"] = map;
    answer();
    waitForScene("Florin_01");
    EXPECT_TRUE(assets.IsAssetBundleLoaded("mapsource_coloseum"));
}

TEST_F(Scenes, FramesAreCountedByTheHalfSecond) {
    SceneManagerCustom::ActionEvent(SceneAction::GO_EMPTYSCENE);
    EXPECT_EQ(SceneManagerCustom::GetAverageFrame(), 0);
    // A half second holds four of these frames, which is the average expected. The 19 frames last
    // 2.375 s, so another half second is under way and its count has only reached 2.
    frames(19, 0.125f);
    EXPECT_EQ(SceneManagerCustom::GetAverageFrame(), 4);
    EXPECT_EQ(SceneManagerCustom::GetNowFrame(), 2);
}

TEST_F(Scenes, WithoutAStageThePlayerSignsInAgain) {
    // Without a row for stage 9 there is no scene to load, so the change ends at the login scene
    // and the stage's callback is dropped.
    expectLog("_StageInfoInfo is null(LastStageId:9, EmptyScene)");
    preferences().setInt("CurrentRegionTypeInfo", 5);  // which the tables no longer have
    goToStage(unknown, "unknown");
    waitForScene("LoginScene3");
    EXPECT_TRUE(UIMgr::GetUI<UILoginLocalPanel>());
    EXPECT_EQ(called, "");
    preferences().remove("CurrentRegionTypeInfo");
}

TEST_F(Scenes, AMissingSceneCanBeTriedAgain) {
    expectLog("The manifest does not list scenes/prison");
    expectLog("Failed to get level path from AssetBundle(scenes/prison, prison)");
    goToStage(prison, "prison");
    EXPECT_EQ(waitForQuestion(), "retry");
    publish("scenes/prison", {{"Prison.scene", object("Cell")}});
    useManifest();
    // The answer resumes the same request, so the callback given to it at the start still runs.
    answer();
    waitForScene("Prison");
    EXPECT_EQ(called, "prison ");
}

TEST_F(Scenes, ADamagedSceneIsFetchedAgain) {
    SceneManagerCustom::ActionEvent(SceneAction::GO_EMPTYSCENE);
    waitForScene("EmptyScene");
    load("scenes/florin");
    // The copy on disk is named after the hash and the last part of the bundle's name.
    const std::string file = dataFolder() + "/bundles/" + manifest.hash("scenes/florin").text() + "-florin";
    std::string bytes = readFile(file).value();
    // One changed bit leaves the length as it was, so only a check of the content can notice it.
    bytes.back() ^= 1;
    writeFile(file, bytes);
    expectLog("Maps/Florin_01.scene is damaged");
    expectLog("There is no scene Maps/Florin_01.scene");
    expectLog("Failed to get level path from AssetBundle(scenes/florin, florin_01)");
    goToStage(florin, "florin");
    EXPECT_EQ(waitForQuestion(), "retry");
    // Nothing is published anew: the retry succeeds only if the damaged copy is given up and the
    // host's good one is fetched.
    answer();
    waitForScene("Florin_01");
}

TEST_F(Scenes, ATownStartsItsOwnGame) {
    publish("scenes/townscene", {{"TownScene.scene", object("Town")}});
    useManifest();
    SceneManagerCustom::ActionEvent(SceneAction::GO_EMPTYSCENE);
    waitForScene("EmptyScene");
    // Enters the state directly, without an action of the manager.
    SceneManagerCustom::instance()->object()->add<TownState>()->OnEnter({});
    waitForScene("TownScene");
    EXPECT_TRUE(findOne<TownGameinfo>());
}

TEST_F(Scenes, ScenesLieInTheBundlesOfTheirGroups) {
    const std::pair<const char*, const char*> cases[] = {
        {"Field_BaltMap_02", "outdoormaps"}, {"RediseMap", "outdoormaps"},
        {"FireTower_3", "firetower"},        {"EventInfinite", "event"},
        {"InfiniteTower", "infinitetower"},  {"LoginScene3", "loginscene3"}};
    for (const auto& [scene, bundle] : cases)
        EXPECT_EQ(SceneStateBase::GetAssetBundleName(scene), "scenes/" + std::string(bundle));
}

TEST_F(Scenes, MapsOfAStage) {
    // Groups 915 and 916 end in different bundles, as do 1101 and 1103, so the hundreds alone do
    // not decide the map.
    const std::pair<uint32_t, std::string_view> cases[] = {
        {100, "map/bg_baltmap"},          {800, "mapsource_outeryisland"},
        {1101, "mapsource_dungeons"},     {1103, "mapsource_heathentemples"},
        {915, "mapsource_forgottenrelm"}, {916, "mapsource_dungeons"}};
    for (const auto& [group, last] : cases)
        EXPECT_EQ(AssetManagementAssistant::GetMapBundleNames(group).back(), last);
}

}  // namespace
}  // namespace halvard
