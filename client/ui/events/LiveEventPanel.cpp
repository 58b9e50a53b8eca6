/*
 * Decides at each opening whether a tabbed panel may stay: LateInit either hands over to the
 * derived ShowTabs or closes the panel while a tutorial or quest panel is up.
 */
#include "client/ui/events/LiveEventPanel.h"

#include "client/game/rules/events/EntryQueue.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(LiveEventTab)
HINTS(LiveEventTab, cells("ItemGrid", part("ItemPrefab").width(200), 1).gap(6))

void LiveEventPanel::Init() {
    using enum CallBackConditionFunction;
    IsNotOpenSleepPanel = true;
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseNpcFunction, OnCloseHUDFrondPanels});
    onClick(CloseButton, eUISoundCommon::Close, bind<&LiveEventPanel::Close>(this));
}

void LiveEventPanel::LateInit() {
    UIBasePanel::LateInit();
    const bool isPlayerBusy =
        UIPanelCloser::shownScreen("UITutorialPanel") || UIPanelCloser::shownScreen("UIQuestDirectPanel");
    // Close is virtual and runs the override below, so a panel turned away here still calls
    // OnShowEventCallBack for the next popup.
    isPlayerBusy ? Close() : ShowTabs();
}

void LiveEventPanel::Close() {
    UIBasePanel::Close();
    UIEventHelper::OnShowEventCallBack();
}

}  // namespace halvard
