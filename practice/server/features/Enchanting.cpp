// Enchanting equipment and jewels, and the attributes of weapons. The chances are those of the tables.

#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/AttributeLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/stats/Elements.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/presets.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Handles the scrolls that raise or lower equipment, the scrolls that raise jewels, and the stones
// that set, raise or change the attribute of a piece. A handler finds the thing among what the
// character carries, checks whether the attempt is possible and can be paid, then changes it and
// replies with the result and the cost. EnchantLevel supplies level, price and remains for
// equipment and jewels alike; enchant decides what becomes of a piece, and takeApart cuts the ties
// of a broken one. Requests for several things skip those that do not qualify and are refused only
// if none is left.
bool canPay(const Character& me, const Price& price, uint32_t scroll) {
    return me.count(price.item) >= price.count && me.count(scroll) > 0;
}

// A single roll is held against both rates, one stacked on the other. With 50,000 for three levels
// and 200,000 for two, a roll up to 50,000 gives 3, one up to 250,000 gives 2, and the rest give
// 1. Scrolls that are not blessed do not roll.
uint32_t levelsGained(Character& me, const EquipLowData::EquipEnchantInfo& step, uint32_t scrollType) {
    if (!hasTrait(scrollType, ItemTrait::Blessed)) return 1;
    const auto roll = uint32_t(me.server.roll(1, 1'000'000));
    if (roll <= step.BlessedEnchant3Rate) return 3;
    return roll <= step.BlessedEnchant3Rate + step.BlessedEnchant2Rate ? 2 : 1;
}

// A blessed scroll never breaks a piece.
void enchant(Character& me, EquipmentInfo& piece, uint32_t scrollType) {
    const auto now = EnchantLevel::of(piece);
    const auto step = LowDataMgr::GetEquipEnchantInfoByEquipTid(piece.Tid, piece.Enchant);
    // Lowering needs no roll, and ReqEquipEnchant has turned away level 0 before, so the
    // subtraction cannot go below zero. A level without risk does not roll for success either, as
    // the || stops before succeeds. Gains are cut at the top: level 9 of 10 with 3 gained ends at
    // 10. After a failure with a blessed scroll the piece stays as it was.
    if (now.useOf(scrollType) == ScrollUse::Lowers)
        piece.Enchant = now.level - 1;
    else if (!now.isRisky() || succeeds(me, step->SuccessRate))
        piece.Enchant = std::min(now.level + levelsGained(me, *step, scrollType), now.maxLevel);
    else if (!hasTrait(scrollType, ItemTrait::Blessed))
        piece.StateType = PieceState::Removed;
}

// It leaves all presets, and its jewels are free again.
void takeApart(Character& me, EquipmentInfo& piece, ResEquipEnchant& reply) {
    // A character may have no presets at all.
    if (me.saved.PresetInfoGroupData)
        for (const auto& place : me.saved.PresetInfoGroupData->EquipmentPresetInfos)
            if (place->Gsn == piece.Gsn) {
                // The place itself stays in the preset, only empty, and goes into the reply so
                // that the client can empty it too.
                place->Gsn = 0;
                reply.listPresetInfo.push_back(place);
            }
    for (const auto& jewel : me.saved.listJewelInfo)
        if (jewel->EquipmentGsn == piece.Gsn) {
            jewel->EquipmentGsn = 0;
            reply.listUnEquipJewelGsn.push_back(jewel->Gsn);
        }
    // The tie is kept on both sides, in the jewel and in the piece, so both have to be cleared.
    piece.listEquipmentJewelInfo.clear();
}

}  // namespace

ON_REQUEST(ReqEquipEnchant) {
    const uint32_t scroll = request.UseItemId, type = scrollTypeOf(scroll);
    ResEquipEnchant reply;
    for (uint64_t gsn : request.listEquipGsn) {
        const auto piece = carried(me.saved.listEquipmentInfo, gsn);
        if (!piece) continue;
        // Taken before the attempt: price, success and remains below all refer to the level that
        // the piece had then.
        const auto now = EnchantLevel::of(*piece);
        const ScrollUse use = now.useOf(type);
        const Price price = now.priceWith(type);
        // Asked anew for each piece, because those before it have already spent: two scrolls for
        // three pieces leave the third one out.
        if (use == ScrollUse::None || !canPay(me, price, scroll)) continue;
        // A raising scroll stops at the maximum, a lowering one at level 0. Skipped pieces cost
        // nothing.
        if (use == ScrollUse::Raises ? now.isAtMaximum() : now.level == 0) continue;
        enchant(me, *piece, type);
        const auto result = reply.listEquipEnchantResultInfo.emplace_back(makeRec<EquipEnchantResultInfo>());
        result->EquipGsn = uint32_t(gsn);
        // Any change of level counts, so a lowering scroll succeeds as well. A broken piece keeps
        // its level and thus reports a failure.
        result->Success = piece->Enchant != now.level;
        result->Enchant = *piece->Enchant;
        // Paid whether or not the attempt succeeded.
        me.spend(price.item, price.count), me.spend(scroll, 1);
        result->CostItem1_Id = price.item, result->CostItem1_Cnt = uint32_t(price.count);
        result->CostItem2_Id = scroll, result->CostItem2_Cnt = 1;
        // Only a break in enchant sets this. The remains are those of the level before the
        // attempt.
        if (piece->StateType != 0) {
            takeApart(me, *piece, reply);
            me.gain(now.remains.item, now.remains.count);
            result->ResultItem_Id = now.remains.item, result->ResultItem_Count = uint32_t(now.remains.count);
        }
        result->Equipmentinfo = piece;
    }
    if (reply.listEquipEnchantResultInfo.empty()) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.refreshStats();
    // Quests count attempts, failed ones included.
    countForQuests(me, eQuestCompleteType_EquipEnchant, 0, uint32_t(reply.listEquipEnchantResultInfo.size()));
}

