/*
 * Sends what is put into or taken out of collections; adding handles one slot per request,
 * removing a list of collections at once.
 */
#include "client/game/requests/CollectionRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/collections.h"

namespace halvard {

// Only ItemGsn has 64 bits; the four other numbers are all uint32_t, so the compiler does not
// notice if they are swapped.
void MClient::AddItemCollection(uint32_t Tid, uint32_t Slot, uint32_t ItemType, uint64_t ItemGsn,
                                uint32_t ItemId, OnReply<ResAddItemCollection> callback) {
    const ReqAddItemCollection request{
        .Tid = Tid, .Slot = Slot, .ItemType = ItemType, .ullItemGsn = ItemGsn, .ItemId = ItemId};
    ask(request, callback);
}

// Goes out even if the list is empty, so callers that have nothing to remove should not call it.
void MClient::RemoveItemCollection(const std::vector<uint32_t>& collections,
                                   OnReply<ResRemoveItemCollection> callback) {
    ask(ReqRemoveItemCollection{.list_collection_id = collections}, callback);
}

}  // namespace halvard
