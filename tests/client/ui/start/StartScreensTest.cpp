/*
 * Covers what the player meets between launch and login: the films, the fading logos, the
 * spinners, the download question, the loading pictures and the choice of a region. The fixtures
 * build on StartPanels, which turns seconds into frames; LoadingVideo starts the stage film,
 * LoadingPictures swaps the resource bundle and Regions replaces the region table. Callbacks made
 * with says() append their word and a space to the shared string "called", so one comparison
 * checks whether, how often and in what order they ran. Editor flags, preferences and files in the
 * data folder are shared state too, hence the clean-up in several tests.
 */
#include <filesystem>

#include "client/assets/ResourceMgr.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/LoadingLowData.h"
#include "client/data/tables/RegionListLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/store/NetData.h"
#include "client/game/web/WebService.h"
#include "client/net/protocol/characters.h"
#include "client/services/StartScreens.h"
#include "client/services/Waiting.h"
#include "client/spare/ui/start/LoadingDeliberationPanel.h"
#include "client/spare/ui/start/UIPopupLoading.h"
#include "client/spare/widgets/Spinners.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/ui/start/IntroPanel.h"
#include "client/ui/start/IntroStageVideoPanel.h"
#include "client/ui/start/LoadingDownloadPanel.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/waiting/BlackBoardPanel.h"
#include "client/widgets/waiting/UIPopupGauge.h"
#include "engine/content/Assets.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Sprite.h"
#include "engine/world/VideoPlayer.h"
#include "tests/client/SampleContent.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct StartPanels : ScreenTest {
    // Runs frames of a tenth of a second, so wait(4.5f) is 45 of them. The cast drops any
    // remainder below one frame, and wait(0) asks for no frames.
    void wait(float seconds) { frames(int(seconds * 10), 0.1f); }
};

TEST_F(StartPanels, IntroCallsBackOnceItsFilmIsOver) {
    // With its file gone the panel has nothing to play. It must then call back after one frame and
    // vanish shortly after, rather than hold up the start.
    std::filesystem::remove(dataFolder() + "/" + std::string(UIConstants::uiLoginPanelMovieName));
    auto intro = UIMgr::Open<IntroPanel>({says("none")});
    frames(1);
    // std::exchange hands over the record and empties it, so the later checks see only new calls.
    EXPECT_EQ(std::exchange(called, ""), "none ");
    wait(0.3f);
    EXPECT_FALSE(intro);

    // The clip goes onto the loaded original, not onto an open panel, so that both panels opened
    // in the loop come with a film of five seconds.
    const auto original = ResourceMgr::LoadUI<IntroPanel>()->root()->get<IntroPanel>();
    original->EnterancePlayerObj->get<VideoPlayer>()->setClip(new VideoClip("film", 5));
    UIMgr::ShowBlackBoardPanel();  // as the start does
    // The first pass lets the film run out, as 1 + 4.5 seconds exceed its five. The second taps
    // the film after one second. Both must end the same way: one callback, then the panel goes.
    for (const bool isSkipped : {false, true}) {
        intro = open<IntroPanel>({says("over")});
        wait(1);
        EXPECT_FALSE(intro->BackSprite->activeSelf());
        EXPECT_FALSE(UIMgr::GetUI<BlackBoardPanel>()->object()->activeSelf());
        EXPECT_EQ(called, "");
        isSkipped ? tap(intro->EnterancePlayerObj) : wait(4.5f);
        wait(0.1f);
        EXPECT_EQ(std::exchange(called, ""), "over ");
        wait(0.3f);
        EXPECT_FALSE(intro);
    }
}

struct LoadingVideo : StartPanels {
    // Starts the film the way the start screens do and returns the panel. A positive length gives
    // it a clip of so many seconds; zero leaves it with what it finds by itself. The reference
    // turns false once the panel has closed, which the callers test.
    Ref<IntroStageVideoPanel> play(float length) {
        InGameEditor::instance()->ExecuteLoadVideo = true;
        startScreens().playVideo();
        auto panel = UIMgr::GetUI<IntroStageVideoPanel>();
        // The clip must be set before the frames run, because a panel without a film closes within
        // those two frames.
        if (length > 0) panel->videoPlayer->setClip(new VideoClip("film", length));
        frames(2);
        return panel;
    }
};

