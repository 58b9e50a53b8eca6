#pragma once

// The guild's storage and its market. ItemType is an eItemType; the ItemGsn of a stack is 0.

#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/guild_storage.h"

namespace halvard::MClient {

void GuildStorageGetTotalList(uint64_t GuildGsn, OnReply<ResGuildStorageGetTotalList> = {});
void GuildStorageGetSellList(uint64_t GuildGsn, OnReply<ResGuildStorageGetSellList> = {});
void GuildStorageGetSellHistoryList(uint64_t GuildGsn, OnReply<ResGuildStorageGetSellHistoryList> = {});

// Takes what the guild has won into the storage.
void GuildStorageAcquireReceive(const std::vector<uint64_t>& Gsns,
                                OnReply<ResGuildStorageAcquireReceive> = {});
void GuildStorageItemDelete(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                            OnReply<ResGuildStorageItemDelete> = {});
// Each of these characters gets ItemCnt.
void GuildStorageProfitDistribution(const std::vector<uint64_t>& TargetGsns, uint32_t ItemTid,
                                    uint64_t ItemCnt, OnReply<ResGuildStorageProfitDistribution> = {});
void GuildStorageAddSlot(uint32_t AddSlotCnt, OnReply<ResGuildStorageAddSlot> = {});

void GuildStorageItemSell(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                          uint64_t Price, OnReply<ResGuildStorageItemSell> = {});
// By the serial of the sale. "Addfare" settles one that is finished.
void GuildStorageItemSellCancel(uint64_t Gsn, OnReply<ResGuildStorageItemSellCancel> = {});
void GuildStorageItemSellAddfare(uint64_t Gsn, OnReply<ResGuildStorageItemSellAddfare> = {});
void GuildStorageItemBuy(uint64_t Gsn, OnReply<ResGuildStorageItemBuy> = {});

}  // namespace halvard::MClient
