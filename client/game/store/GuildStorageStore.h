#pragma once

// The guild's storage and its market. Nothing is ever removed: what is gone has a state or count that says
// so.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/guild_storage.h"

namespace halvard {

class GuildStorageStore : public Store<GuildStorageStore> {
public:
    Records<GuildStorageAcquireInfo> listGuildStorageAcquireInfo;  // won, and waiting to be taken in
    Records<GuildStorageEquipmentInfo> listGuildStorageEquipmentInfo;
    Records<GuildStorageItemInfo> listGuildStorageItemInfo;
    Records<GuildStorageGemInfo> listGuildStorageGemInfo;
    Records<GuildStorageRuneInfo> listGuildStorageRuneInfo;
    Records<GuildStorageSellInfo> listGuildStorageSellInfo;
    Records<GuildStorageSellHistoryInfo> listGuildStorageSellHistoryInfo;  // sold
    Records<GuildStorageAddfareInfo> listGuildStorageAddfareInfo;          // settled

    bool hasStock = false, hasSales = false;  // these lists have come

    // Each merges a record by its key and tells the badges; an absent one changes nothing.
    void AddGuildStorageAcquireInfo(const Rec<GuildStorageAcquireInfo>&);
    void AddGuildStorageEquipmentInfo(const Rec<GuildStorageEquipmentInfo>&);
    void AddGuildStorageItemInfo(const Rec<GuildStorageItemInfo>&);
    void AddGuildStorageGemInfo(const Rec<GuildStorageGemInfo>&);
    void AddGuildStorageRuneInfo(const Rec<GuildStorageRuneInfo>&);
    void AddGuildStorageSellInfo(const Rec<GuildStorageSellInfo>&);
    void AddGuildStorageSellHistoryInfo(const Rec<GuildStorageSellHistoryInfo>&);
    void AddGuildStorageAddfareInfo(const Rec<GuildStorageAddfareInfo>&);
};

}  // namespace halvard