TEST_F(LoadingVideo, CanBeSkippedWhenTheContentIsThere) {
    auto panel = play(60);
    EXPECT_FALSE(panel->BlackSprite->activeSelf());
    EXPECT_FALSE(panel->CloseButton->activeSelf());
    // The close button stays hidden until endVideo() supplies a callback. Only then can the film
    // be skipped, and since loading is over by that time, no loading screen may follow.
    startScreens().endVideo(says("skipped"));
    frames(1);
    tap(panel->CloseButton);
    EXPECT_EQ(called, "skipped ");
    EXPECT_FALSE(UIMgr::IsShowLoading());
}

TEST_F(LoadingVideo, LeavesTheRestOfTheTimeToTheLoadingScreen) {
    for (float length : {0.0f, 3.0f}) {  // no film at all, and a short one
        auto panel = play(length);
        // Without a film the two frames in play() are enough to close the panel; the film of three
        // seconds is over well within 4.5.
        wait(length > 0 ? 4.5f : 0);
        EXPECT_FALSE(panel);
        EXPECT_FALSE(InGameEditor::instance()->ExecuteLoadVideo);
        EXPECT_TRUE(UIMgr::IsShowLoading());
        UIMgr::CloseLoadingPanel();
        // No film is left to wait for, so the callback must run within this call: no frame follows
        // the last one before the check.
        startScreens().endVideo(says("ended"));
    }
    EXPECT_EQ(called, "ended ended ");
}

TEST_F(LoadingVideo, IsWhatAnEarlierStartHasFetched) {
    const std::string file = dataFolder() + "/" + std::string(UIConstants::uiIntroStageMovieName);
    // The bytes of a packaged film stand in for a finished download. As play(0) sets no clip,
    // hasFilm() can only be true if the panel has picked up the file.
    writeFile(file, *resource<VideoClip>("Video/Video_Area_movement01")->mp4());
    EXPECT_TRUE(play(0)->videoPlayer->hasFilm());
    // A file left here would give a film to later tests that count on having none.
    std::filesystem::remove(file);
}

TEST_F(LoadingVideo, LeavesNothingBehindWhenNothingLoads) {
    // Opened directly instead of through play(), so ExecuteLoadVideo is not set here. The panel
    // must close itself without bringing up the loading screen.
    open<IntroStageVideoPanel>();
    frames(2);
    EXPECT_FALSE(UIMgr::GetUI<IntroStageVideoPanel>() || UIMgr::IsShowLoading());
}

TEST_F(LoadingVideo, IsAsLoudAsTheGameWouldBe) {
    // The volume is the saved value divided by 100, so 40 gives 0.4, but the mute setting wins:
    // with 1 the same 40 gives 0.
    const struct {
        int muted, value;
        float volume;
    } cases[] = {{0, 100, 1}, {0, 40, 0.4f}, {1, 40, 0}};
    for (const auto& [muted, value, volume] : cases) {
        preferences().setInt("SettingPanel_SoundQualityAllMuteCheckBox", muted);
        preferences().setInt("SettingPanel_SoundQualityAllValue", value);
        auto panel = play(60);
        EXPECT_FLOAT_EQ(panel->videoPlayer->volume, volume);
        panel->Close();
        // Playing and closing the film must not alter the mute setting that the player has saved.
        EXPECT_EQ(preferences().getInt("SettingPanel_SoundQualityAllMuteCheckBox"), muted);
    }
    preferences().clear();
}

TEST_F(StartPanels, LogosFadeAndLeaveTheLoadingScreen) {
    auto panel = open<LoadingDeliberationPanel>({says("over")});
    auto logo = panel->Find<Label>("Logo");
    // The logo is nearly invisible at first, full after 3 seconds and gone after 4.2. The
    // background is still opaque then and the loading screen already open behind it, so nothing
    // else shows through when the panel leaves in the next half second.
    EXPECT_LT(logo->alpha(), 0.1f);
    wait(3);
    EXPECT_EQ(logo->alpha(), 1);
    wait(1.2f);
    EXPECT_EQ(logo->alpha(), 0);
    EXPECT_EQ(panel->BackGroundSprite->alpha(), 1);
    EXPECT_TRUE(UIMgr::IsShowLoading());
    EXPECT_EQ(called, "");
    wait(0.5f);
    EXPECT_EQ(called, "over ");
    EXPECT_FALSE(panel);
}

