/*
 * Declares moving items in and out of storage, adding slots and saving the sort order of the
 * inventory. The callbacks have no default, so a caller must pass one even if it is empty.
 */
#pragma once

// The account's storage, and buying slots.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/storage.h"

namespace halvard::MClient {

void AddStorage(const Records<AddStorageInfo>& list, OnReply<ResAddStorage> callback);
void GetStorage(const Records<GetStorageInfo>& list, OnReply<ResGetStorage> callback);

void AddUnitSlot(eUnitSlotType type, uint32_t SlotCnt, OnReply<ResAddUnitSlot> callback);
void AddAccountSlot(eAccountSlotType type, uint32_t SlotCnt, OnReply<ResAddAccountSlot> callback);

void SaveInvenSortJsonData(const std::string& SortJsonData, OnReply<ResSaveInvenSort> callback);

}  // namespace halvard::MClient
