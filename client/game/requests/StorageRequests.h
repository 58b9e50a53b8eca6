#pragma once

// The account's storage, and buying slots.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/game/store/Records.h"

namespace halvard {

enum class eAccountSlotType : int32_t;
enum class eUnitSlotType : int32_t;
struct AddStorageInfo;
struct GetStorageInfo;
struct ResAddAccountSlot;
struct ResAddStorage;
struct ResAddUnitSlot;
struct ResGetStorage;
struct ResSaveInvenSort;

namespace MClient {

void AddStorage(const Records<AddStorageInfo>& list, OnReply<ResAddStorage> callback);
void GetStorage(const Records<GetStorageInfo>& list, OnReply<ResGetStorage> callback);

void AddUnitSlot(eUnitSlotType type, uint32_t SlotCnt, OnReply<ResAddUnitSlot> callback);
void AddAccountSlot(eAccountSlotType type, uint32_t SlotCnt, OnReply<ResAddAccountSlot> callback);

void SaveInvenSortJsonData(const std::string& SortJsonData, OnReply<ResSaveInvenSort> callback);

}  // namespace MClient
}  // namespace halvard
