/*
 * Creates a character's belongings directly in its saved lists, and works out bag room, chances
 * and the price of more slots. Equipment, runes and jewels share one helper for serial, table id
 * and date; the gain functions then fill in what is special to their kind, through the record that
 * the list also holds. gainProduct picks the gain function for a shop product, and giveBox runs it
 * over the contents of a box. Limits and prices come from rows of the configuration, read by
 * setting.
 */
#include "practice/server/features/Things.h"

#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/net/protocol/storage.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

// The list and the caller hold the same record, so what a caller sets afterwards is saved too.
// Serials come from the server, not from the list, so pieces of different kinds draw on one
// source.
template <class T>
static Rec<T> gainNumbered(Character& me, Records<T>& list, uint32_t tid) {
    const auto piece = list.emplace_back(makeRec<T>());
    piece->Gsn = me.server.newSerial();
    piece->Tid = tid;
    piece->CreateDT = Server::date();
    return piece;
}

Rec<EquipmentInfo> gainPiece(Character& me, uint32_t tid, uint32_t enchant) {
    const auto piece = gainNumbered(me, me.saved.listEquipmentInfo, tid);
    piece->Enchant = enchant;
    return piece;
}

// An unappraised rune has no grade or options yet; appraise fills them in later.
Rec<RuneInfo> gainRune(Character& me, uint32_t tid, bool isAppraised) {
    const auto rune = gainNumbered(me, me.saved.listRuneInfo, tid);
    if (isAppraised) appraise(me, *rune);
    return rune;
}

Rec<JewelInfo> gainJewel(Character& me, uint32_t tid) {
    return gainNumbered(me, me.saved.listJewelInfo, tid);
}

// Its fields have other names, so gainNumbered does not fit. The tid must be in the item table,
// since its LifeTime sets the expiry, counted from now.
Rec<UniqueItemInfo> gainTimeLimited(Character& me, uint32_t tid) {
    const auto item = me.saved.listUniqueItemInfo.emplace_back(makeRec<UniqueItemInfo>());
    item->unique_item_gsn = me.server.newSerial();
    item->item_id = tid;
    item->item_expire_dt = Server::date(LowDataMgr::GetItemInfo(tid)->LifeTime);
    return item;
}

// ItemCount matters for items alone: a product of another kind brings one record. Runes come
// unappraised, and a reward type not handled here adds nothing to the goods.
void gainProduct(Character& me, const ShopLowData::ProductListInfo& product, Goods& goods) {
    const auto kind = eRewardType(product.TableType);
    if (kind == eRewardType::Item) goods.items.push_back(me.gain(product.ItemID, product.ItemCount));
    if (kind == eRewardType::Equip)
        goods.pieces.push_back(gainPiece(me, product.ItemID, product.EnchanteGrade));
    if (kind == eRewardType::Rune) goods.runes.push_back(gainRune(me, product.ItemID, false));
    if (kind == eRewardType::Jewel) {
        goods.jewels.push_back(gainJewel(me, product.ItemID));
        goods.jewels.back()->EnchantGrade = product.EnchanteGrade;
    }
}

bool hasRoom(const Character& me, eItemType kind, uint32_t tid, uint64_t count) {
    using enum eItemType;
    constexpr uint32_t itemSlots = 10000301, runeSlots = 10000401;
    const auto isCarried = [](const auto& piece) { return isInInventory(*piece); };
    // A jewel set into equipment has that piece's serial in EquipmentGsn and takes up no slot of
    // its own.
    const auto isLoose = [](const auto& jewel) { return isInInventory(*jewel) && jewel->EquipmentGsn == 0; };
    const auto isListed = [](uint32_t item) {
        const auto row = LowDataMgr::GetItemInfo(item);
        return row && row->InventoryHide != 1;
    };
    const UnitSlotInfo& bought = *me.saved.UnitSlotinfo;
    // Runes have a bag of their own, with its own base size and bought slots.
    if (kind == eItemType_Rune)
        return std::ranges::count_if(me.saved.listRuneInfo, isCarried) + int64_t(count) <=
               setting(runeSlots) + bought.RuneSlotCnt;
    // More of a stack already held needs no new slot, nor does an item that the inventory hides.
    if (kind == eItemType_Item && (me.count(tid) || !isListed(tid))) return true;
    const auto isShown = [&](const auto& stack) { return stack->Cnt != 0u && isListed(stack->Tid); };
    const auto used = std::ranges::count_if(me.saved.listItemInfo, isShown) +
                      std::ranges::count_if(me.saved.listEquipmentInfo, isCarried) +
                      std::ranges::count_if(me.saved.listJewelInfo, isLoose);
    // A new stack takes one slot whatever its size: 500 of an item need 1, but 3 pieces of
    // equipment need 3.
    return used + int64_t(kind == eItemType_Item ? 1 : count) <= setting(itemSlots) + bought.InvenSlotCnt;
}

