/*
 * Reads from the awakening tables what a piece costs to awaken or to change, and what a change can
 * give. awakenCostOf first checks the piece itself, then leaves the price to one of two helpers,
 * which return the same AwakenCost so that callers can treat both alike. isFreeToAwaken is a
 * separate question that awakenCostOf does not ask.
 */
#include "client/game/rules/enchant/AwakenRules.h"

#include "client/data/Codes.h"
#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipAwakenLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"

namespace halvard {

using namespace EquipAwakenLowData;

// The first condition row for the item type decides, and both its grade and its enchant level are
// minimums. The index is static, so it is built once, on the first call.
static std::optional<AwakenCost> costOfAwakening(const EquipLowData::EquipInfoInfo& row, uint32_t enchant) {
    static const Index conditions(EquipAwakenConditionInfoList, &EquipAwakenConditionInfo::ConditionItemType);
    const auto condition = conditions.first(row.ItemType);
    if (!condition || row.ItemGrade < condition->ConditionItemGrade ||
        enchant < condition->ConditionItemEnchant)
        return std::nullopt;
    AwakenCost cost{condition->AwakenCostItemID, {}, {condition->CostItemID, condition->CostItemCount}};
    const auto counts = condition->AwakenCostItemCount.ids(), rates = condition->AwakenRate.ids();
    // Counts and rates are parallel lists, paired by place; if one is longer, its surplus is
    // ignored. Counts 1, 2, 3 with two rates give two levels.
    for (size_t i = 0; i < std::min(counts.size(), rates.size()); ++i)
        cost.levels.push_back({counts[i], rates[i]});
    return cost;
}

static std::optional<AwakenCost> costOfChange(const EquipLowData::EquipInfoInfo& row) {
    // Rates are in millionths, so this is 100 %.
    constexpr uint32_t certain = 1'000'000;
    static const Index costs(EquipAwakenChangeCostInfoList, &EquipAwakenChangeCostInfo::ConditionItemGrade);
    const auto cost = costs.first(row.ItemGrade);
    if (!cost) return std::nullopt;
    return AwakenCost{cost->OptionChangeItemID,
                      {{cost->OptionChangeItemCount, certain}},
                      {cost->CostItemID, cost->CostItemCount}};
}

// An AwakenType other than 0 marks a piece that is already awakened. It can only be changed, and
// one with 0 can only be awakened, so a piece never has both costs.
std::optional<AwakenCost> awakenCostOf(const EquipmentInfo& piece, bool isOptionChange) {
    const auto row = LowDataMgr::GetEquipInfo(piece.Tid);
    const auto barred = isOptionChange ? eLimitedUse::ChangeOptions : eLimitedUse::Awaken;
    if (!row || !isInInventory(piece) || (row->LimitedUseType >> uint32_t(barred) & 1)) return std::nullopt;
    if ((row->AwakenType != 0) != isOptionChange) return std::nullopt;
    return isOptionChange ? costOfChange(*row) : costOfAwakening(*row, piece.Enchant);
}

bool isFreeToAwaken(const EquipmentInfo& piece) {
    return piece.LockType == 0 && !UILogic::isFindEquipJewel(piece.listEquipmentJewelInfo) &&
           !UILogic::IsEquipCurrentPreset(piece.Gsn);
}

// Goes from the piece to its reward row, from there to the first drop group, and lists what that
// group can drop. Without a reward row the list is empty.
std::vector<uint32_t> optionChangeResults(uint32_t equipTid) {
    static const Index rewards(EquipAwakenRewardInfoList, &EquipAwakenRewardInfo::EquipItemID);
    const auto reward = rewards.first(equipTid);
    const auto group =
        reward ? LowDataMgr::GetResultDropGroupInfos(reward->ResultDropGroup).front() : nullptr;
    std::vector<uint32_t> results;
    if (group)
        for (auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
            results.push_back(result->RewardID);
    return results;
}

}  // namespace halvard
