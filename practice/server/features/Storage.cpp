/*
 * Moves things between a character's bag and a storage kept with the account, in both directions,
 * and tells of its contents at login. Stacks of items exist here only as a slot with a count,
 * while equipment, runes and jewels also move their record from one list to the other. A slot is
 * taken by setting its ItemGsn and is free again when that is 0; slots are emptied but not
 * removed. Requests may name several things, and those that fail are left out of the reply without
 * stopping the rest.
 */
#include "practice/server/features/Storage.h"

#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/settings.h"
#include "client/net/protocol/storage.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using enum eItemType;

// Its slots, and the records of the pieces in them, in the lists that a character has too.
ResCharacterLogin& storageOf(Character& me) {
    // The login reply serves as the container because its lists have the same names and types as
    // the character's. One pointer to a member therefore works on either side, which movePiece
    // needs.
    return me.account.extra<ResCharacterLogin>();
}

// Calls with the list of a kind of pieces, as a member.
void withPieces(uint32_t kind, auto use) {
    // For other kinds, stacks of items among them, use is not called at all.
    if (eItemType(kind) == eItemType_Equipment) use(&ResCharacterLogin::listEquipmentInfo);
    if (eItemType(kind) == eItemType_Rune) use(&ResCharacterLogin::listRuneInfo);
    if (eItemType(kind) == eItemType_Jewel) use(&ResCharacterLogin::listJewelInfo);
}

// Its Tid; 0 if it is not there.
uint32_t movePiece(uint32_t kind, uint64_t gsn, ResCharacterLogin& from, ResCharacterLogin& to,
                   uint32_t position) {
    // Stays 0 when the kind has no list or the piece is not in from; nothing has moved then. The
    // piece's record itself changes lists and keeps its Gsn.
    uint32_t tid = 0;
    withPieces(kind, [&](auto list) {
        const auto piece = removeBy(
            from.*list, [](const auto& held) { return uint64_t(*held.Gsn); }, gsn);
        if (!piece) return;
        piece->Position = position;
        (to.*list).push_back(piece);
        tid = uint32_t(piece->Tid);
    });
    return tid;
}

// The slot that has this stack, or a free one; none if all are taken.
Rec<StorageInfo> slotFor(Character& me, const AddStorageInfo& thing) {
    constexpr uint32_t kFirstSlotsRow = 10000501;
    auto& slots = storageOf(me).listStorageInfo;
    // A slot with the same thing is looked for first, so that a stack is not spread over two
    // slots. Kind and ID must both match.
    for (const auto& slot : slots)
        if (slot->ItemType == thing.ItemType && slot->ItemGsn == *thing.Gsn) return slot;
    if (const auto free = findBy(slots, &StorageInfo::ItemGsn, uint64_t(0))) return free;
    // The first slots come from the settings table, and bought ones are added: with 20 and 5, the
    // 26th is denied. Slots are made one at a time as they are needed.
    if (int64_t(slots.size()) >= setting(kFirstSlotsRow) + me.account.extra<AccountSlotInfo>().StorageSlotCnt)
        return nullptr;
    slots.push_back(makeRec<StorageInfo>());
    // Counted after the push, so the first slot is number 1. As slots are not removed, the numbers
    // stay unique, and ReqGetStorage can find a slot by its number.
    slots.back()->Slot = uint32_t(slots.size());
    return slots.back();
}

// As far as the character can: the client has checked that it has enough.
void payFee(Character& me, uint32_t kind, uint32_t tid, ResGetStorage& reply) {
    const LowMainObject thing(ViewLowDataInfo{.Tid = tid, .CurrentItemType = eItemType(kind)});
    // The rows of the four kinds are tried in turn, and a missing one costs nothing. Only what was
    // really spent gets into the reply.
    auto pay = [&](auto row) {
        if (auto paid =
                row ? me.spend(row->StorageCommissionItemID, row->StorageCommissionItemCount) : nullptr)
            reply.listRemoveItemInfo.push_back(paid);
    };
    pay(thing.LowItemInfo()), pay(thing.LowEquipInfo()), pay(thing.LowSoulInfo()), pay(thing.LowJewelInfo());
}

}  // namespace

