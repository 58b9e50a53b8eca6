/*
 * Plays the start of the whole client against a test host, from the first scene to the choice of a
 * region, by waiting for its popups and pressing their buttons. The usual path is the storage
 * permission, the network, the version's status, the two content lists, the question about the
 * download, the download itself and the login scene. Tests break one of these steps by changing
 * what the device or the host answers, check the message, mend the fault and press on. The helpers
 * wait for a popup first, so their order in a test is the order in which the client asks.
 */
#include "client/app/scenes/StartState.h"

#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/game/store/NetData.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/StartScreens.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/mini/MiniGame.h"
#include "client/ui/gacha/mini/MiniGamePanel.h"
#include "client/ui/start/LoadingDownloadPanel.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/ServerPopupPanel.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/waiting/GaugePanelMini.h"
#include "engine/content/Assets.h"
#include "engine/platform/Files.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Label.h"
#include "engine/world/Camera.h"
#include "practice/tour/Tour.h"
#include "tests/client/SampleContent.h"
#include "tests/client/assets/ContentTest.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

using Files = ContentTest::Files;
namespace fs = std::filesystem;

// The keys are paths relative to the folder, as both a packed bundle and the host need them.
Files filesBelow(const fs::path& folder) {
    Files files;
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (file.is_regular_file())
            files[file.path().lexically_relative(folder)] = readFile(file.path()).value();
    return files;
}

// The sample content as a host serves it.
const Files& sampleContent() {
    // Read from the disk once and kept, since the fixture copies it for each test.
    static const Files files = filesBelow(builtContent() / "host");
    return files;
}

// The whole client on a fresh device, with a player who sees and touches its screens.
struct ClientStart : ContentTest {
    ClientStart() {
        setResources(Bundle::fromBytes(Bundle::pack(filesBelow(builtContent() / "resources")), "resources"));
        for (const auto& [path, bytes] : sampleContent()) host["/" + path] = bytes;
        allow(0);
        Auth::instance().AuthUrl = server.address("/auth.json");
        preferences().clear();
        // Loaded last, when the package, the host and the address of the version's status are in
        // place. The constructor runs no frames, so a test can still change them before the start
        // reads them.
        engine.loadScene("StartScene");
    }
    // Network, permission and preferences are settings outside the fixture and would reach into
    // the next test.
    ~ClientStart() override {
        setReachability(std::nullopt);
        setPermission(std::nullopt);
        preferences().clear();
    }

    // Replaces the whole answer, so it may be called again while the client runs; the client
    // notices when it next asks. As the tests show, 0 lets it go on, 1 offers a new version and 2
    // ends support. The flag is written as 0 or 1.
    void allow(int status, bool hasMiniGame = false) {
        host["/auth.json"] = R"({"android": {"playstore": {"1.0.0": {"status": )" + std::to_string(status) +
                             R"(, "minigame_open": )" + std::to_string(hasMiniGame) +
                             R"(, "assetbundle_path": ")" + server.address("") + R"("}}}})";
    }

    // A popup once it can be touched.
    template <class Popup>
    Ref<Popup> see() {
        Ref<Popup> popup;
        // Looks the popup up anew in each frame and keeps the one found last. A popup that exists
        // but is closed does not count, since the manager may hold on to closed ones.
        waitUntil([&] { return (popup = UIMgr::GetUI<Popup>()) && popup->IsOpen; });
        frames(10);
        return popup;
    }
    void press(const Ref<SceneObject>& button) {
        click(button);
        frames(10);
    }
    void expectQuestion(const std::string& part) {
        const std::string text = see<UIPopupQuestion>()->InfoLabel->text();
        EXPECT_NE(text.find(part), text.npos) << text;
    }
    void retry() { press(see<UIPopupQuestion>()->ConfirmButton); }
    void download() { press(see<LoadingDownloadPanel>()->ConfirmButton); }
    void waitForRegions() {
        waitUntil([] { return bool(UIMgr::GetUI<UILoginLocalPanel>()); });
        frames(2);
    }
};

