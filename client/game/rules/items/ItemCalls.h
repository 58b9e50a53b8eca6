#pragma once

// Requests about items and equipment, as screens send them. Each callback is told whether it worked.

#include "client/game/rules/items/LowMainObject.h"
#include "client/net/protocol/forward/storage.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

void ServerEquipment(uint64_t gsn, Action<bool> callback = {});
void ServerUnEquipment(uint64_t gsn, Action<bool> callback = {});
void EquipmentServerUnEquipment(uint64_t gsn, Action<bool> callback = {});  // with its sound and badges
void ServerEquipManaBullet(uint32_t Tid, Action<bool> callback = {});
void ServerEquipBible(uint32_t Tid, Action<bool> callback = {});

void OnItemLock(bool isLock, eItemType itemType, uint64_t ItemGsn, uint32_t TableTid,
                Action<bool> callback = {});
// A whole stack, or a piece, unless that is joined with a jewel or with equipment.
void DeleteInventoryAllItem(const ItemObject& MainObject, Action<bool> callback = {});

// Calls back only after a success.
void Server_AddUnitSlot(eUnitSlotType type, uint32_t SlotCnt, Action<Rec<ResAddUnitSlot>> callback);

}  // namespace halvard::UILogic
