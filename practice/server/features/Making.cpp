// Crafting, and decomposing equipment and runes.

#include "client/net/protocol/making.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/items/Price.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/Gain.h"
#include "client/game/store/Limits.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/runes.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using MakeItemLowData::MakeItemInfoInfo, MakeItemLowData::MakeItemMaterialInfo;
using enum eItemType;

// What decomposing leaves. Each piece of equipment gives splinters and one of the next three,
// chosen by remainsOf; runes give dust.
constexpr uint32_t kSplinters = 903600021, kIngot = 903850001, kLeather = 903850002, kMoonwort = 903850003,
                   kRuneDust = 102060012;

// Limits

// Since its last reset.
uint32_t countIn(const auto& limit) {
    // No entry counts as 0, and so does one whose last production lies before the reset of its
    // recipe. The stored number itself stays as it is until renewLimits or countOn writes it.
    return limit && !UILogic::isInitMakingItemCount(uint32_t(*limit->production_id),
                                                    *limit->last_production_dt)
               ? *limit->production_cnt
               : 0;
}

// Writes the counts as they stand after a reset into the records, for lists that go to the client.
// The date is left alone, so doing it twice changes nothing more.
void renewLimits(auto& limits) {
    for (const auto& limit : limits) limit->production_cnt = countIn(limit);
}

// What all have made of it.
ResGetMakingItemLimitData& madeByAll(Character& me) {
    // Kept with the server, not with a character. The store is the very message that
    // ReqGetMakingItemLimitData sends.
    return me.server.extra<ResGetMakingItemLimitData>();
}

// How often the recipe was made within the reach of its limit: by all, for world and channel, by
// this character alone, or by all characters of the account.
uint32_t madeBefore(Character& me, const MakeItemInfoInfo& recipe) {
    const auto entryIn = [&](const auto& list) {
        for (const auto& entry : list)
            if (entry->production_id == recipe.TID) return countIn(entry);
        return 0u;
    };
    const auto type = LimitType(recipe.MakeLimitType);
    if (type == LimitType::World) return entryIn(madeByAll(me).listMakingItemWorldLimitInfo);
    if (type == LimitType::WholeChannel) return entryIn(madeByAll(me).listMakingItemChannelLimitInfo);
    uint32_t sum = 0;
    // With 2 made by this character and 3 by another of the account, a limit by character sees 2,
    // any other that gets here sees 5.
    for (const Character* other : me.account.characters)
        if (other == &me || type != LimitType::Character)
            sum += entryIn(other->saved.listMakingItemUnitLimitInfo);
    return sum;
}

template <class T>
Rec<T> countOn(Records<T>& list, uint32_t recipe, uint32_t times) {
    // One entry for each recipe, made the first time it is counted.
    auto limit = findBy(list, &T::production_id, uint64_t(recipe));
    if (!limit) limit = list.emplace_back(makeRec<T>());
    // Must be read before the date is set below, or a count from before the reset would pass as a
    // current one. With 4 made and 2 more, the entry becomes 6; if a reset lies between, it
    // becomes 2.
    const uint32_t before = countIn(limit);
    limit->production_id = recipe;
    limit->production_cnt = before + times;
    limit->last_production_dt = limit->last_upd_dt = Server::date();
    return limit;
}

// Counts in all three lists, whatever limit the recipe has; madeBefore later picks the one that
// matters. The entries go into the reply as they now stand.
void countTowardsLimits(Character& me, uint32_t recipe, uint32_t times, ResMakingItem& reply) {
    auto& all = madeByAll(me);
    reply.MakingItemWorldLimitinfo = countOn(all.listMakingItemWorldLimitInfo, recipe, times);
    reply.MakingItemChannelLimitinfo = countOn(all.listMakingItemChannelLimitInfo, recipe, times);
    reply.MakingItemChannelLimitinfo->channel_id = Server::kChannel;
    const auto own = countOn(me.saved.listMakingItemUnitLimitInfo, recipe, times);
    // The character's entry also names its owner, which the two lists kept for all do not need.
    own->unit_gsn = me.cuid();
    own->account_gsn = me.account.id;
    own->channel_id = Server::kChannel;
    reply.MakingItemUnitLimitinfo = own;
}

// Materials

struct Material {
    // One material of the request: its row, and the serials of the pieces chosen for it.
    Row<MakeItemMaterialInfo> row;
    std::vector<uint64_t> pieces;  // none of a stack
};