TEST_F(ClientStart, LeadsToTheChoiceOfARegion) {
    download();
    waitForRegions();
    EXPECT_EQ(engine.activeScene().name, "LoginScene3");
    EXPECT_TRUE(mainCamera());
    // The gauge is closed but still there, otherwise this line would follow an empty reference.
    EXPECT_FALSE(UIMgr::GetUI("gaugepanel")->IsOpen);

    auto regions = UIMgr::GetUI<UILoginLocalPanel>()->regionList->GetItemList<UILoginLocalItem>();
    // Stops the test here if the list is empty, because the next line uses its first item.
    ASSERT_EQ(regions.size(), 1u);
    click(regions[0]->selectBtn);
    EXPECT_EQ(NetData::instance()->curRegionType, 1u);
    EXPECT_FALSE(UIMgr::GetUI<UILoginLocalPanel>());
}

TEST_F(ClientStart, AGameCanBePlayedWhileContentLoads) {
    allow(0, true);
    download();
    waitUntil([] { return bool(UIMgr::ShownMiniGame()); });
    const auto game = UIMgr::ShownMiniGame();
    EXPECT_FALSE(UIMgr::IsShowLoading());
    // The start button appears when the content is ready, and the gauge gives way to it.
    waitUntil([&] { return game->StartButton->activeSelf(); });
    EXPECT_FALSE(game->Gauge->object()->activeSelf());
    press(game->SommonButton);
    frames(20);
    press(game->StartButton);
    // The reference does not keep the game alive, so it turns empty once the panel is destroyed.
    EXPECT_FALSE(game);
    waitForRegions();
}

TEST_F(ClientStart, ATourFailsOnAWarningInTheLog) {
    auto tour = SceneObject::create("Tour")->add<Tour>();
    EXPECT_FALSE(tour->hasFaults());
    logMessage("all is well");
    EXPECT_FALSE(tour->hasFaults());
    logWarning("this one is meant");
    EXPECT_TRUE(tour->hasFaults());
    // No frame has run since the tour was added, so it never touches the client by itself.
    destroyNow(tour->object());
}

TEST_F(ClientStart, ATourRefusesTheDataOfAnEarlierRun) {
    download();
    waitForRegions();
    auto tour = SceneObject::create("Tour")->add<Tour>();
    // The first run has left its data behind. The tour must give up as soon as it is added, and
    // count as failed.
    EXPECT_TRUE(tour->over());
    EXPECT_FALSE(tour->succeeded());
    destroyNow(tour->object());
}

TEST_F(ClientStart, AsksForAccessToTheStorage) {
    setPermission(Permission::ShouldAsk);
    // The first round answers with another request to ask, so the same popup returns. The second
    // answers with a refusal, which leads to the other text after the loop.
    for (Permission next : {Permission::ShouldAsk, Permission::Denied}) {
        auto popup = see<ServerPopupPanel>();
        EXPECT_EQ(popup->InfoLabel->text(), GetLocale(99990144));
        // Set before the press, because the button makes the client look at the permission again.
        setPermission(next);
        press(popup->ConfirmButton);
    }
    auto popup = see<ServerPopupPanel>();
    EXPECT_EQ(popup->InfoLabel->text(), GetLocale(99990145));
    press(popup->ConfirmButton);
    EXPECT_TRUE(engine.quitting());
}

TEST_F(ClientStart, WaitsWhileTheSystemCannotTellThePermission) {
    setPermission(Permission(7));
    frames(100);
    EXPECT_FALSE(UIMgr::GetUI<ServerPopupPanel>() || UIMgr::GetUI("intropanel"));
    setPermission(Permission::Granted);
    // Works only if the client kept asking the system during the wait and goes on by itself once
    // it is granted.
    download();
}

TEST_F(ClientStart, SpeaksTheSavedLanguageFromItsFirstWord) {
    Files packaged = filesBelow(builtContent() / "resources");
    // The packaged table is cut down to this one row, so the text can come from nowhere else.
    packaged["JsonData/ResourceLocale_ResourceLocale.json"] = R"([{"TID_ui": 99990145, "Text_c": "saved"}])";
    setResources(Bundle::fromBytes(Bundle::pack(packaged), "resources"));
    preferences().setInt("PlayerPrefabLanguage", int32_t(eLocaleLanguage::KR));
    setPermission(Permission::Denied);
    EXPECT_EQ(see<ServerPopupPanel>()->InfoLabel->text(), "saved");
}

TEST_F(ClientStart, CountsInEnglishOnANewDevice) {
    setPermission(Permission::Denied);
    // By the time the first popup shows its text, the language has been settled.
    see<ServerPopupPanel>();
    EXPECT_EQ(LowDataMgr::LocaleLanguage, eLocaleLanguage::EN);
}

