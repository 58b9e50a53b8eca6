#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/reddot/RedDotManager.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/SkillStore.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/storage.h"

namespace halvard {
namespace {

// Calls back with the equipment, rune or jewel, if it is held.
void withHeldPiece(eItemType kind, uint64_t gsn, auto change) {
    const auto owned = InventoryStore::instance();
    auto changeIfHeld = [&](const auto& piece) {
        if (piece) change(*piece);
    };
    if (kind == eItemType::eItemType_Equipment) changeIfHeld(owned->GetEquipment(gsn));
    if (kind == eItemType::eItemType_Rune) changeIfHeld(owned->GetRune(gsn));
    if (kind == eItemType::eItemType_Jewel) changeIfHeld(owned->GetJewelInfo(gsn));
}

void setItemLock(const auto& reply, bool isLocked) {
    withHeldPiece(reply._eItemType, reply.ullItemGsn, [&](auto& piece) {
        if (piece.Tid == reply.uiItemTableTID) piece.LockType = isLocked;
    });
    if (reply._eItemType == eItemType::eItemType_Item)
        if (const auto stack = InventoryStore::instance()->GetItem(reply.uiItemTableTID))
            stack->LockType = isLocked;
    fire(UIQuickSlotUpdateEvent);
    RedDotManager::OnEventItemLockState(isLocked);
}

void moveThroughStorage(const auto& reply, auto moveStack, auto movePiece) {
    for (const auto& moved : reply.listDeleteStorageInfo) {
        const auto kind = eItemType(*moved->ItemType);
        if (kind == eItemType::eItemType_Item) moveStack(moved->Gsn, moved->Cnt);
        withHeldPiece(kind, moved->Gsn, movePiece);
    }
    for (const auto& slot : reply.listStorageInfo) StorageStore::instance()->AddStorageInfo(slot);
    fire(InventoryUpdateEvent);
}

}  // namespace

HANDLER(OnItemLock, ResItemLock) {
    setItemLock(*message, true);
}

HANDLER(OnItemUnlock, ResItemUnlock) {
    setItemLock(*message, false);
}

HANDLER(OnAddStorage, ResAddStorage) {
    moveThroughStorage(*message, spendItem, [](auto& piece) { piece.Position = PiecePosition::Stored; });
}

HANDLER(OnGetStorage, ResGetStorage) {
    spend(message->listRemoveItemInfo);
    moveThroughStorage(*message, gainItem, [](auto& piece) { piece.Position = piece.StateType = 0; });
}

// The record of a deleted piece tells that it is gone.
HANDLER(OnDeleteEquipment, ResDeleteEquipment) {
    gain(message->Equipmentinfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnDeleteJewel, ResDeleteJewel) {
    gain(message->Jewelinfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnDeleteRune, ResDeleteRune) {
    gain(message->Runeinfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnDeleteItem, ResDeleteItem) {
    spendItem(message->ItemId, message->ullItemCnt);
}

HANDLER(OnSaveInvenSort, ResSaveInvenSort) {}

HANDLER(OnNotiInvenWeight, NotiInvenWeight) {
    const auto owned = InventoryStore::instance();
    owned->InvenWeight = message->InvenWeight;
    owned->InvenTotalWeight = message->InvenTotalWeight;
    owned->InvenPenaltyLv = message->PenaltyLv;
    fire(InvenWeightUpdateEvent);
}

HANDLER(OnNotiItemUpdate, NotiItemUpdate) {
    constexpr uint32_t obtained = 19000167;
    for (const auto& coolTime : message->ItemCoolTimeinfo) SkillStore::AddItemCoolTimeInfo(coolTime);
    for (const auto& stack : message->listAddItemInfo) {
        gain(stack);
        if (const auto item = LowDataMgr::GetItemInfo(stack->Tid); item && message->ShowChatting)
            ChatStore::instance()->AddSystemChatting(
                GetLocale(obtained, GetLocale(item->ItemName), stack->Cnt));
    }
    spend(message->listUseItemInfo);
}

}  // namespace halvard
