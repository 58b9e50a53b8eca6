/*
 * Turns each storage or slot call into one request message and hands it to ask together with the
 * callback. Nothing is checked or stored here, so any change to the client's own records has to
 * come from elsewhere.
 */
#include "client/game/requests/StorageRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/storage.h"

namespace halvard {

void MClient::AddStorage(const Records<AddStorageInfo>& list, OnReply<ResAddStorage> callback) {
    ask(ReqAddStorage{.listAddStorageInfo = list}, callback);
}

void MClient::GetStorage(const Records<GetStorageInfo>& list, OnReply<ResGetStorage> callback) {
    ask(ReqGetStorage{.listGetStorageInfo = list}, callback);
}

void MClient::AddUnitSlot(eUnitSlotType type, uint32_t SlotCnt, OnReply<ResAddUnitSlot> callback) {
    // The message carries the slot type as a plain number, hence the cast from the enum.
    ask(ReqAddUnitSlot{.SlotType = uint32_t(type), .SlotCnt = SlotCnt}, callback);
}

void MClient::AddAccountSlot(eAccountSlotType type, uint32_t SlotCnt, OnReply<ResAddAccountSlot> callback) {
    ask(ReqAddAccountSlot{.SlotType = uint32_t(type), .SlotCnt = SlotCnt}, callback);
}

void MClient::SaveInvenSortJsonData(const std::string& SortJsonData, OnReply<ResSaveInvenSort> callback) {
    ask(ReqSaveInvenSort{.SortJsonData = SortJsonData}, callback);
}

}  // namespace halvard
