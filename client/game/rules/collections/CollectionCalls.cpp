/*
 * Passes both requests on to MClient, with the caller's callback wrapped by replyTo as the handler
 * of the answer. Removing asks for Wait::Unchecked, while adding keeps the default of replyTo.
 */
#include "client/game/rules/collections/CollectionCalls.h"

#include "client/game/requests/CollectionRequests.h"
#include "client/game/requests/ServerCall.h"

namespace halvard {

void UILogic::ServerAddItemCollection(uint32_t Tid, uint32_t Slot, uint32_t ItemType, uint64_t ItemGsn,
                                      uint32_t ItemId, Action<bool> callback) {
    MClient::AddItemCollection(Tid, Slot, ItemType, ItemGsn, ItemId, replyTo(callback));
}

void UILogic::ServerRemoveItemCollection(const std::vector<uint32_t>& collections, Action<bool> callback) {
    MClient::RemoveItemCollection(collections, replyTo(callback, Wait::Unchecked));
}

}  // namespace halvard
