/*
 * Sends the requests of item screens to the server through MClient, with replyTo turning the
 * caller's callback into the reply handler. Most functions are a single call that differs only in
 * its Wait mode. Taking off equipment adds sound and badges around the reply, and deleting first
 * picks the request that fits the kind of record and may refuse without sending anything.
 */
#include "client/game/rules/items/ItemCalls.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/requests/InventoryRequests.h"
#include "client/game/requests/PresetRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StorageRequests.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/RedDotManager.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"

namespace halvard {

void UILogic::ServerEquipment(uint64_t gsn, Action<bool> callback) {
    MClient::Equipment(gsn, replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerUnEquipment(uint64_t gsn, Action<bool> callback) {
    MClient::UnEquipment(gsn, replyTo(callback, Wait::Unchecked));
}

void UILogic::EquipmentServerUnEquipment(uint64_t gsn, Action<bool> callback) {
    ServerUnEquipment(gsn, [gsn, callback](bool isDone) {
        // Looked up when the reply arrives, not when the request is sent, so the piece may be gone
        // by then. The sound needs both the piece and a success; the callback and the badge event
        // follow in either case.
        if (const auto piece = InventoryStore::instance()->GetEquipment(gsn); piece && isDone)
            SoundMgr::OnPlayEquipmentInfoSound(false, LowDataMgr::GetEquipInfo(piece->Tid));
        callback(isDone);
        RedDotManager::OnEventUnEquip();
    });
}

void UILogic::ServerEquipManaBullet(uint32_t Tid, Action<bool> callback) {
    MClient::EquipManaBullet(Tid, replyTo(callback));
}

void UILogic::ServerEquipBible(uint32_t Tid, Action<bool> callback) {
    MClient::EquipBible(Tid, replyTo(callback));
}

void UILogic::OnItemLock(bool isLock, eItemType itemType, uint64_t ItemGsn, uint32_t TableTid,
                         Action<bool> callback) {
    // Stacks are named to the server by TableTid alone, so their Gsn goes out as 0.
    const uint64_t gsn = itemType == eItemType::eItemType_Item ? 0 : ItemGsn;
    if (isLock)
        MClient::ItemLock(itemType, gsn, TableTid, replyTo(callback));
    else
        MClient::ItemUnlock(itemType, gsn, TableTid, replyTo(callback));
}

void UILogic::DeleteInventoryAllItem(const ItemObject& MainObject, Action<bool> callback) {
    const auto done = replyTo(callback, Wait::Silent);
    // Ends the call locally: the player sees the reason, the callback gets false and no request is
    // sent.
    auto refuse = [&](const char* why) {
        UIMgr::ShowToastErrorMessagePanel(why);
        callback(false);
    };
    if (const auto piece = recordIn<EquipmentInfo>(MainObject)) {
        if (IsEquipmentJewelEquiped(piece)) return refuse("보석이 장착된 장비는 삭제 할 수 없습니다.");
        MClient::DeleteEquipment(piece->Gsn, done);
    } else if (const auto jewel = recordIn<JewelInfo>(MainObject)) {
        if (IsJewelEquiped(jewel)) return refuse("장착중인 보석은 삭제 할 수 없습니다.");
        MClient::DeleteJewel(jewel->Gsn, done);
    } else if (const auto rune = recordIn<RuneInfo>(MainObject)) {
        MClient::DeleteRune(rune->Gsn, done);
    } else if (const auto stack = recordIn<ItemInfo>(MainObject)) {
        // The count comes from the store, not from the record passed in, so the stack goes as it
        // is owned at this moment.
        MClient::DeleteItem(stack->Tid, InventoryStore::instance()->GetItemCount(stack->Tid), done);
    } else {
        // No record of these four kinds, for example an empty object: the caller still gets its
        // answer, but no toast.
        callback(false);
    }
}

void UILogic::Server_AddUnitSlot(eUnitSlotType type, uint32_t SlotCnt, Action<Rec<ResAddUnitSlot>> callback) {
    MClient::AddUnitSlot(type, SlotCnt, replyTo(callback, Wait::Unchecked));
}

}  // namespace halvard