// In the order of the recipe's materials; those of one kind follow each other in the request.
std::vector<Material> materialsOf(const ReqMakingItem& request) {
    // How many of the chosen pieces of each type are already given out. If the first material
    // needs two pieces of equipment and the next one, they get the entries 0 and 1, and then 2.
    std::map<uint32_t, size_t> used;
    std::vector<Material> materials;
    for (uint32_t id : request.listMakeItemMaterialTid) {
        Material material{LowDataMgr::GetMakeItemMaterialInfo(id), {}};
        // One unknown material empties the whole list, which ReqMakingItem refuses.
        if (!material.row) return {};
        const auto type = eItemType(material.row->MaterialType);
        const auto& chosen = type == eItemType_Equipment ? request.listEquipSelectGsn
                             : type == eItemType_Rune    ? request.listRuneSelectGsn
                                                         : request.listJewelSelectGsn;
        // Too few chosen pieces leave the material short instead of failing here; hasAll compares
        // the number. For a stack the loop does not run, so it does not matter that chosen is then
        // the jewel list.
        for (uint32_t i = 0; type != eItemType_Item && i < material.row->NeedCount; ++i)
            if (const size_t next = used[material.row->MaterialType]++; next < chosen.size())
                material.pieces.push_back(chosen[next]->Gsn);
        materials.push_back(material);
    }
    return materials;
}

// Calls with the list of such pieces and its entry in the result.
void withPieces(Character& me, uint32_t type, MakingItemResultInfo& result, auto use) {
    // The lists hold different types, so use is a generic lambda, called for the one list that
    // fits the type. For a stack it is not called at all.
    if (eItemType(type) == eItemType_Equipment) use(me.saved.listEquipmentInfo, result.listDeleteEquipment);
    if (eItemType(type) == eItemType_Rune) use(me.saved.listRuneInfo, result.listDeleteRuneInfo);
    if (eItemType(type) == eItemType_Jewel) use(me.saved.listJewelInfo, result.listDeleteJewelInfo);
}

// Only looks and changes nothing. It has to pass before the first attempt, because useUp takes it
// for granted that everything is there.
bool hasAll(Character& me, const std::vector<Material>& materials, uint32_t times) {
    // Stacks are summed up before they are compared, so that two materials of the same item cannot
    // both count on the same stack. Needs of 3 and 2, made 4 times, ask for 20.
    std::map<uint32_t, uint64_t> items;
    std::set<uint64_t> pieces;
    MakingItemResultInfo unused;
    for (const Material& material : materials) {
        const auto& row = *material.row;
        if (eItemType(row.MaterialType) == eItemType_Item) {
            items[row.MaterialItemID] += uint64_t(row.NeedCount) * times;
            continue;
        }
        // Pieces are chosen one by one for a single making, so a recipe that takes them cannot be
        // made several times in one request.
        if (times != 1 || material.pieces.size() != row.NeedCount) return false;
        for (uint64_t gsn : material.pieces) {
            // insert fails for a serial that was there before, so one piece cannot fill two
            // places.
            bool fits = pieces.insert(gsn).second;
            withPieces(me, row.MaterialType, unused, [&](const auto& owned, auto&) {
                const auto piece = carried(owned, gsn);
                fits = fits && piece && piece->Tid == row.MaterialItemID && piece->LockType == 0;
            });
            if (!fits) return false;
        }
    }
    return std::ranges::all_of(items, [&](const auto& item) { return me.count(item.first) >= item.second; });
}

// Takes what one attempt needs; for several attempts it runs once in each. Pieces stay in their
// list, marked as crafted, and their serials tell the client which ones are gone.
void useUp(Character& me, const Material& material, MakingItemResultInfo& result) {
    const auto& row = *material.row;
    if (eItemType(row.MaterialType) == eItemType_Item)
        result.listUseItem.push_back(me.spend(row.MaterialItemID, row.NeedCount));
    withPieces(me, row.MaterialType, result, [&](const auto& owned, auto& deleted) {
        for (uint64_t gsn : material.pieces) {
            carried(owned, gsn)->StateType = PieceState::Crafted;
            deleted.push_back(gsn);
        }
    });
}

// Results

