/*
 * Moves items in and out of the storage and adds slots, with one request for each call. A whole
 * list travels in a single request, so one answer covers all its entries.
 */
#include "client/net/requests/StorageRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/storage.h"

namespace halvard {

void MClient::AddStorage(const Records<AddStorageInfo>& list, OnReply<ResAddStorage> callback) {
    ask(with(&ReqAddStorage::listAddStorageInfo, list), callback);
}

void MClient::GetStorage(const Records<GetStorageInfo>& list, OnReply<ResGetStorage> callback) {
    ask(with(&ReqGetStorage::listGetStorageInfo, list), callback);
}

void MClient::AddUnitSlot(eUnitSlotType type, uint32_t SlotCnt, OnReply<ResAddUnitSlot> callback) {
    ReqAddUnitSlot request;
    // The field holds a plain number, so the enum's values are part of the protocol.
    request.SlotType = uint32_t(type);
    request.SlotCnt = SlotCnt;
    ask(request, callback);
}

void MClient::AddAccountSlot(eAccountSlotType type, uint32_t SlotCnt, OnReply<ResAddAccountSlot> callback) {
    ReqAddAccountSlot request;
    request.SlotType = uint32_t(type);
    request.SlotCnt = SlotCnt;
    ask(request, callback);
}

}  // namespace halvard