Rec<StorageInfo> store(Character& me, const AddStorageInfo& thing) {
    // The slot comes before the thing leaves the bag, so a full storage takes nothing. If the bag
    // then fails to give it, a new slot merely stays empty, with an ItemGsn of 0, and slotFor will
    // offer it next time.
    const auto slot = slotFor(me, thing);
    const bool isStack = eItemType(*thing.ItemType) == eItemType_Item;
    if (!slot ||
        (isStack ? !me.spend(thing.Gsn, thing.Cnt)
                 : !movePiece(thing.ItemType, thing.Gsn, me.saved, storageOf(me), PiecePosition::Stored)))
        return nullptr;
    slot->ItemType = thing.ItemType;
    slot->ItemGsn = *thing.Gsn;
    // A piece counts as 1 whatever the request says; for stacks the count is added to what the
    // slot had.
    slot->ullItemCount = slot->ullItemCount + (isStack ? *thing.Cnt : 1);
    return slot;
}

ON_REQUEST(ReqAddStorage) {
    ResAddStorage reply;
    // One thing that cannot be stored does not stop the others. The two lists of the reply grow
    // together, and the request is refused only if nothing at all was moved.
    for (const auto& thing : request.listAddStorageInfo) {
        const auto slot = store(me, *thing);
        if (!slot) continue;
        reply.listStorageInfo.push_back(slot);
        reply.listDeleteStorageInfo.push_back(thing);
    }
    if (reply.listStorageInfo.empty()) return me.refuse();
    me.send(reply);
}

ON_REQUEST(ReqGetStorage) {
    ResGetStorage reply;
    for (const auto& wanted : request.listGetStorageInfo) {
        const auto slot = findBy(storageOf(me).listStorageInfo, &StorageInfo::Slot, wanted->Slot);
        // An empty slot has a count of 0, so any wish for more than 0 fails here. With 10 in the
        // slot, taking 10 is fine and 11 is skipped.
        if (!slot || wanted->Cnt == 0 || *wanted->Cnt > slot->ullItemCount) continue;
        const auto moved = reply.listDeleteStorageInfo.emplace_back(makeRec<AddStorageInfo>());
        // Kind and ID are copied out before the slot may be cleared below; the moves and the fee
        // work from this copy.
        moved->ItemType = slot->ItemType;
        moved->Gsn = uint32_t(slot->ItemGsn);
        moved->Cnt = wanted->Cnt;
        const bool isStack = eItemType(*slot->ItemType) == eItemType_Item;
        // Items are named by their kind, so the bag just gains that many. A piece returns as the
        // same record, with position 0 in place of Stored. Both ways give the Tid that payFee
        // needs.
        const uint32_t tid = isStack ? *me.gain(moved->Gsn, moved->Cnt)->Tid
                                     : movePiece(moved->ItemType, moved->Gsn, storageOf(me), me.saved, 0);
        payFee(me, moved->ItemType, tid, reply);
        slot->ullItemCount = slot->ullItemCount - wanted->Cnt;
        // An ItemGsn of 0 is what slotFor takes for a free slot. With 3 left of 10, the slot keeps
        // its kind and ID.
        if (slot->ullItemCount == 0) slot->ItemGsn = 0, slot->ItemType = 0;
        reply.listStorageInfo.push_back(slot);
    }
    if (reply.listStorageInfo.empty()) return me.refuse();
    me.send(reply);
}

ON_REQUEST(ReqAddAccountSlot) {
    constexpr uint32_t kMostRow = 10000502, kCurrencyRow = 10000503;
    auto& slots = me.account.extra<AccountSlotInfo>();
    const auto paid = payForSlots(me, slots.StorageSlotCnt, request.SlotCnt, kMostRow, kCurrencyRow);
    if (!paid) return;
    ResAddAccountSlot reply;
    reply.AccountSlotinfo = makeRec<AccountSlotInfo>(slots);
    reply.UseItemId = paid->Tid;
    reply.UseItemCnt = paid->Cnt;
    me.send(reply);
}

ON_REQUEST(ReqSaveClientDataStorage) {
    me.saved.strClientDataStorage = request.SaveStrData;
}

// The slots replace the reply's list, but stored pieces are added behind those of the character,
// whose own must stay. Their Position, set when they were stored, tells the two apart.
ON(loggingIn, addStoredThings, Character& me, ResCharacterLogin& reply) {
    const ResCharacterLogin& storage = storageOf(me);
    reply.listStorageInfo = storage.listStorageInfo;
    for (eItemType kind : {eItemType_Equipment, eItemType_Rune, eItemType_Jewel})
        withPieces(uint32_t(kind),
                   [&](auto list) { std::ranges::copy(storage.*list, std::back_inserter(reply.*list)); });
}

}  // namespace halvard::practice
