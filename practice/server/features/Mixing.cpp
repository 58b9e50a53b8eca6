// What becomes something else: awakened equipment, mixed gear and skill books.

#include "client/data/Codes.h"
#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ItemMixLowData.h"
#include "client/game/rules/enchant/AwakenRules.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/skills.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Turns equipment, items and skill books into others for a price. Awakening and changing an
// awakened piece are settled in one request: check, pay, mark the old piece as transformed and
// gain the new one. Mixing takes two: ReqItemMix charges a first fee and leaves a PreparedMix with
// the character, and ReqItemMixSelect takes it out again, charges the second fee, uses up the
// ingredients and draws the result. Skill books are mixed group by group within one request.
template <class T>
const T& oneOf(Character& me, const std::vector<T>& all) {
    // The upper bound is the last index, so three entries ask for a roll from 0 to 2. An empty
    // list makes at() throw.
    return all.at(size_t(me.server.roll(0, int32_t(all.size()) - 1)));
}

// The old piece is not erased, only given another state. The returned record is the new piece,
// ready for the reply.
Rec<EquipmentInfo> transform(Character& me, EquipmentInfo& piece, uint32_t into) {
    piece.StateType = PieceState::Transformed;
    return gainPiece(me, into);
}

// The first awakened piece of its type.
uint32_t awakenedFormOf(const EquipmentInfo& piece) {
    // The result is 0 if nothing of the same category and item type is awakened, and the request
    // is refused then.
    const auto row = LowDataMgr::GetEquipInfo(piece.Tid);
    for (const auto other : LowDataMgr::GetEquipmentListDictionary(row->CategoryKind))
        if (other->ItemType == row->ItemType && other->AwakenType != 0) return other->TID;
    return 0;
}

// Pays with materials and money; empty if it has too few.
Records<ItemInfo> pay(Character& me, const AwakenCost& cost, size_t level) {
    // Throws for a level beyond the list, so callers check the level first.
    const uint32_t materials = cost.levels.at(level).materials;
    // Both amounts are checked before either is spent, so a refusal costs nothing.
    if (me.count(cost.material) < materials || me.count(cost.price.item) < cost.price.count) return {};
    return {me.spend(cost.material, materials), me.spend(cost.price.item, cost.price.count)};
}

// What the last prediction has prepared.
struct PreparedMix {
    // 0 means that nothing is prepared.
    uint32_t key = 0;
    std::vector<uint64_t> pieces;
    std::vector<uint32_t> items;
    // The second fee, due only when the result is drawn.
    Price price;
    // Kept so that the draw is made from the very rows the client was shown.
    std::vector<Row<GachaLowData::GachaDropResultInfo>> results;
};

// Flattens two levels, groups and their results, into one list. A result found in two groups is
// listed twice and so has two places in the draw of oneOf.
std::vector<Row<GachaLowData::GachaDropResultInfo>> resultsOf(uint32_t dropGroup) {
    std::vector<Row<GachaLowData::GachaDropResultInfo>> results;
    for (const auto group : LowDataMgr::GetResultDropGroupInfos(dropGroup))
        for (const auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
            results.push_back(result);
    return results;
}

bool isPiece(const GachaLowData::GachaDropResultInfo& result) {
    return eRewardType(result.RewardGachaType) == eRewardType::Equip;
}

// Call hasAll first: a piece that is not carried would be dereferenced as null here. Pieces worth
// 30 and 50 and an item worth 5 make 85, and that sum picks the row of the mix.
uint32_t pointsOf(const Character& me, const PreparedMix& mix) {
    uint32_t points = 0;
    for (uint64_t gsn : mix.pieces) {
        const auto piece = carried(me.saved.listEquipmentInfo, gsn);
        points += UILogic::GetItemMixItemPoint(LowDataMgr::GetEquipInfo(piece->Tid), piece->Enchant);
    }
    for (uint32_t item : mix.items) points += LowDataMgr::GetItemInfo(item)->ItemPoint;
    return points;
}

bool hasAll(const Character& me, const PreparedMix& mix) {
    for (uint64_t gsn : mix.pieces)
        if (!carried(me.saved.listEquipmentInfo, gsn)) return false;
    for (uint32_t item : mix.items)
        if (me.count(item) < uint64_t(std::ranges::count(mix.items, item))) return false;
    return true;
}

}  // namespace

ON_REQUEST(ReqEquipmentAwaken) {
    const auto piece = carried(me.saved.listEquipmentInfo, request.EquipGsn);
    const auto cost = piece ? awakenCostOf(*piece, false) : std::nullopt;
    const uint32_t form = piece ? awakenedFormOf(*piece) : 0;
    if (!cost || form == 0 || request.SelectLevel >= cost->levels.size()) return me.refuse();
    ResEquipmentAwaken reply;
    reply.listDeleteItemInfo = pay(me, *cost, request.SelectLevel);
    if (reply.listDeleteItemInfo.empty()) return me.refuse(NetError::NotItemCnt);
    // The cost is gone by now whatever the roll says. A failure leaves the piece as it was and
    // still sends a reply, without a deleted or added piece.
    reply.isSuccess = succeeds(me, cost->levels[request.SelectLevel].rate);
    if (*reply.isSuccess) {
        reply.DeleteEquipGsn = *request.EquipGsn;
        reply.AddEquipmentInfo = transform(me, *piece, form);
    }
    me.send(reply);
}