void gainResult(Character& me, uint32_t type, uint32_t tid, uint32_t enchant, uint64_t count,
                MakingItemResultInfo& result) {
    // The count is for stacks only, the enchant grade for equipment only; any other result is a
    // single piece.
    if (eItemType(type) == eItemType_Item) result.RewardItem.push_back(me.gain(tid, count));
    if (eItemType(type) == eItemType_Equipment) result.RewardEquipment.push_back(gainPiece(me, tid, enchant));
    if (eItemType(type) == eItemType_Rune) result.RewardRune.push_back(gainRune(me, tid));
    if (eItemType(type) == eItemType_Jewel) result.RewardJewel.push_back(gainJewel(me, tid));
}

// One try at the recipe. Success is rolled first, as it decides which materials are used up and
// which result is given.
Rec<MakingItemResultInfo> attempt(Character& me, const MakeItemInfoInfo& recipe,
                                  const std::vector<Material>& materials) {
    const auto result = makeRec<MakingItemResultInfo>();
    result->Success = succeeds(me, recipe.SuccessRate);
    // Rolled only after a success, and only if the recipe has a great result to give.
    result->GreateSuccess =
        *result->Success && recipe.GreatMakeResultItemID && succeeds(me, recipe.GreatSuccessRate);
    // When it fails, the materials marked with keep type 1 stay with the character. A success
    // takes them all.
    for (const Material& material : materials)
        if (*result->Success || material.row->MakeFailedKeepType != 1) useUp(me, material, *result);
    // The price is due for each attempt, whether it succeeds or not.
    if (recipe.CostItemCount)
        result->listUseItem.push_back(me.spend(recipe.CostItemID, recipe.CostItemCount));
    // A great success is a success too, so it has to be asked for first. It shares type and count
    // with the common result and differs in item and enchant grade.
    if (*result->GreateSuccess)
        gainResult(me, recipe.MakeResultType, recipe.GreatMakeResultItemID,
                   recipe.GreatMakeResultItemEnchantGrade, recipe.MakeResultCount, *result);
    else if (*result->Success)
        gainResult(me, recipe.MakeResultType, recipe.MakeResultItemID, recipe.MakeResultItemEnchantGrade,
                   recipe.MakeResultCount, *result);
    else if (recipe.FailedMakeResultItemID)
        gainResult(me, recipe.FailedMakeResultType, recipe.FailedMakeResultItemID, 0,
                   recipe.FailedMakeResultCount, *result);
    return result;
}

// Decomposing

// Each must be there and not locked.
template <class T>
Records<T> takeApart(const Records<T>& owned, const auto& serials) {
    // All or nothing: a single piece that is missing or locked gives an empty list, which both
    // callers refuse. Nothing is marked here; that is left to them.
    Records<T> pieces;
    for (uint64_t gsn : serials) {
        const auto piece = carried(owned, gsn);
        if (!piece || piece->LockType != 0) return {};
        pieces.push_back(piece);
    }
    return pieces;
}

uint32_t remainsOf(const EquipLowData::EquipInfoInfo& piece) {
    constexpr uint32_t staffs = 50104;
    // Asked before the kind, which would otherwise decide for staffs too.
    if (piece.ItemType == staffs) return kMoonwort;
    return eItemKind(piece.CategoryKind) == eItemKind::Weapon ? kIngot : kLeather;
}

}  // namespace

ON_REQUEST(ReqMakingItem) {
    constexpr uint32_t mostAtOnce = 1000;
    const auto recipe = LowDataMgr::GetMakeItemInfoInfo(uint32_t(*request.Tid));
    const uint32_t times = request.CreateCnt;
    const auto materials = materialsOf(request);
    // The limit holds for the request as a whole: with 8 made, a limit of 10 and 3 asked for,
    // nothing is made, not even the 2 that are left. Without a limit type the count is not asked
    // for.
    if (!recipe || times == 0 || times > mostAtOnce || materials.empty() ||
        (recipe->MakeLimitType && madeBefore(me, *recipe) + times > recipe->MakeLimitCount))
        return me.refuse();
    // Tested for all attempts together before the first one, since attempt does not look at
    // whether its spending worked.
    if (!hasAll(me, materials, times) || me.count(recipe->CostItemID) < recipe->CostItemCount * times)
        return me.refuse(NetError::NotItemCnt);
    ResMakingItem reply;
    // Every attempt rolls for itself, so one request can hold successes and failures side by side.
    for (uint32_t i = 0; i < times; ++i)
        reply.listMakingItemResultInfo.push_back(attempt(me, *recipe, materials));
    // Failed attempts count as well, here and for the quests below.
    countTowardsLimits(me, recipe->TID, times, reply);
    me.send(reply);
    countForQuests(me, eQuestCompleteType_ItemMaking, recipe->TID, times);
}

