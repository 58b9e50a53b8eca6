/*
 * Follows screens through UIMgr: opening, stacking, hiding, closing, the back key and clearing in
 * bulk, then the camera's view of odd screen sizes and a few helpers. Tests open small pages
 * derived from TestPage and keep Refs to them; a Ref turns false once its screen is closed, so it
 * tells destroyed pages from hidden ones. Screens::open runs a frame after opening because
 * LateInit comes with that frame. Tests that must set something on a page beforehand call
 * UIMgr::Open directly and run the frame themselves.
 */
#include "client/widgets/frame/UIMgr.h"

#include "client/services/SoundMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/parts/SmallComponents.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "tests/support/EngineTest.h"

namespace halvard {

// The label shows the first argument, or "none" without arguments, so its text tells whether and
// with what LateInit last ran. The back key gets whatever onPrev holds, SimpleClose unless a test
// changes it.
struct TestPage : UIBasePanel {
    Ref<Label> NameLabel;
    Ref<SceneObject> Button;
    FIELDS(TestPage, NameLabel, Button)
    int lateInits = 0;
    PrevReturnType onPrev = PrevReturnType::SimpleClose;

    void LateInit() override {
        UIBasePanel::LateInit();
        ++lateInits;
        NameLabel->setText(at(parameters, 0).get<std::string>("none"));
    }
    PrevReturnType Prev() override { return onPrev; }
};
// Separate types, since UIMgr looks screens up by class.
struct FirstPage : TestPage {};
struct SecondPage : TestPage {};
struct ThirdPage : TestPage {};
struct TestPopup : TestPage {};
// TestPopup also has its Popup flag set, which keeps it out of reach of the back key and of
// newcomers that hide the page before them.
SCREEN(FirstPage, "Test/FirstPage")
SCREEN(SecondPage, "Test/SecondPage")
SCREEN(ThirdPage, "Test/ThirdPage")
SCREEN(TestPopup, "Test/TestPopup")
HINTS(TestPopup, set(&TestPopup::Popup, true))

namespace {

struct Screens : EngineTest {
    template <class T>
    Ref<TestPage> open(PrevReturnType prev = PrevReturnType::None, Args args = {}) {
        auto screen = UIMgr::Open<T>(prev, std::move(args));
        engine.frame(0.02f);
        return screen;
    }
    // A closed screen counts as not shown; the Ref is tested before it is followed.
    static bool shown(const Ref<TestPage>& screen) { return screen && screen->object()->activeInHierarchy(); }
    // A smaller z lies nearer the front.
    static float z(const Ref<UIBasePanel>& screen) { return screen->object()->localPosition().z; }
};

TEST_F(Screens, OpenedAgainItIsTheSameScreenWithNewArguments) {
    auto first = UIMgr::Open<FirstPage>({"one"});
    EXPECT_EQ(first->lateInits, 0);
    engine.frame(0.02f);
    EXPECT_EQ(first->NameLabel->text(), "one");
    first->Hide();
    // Only the last part of the path identifies a screen. One that already exists is shown again
    // and gets its new arguments at once, without waiting for a frame.
    EXPECT_EQ(UIMgr::Open("Other/Path/FirstPage", PrevReturnType::None, {"two"}), first);
    EXPECT_EQ(first->NameLabel->text(), "two");
    EXPECT_EQ(UIMgr::GetUI<FirstPage>(), first);
    EXPECT_EQ(first->object()->name(), "firstpage");
    first->DelayedClose();
    open<FirstPage>();
    EXPECT_TRUE(shown(first)) << "it was on its way out";

    first->Close();
    EXPECT_FALSE(UIMgr::GetUI<FirstPage>());
    EXPECT_NE(open<FirstPage>(), first);

    // The log names the last part of the path in lower case, and the caller gets an empty Ref.
    expectLog("UIPrefab 로딩 실패: nowhere");
    EXPECT_FALSE(UIMgr::Open("Some/Nowhere"));
}

TEST_F(Screens, NewcomerLiesInFrontAndLeavesTheOneBeforeAsAsked) {
    auto first = open<FirstPage>();
    auto second = open<SecondPage>(PrevReturnType::Hide);
    EXPECT_FALSE(shown(first));
    // Close destroys the page directly before the newcomer; the first page, already hidden, is
    // left as it was.
    auto third = open<ThirdPage>(PrevReturnType::Close);
    EXPECT_FALSE(second);
    EXPECT_TRUE(shown(third));

    // Showing a page again brings it to the front, ahead of pages opened later.
    first->Show(PrevReturnType::None, {});
    EXPECT_LT(z(first), z(third));
    EXPECT_EQ(UIMgr::GetFirstUI(), first);
}

TEST_F(Screens, BackKeyLeavesTheFrontPage) {
    auto first = open<FirstPage>(), second = open<SecondPage>();
    auto popup = open<TestPopup>();
    // What second answers to the back key, whether it is then still shown and alive, and what
    // first's label says. Close must be the last row, since every round shows second again.
    const struct {
        PrevReturnType type;
        bool secondShown, alive;
        std::string_view shownAgain;
    } cases[] = {
        {PrevReturnType::Not, true, true, ""},         {PrevReturnType::Hide, false, true, ""},
        {PrevReturnType::None, false, true, "none"},   {PrevReturnType::HideEnvetReady, false, true, "none"},
        {PrevReturnType::Close, false, false, "none"},
    };
    for (const auto& step : cases) {
        SCOPED_TRACE(nameOf(step.type));
        second->Show(PrevReturnType::None, {});
        // Emptied so that "none" can only come from first being shown again. After Hide it stays
        // empty: that answer hides second without bringing first back.
        first->NameLabel->setText("");
        second->onPrev = step.type;
        UIMgr::Prev();
        EXPECT_EQ(shown(second), step.secondShown);
        EXPECT_EQ(bool(second), step.alive);
        EXPECT_EQ(first->NameLabel->text(), step.shownAgain);
        EXPECT_TRUE(shown(popup));
    }
    // With second gone the key reaches first, whose default answer closes it.
    UIMgr::Prev();
    EXPECT_FALSE(first);
}

TEST_F(Screens, SecondSystemScreenWaits) {
    auto first = UIMgr::Open<FirstPage>();
    // Set between Open and the first frame, before the page is initialised.
    first->UIType = UIMgr::UIType::System;
    engine.frame(0.02f);
    EXPECT_TRUE(shown(first));
    // This page waits hidden behind the system screen and appears as soon as that one closes,
    // without another frame.
    auto second = open<SecondPage>();
    EXPECT_FALSE(shown(second));
    first->Close();
    EXPECT_TRUE(shown(second));
}

TEST_F(Screens, ScreensThatAskForATurnComeOneAfterTheOther) {
    Ref<TestPage> first = UIMgr::Open<FirstPage>(), second = UIMgr::Open<SecondPage>();
    // Both options have to be in place before the frame that would show the pages.
    first->ShowOption = second->ShowOption = UIMgr::ShowOption::Next;
    engine.frame(0.02f);
    first->Close();
    EXPECT_TRUE(shown(second));
}

TEST_F(Screens, CallbacksOfHideAndCloseRunOnce) {
    auto first = open<FirstPage>();
    std::string calls;
    first->OnCloseEventCBList.push_back([&] { calls += "close "; });
    first->HideSuccessCB = [&] { calls += "hidden "; };
    // Changes the set of open screens while first is still being hidden.
    first->onHide.push_back([&] { open<SecondPage>()->Close(); });
    first->Hide();
    first->Show(PrevReturnType::None, {});
    first->Close();
    // Hide, Show and Close in a row run each callback a single time, the close list ahead of
    // HideSuccessCB.
    EXPECT_EQ(calls, "close hidden ");
}

TEST_F(Screens, OpenedOnItsWayOutItStays) {
    auto first = open<FirstPage>();
    first->DelayedHide();
    // Opening a page cancels its pending hide, and below its pending close.
    open<FirstPage>();
    first->DelayedClose();
    open<FirstPage>();
    EXPECT_TRUE(shown(first));
}

TEST_F(Screens, ClearingSparesThoseThatAreOnlyHidden) {
    auto first = open<FirstPage>(), second = open<SecondPage>();
    // ReconnectUIReset only hides a page with this flag, while TotalReset destroys it all the
    // same.
    second->NotClear = true;
    UIMgr::ReconnectUIReset();
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
    EXPECT_FALSE(shown(second));
    SoundMgr::SetLayer(eSoundLayer::UI, false, true);
    UIMgr::TotalReset();
    EXPECT_FALSE(second);
    // TotalReset also takes the sound layer back from UI to InGame.
    EXPECT_EQ(SoundMgr::CurrentSoundLayer(), eSoundLayer::InGame);
    EXPECT_TRUE(shown(open<FirstPage>()));
}

TEST_F(Screens, GroupsLeaveByName) {
    auto first = open<FirstPage>(), second = open<SecondPage>();
    expectLog("There is no screen NoSuchPage");
    // A plain name closes the screen, a leading minus only hides it, and an unknown name is logged
    // without stopping the rest.
    UIPanelCloser::Leave({"FirstPage", "-SecondPage", "NoSuchPage"});
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
    EXPECT_FALSE(shown(second));
}

TEST_F(Screens, BackKeyPassesHiddenPages) {
    auto first = open<FirstPage>(), second = open<SecondPage>();
    second->Hide();
    // The hidden page is nearer in order but is passed over, so the key closes first and leaves
    // second alive.
    UIMgr::Prev();
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
}

TEST_F(Screens, SetPrevShowsThePageBefore) {
    auto first = open<FirstPage>();
    // With no hidden page to return to, SetPrev logs this and leaves the current page up.
    expectLog("이전 UI로 가기위해 숨겨진 UI가 없습니다.");
    UIMgr::SetPrev();
    EXPECT_TRUE(shown(first));
    auto second = open<SecondPage>(PrevReturnType::Hide);
    UIMgr::SetPrev();
    EXPECT_TRUE(shown(first) && second && !shown(second));
}

TEST_F(Screens, NewcomerLeavesQuestionsAlone) {
    auto first = open<FirstPage>(), question = open<TestPopup>();
    // Hide applies to the last ordinary page, even though the popup was opened after it.
    open<SecondPage>(PrevReturnType::Hide);
    EXPECT_TRUE(shown(question));
    EXPECT_FALSE(shown(first));
}

TEST_F(Screens, NothingStaysBlockedAfterAScreenClosedItself) {
    auto first = open<FirstPage>(), second = open<SecondPage>();
    // The click handler closes the screen it belongs to. The touch must still end properly, or the
    // next click on first would not get through.
    onClick(second->Button, [second] {
        second->Close();
        ++second->lateInits;  // its fields are still there
    });
    onClick(first->Button, bind<&TestPage::Close>(first.get()));
    click(second->Button);
    frames(5);
    click(first->Button);
    EXPECT_FALSE(first || second || isTouched());
}

TEST_F(Screens, FailingCallbackDoesNotSilenceLaterOnes) {
    auto first = open<FirstPage>();
    first->onHide.push_back([&] {
        // While its callbacks run, a screen is available as UIBasePanel::current.
        EXPECT_EQ(UIBasePanel::current, first);
        throw std::runtime_error("failed");
    });
    // The exception reaches the caller of Hide, but the screen must remain usable, so that a later
    // Close still runs its callbacks.
    EXPECT_THROW(first->Hide(), std::runtime_error);
    bool called = false;
    first->onClose.push_back([&] { called = true; });
    first->Close();
    EXPECT_TRUE(called);
}

TEST_F(Screens, CloseAllSparesOneClass) {
    auto first = open<FirstPage>(), second = open<SecondPage>(), third = open<ThirdPage>();
    // Closes third from within the sweep, so the sweep meets a screen that may already be gone.
    first->OnCloseEventCBList.push_back([=] { third->Close(); });
    UIMgr::OnCloseAllPanel<SecondPage>();
    EXPECT_EQ(UIMgr::FindAllInShowing<TestPage>(), std::vector{second});
}

TEST_F(Screens, OnlyShownScreensKeepFromSleeping) {
    auto first = open<FirstPage>();
    EXPECT_FALSE(UIMgr::IsNotOpenSleepPanel());
    first->IsNotOpenSleepPanel = true;
    EXPECT_TRUE(UIMgr::IsNotOpenSleepPanel());
    // The flag stays set on the hidden page, but it no longer counts.
    first->Hide();
    EXPECT_FALSE(UIMgr::IsNotOpenSleepPanel());
}

TEST_F(Screens, ElementsAreFoundByTheEndOfTheirPath) {
    auto first = open<FirstPage>();
    EXPECT_EQ(UIMgr::FindElement(first->object(), "Label"), first->Button->child("Label"));
    EXPECT_EQ(UIMgr::FindElement(first->object(), "Button/Label"), first->Button->child("Label"));
    // The last name alone fits, but the whole given path has to match the end of the element's
    // path.
    EXPECT_FALSE(UIMgr::FindElement(first->object(), "Other/Label"));
}

TEST_F(Screens, OddScreensGetBlackBars) {
    open<FirstPage>();
    // The view is kept near 16:9. 800 by 600 is too tall, and 0.75 of its height leaves 800 by
    // 450; 2560 by 720 is too wide, and half its width leaves 1280 by 720. The ratios of the other
    // two, about 2.22 and 1.7, get no bars.
    const struct {
        int width, height;
        Vec2 part;
    } screens[] = {{800, 600, {1, 0.75f}}, {2400, 1080, {1, 1}}, {2560, 720, {0.5f, 1}}, {1224, 720, {1, 1}}};
    for (auto [width, height, part] : screens) {
        engine.screenWidth = width;
        engine.screenHeight = height;
        frames(1);
        const Rect viewport = UIMgr::UICamera()->viewport;
        EXPECT_TRUE(nearlyEqual(Vec3(viewport.size(), 0), Vec3(part, 0))) << width;
        EXPECT_TRUE(viewport.center() == Vec2(0.5f)) << width;
    }
}

TEST_F(Screens, NarrowScreenShowsTheWholeWidth) {
    // Static, so it must be set back at the end or later tests would run without bars.
    UIMgr::IgnoreLetterBox = true;
    open<FirstPage>();
    // At a height of 720, a width of 960 still shows 1280 units across, and the height grows to
    // 1280 * 720 / 960 = 960. A width of 1440 keeps 720 units of height and sees more to the
    // sides.
    for (auto [width, view] : {std::pair(960, Vec2(1280, 960)), {1440, Vec2(1440, 720)}}) {
        engine.screenWidth = width;
        frames(1);
        EXPECT_TRUE(UIMgr::UICamera()->viewSize() == view) << width;
    }
    UIMgr::IgnoreLetterBox = false;
}

TEST_F(Screens, TimerHidesItsObjectEachTime) {
    auto object = SceneObject::create("Flash");
    object->add<UIActiveTimer>();
    frames(40);
    object->setActive(false);
    // Switching the object on starts the time anew. The 40 frames before and the 40 after would
    // together be too many; the timer runs out between 40 and 55.
    object->setActive(true);
    frames(40);
    EXPECT_TRUE(object->activeSelf());
    frames(15);
    EXPECT_FALSE(object->activeSelf());
}

}  // namespace
}  // namespace halvard
