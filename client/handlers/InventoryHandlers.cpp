/*
 * Applies the server's answers about held items, storage, locks, weight and mixing to the client's
 * stores, then tells the screens through events. Equipment, runes and jewels are single pieces
 * found by Gsn and changed in place, while items are stacks that are counted up or down. The
 * helpers at the top do the work that several answers share. Stores are changed before the
 * matching event is fired, so a listener that reads them back finds the new state.
 */
#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/items/ItemRecords.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/runes.h"
#include "client/net/protocol/storage.h"
#include "client/services/RedDotManager.h"

namespace halvard {
namespace {

// Calls back with the equipment, rune or jewel, if it is held.
void withHeldPiece(eItemType kind, uint64_t gsn, auto change) {
    // The kind picks the lookup. An item stack matches none of the three tests, so nothing is
    // called for it and callers must deal with stacks themselves.
    const auto owned = InventoryStore::instance();
    auto changeIfHeld = [&](const auto& piece) {
        if (piece) change(*piece);
    };
    if (kind == eItemType::eItemType_Equipment) changeIfHeld(owned->GetEquipment(gsn));
    if (kind == eItemType::eItemType_Rune) changeIfHeld(owned->GetRune(gsn));
    if (kind == eItemType::eItemType_Jewel) changeIfHeld(owned->GetJewelInfo(gsn));
}

void setItemLock(const auto& reply, bool isLocked) {
    // The table id must match as well as the Gsn, or the piece keeps its lock as it was.
    withHeldPiece(reply._eItemType, reply.ullItemGsn, [&](auto& piece) {
        if (piece.Tid == reply.uiItemTableTID) piece.LockType = isLocked;
    });
    // withHeldPiece passes over stacks, so a stack is looked up here, by table id instead of Gsn.
    if (reply._eItemType == eItemType::eItemType_Item)
        if (const auto stack = InventoryStore::instance()->GetItem(reply.uiItemTableTID))
            stack->LockType = isLocked;
    fire(UIQuickSlotUpdateEvent);
    RedDotManager::OnEventItemLockState(isLocked);
}

// What could be worn best may be another thing now.
void tellOfMove() {
    fire(InventoryUpdateEvent);
    RedDotManager::OnEventSellComplete();
}

// Both directions of a storage move run through here, and the caller says what becomes of a stack
// and of a piece. For a stack the entry's Gsn goes where spendItem and gainItem take an item id.
// The storage slots are written after the moves and before the events, so listeners see both sides
// settled.
void moveThroughStorage(const auto& reply, auto moveStack, auto movePiece) {
    for (const auto& moved : reply.listDeleteStorageInfo) {
        const auto kind = eItemType(*moved->ItemType);
        if (kind == eItemType::eItemType_Item) moveStack(moved->Gsn, moved->Cnt);
        withHeldPiece(kind, moved->Gsn, movePiece);
    }
    for (const auto& slot : reply.listStorageInfo) StorageStore::instance()->AddStorageInfo(slot);
    tellOfMove();
}

}  // namespace

HANDLER(OnItemLock, ResItemLock) {
    setItemLock(*message, true);
}

HANDLER(OnItemUnlock, ResItemUnlock) {
    setItemLock(*message, false);
}

HANDLER(OnAddStorage, ResAddStorage) {
    // A stack loses the stored count, but a piece stays in the inventory store and is just marked
    // as stored.
    moveThroughStorage(*message, spendItem, [](auto& piece) { piece.Position = PiecePosition::Stored; });
}

HANDLER(OnGetStorage, ResGetStorage) {
    spend(message->listRemoveItemInfo);
    // Taking a piece out resets its state along with its position.
    moveThroughStorage(*message, gainItem, [](auto& piece) { piece.Position = piece.StateType = 0; });
}

// The record of a deleted piece tells that it is gone.
HANDLER(OnDeleteEquipment, ResDeleteEquipment) {
    gain(message->Equipmentinfo);
    tellOfMove();
}

HANDLER(OnDeleteJewel, ResDeleteJewel) {
    gain(message->Jewelinfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnDeleteRune, ResDeleteRune) {
    gain(message->Runeinfo);
    tellOfMove();
}

HANDLER(OnDeleteItem, ResDeleteItem) {
    spendItem(message->ItemId, message->ullItemCnt);
}

HANDLER(OnNotiInvenWeight, NotiInvenWeight) {
    const auto owned = InventoryStore::instance();
    // The three values belong together, so they are written before the single event.
    owned->InvenWeight = message->InvenWeight;
    owned->InvenTotalWeight = message->InvenTotalWeight;
    owned->InvenPenaltyLv = message->PenaltyLv;
    fire(InvenWeightUpdateEvent);
}

HANDLER(OnNotiItemUpdate, NotiItemUpdate) {
    for (const auto& coolTime : message->ItemCoolTimeinfo)
        GlobalData::instance().CoolTimeData.AddItemCoolTime(*coolTime);
    // The gain does not depend on the chat line, which needs both ShowChatting and a row for the
    // item in the table.
    for (const auto& stack : message->listAddItemInfo) {
        gain(stack);
        if (const auto item = LowDataMgr::GetItemInfo(stack->Tid); item && message->ShowChatting)
            ChatStore::instance()->AddSystemChatting(
                GetLocale(texts::obtained, GetLocale(item->ItemName), stack->Cnt));
    }
    spend(message->listUseItemInfo);
}

HANDLER(OnSkillBookMix, ResSkillBookMix) {
    spend(message->DeleteItemInfo);
    for (const auto& books : message->listAddItemInfo) {
        gain(books);
        fire(SkillBookResultEvent, books);
    }
}

HANDLER(OnItemMix, ResItemMix) {
    spend(message->listDeleteItemInfo);
    const EquipEnchantItemMixInfo roll{message->CurrentKeyValue, message->listReadyEquipment,
                                       message->listReadyItemInfo};
    // Listeners get null when nothing was rolled. One ready equipment with no ready items still
    // makes a record.
    const bool isBlank = roll.ReadyEquipInfos.empty() && roll.ReadyItemInfos.empty();
    fire(RecvHandlerOnItemMix, isBlank ? nullptr : makeRec<EquipEnchantItemMixInfo>(roll));
}

HANDLER(OnItemMixSelect, ResItemMixSelect) {
    spend(message->listDeleteItemInfo);
    // The equipment used up is given the Transformed state by its Gsn, before the result is added.
    mark(InventoryStore::instance()->EquipmentInfos, message->listDeleteEquipGsn, &EquipmentInfo::StateType,
         PieceState::Transformed);
    gain(message->AddEquipmentInfo, message->AddItemInfo);
    const EquipEnchantItemMixSelectInfo result{message->AddEquipmentInfo, message->AddItemInfo};
    fire(RecvHandlerOnItemMixSelect, makeRec<EquipEnchantItemMixSelectInfo>(result));
}

}  // namespace halvard
