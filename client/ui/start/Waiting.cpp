/*
 * Shows and hides the waiting screens: the indicator, the loading gauge and the black board. The
 * indicator is one shared panel, kept up by ShownIndicator objects that register in its waits; it
 * goes when the last of them ends. The gauge gives way to a mini game while one is shown, and to
 * the indicator during a reconnect.
 */
#include "client/services/Waiting.h"

#include "client/services/Leaving.h"
#include "client/ui/gacha/mini/MiniGame.h"
#include "client/ui/gacha/mini/MiniGamePanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/popups/UIShopModePanel.h"
#include "client/widgets/waiting/BlackBoardPanel.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "client/widgets/waiting/UIPopupGauge.h"

namespace halvard {
namespace {

Ref<IndicatorPanel> indicator;  // made at its first use

template <class T>
bool isShown() {
    auto screen = UIMgr::GetUI<T>();
    return screen && screen->object()->activeInHierarchy();
}

}  // namespace

void UIMgr::ShowIndicatorPanel(bool active, float DelayTime) {
    if (!active) {
        // A plain request to hide is ignored while any wait is registered.
        if (indicator && indicator->waits.empty()) indicator->Hide();
        return;
    }
    if (!indicator) {
        auto object = MakeObject("IndicatorPanel", RootOf(UIType::Default));
        // If the object can't be made, the pointer stays null and the next call tries again.
        if (!object) return;
        indicator = object->get<IndicatorPanel>();
        object->setActive(false);
    }
    indicator->Show(DelayTime);
}

UIMgr::ShownIndicator::ShownIndicator() {
    // Showing comes first, because that call may be what creates the indicator to register with.
    ShowIndicatorPanel(true);
    if (indicator) indicator->waits.insert(this);
}

void UIMgr::ShownIndicator::End() {
    // Only the call that really removes the entry asks to hide, so ending twice does nothing. With
    // two waits, the first End leaves the panel up and the second hides it.
    if (indicator && indicator->waits.erase(this)) ShowIndicatorPanel(false);
}

void UIMgr::EndWaits() {
    if (indicator && !indicator->waits.empty()) indicator->Hide();
}

bool UIMgr::IsShowIndicator() {
    return findOne<IndicatorPanel>() || isShown<UIShopModePanel>();  // the arena's hall has its own
}

void UIMgr::ShowGaugePanel(const std::string& info, float curPer, float endPer) {
    // During a mini game an existing gauge is updated but none is opened; the game gets the text
    // and the current value, but not endPer.
    auto game = ShownMiniGame();
    if (auto gauge = game ? GetUI<UIPopupGauge>() : Open<UIPopupGauge>())
        gauge->ShowInfo(info, curPer, endPer);
    if (game) game->ShowGaugePanel(info, curPer);
}

void UIMgr::ShowLoadingPanel() {
    if (UILogic::IsReconnectTrying()) return ShowIndicatorPanel(true);
    // Hides the indicator even though waits are registered, so it doesn't lie over the loading
    // screen.
    EndWaits();
    if (ShownMiniGame()) return;
    if (auto gauge = Open<UIPopupGauge>()) gauge->ShowInfo();
}

void UIMgr::CloseGaugePanel() {
    if (auto gauge = GetUI<UIPopupGauge>()) gauge->Hide();
}

bool UIMgr::IsShowLoading() {
    return isShown<UIPopupGauge>();
}

void UIMgr::OnGaugePanelDisableShuffleLoading() {
    UIPopupGauge::OnDisableShuffleLoading();
}

void UIMgr::ShowBlackBoardPanel() {
    Open<BlackBoardPanel>();
}

void UIMgr::HideBlackBoardPanel() {
    if (auto board = GetUI<BlackBoardPanel>()) board->Hide();
}

}  // namespace halvard
