/*
 * Sends requests for the guild storage: its lists, receiving and handing out items, adding slots,
 * and selling or buying. The list queries take the guild's number, whereas cancelling, extending
 * or buying a sale takes a Gsn of its own. Both are uint64_t, so the compiler can't tell them
 * apart. Counts and prices are 64-bit and are passed on without checks.
 */
#include "client/net/requests/GuildStorageRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild_storage.h"

namespace halvard {

void MClient::GuildStorageGetTotalList(uint64_t GuildGsn, OnReply<ResGuildStorageGetTotalList> callback) {
    ask(with(&ReqGuildStorageGetTotalList::GuildGsn, GuildGsn), callback);
}

void MClient::GuildStorageGetSellList(uint64_t GuildGsn, OnReply<ResGuildStorageGetSellList> callback) {
    ask(with(&ReqGuildStorageGetSellList::GuildGsn, GuildGsn), callback);
}

void MClient::GuildStorageGetSellHistoryList(uint64_t GuildGsn,
                                             OnReply<ResGuildStorageGetSellHistoryList> callback) {
    ask(with(&ReqGuildStorageGetSellHistoryList::GuildGsn, GuildGsn), callback);
}

// Takes several numbers so that one request covers them all; an empty list is still sent.
void MClient::GuildStorageAcquireReceive(const std::vector<uint64_t>& Gsns,
                                         OnReply<ResGuildStorageAcquireReceive> callback) {
    ask(with(&ReqGuildStorageAcquireReceive::Gsn, Gsns), callback);
}

void MClient::GuildStorageItemDelete(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                                     OnReply<ResGuildStorageItemDelete> callback) {
    ReqGuildStorageItemDelete request;
    request.ItemType = ItemType;
    request.ItemGsn = ItemGsn;
    request.ItemTid = ItemTid;
    request.ullItemCount = ItemCnt;
    ask(request, callback);
}

// The count isn't divided here: targets {5, 6} with ItemCnt 100 send both numbers and one
// ullItemCount of 100.
void MClient::GuildStorageProfitDistribution(const std::vector<uint64_t>& TargetGsns, uint32_t ItemTid,
                                             uint64_t ItemCnt,
                                             OnReply<ResGuildStorageProfitDistribution> callback) {
    ReqGuildStorageProfitDistribution request;
    request.listGsn = TargetGsns;
    request.ItemTid = ItemTid;
    request.ullItemCount = ItemCnt;
    ask(request, callback);
}

// The argument is how many slots to add, not the new total.
void MClient::GuildStorageAddSlot(uint32_t AddSlotCnt, OnReply<ResGuildStorageAddSlot> callback) {
    ask(with(&ReqGuildStorageAddSlot::AddSlotCnt, AddSlotCnt), callback);
}

// ItemCnt and Price are adjacent uint64_t values, so a swap compiles. The price goes out as
// ullCostItemCnt, and nothing here multiplies it by the count.
void MClient::GuildStorageItemSell(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                                   uint64_t Price, OnReply<ResGuildStorageItemSell> callback) {
    ReqGuildStorageItemSell request;
    request.ItemType = ItemType;
    request.ullItemGsn = ItemGsn;
    request.ItemTid = ItemTid;
    request.ullItemCount = ItemCnt;
    request.ullCostItemCnt = Price;
    ask(request, callback);
}

void MClient::GuildStorageItemSellCancel(uint64_t Gsn, OnReply<ResGuildStorageItemSellCancel> callback) {
    ask(with(&ReqGuildStorageItemSellCancel::Gsn, Gsn), callback);
}

void MClient::GuildStorageItemSellAddfare(uint64_t Gsn, OnReply<ResGuildStorageItemSellAddfare> callback) {
    ask(with(&ReqGuildStorageItemSellAddfare::Gsn, Gsn), callback);
}

void MClient::GuildStorageItemBuy(uint64_t Gsn, OnReply<ResGuildStorageItemBuy> callback) {
    ask(with(&ReqGuildStorageItemBuy::Gsn, Gsn), callback);
}

}  // namespace halvard
