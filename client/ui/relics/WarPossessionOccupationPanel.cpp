/*
 * Hosts a single WarPossessionOccupationItem as the popup for a relic in the field. Opened hands
 * it the monster and its health, OnSettingRealTimeSync passes on later changes, and the close
 * event that the card fires hides the panel.
 */
#include "client/ui/relics/WarPossessionOccupationPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/relics.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

SCREEN(WarPossessionOccupationPanel, "Popup/WarPossession/WarPossessionOccupationPanel")
HINTS(WarPossessionOccupationPanel,
      anchored("Anchor_TR", Pivot::TopRight, {part("RelicItem").look(theme::window).touchable()}).pad(8))

void WarPossessionOccupationPanel::Init() {
    IsNotOpenSleepPanel = true;
    // The card's close button, its link button and the server replies all end in this event.
    onEvent<&WarPossessionOccupationPanel::Hide>(this, OnWarPossessionOccupationPanelCloseEvent);
}

void WarPossessionOccupationPanel::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
}

void WarPossessionOccupationPanel::Opened(const Arguments& asked) {
    // Health comes from the caller, the invincibility time from the store. If the store has no
    // record of the monster, the time keeps its default, the largest value there is.
    WarPossessionOccupationItem::Condition condition{asked.health, asked.fullHealth};
    if (const auto told = RelicStore::instance()->GetMonsterHpInfo(asked.monster))
        condition.InvincibilityTime = UILogic::GetDate(*told->InvincibilityActiveDT);
    RelicItem->OnInitUnitName(asked.monster, condition);
}

void WarPossessionOccupationPanel::OnSettingRealTimeSync(int32_t hp, int32_t maxHp,
                                                         DateTime invincibleUntil) {
    // All three values go together, because the card replaces its condition as a whole.
    RelicItem->OnSettingRealTimeSync({hp, maxHp, invincibleUntil});
}

// One of these three screens being shown is enough to keep the popup from opening.
bool WarPossessionHelper::isOccupationPanelOpenPossible() {
    using UIPanelCloser::shownScreen;
    return !shownScreen("RuneEnchantPopupPanel") && !shownScreen("DecompositionPanel_New") &&
           !shownScreen("JewelEquipPopupPanel");
}

}  // namespace halvard
