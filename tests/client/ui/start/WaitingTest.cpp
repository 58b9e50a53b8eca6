/*
 * Checks how the client behaves while it waits: the indicator that blocks input until an answer
 * arrives, and the gauge of the loading screen. The tests drive both through the static calls of
 * UIMgr and then look at the panels, with time passing only through frames(). Much depends on
 * whether a repeated call continues a running delay or begins it anew.
 */
#include "client/services/Waiting.h"

#include "client/services/Popups.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/waiting/BlackBoardPanel.h"
#include "client/widgets/waiting/GaugePanelMini.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "client/widgets/waiting/UIPopupGauge.h"
#include "engine/ui/Controls.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct Waiting : ScreenTest {
    // An indicator that blocks touches but does not turn yet counts as not spinning, and so does a
    // missing one.
    static bool spins() {
        auto indicator = findOne<IndicatorPanel>();
        return indicator && indicator->ActiveSprite->enabled();
    }
};

TEST_F(Waiting, IndicatorBlocksAtOnceAndSpinsLater) {
    open<UIPopupGauge>();
    UIMgr::ShowIndicatorPanel(true);
    frames(15);
    EXPECT_FALSE(spins());
    EXPECT_EQ(touchedObject({640, 700}), findOne<IndicatorPanel>()->BgSprite->object());
    UIMgr::ShowIndicatorPanel(true);  // does not begin anew
    // 15 frames were too few above, so these 12 alone would be as well. It spins only because the
    // second call let the first delay run on to 27.
    frames(12);
    EXPECT_TRUE(spins());
    UIMgr::ShowIndicatorPanel(false);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    // Hiding ends the delay for good: after a new start 15 frames are again too few.
    UIMgr::ShowIndicatorPanel(true);
    frames(15);
    EXPECT_FALSE(spins());
}

TEST_F(Waiting, QuestionsCanBeAnsweredMeanwhile) {
    UIMgr::ShowIndicatorPanel(true, 0);
    auto popup = UIMgr::ShowPopupPanel("", "", says("yes"));
    frames(2);
    // The tap arrives only if the question lies above the indicator, which takes the touches meant
    // for everything below.
    tap(popup->ConfirmButton);
    EXPECT_EQ(called, "yes ");
}

TEST_F(Waiting, IndicatorEndsWhenNoAnswerComes) {
    expectLog("인디게이터 에러 발생");
    UIMgr::ShowIndicatorPanel(true);
    // 290 frames of 0.2 seconds are 58 seconds. A repeated call does renew this limit, or the
    // indicator would be gone after 116. Three more seconds make 61 since the last call, which
    // ends it and opens the error toast.
    frames(290, 0.2f);
    UIMgr::ShowIndicatorPanel(true);
    frames(290, 0.2f);
    EXPECT_TRUE(UIMgr::IsShowIndicator());
    frames(15, 0.2f);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_TRUE(UIMgr::GetUI("toasterrorpanel")->IsOpen);
}

TEST_F(Waiting, ATapJustAfterALateAnswerIsStillTheSecond) {
    constexpr Vec2 place{640, 360};
    const auto touch = [=] {
        touchDown(1, place);
        touchUp(1, place);
    };
    open<BlackBoardPanel>();
    onClick(touchedObject(place), says("paid"), 0);
    // The indicator is up for 50 frames between two taps, and a single "paid" means that the
    // second was swallowed. 15 frames after it has gone are too soon, 20 are enough. If 25 frames
    // passed before it appeared, 5 afterwards will do, unless the player tapped on the blocked
    // screen meanwhile.
    const struct {
        int untilShown;  // frames
        bool tapsMeanwhile;
        int untilTap;
        const char* called;
    } cases[] = {{0, false, 15, "paid "},      {10, false, 15, "paid "},     {0, true, 15, "paid "},
                 {0, false, 20, "paid paid "}, {25, false, 5, "paid paid "}, {25, true, 5, "paid "}};
    for (const auto& [untilShown, tapsMeanwhile, untilTap, expected] : cases) {
        touch();
        frames(untilShown);
        UIMgr::ShowIndicatorPanel(true);
        frames(25);
        if (tapsMeanwhile) touch();
        frames(25);
        UIMgr::ShowIndicatorPanel(false);
        frames(untilTap);
        touch();
        EXPECT_EQ(std::exchange(called, {}), expected)
            << untilShown << ' ' << tapsMeanwhile << ' ' << untilTap;
        // Keeps the last tap of this case from counting against the first tap of the next.
        frames(25);
    }
}

TEST_F(Waiting, BackKeyDoesNothingWhileTheClientIsBusy) {
    UIMgr::IsEscape = true;
    const struct {
        std::function<void(bool)> show;
    } cases[] = {{[](bool show) { UIMgr::ShowIndicatorPanel(show); }},
                 {[](bool show) { UIMgr::ShowShopModePanel(show); }}};
    for (const auto& test : cases) {
        auto page = open<BlackBoardPanel>();
        test.show(true);
        frames(1);
        UIMgr::OnBackKey();
        EXPECT_FALSE(UIMgr::GetUI("popuppanel"));
        test.show(false);
        UIMgr::OnBackKey();
        EXPECT_TRUE(UIMgr::GetUI("popuppanel"));
        // Each case expects that no popup is open while the client is busy, so this one has to go
        // first.
        UIMgr::GetUI("popuppanel")->Close();
    }
}

TEST_F(Waiting, GaugeHidesAtTheEnd) {
    UIMgr::ShowGaugePanel("Loading", 0.456f);
    frames(1);
    auto gauge = UIMgr::GetUI<UIPopupGauge>();
    // The percentage is cut, not rounded: 45.6 becomes 45, while the slider keeps the exact value.
    EXPECT_EQ(gauge->Gauge->InfoLabel->text() + gauge->Gauge->GaugeLabel->text(), "Loading45 %");
    EXPECT_FLOAT_EQ(gauge->Gauge->GaugeSlider->value(), 0.456f);
    UIMgr::ShowLoadingPanel();
    EXPECT_FALSE(gauge->Gauge->object()->activeSelf());
    EXPECT_TRUE(UIMgr::IsShowLoading());
    // Values above 1 are shown as 100 %, and a full gauge also closes the loading screen.
    UIMgr::ShowGaugePanel("Loading", 1.2f);
    EXPECT_EQ(gauge->Gauge->GaugeLabel->text(), "100 %");
    EXPECT_FALSE(UIMgr::IsShowLoading());
}

}  // namespace
}  // namespace halvard
