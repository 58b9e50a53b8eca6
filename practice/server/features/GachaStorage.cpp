/*
 * Keeps prizes in stacks on the character until the player takes them out or sells them.
 * storePrize fills the stacks, for drawPrizes here and for other features. Both requests go
 * through takePrize, which lowers a stack before anything is handed over, so a prize cannot leave
 * the storage twice. Taken prizes become items or single pieces of equipment, sold ones become
 * currency. A request fails as a whole only if none of its entries could be taken.
 */
#include "practice/server/features/GachaStorage.h"

#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {

// Holds one stack for each item id and adds to it if it exists. It returns the stack with its new
// total, not the amount added.
Rec<GachaStorageInfo> storePrize(Character& me, uint32_t tid, uint64_t count) {
    auto& prizes = me.saved.listGachaStorageInfo;
    auto stack = findBy(prizes, &GachaStorageInfo::item_id, tid);
    if (!stack) {
        stack = prizes.emplace_back(makeRec<GachaStorageInfo>());
        stack->item_id = tid;
    }
    stack->ullItemCount = stack->ullItemCount + count;
    return stack;
}

namespace {

// What is left of a prize; none, and no change, if there are too few.
Rec<GachaStorageInfo> takePrize(Character& me, const TargetSelectItemInfo& wanted) {
    const auto stack = findBy(me.saved.listGachaStorageInfo, &GachaStorageInfo::item_id, *wanted.item_id);
    // Asking for none is turned down like asking for too many. The comparison must come before the
    // subtraction, as the counts are unsigned and would wrap around.
    if (!stack || wanted.ullItemCount == 0 || *wanted.ullItemCount > stack->ullItemCount) return nullptr;
    // A stack that falls to 0 stays in the list, so the reply can tell the client that nothing is
    // left, and storePrize finds it again later.
    stack->ullItemCount = stack->ullItemCount - wanted.ullItemCount;
    return stack;
}

}  // namespace

void drawPrizes(Character& me, uint32_t resultDropGroup, ResUseItem& reply) {
    constexpr int kDraws = 3;
    std::vector<uint32_t> candidates;
    for (auto group : LowDataMgr::GetResultDropGroupInfos(resultDropGroup))
        for (auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
            candidates.push_back(result->RewardID);
    // Each draw is made from the full list, so the same thing may come up three times. The storage
    // then has it as one stack raised by 3, while the reply lists three entries of 1. There must
    // be at least one candidate.
    for (int i = 0; i < kDraws; ++i) {
        const uint32_t tid = candidates[size_t(me.server.roll(0, int32_t(candidates.size()) - 1))];
        storePrize(me, tid, 1);
        reply.listAddEachGachaStorageInfo.push_back(
            makeRec<GachaStorageInfo>(GachaStorageInfo{.item_id = tid, .ullItemCount = 1}));
    }
}

ON_REQUEST(ReqGetGachaStorage) {
    ResGetGachaStorage reply;
    for (const auto& wanted : request.listTargetSelectItemInfo) {
        const auto left = takePrize(me, *wanted);
        // An entry that cannot be served is skipped, and the others still go through.
        if (!left) continue;
        reply.listGachaStorageInfo.push_back(left);
        // Items stack, so one gain covers the whole count and the reply shows the stack in the
        // inventory. Equipment has a record for each piece, so 3 pieces take three calls and three
        // entries.
        if (!LowDataMgr::GetEquipInfo(wanted->item_id)) {
            me.gain(wanted->item_id, wanted->ullItemCount);
            reply.listItemInfo.push_back(findBy(me.saved.listItemInfo, &ItemInfo::Tid, *wanted->item_id));
        } else {
            for (uint64_t i = 0; i < wanted->ullItemCount; ++i)
                reply.listEquipmentInfo.push_back(gainPiece(me, wanted->item_id));
        }
    }
    if (reply.listGachaStorageInfo.empty()) return me.refuse();
    me.send(reply);
}

ON_REQUEST(ReqSellGachaStorage) {
    using enum eItemType;
    ResSellGachaStorage reply;
    // Sums by currency, so each is paid out once and listed once. Three things at 200 and two at
    // 50 in the same currency make one entry of 700.
    std::map<uint32_t, uint64_t> proceeds;
    for (const auto& wanted : request.listTargetSelectItemInfo) {
        const auto left = takePrize(me, *wanted);
        if (!left) continue;
        reply.listGachaStorageInfo.push_back(left);
        const bool isPiece = bool(LowDataMgr::GetEquipInfo(wanted->item_id));
        const LowMainObject thing(ViewLowDataInfo{
            .Tid = wanted->item_id, .CurrentItemType = isPiece ? eItemType_Equipment : eItemType_Item});
        if (const auto price = thing.GetSellItemInfo())
            proceeds[price->SellItemTid] += price->SellItemCount * wanted->ullItemCount;
    }
    if (reply.listGachaStorageInfo.empty()) return me.refuse();
    for (const auto& [currency, amount] : proceeds) reply.listItemInfo.push_back(me.gain(currency, amount));
    me.send(reply);
}

// Of each grade something.
ON(gifts, winPrizes, Character& me) {
    constexpr std::pair<uint32_t, uint64_t> kPrizes[] = {
        {902100001, 4}, {902100002, 2},   {902100003, 1},  {902100012, 2}, {902100021, 1}, {902100004, 1},
        {303320011, 6}, {902100061, 120}, {901000003, 15}, {901000004, 2}, {902100063, 1}};
    for (auto [tid, count] : kPrizes) storePrize(me, tid, count);
}

}  // namespace halvard::practice