TEST_F(StartPanels, SpinnersMove) {
    auto sprite = SceneObject::create("icon")->add<Sprite>();
    sprite->object()->add<LoadingFillIcon>()->speed = 1;
    auto turning = SceneObject::create("wheel")->add<LoadingScript>();
    turning->image = turning->object();
    turning->timeStep = 0.5f;
    turning->oneStepAngle = 30;
    std::vector<float> fills;
    for (int i = 0; i < 6; ++i) {
        frames(1, 0.25f);
        fills.push_back(sprite->fill());
    }
    // At speed 1 a frame of 0.25 seconds changes the fill by 0.25. It climbs to 1 in four frames
    // and then runs back down instead of starting again from 0.
    EXPECT_EQ(fills, (std::vector{0.25f, 0.5f, 0.75f, 1.0f, 0.75f, 0.5f}));
    // The wheel turns in whole steps of oneStepAngle; 60 degrees are two of them within the 1.5
    // seconds that have passed.
    EXPECT_NEAR(turning->image->localEuler().z, 60, 0.01);
}

TEST_F(StartPanels, DownloadTellsItsSize) {
    // Sizes are rounded to two decimals, lose trailing zeros and get thousands separators:
    // 1234.56789 becomes 1,234.57 and 0.000999 becomes a plain 0.
    for (auto [megabytes, text] :
         {std::pair(15.5, "15.5MB"), {1234.56789, "1,234.57MB"}, {0.000999, "0MB"}}) {
        auto panel = open<LoadingDownloadPanel>();
        panel->OnShow(megabytes, says("yes"), says("no"));
        EXPECT_EQ(panel->NumLabel->text(), text);
        tap(panel->CancelButton);
    }
    EXPECT_EQ(called, "no no no ");
}

struct LoadingPictures : StartPanels {
    LoadingPictures() {
        // Just four pictures are packed, so the tests know which names can appear and can name
        // others that are sure to be absent.
        std::map<std::string, std::string> files{{"BuildVersion.txt", "8"}};
        for (const std::string name : {"Loading_03", "Loading_06", "Loading_12", "Loading_14"})
            files["UI_Texture/" + name + ".png"] =
                readFile(builtContent() / "resources/UI_Texture" / (name + ".png")).value();
        setResources(Bundle::fromBytes(Bundle::pack(files), "resources"));
    }
};

TEST_F(LoadingPictures, ChangeByThemselvesUntilThePlayerSignsIn) {
    auto gauge = open<UIPopupGauge>();
    std::string shown;
    // The wait is part of the loop's step, so the picture is read at once and then after about
    // 3.1, 6.2 and 9.3 seconds.
    for (int i = 0; i < 4; ++i, wait(3.1f)) shown += gauge->LoadingTexture->texture->name() + " ";
    EXPECT_EQ(shown, "Loading_03 Loading_03 Loading_06 Loading_12 ");
}

TEST_F(LoadingPictures, FitTheStageAfterwards) {
    // Stage 7 belongs to loading group 4, which leaves rows 2 and 3. The picture of row 2 is not
    // in the bundle, so row 3 must be chosen, and the tip has to come from that same row.
    const TestRows pictures(LoadingLowData::LoadingInfoList, R"([
        {"TID_ui": 1, "LoadingGroup_b": 1, "Loadingimg_c": "Lost", "LoadingTip_ui": 1},
        {"TID_ui": 2, "LoadingGroup_b": 4, "Loadingimg_c": "Lost", "LoadingTip_ui": 2},
        {"TID_ui": 3, "LoadingGroup_b": 4, "Loadingimg_c": "Loading_14", "LoadingTip_ui": 3}])");
    const TestRows stages(StageLowData::StageInfoInfoList, R"([{"TID_ui": 7, "LoadingGroup_ui": 4}])");
    UIPopupGauge::OnDisableShuffleLoading();
    auto gauge = open<UIPopupGauge>();
    EXPECT_TRUE(gauge->LoadingTexture->texture);  // one of the usual ones

    NetData::instance()->MainUserInfo->Cuid = 1;
    NetData::instance()->MainUserInfo->LastStageId = 7;
    UIMgr::ShowLoadingPanel();
    EXPECT_EQ(gauge->LoadingTipLabel->text(), GetLocale(3));
    // Ten seconds would be time for several changes before login; the picture of a stage has to
    // stay.
    wait(10);
    const auto picture = gauge->LoadingTexture->texture;
    EXPECT_EQ(picture->name(), "Loading_14");
    UIMgr::CloseLoadingPanel();
    // Closing the loading screen must release the picture, which turns this reference false.
    // Showing the screen again has to load it anew.
    EXPECT_FALSE(picture) << "it stays in memory";
    UIMgr::ShowLoadingPanel();
    EXPECT_EQ(gauge->LoadingTexture->texture->name(), "Loading_14");
}