ON_REQUEST(ReqAwakenEquipmentChange) {
    const auto piece = carried(me.saved.listEquipmentInfo, request.EquipGsn);
    const auto cost = piece ? awakenCostOf(*piece, true) : std::nullopt;
    const auto forms = piece ? optionChangeResults(piece->Tid) : std::vector<uint32_t>();
    if (!cost || forms.empty()) return me.refuse();
    ResAwakenEquipmentChange reply;
    // There is one level of cost and no roll for success; chance only decides which form comes
    // out.
    reply.listDeleteItemInfo = pay(me, *cost, 0);
    if (reply.listDeleteItemInfo.empty()) return me.refuse(NetError::NotItemCnt);
    reply.DeleteEquipGsn = *request.EquipGsn;
    reply.AddEquipmentInfo = transform(me, *piece, oneOf(me, forms));
    me.send(reply);
}

ON_REQUEST(ReqItemMix) {
    PreparedMix mix;
    for (uint32_t gsn : request.listTargetEquipGsn) mix.pieces.push_back(gsn);
    for (const auto& item : request.listTargetItemInfo) mix.items.push_back(item->Tid);
    const auto row = hasAll(me, mix) ? LowDataMgr::GetItemMixInfo(pointsOf(me, mix)) : nullptr;
    if (!row) return me.refuse();
    // Pays for the prediction alone. The ingredients stay with the character until the selection.
    const auto fee = me.spend(row->ItemPerMixCostItemID, row->ItemPerMixCostItemCount);
    if (!fee) return me.refuse(NetError::NotItemCnt);
    mix.key = me.server.newSerial();
    mix.price = {row->ItemMixCostItemID, row->ItemMixCostItemCount};
    mix.results = resultsOf(row->ResultDropGroup);
    ResItemMix reply;
    reply.listDeleteItemInfo = {fee};
    reply.CurrentKeyValue = mix.key;
    for (const auto result : mix.results) {
        if (isPiece(*result))
            reply.listReadyEquipment.emplace_back(makeRec<EquipmentInfo>())->Tid = result->RewardID;
        else
            reply.listReadyItemInfo.push_back(makeRec<ItemInfo>(ItemInfo{.Tid = result->RewardID, .Cnt = 1}));
    }
    // Replaces an earlier prediction, whose key is no longer accepted then.
    me.extra<PreparedMix>() = mix;
    me.send(reply);
}

ON_REQUEST(ReqItemMixSelect) {
    // Taken out before any check, so a prediction serves one attempt: a wrong key or a missing fee
    // also uses it up.
    const PreparedMix mix = std::exchange(me.extra<PreparedMix>(), {});
    // Ingredients may have been spent since the prediction, so they are looked for again. The
    // loops below rely on it.
    if (mix.key == 0 || mix.key != request.CurrentKeyValue || !hasAll(me, mix)) return me.refuse();
    const auto fee = me.spend(mix.price.item, mix.price.count);
    if (!fee) return me.refuse(NetError::NotItemCnt);
    ResItemMixSelect reply;
    reply.listDeleteItemInfo = {fee};
    for (uint32_t item : mix.items) reply.listDeleteItemInfo.push_back(me.spend(item, 1));
    for (uint64_t gsn : mix.pieces) {
        carried(me.saved.listEquipmentInfo, gsn)->StateType = PieceState::Transformed;
        reply.listDeleteEquipGsn.push_back(uint32_t(gsn));
    }
    const auto result = oneOf(me, mix.results);
    if (isPiece(*result))
        reply.AddEquipmentInfo = gainPiece(me, result->RewardID);
    else
        reply.AddItemInfo = me.gain(result->RewardID, result->RewardCount);
    me.send(reply);
}

ON_REQUEST(ReqSkillBookMix) {
    ResSkillBookMix reply;
    for (const auto& group : request.listSkillBookMixGroupInfo) {
        std::vector<uint32_t> books{group->UseTid_1, group->UseTid_2, group->UseTid_3, group->UseTid_4};
        // Unused slots hold 0. The slots 5, 5, 0, 0 leave two books, which fits a recipe that asks
        // for two.
        std::erase(books, 0);
        const auto first = books.empty() ? nullptr : LowDataMgr::GetItemInfo(books.front());
        // The grade of the first book picks the recipe.
        const auto mix = first ? LowDataMgr::GetSkillBookMixInfo(first->ItemGrade) : nullptr;
        const PreparedMix used{.items = books};
        // An unfit group is passed over and the next ones still get their turn.
        if (!mix || books.size() != mix->ConditionItemCount || !hasAll(me, used)) continue;
        const auto fee = me.spend(mix->CostItemID, mix->CostItemCount);
        // Ends the whole run, but groups mixed before stay mixed and are reported.
        if (!fee) break;
        reply.DeleteItemInfo.push_back(fee);
        for (uint32_t book : books) reply.DeleteItemInfo.push_back(me.spend(book, 1));
        reply.listAddItemInfo.push_back(me.gain(oneOf(me, resultsOf(mix->ResultGroupID))->RewardID, 1));
    }
    reply.listAddItemInfo.empty() ? me.refuse(NetError::NotItemCnt) : me.send(reply);
}

}  // namespace halvard::practice