// With those of the account's other characters, which count too.
ON(loggingIn, tellRecipeLimits, Character& me, ResCharacterLogin& reply) {
    // Emptied first, as the loop adds this character's own entries along with those of the others.
    reply.listMakingItemUnitLimitInfo.clear();
    for (const Character* one : me.account.characters)
        for (const auto& limit : one->saved.listMakingItemUnitLimitInfo)
            reply.listMakingItemUnitLimitInfo.push_back(limit);
    // The reply shares its entries with the characters, so this brings their saved counts up to
    // date too.
    renewLimits(reply.listMakingItemUnitLimitInfo);
}

ON_REQUEST(ReqGetMakingItemLimitData) {
    auto& all = madeByAll(me);
    // The stored lists are what is sent, so counts from before a reset have to be cleared in them.
    renewLimits(all.listMakingItemWorldLimitInfo);
    renewLimits(all.listMakingItemChannelLimitInfo);
    me.send(all);
}

ON_REQUEST(ReqEquipDecomposition) {
    ResEquipDecomposition reply;
    // Summed by item over all pieces, so that each item is checked, spent and gained once.
    std::map<uint32_t, uint64_t> prices, gains;
    const auto pieces = takeApart(me.saved.listEquipmentInfo, request.listGsns);
    for (const auto& piece : pieces) {
        const auto row = LowDataMgr::GetEquipInfo(piece->Tid);
        // The price depends on the enchant grade. A piece without a row for its grade adds none.
        if (const auto step = LowDataMgr::GetEquipEnchantInfoByEquipTid(piece->Tid, piece->Enchant))
            prices[step->MeltingCostItem] += step->MeltingCostItemCount;
        // A piece at grade 0 gives one splinter, one at grade 3 gives four; the two together make
        // 5.
        gains[kSplinters] += 1 + piece->Enchant;
        gains[remainsOf(*row)] += row->ItemGrade;
    }
    // Item 0 stands for no price in the table and must not be asked for in the bag.
    prices.erase(0);
    // Every price is checked before anything is spent, so a refusal leaves bag and pieces as they
    // were.
    for (const auto& [item, count] : prices)
        if (me.count(item) < count) return me.refuse(NetError::NotItemCnt);
    if (pieces.empty()) return me.refuse();
    // Paid before the remains are gained, from what the bag held already.
    for (const auto& [item, count] : prices) reply.lisDeleteItemInfo.push_back(me.spend(item, count));
    for (const auto& [item, count] : gains) reply.listAddItemInfo.push_back(me.gain(item, count));
    for (const auto& piece : pieces) {
        piece->StateType = PieceState::Decomposed;
        reply.listDeleteEquipGsn.push_back(uint32_t(*piece->Gsn));
    }
    me.send(reply);
    countForQuests(me, eQuestCompleteType_DecompositionEquip, 0, uint32_t(pieces.size()));
}

ON_REQUEST(ReqRuneDecomposition) {
    ResRuneDecomposition reply;
    uint64_t dust = 0;
    // If one rune is missing or locked, the loop has nothing to go through: dust stays 0, the
    // request is refused and no rune is marked.
    for (const auto& rune : takeApart(me.saved.listRuneInfo, request.listGsns)) {
        rune->StateType = PieceState::Decomposed;
        reply.listDeleteRuneGsn.push_back(rune->Gsn);
        // Each rune gives as much dust as its grade, so grades 2 and 3 make 5, gained as one
        // stack.
        dust += LowDataMgr::GetSoulInfoInfo(rune->Tid)->ItemGrade;
    }
    if (dust == 0) return me.refuse();
    reply.listAddItemInfo.push_back(me.gain(kRuneDust, dust));
    me.send(reply);
    countForQuests(me, eQuestCompleteType_DecompositionRune, 0, uint32_t(reply.listDeleteRuneGsn.size()));
}

ON(gifts, giveMaterials, Character& me) {
    constexpr uint32_t kCraftersBasket = 903850011;
    giveBox(me, kCraftersBasket);
}

}  // namespace halvard::practice