// The goods are gathered only because gainProduct needs somewhere to put them; they are dropped
// here, as the saved lists already hold the records.
void giveBox(Character& me, uint32_t box) {
    if (me.server.settings.packsGifts) return void(me.gain(box, 1));
    Goods goods;
    for (uint32_t product : LowDataMgr::GetItemInfo(box)->CallFunctionID.ids())
        gainProduct(me, *LowDataMgr::GetProductListInfo(product), goods);
}

// The first main option for its class, and a sub option for each grade above the first.
void appraise(Character& me, RuneInfo& rune) {
    const auto row = LowDataMgr::GetSoulInfoInfo(rune.Tid);
    const auto ownClass = eClassType(LowDataMgr::GetCharacterInfo(me.tid)->ClassType);
    rune.AppraiseType = 1;
    rune.OriginGrade = row->ItemGrade;
    if (const auto main = LowDataMgr::GetSoulMainOptionGroupInfo_GroupID(row->MainOptionGroup, ownClass))
        rune.MainOptionId = main->TID;
    // Pairs of references, so that the loop writes straight into the rune's numbered fields.
    const std::pair<Opt<uint32_t>&, Opt<uint32_t>&> subs[] = {{rune.SubOptionId_1, rune.SubOptionValue_1},
                                                              {rune.SubOptionId_2, rune.SubOptionValue_2},
                                                              {rune.SubOptionId_3, rune.SubOptionValue_3},
                                                              {rune.SubOptionId_4, rune.SubOptionValue_4}};
    for (size_t i = 0; auto option : LowDataMgr::GetSoulSubOptionGroupInfoList(row->SubOptionGroup)) {
        // Grade 1 gets no sub option and grade 3 gets two, as the loop stops at i = 2. Four is the
        // most, however high the grade.
        if (i == std::size(subs) || i + 1 >= row->ItemGrade) break;
        subs[i].first = option->TID;
        subs[i++].second = uint32_t(me.server.roll(option->MinStatValue, option->MaxStatValue));
    }
}

// A missing row reads as 0, which as a limit means no slots at all.
int64_t setting(uint32_t row) {
    const auto found = LowDataMgr::GetConfigInfo(row);
    return found ? found->ConfigValue : 0;
}

// 250,000 succeeds about one time in four; 0 cannot succeed, as the lowest roll is 1.
bool succeeds(Character& me, uint32_t millionths) {
    return me.server.roll(1, 1'000'000) <= int32_t(millionths);
}

// The row after currencyRow holds the price of one slot: at 50 each, 3 slots cost 150. The sum is
// taken in 64 bits so that a huge count cannot wrap past the limit, and bought grows only once the
// payment has gone through.
Rec<ItemInfo> payForSlots(Character& me, Opt<uint32_t>& bought, uint32_t count, uint32_t mostRow,
                          uint32_t currencyRow) {
    if (count == 0 || int64_t(count) + bought > setting(mostRow)) return me.refuse(), nullptr;
    const auto paid = me.spend(uint32_t(setting(currencyRow)), uint64_t(setting(currencyRow + 1)) * count);
    if (!paid) return me.refuse(NetError::NotItemCnt), nullptr;
    bought = bought + count;
    return paid;
}

ON(gifts, giveThings, Character& me) {
    constexpr std::pair<uint32_t, uint64_t> kStacks[] = {{902100051, 2}, {303310011, 12}, {902100061, 35}};
    constexpr uint32_t kOldBlade = 902100001, kArmouryTrunk = 902100053;
    constexpr uint32_t kFirstRune = 902100041, kLastRune = 902100047, kUnappraised = 902100046;
    gainPiece(me, kOldBlade);
    for (const auto& [tid, count] : kStacks) me.gain(tid, count);
    // Seven runes, of which one is left unappraised.
    for (uint32_t tid = kFirstRune; tid <= kLastRune; ++tid) gainRune(me, tid, tid != kUnappraised);
    gainJewel(me, 902100031);
    gainJewel(me, 902100032);
    gainTimeLimited(me, 902100052);
    giveBox(me, kArmouryTrunk);
    me.saved.UnitSlotinfo->InvenSlotCnt = 40;  // room for more
}

}  // namespace halvard::practice
