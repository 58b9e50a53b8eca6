/*
 * Shows the price of a tower floor, gathers its rewards, checks whether the character may go in,
 * and sends the request to enter. The three checks stand apart: each returns true in silence, or
 * tells the player why not and returns false. enterTowerFloor runs none of them, so whoever calls
 * it has to ask them first.
 */
#include "client/ui/dungeons/TowerFloor.h"

#include "client/data/tables/StageLowData.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Toasts.h"
#include "client/ui/login/LoginCalls.h"
#include "client/widgets/items/ItemNames.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

COMPONENT(EntryCost)
HINTS(EntryCost,
      stack({part("CostIcon"), label("CostFreeLabel", texts::free).tint(theme::good)}).size(150, 34))

void EntryCost::SetCostInfo(const StageLowData::StageInfoInfo& stage) {
    // The price comes first, because the free label is then set to the opposite of what the icon
    // has become.
    CostIcon->SetPrice(stage.ActiveConditionItem, stage.ActiveConditionItemCount,
                       UIMoneyIcon::PivotType::Left);
    CostFreeLabel->setActive(!CostIcon->object()->activeSelf());
}

// Three columns of the stage are read side by side, so entry i of each describes one reward. No
// rewards gives an empty vector, which is not the same as none at all.
std::optional<std::vector<UIItemIcon::Data>> clearRewardsOf(const StageLowData::StageInfoInfo& stage) {
    const auto types = stage.ClearRewardListType.ids(), things = stage.ClearRewardList.ids(),
               counts = stage.ClearRewardListCount.ids();
    if (types.size() != things.size() || types.size() != counts.size()) return std::nullopt;
    std::vector<UIItemIcon::Data> rewards;
    // A zero in any column drops the entry. Types {1, 2}, things {100, 200} and counts {5, 0} give
    // one reward, 5 of 100.
    for (size_t i = 0; i < types.size(); ++i)
        if (types[i] && things[i] && counts[i])
            rewards.push_back({.Tid = things[i], .Count = counts[i], .Tabletype = uint8_t(types[i])});
    return rewards;
}

bool canPayFor(const StageLowData::StageInfoInfo& stage) {
    constexpr uint32_t tooFew = 19000553;
    const uint64_t held = InventoryStore::instance()->GetItemCount(stage.ActiveConditionItem);
    // Having exactly the price is enough, and a price of 0 passes whatever is held.
    if (held >= stage.ActiveConditionItemCount) return true;
    refuseWith(tooFew, UILogic::GetItemName(stage.ActiveConditionItem), stage.ActiveConditionItemCount);
    return false;
}

bool hasLevelFor(const StageLowData::StageInfoInfo& stage) {
    constexpr uint32_t levelText = 10005168;
    if (UILogic::CharacterLv() >= stage.EntranceLevel) return true;
    refuseWith(levelText, stage.EntranceLevel);
    return false;
}

bool climbsAlone() {
    constexpr uint32_t alone = 10005200;
    // Either a party or guild raid info is enough to be refused.
    if (!PartyStore::instance()->m_PartyInfo && !GuildStore::instance()->m_sGuildRaidInfo) return true;
    refuseWith(alone);
    return false;
}

void enterTowerFloor(const StageLowData::StageInfoInfo& stage, Action<bool> callback) {
    const uint32_t channel = NetData::instance()->ushCurrentConnectedChannelID;
    // The callback hears of failure too, and runs before the change of scene is asked for.
    UILogic::ServerEnterStage(stage.TID, channel, [callback](bool success) {
        callback(success);
        if (success) SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
    });
}

}  // namespace halvard