TEST_F(LoadingPictures, APackagedOneStandsInForThatOfAStage) {
    const TestRows pictures(
        LoadingLowData::LoadingInfoList,
        R"([{"TID_ui": 1, "LoadingGroup_b": 1, "Loadingimg_c": "Lost", "LoadingTip_ui": 1}])");
    // The only row names a picture that the bundle lacks. That is logged, a packaged picture takes
    // its place, and no tip is shown.
    expectLog("ui_textures");
    auto panel = open<UIPopupLoading>({7u});
    EXPECT_EQ(panel->LoadingTexture->texture->name(), "Loading_03");
    EXPECT_EQ(panel->Label->text(), "");
}

struct Regions : StartPanels {
    // Region 99999 is listed only in test mode, so these rows give two items or three.
    TestRows rows{RegionListLowData::RegionListInfoList,
                  R"([{"TID_ui": 1}, {"TID_ui": 2}, {"TID_ui": 99999}])"};

    ~Regions() override { preferences().clear(); }
    // Reads the list of the panel open at that moment. One must be open, and items kept from an
    // earlier panel are of no use for the next.
    static std::vector<Ref<UILoginLocalItem>> items() {
        return UIMgr::GetUI<UILoginLocalPanel>()->regionList->GetItemList<UILoginLocalItem>();
    }
};

TEST_F(Regions, TheTestRegionIsForDevelopers) {
    open<UILoginLocalPanel>()->Close();
    for (bool isTest : {false, true}) {
        InGameEditor::instance()->TestMode = isTest;
        auto panel = open<UILoginLocalPanel>();
        EXPECT_EQ(items().size(), isTest ? 3u : 2u);
        panel->Close();
    }
}

TEST_F(Regions, OnlyAnotherOneSignsThePlayerOut) {
    open<UILoginLocalPanel>();
    // Opened without an argument the panel offers no way out but to choose a region; opened with
    // true it can be closed.
    EXPECT_FALSE(UIMgr::GetUI<UILoginLocalPanel>()->closeBtn->activeSelf());
    tap(items()[1]->selectBtn);
    EXPECT_EQ(NetData::instance()->curRegionType, 2u);

    auto panel = open<UILoginLocalPanel>({true});
    EXPECT_TRUE(panel->closeBtn->activeSelf());
    EXPECT_TRUE(items()[0]->recommandObject->activeSelf());
    EXPECT_FALSE(items()[0]->lastConnetObject->activeSelf());
    EXPECT_TRUE(items()[1]->lastConnetObject->activeSelf());
    // Every web request gets an empty JSON object, so the login panel opens without a server.
    WebService::useHost([](const WebQuery&) { return WebAnswer{.body = "{}"}; });
    auto login = open<UILoginPanel>();
    frames(6);
    open<UILoginLocalPanel>({true});
    // Region 2 is the current one, so choosing it again leaves the login panel open. Region 1 is a
    // change and closes it.
    tap(items()[1]->selectBtn);
    EXPECT_TRUE(login);
    open<UILoginLocalPanel>({true});
    tap(items()[0]->selectBtn);
    EXPECT_FALSE(login);
}

TEST_F(Regions, MoreThanFiveScroll) {
    const auto two = open<UILoginLocalPanel>();
    EXPECT_FALSE(touchedObject({640, 150})) << "what lies behind is reached there";
    two->Close();
    const TestRows seven(
        RegionListLowData::RegionListInfoList,
        R"([{"TID_ui": 1}, {"TID_ui": 2}, {"TID_ui": 3}, {"TID_ui": 4}, {"TID_ui": 5}, {"TID_ui": 6}, {"TID_ui": 7}])");
    open<UILoginLocalPanel>();
    // The seventh item is out of reach until the list is dragged; the region set by the tap proves
    // that it was hit.
    drag(items()[3]->object(), {0, 200});
    tap(items()[6]->selectBtn);
    EXPECT_EQ(NetData::instance()->curRegionType, 7u);
}

}  // namespace
}  // namespace halvard