TEST_F(ClientStart, WaitsForTheNetwork) {
    setReachability(Reachability::None);
    expectQuestion("can't be reached");
    retry();
    // A retry without a network leads back to the same question, not further on.
    expectQuestion("can't be reached");
    setReachability(std::nullopt);
    retry();
    press(see<LoadingDownloadPanel>()->CancelButton);
    EXPECT_TRUE(engine.quitting());
}

TEST_F(ClientStart, TellsThatTheVersionIsWithdrawn) {
    allow(2);
    expectQuestion("no longer supported");
    // The first message is still open. Its button for another try makes the client ask for the
    // status again, and only then does it see the 1.
    allow(1);
    EXPECT_EQ(see<UIPopupQuestion>()->CancelLabel->text(), "Try again");
    // On this question the cancel button tries again and the confirm button leaves the game; on
    // the network question it is the other way round.
    press(see<UIPopupQuestion>()->CancelButton);
    expectQuestion("A new version");
    press(see<UIPopupQuestion>()->ConfirmButton);
    EXPECT_TRUE(engine.quitting());
}

TEST_F(ClientStart, GoesOnWhenTheVersionIsAllowedAgain) {
    allow(2);
    auto message = see<UIPopupQuestion>();
    allow(0);
    press(message->CancelButton);
    download();
    waitForRegions();
}

TEST_F(ClientStart, MessagesOfAMaintenanceDoNotPileUp) {
    frames(2);
    // The second message comes while the first is open and has to take its place, so one popup
    // remains.
    for (const char* text : {"Back at noon", "Back at one"}) startScreens().tellBlocked(text, [] {}, {});
    expectQuestion("Back at one");
    EXPECT_EQ(findAll<UIPopupQuestion>().size(), 1u);
}

TEST_F(ClientStart, AQuestionThatIsClearedAwayIsAskedAgain) {
    setReachability(Reachability::None);
    auto first = see<UIPopupQuestion>();
    // Clears the popup away without an answer. The start must notice that and ask again, or it
    // would wait forever.
    UIMgr::ReconnectUIReset();
    EXPECT_FALSE(first);
    expectQuestion("can't be reached");
}

TEST_F(ClientStart, TheBackKeyLeavesTheFirstChoiceOfARegionOpen) {
    download();
    waitForRegions();
    // The second press comes while the question of the first is still open; neither may close the
    // panel, as no region is chosen yet.
    for (int presses = 0; presses < 2; ++presses) {
        UIMgr::OnBackKey();
        expectQuestion("leave the game");
    }
    EXPECT_TRUE(UIMgr::GetUI<UILoginLocalPanel>()->IsOpen);
}

TEST_F(ClientStart, TellsOfAConnectionThatIsCutDuringTheDownload) {
    expectLog("Failed to download(");
    auto question = see<LoadingDownloadPanel>();
    // Cut between the question and its answer, so the lists have arrived and the bundles have not.
    setReachability(Reachability::None);
    press(question->ConfirmButton);
    expectQuestion("can't be reached");
    press(see<UIPopupQuestion>()->CancelButton);
    EXPECT_TRUE(engine.quitting());
}

TEST_F(ClientStart, GoesOnWhenTheHostIsMended) {
    std::string *manifest = &host["/1.0.0/AssetBundles/Android/Android"],
                *sizes = &host["/1.0.0/AssetBundles/Android/AssetBundleSize.json"],
                *bundle = &host["/1.0.0/AssetBundles/Android/json/shop"];
    for (const char* fault :
         {"Failed to download AssetBundleManifest", "AssetBundleSize.json: ", "Android/Android: not a bundle",
          "Failed to load AssetBundleManifest", "the content is too short", "Failed to download(json/shop"})
        expectLog(fault);
    // Each fault stays until its question is seen, then is mended while the next one is set. So
    // each retry gets one step further: the manifest, the sizes, then a bundle, which is reached
    // only after the download is confirmed.
    const std::string goodManifest = std::exchange(*manifest, "<html>");
    expectQuestion("can't be reached");
    *manifest = goodManifest;
    const std::string goodSizes = std::exchange(*sizes, "<html>");
    retry();
    expectQuestion("can't be reached");
    *sizes = goodSizes;
    const std::string goodBundle = std::exchange(*bundle, "damaged");
    retry();
    download();
    expectQuestion("missing or damaged");
    *bundle = goodBundle;
    retry();
    waitForRegions();
}

}  // namespace
}  // namespace halvard