// Beyond the fourth level every second failure costs the jewel.
ON_REQUEST(ReqJewelEnchant) {
    constexpr uint32_t breaksFrom = 4;
    const uint32_t scroll = request.UseItemId;
    ResJewelEnchant reply;
    for (uint64_t gsn : request.listGsn) {
        const auto jewel = carried(me.saved.listJewelInfo, gsn);
        if (!jewel) continue;
        const auto now = EnchantLevel::of(*jewel);
        // Jewels take raising scrolls only. The price is checked for each jewel, as the ones
        // before it may have used up the items.
        if (now.isAtMaximum() || now.useOf(scrollTypeOf(scroll)) != ScrollUse::Raises ||
            !canPay(me, now.price, scroll))
            continue;
        reply.listUseItemInfo.push_back(me.spend(now.price.item, now.price.count));
        reply.listUseItemInfo.push_back(me.spend(scroll, 1));
        const auto row = LowDataMgr::GetJewelInfoInfo(now.tid);
        // The jewel's row lists its steps by level, so the present level picks the one that leads
        // to the next.
        const auto step = LowDataMgr::GetJewelEnchantInfo(row->JewelEnchant.GetUint(int32_t(now.level)));
        if (succeeds(me, step->SuccessRate)) {
            jewel->EnchantGrade = now.level + 1;
        } else {
            // The level before the attempt decides: a failure at 3 never breaks the jewel, one at
            // 4 can.
            if (now.level >= breaksFrom && succeeds(me, 500'000)) jewel->StateType = PieceState::Removed;
            // Remains are given for each failure that has any, even if the jewel survives it.
            if (now.remains.item)
                reply.listRewardItemInfo.push_back(me.gain(now.remains.item, now.remains.count));
        }
        reply.listJewelinfo.push_back(jewel);
        const auto holder = findBy(me.saved.listEquipmentInfo, &EquipmentInfo::Gsn, *jewel->EquipmentGsn);
        // Only a broken jewel that sat in a piece goes on from here; its socket entry must go, or
        // the piece would still refer to it.
        if (!holder || jewel->StateType == 0) continue;
        std::erase_if(holder->listEquipmentJewelInfo,
                      [&](const auto& socket) { return socket->EquipJewelGsn == jewel->Gsn; });
        jewel->EquipmentGsn = 0;
        reply.listEquipmentInfo.push_back(holder);
    }
    if (reply.listJewelinfo.empty()) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.refreshStats();
    countForQuests(me, eQuestCompleteType_JewelEnchant, 0, uint32_t(reply.listJewelinfo.size()));
}

ON_REQUEST(ReqEquipmentElementEnchant) {
    enum { failed, raised, setAnew = 4 };
    const auto piece = carried(me.saved.listEquipmentInfo, request.EquipGsn);
    const auto stone = LowDataMgr::GetItemInfo(request.UseItemId);
    // A grade without a row, or with a success rate of 0, ends the request below, before anything
    // is spent.
    const auto step = piece ? LowDataMgr::GetAttributeEnchantInfo(piece->ElementGrade) : nullptr;
    if (!step || !step->SuccessRate || !stone || !UILogic::isElement(stone->AttributeType))
        return me.refuse();
    // Checked before the stones are spent, since a shortage found afterwards would already have
    // cost them.
    if (me.count(step->CostItemID) < step->CostCount) return me.refuse(NetError::NotItemCnt);
    const auto stones = me.spend(stone->TID, step->MaterialItemCount);
    if (!stones) return me.refuse(NetError::NotItemCnt);
    ResEquipmentElementEnchant reply;
    reply.listUseItem = {stones, me.spend(step->CostItemID, step->CostCount)};
    reply.ChangeType = failed;
    if (succeeds(me, step->SuccessRate)) {
        // A stone of the same element adds one grade, another element replaces the old one and
        // starts at grade 1: grade 5 becomes 6 or 1. It has to be compared before ElementId is
        // overwritten. A failure changes neither.
        const bool isOwn = piece->ElementId == stone->AttributeType;
        reply.ChangeType = isOwn ? raised : setAnew;
        piece->ElementGrade = isOwn ? piece->ElementGrade + 1 : 1;
        piece->ElementId = stone->AttributeType;
    }
    reply.Equipmentinfo = piece;
    me.send(reply);
}

// The request does not name the stone.
ON_REQUEST(ReqEquipmentElementChange) {
    constexpr uint32_t stoneOfChange = 30402, costRow = 3040208;
    const auto piece = carried(me.saved.listEquipmentInfo, request.EquipGsn);
    const auto stone = LowDataMgr::GetItemInfoInfoByType(stoneOfChange).front();
    if (!piece || piece->ElementId == 0 || !UILogic::isElement(request.SelectElementType)) return me.refuse();
    // Two neighbouring settings make up the price: the item in the first row, its amount in the
    // next.
    const Price price{uint32_t(setting(costRow)), uint64_t(setting(costRow + 1))};
    if (!canPay(me, price, stone->TID)) return me.refuse(NetError::NotItemCnt);
    // The grade stays, unlike with a stone of another element in ReqEquipmentElementEnchant.
    piece->ElementId = *request.SelectElementType;
    ResEquipmentElementChange reply;
    reply.listUseItem = {me.spend(stone->TID, 1), me.spend(price.item, price.count)};
    reply.Equipmentinfo = piece;
    me.send(reply);
}

ON(gifts, giveThingsToEnchant, Character& me) {
    constexpr uint32_t kSmithsCrate = 903600041;
    giveBox(me, kSmithsCrate);
}

}  // namespace halvard::practice
