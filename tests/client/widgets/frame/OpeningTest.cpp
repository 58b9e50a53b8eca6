/*
 * Checks when UIMgr lets waiting things through: panels queued with EnqueueOpenPanel, callbacks
 * queued with AddOpenUIQueue, and delayed or asynchronous opening. Tests queue something, run
 * frames and then look at isOpen or at called, where the says callbacks leave their words in
 * order. What holds the queues back is covered too: other screens, the loading panel, typing, and
 * a player who has only just touched something.
 */
#include "client/app/scenes/EmptySceneState.h"
#include "client/widgets/frame/Opening.h"

#include "client/services/LoopUpdater.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/spare/widgets/UIHelpPopup.h"
#include "client/ui/events/attendance/AttendancePanel.h"
#include "client/widgets/popups/HelpPanel.h"
#include "client/widgets/popups/UICDNPopup.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct Opening : ScreenTest {
    template <class T>
    static bool isOpen() {
        return bool(UIMgr::GetUI<T>());
    }
};

TEST_F(Opening, QueuedScreensWaitForEachOther) {
    UIMgr::EnqueueOpenPanel<HelpPanel>(PrevReturnType::None, 0.5f);
    // A path that cannot be loaded is logged and skipped; it must not block the screen queued
    // behind it.
    UIMgr::EnqueueOpenPanel("No/Such/Screen", PrevReturnType::None, 0);
    UIMgr::EnqueueOpenPanel<UIHelpPopup>(PrevReturnType::None, 0, {1u, 2u});
    expectLog("UIPrefab 로딩 실패: screen");
    frames(20);
    // The delay of 0.5 seconds ends somewhere between 20 and 30 frames.
    EXPECT_FALSE(isOpen<HelpPanel>());
    frames(10);
    EXPECT_TRUE(isOpen<HelpPanel>());
    EXPECT_FALSE(isOpen<UIHelpPopup>());

    // Hiding HelpPanel would free the queue, but the loading panel holds it as well until it is
    // closed.
    UIMgr::ShowLoadingPanel();
    UIMgr::GetUI<HelpPanel>()->Hide();
    frames(5);
    EXPECT_FALSE(isOpen<UIHelpPopup>());
    UIMgr::CloseLoadingPanel();
    frames(5);
    EXPECT_EQ(UIMgr::GetUI<UIHelpPopup>()->parameters.size(), 2u);
}

TEST_F(Opening, ResetDropsWhatWaits) {
    UIMgr::EnqueueOpenPanel<HelpPanel>(PrevReturnType::None, 0);
    UIMgr::AddOpenUIQueue("first", says("first"));
    UIMgr::TotalReset();
    // Both queues must be empty after the reset, yet the panel queue still has to accept new
    // entries, as the second half shows.
    frames(60);
    EXPECT_FALSE(isOpen<HelpPanel>());
    EXPECT_EQ(called, "");
    UIMgr::EnqueueOpenPanel<HelpPanel>(PrevReturnType::None, 0);
    frames(5);
    EXPECT_TRUE(isOpen<HelpPanel>());
}

TEST_F(Opening, ReadyScreensComeOneByOne) {
    // The second "level" is dropped as a duplicate, so "rank" follows directly.
    for (const char* name : {"level", "level", "rank", "star"}) UIMgr::AddOpenUIQueue(name, says(name));
    frames(60);
    EXPECT_EQ(called, "level ");
    // This gives up the current turn. The next callback comes after a pause of between 40 and 60
    // frames, not at once.
    UIMgr::NextShowReadyUI();
    frames(40);
    EXPECT_EQ(called, "level ");
    frames(20);
    EXPECT_EQ(called, "level rank ");
    UIMgr::ReconnectUIReset();  // the screen that would have gone on is gone
    frames(60);
    EXPECT_EQ(called, "level rank star ");
}

TEST_F(Opening, ReadyScreensWaitForAnswersAndForTheNextScene) {
    const auto question = UIMgr::ShowPopupPanel("", "Really?", says("yes"));
    UIMgr::AddOpenUIQueue("level", says("level"));
    frames(60);
    EXPECT_EQ(called, "");
    tap(question->ConfirmButton);
    AssetManagementAssistant::ClearUsedAssets();
    frames(80);
    EXPECT_EQ(called, "yes level ");
}

TEST_F(Opening, ReadyScreensCoverNeitherAPageNorWhatIsBeingTyped) {
    for (const char* name : {"AttendancePanel", "NicknameInputPanel", "UIEventPhone"}) {
        SCOPED_TRACE(name);
        called.clear();
        const auto screen = openScreen(name);
        UIMgr::AddOpenUIQueue("level", says("level"));
        frames(60);
        EXPECT_EQ(called, "");
        screen->Close();
        frames(60);
        EXPECT_EQ(called, "level ");
        // Ends the turn of this round's "level"; otherwise the next round's entry would keep
        // waiting.
        UIMgr::NextShowReadyUI();
    }
}

TEST_F(Opening, ThePlayerIsFreeAMomentAfterHisLastScreenOrTouch) {
    const auto isFreeAfter = [](double pause) { return !UIMgr::isPlayerBusy(pause); };
    const auto question = UIMgr::ShowPopupPanel("", "Really?", {});
    // An open question keeps the player busy however long ago the last touch was.
    frames(100);
    EXPECT_FALSE(isFreeAfter(1));
    click(question->ConfirmButton);
    // The pause counts from the answer: 40 frames are less than a second, 60 are more than one but
    // less than three.
    frames(40);
    EXPECT_FALSE(isFreeAfter(1));
    frames(20);
    EXPECT_TRUE(isFreeAfter(1));
    EXPECT_FALSE(isFreeAfter(3));

    touchDown(0, {10, 10});
    // A held finger counts as activity until it is lifted, so these 100 frames add nothing to the
    // pause.
    frames(100);
    touchUp(0, {10, 10});
    frames(40);
    EXPECT_FALSE(isFreeAfter(1));
    // A toast and a gauge do not restart the pause: 40 frames before them and 20 after are enough.
    UIMgr::ShowToastErrorMessagePanel("No.");
    UIMgr::ShowGaugePanel("", 0);
    frames(20);
    EXPECT_TRUE(isFreeAfter(1));
}

TEST_F(Opening, ScreensOpenByTheNameOfTheirClass) {
    openScreen("UIHelpPopup", {1u, 2u});
    EXPECT_EQ(UIMgr::GetUI<UIHelpPopup>()->parameters.size(), 2u);
    expectLog("UIPrefab 로딩 실패: nosuchpopup");
    EXPECT_FALSE(openScreen("NoSuchPopup"));
}

TEST_F(Opening, OpensLater) {
    LoopUpdater::Initialize();
    UIMgr::DelayedOpen<HelpPanel>(PrevReturnType::None, 0.1f);
    Ref<SceneObject> made;
    UIMgr::OpenAsync([&](const Ref<SceneObject>& object) { made = object; }, "Popup/Common/UICDNPopup",
                     PrevReturnType::None);
    // No frame has run yet, so the delayed panel cannot be there.
    EXPECT_FALSE(isOpen<HelpPanel>());
    frames(10);
    EXPECT_TRUE(isOpen<HelpPanel>());
    EXPECT_TRUE(made && made->get<UICDNPopup>());
}

}  // namespace
}  // namespace halvard
