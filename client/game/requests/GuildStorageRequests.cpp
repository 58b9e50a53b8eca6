/*
 * Builds the requests for the guild's storage and its market and hands them to ask with the
 * caller's callback. Lists of contents and sales are asked for by the guild's serial, whereas
 * cancelling, settling or buying goes by the serial of one sale. Nothing is cached or changed on
 * this side, so what a call has done is known only from its reply.
 */
#include "client/game/requests/GuildStorageRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/guild_storage.h"

namespace halvard {

void MClient::GuildStorageGetTotalList(uint64_t GuildGsn, OnReply<ResGuildStorageGetTotalList> callback) {
    ask(ReqGuildStorageGetTotalList{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildStorageGetSellList(uint64_t GuildGsn, OnReply<ResGuildStorageGetSellList> callback) {
    ask(ReqGuildStorageGetSellList{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildStorageGetSellHistoryList(uint64_t GuildGsn,
                                             OnReply<ResGuildStorageGetSellHistoryList> callback) {
    ask(ReqGuildStorageGetSellHistoryList{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildStorageAcquireReceive(const std::vector<uint64_t>& Gsns,
                                         OnReply<ResGuildStorageAcquireReceive> callback) {
    // The whole list travels in one request, in the caller's order; an empty list or a serial
    // given twice is not filtered out here.
    ask(ReqGuildStorageAcquireReceive{.Gsn = Gsns}, callback);
}

void MClient::GuildStorageItemDelete(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                                     OnReply<ResGuildStorageItemDelete> callback) {
    // The type, serial, table id and count go out together, and none is checked against the
    // others. The count is 64 bits wide, the table id 32, so swapping the two arguments could cut
    // a large count short.
    const ReqGuildStorageItemDelete request{
        .ItemType = ItemType, .ItemGsn = ItemGsn, .ItemTid = ItemTid, .ullItemCount = ItemCnt};
    ask(request, callback);
}

void MClient::GuildStorageProfitDistribution(const std::vector<uint64_t>& TargetGsns, uint32_t ItemTid,
                                             uint64_t ItemCnt,
                                             OnReply<ResGuildStorageProfitDistribution> callback) {
    // ItemCnt is sent undivided and unmultiplied: for three characters and a count of 5, the
    // request says 5, not 15. The serials are the first parameter but the last field, as the
    // request declares them.
    ask(ReqGuildStorageProfitDistribution{.ItemTid = ItemTid, .ullItemCount = ItemCnt, .listGsn = TargetGsns},
        callback);
}

void MClient::GuildStorageAddSlot(uint32_t AddSlotCnt, OnReply<ResGuildStorageAddSlot> callback) {
    ask(ReqGuildStorageAddSlot{.AddSlotCnt = AddSlotCnt}, callback);
}

void MClient::GuildStorageItemSell(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                                   uint64_t Price, OnReply<ResGuildStorageItemSell> callback) {
    // Price ends up in ullCostItemCnt, beside ullItemCount, the number of items on sale. Both are
    // 64-bit counts, so take care not to exchange them.
    ask(ReqGuildStorageItemSell{.ItemType = ItemType,
                                .ullItemGsn = ItemGsn,
                                .ItemTid = ItemTid,
                                .ullItemCount = ItemCnt,
                                .ullCostItemCnt = Price},
        callback);
}

void MClient::GuildStorageItemSellCancel(uint64_t Gsn, OnReply<ResGuildStorageItemSellCancel> callback) {
    ask(ReqGuildStorageItemSellCancel{.Gsn = Gsn}, callback);
}

void MClient::GuildStorageItemSellAddfare(uint64_t Gsn, OnReply<ResGuildStorageItemSellAddfare> callback) {
    ask(ReqGuildStorageItemSellAddfare{.Gsn = Gsn}, callback);
}

void MClient::GuildStorageItemBuy(uint64_t Gsn, OnReply<ResGuildStorageItemBuy> callback) {
    ask(ReqGuildStorageItemBuy{.Gsn = Gsn}, callback);
}

}  // namespace halvard
