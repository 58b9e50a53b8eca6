/*
 * Merges records of the guild's storage and market into their lists and passes news on to the
 * badges. Stock and open sales go through mergeStored, which reports an entry by its key only when
 * it is new. Sold and settled records are merged without telling RedDotManager.
 */
#include "client/game/store/GuildStorageStore.h"

#include "client/net/protocol/guild_storage.h"
#include "client/services/RedDotManager.h"

namespace halvard {

namespace {

// The same key finds the entry in the list and names it to the badge, so it has to be a field that
// converts to uint64_t.
template <class T>
void mergeStored(Records<T>& list, const Rec<T>& record, auto key, void (*markAsNew)(uint64_t)) {
    // Getting back the very record that was passed in means it was new to the list. The check for
    // an absent record comes first, because the key is read from it afterwards.
    if (record && merge(list, record, key) == record) markAsNew((*record).*key);
}

}  // namespace

void GuildStorageStore::AddGuildStorageAcquireInfo(const Rec<GuildStorageAcquireInfo>& won) {
    // Takes any successful merge as news, so an update of a known entry is reported too.
    if (merge(listGuildStorageAcquireInfo, won, &GuildStorageAcquireInfo::guild_storage_acquire_gsn))
        RedDotManager::OnEventAddGuildStorageAcquireInfo();
}

void GuildStorageStore::AddGuildStorageEquipmentInfo(const Rec<GuildStorageEquipmentInfo>& piece) {
    mergeStored(listGuildStorageEquipmentInfo, piece, &GuildStorageEquipmentInfo::equipment_gsn,
                RedDotManager::OnEventAddGuildStorageEquipmentInfo);
}

void GuildStorageStore::AddGuildStorageItemInfo(const Rec<GuildStorageItemInfo>& stack) {
    mergeStored(listGuildStorageItemInfo, stack, &GuildStorageItemInfo::item_id,
                RedDotManager::OnEventAddGuildStorageItemInfo);
}

void GuildStorageStore::AddGuildStorageGemInfo(const Rec<GuildStorageGemInfo>& jewel) {
    mergeStored(listGuildStorageGemInfo, jewel, &GuildStorageGemInfo::gem_gsn,
                RedDotManager::OnEventAddGuildStorageGemInfo);
}

void GuildStorageStore::AddGuildStorageRuneInfo(const Rec<GuildStorageRuneInfo>& rune) {
    mergeStored(listGuildStorageRuneInfo, rune, &GuildStorageRuneInfo::rune_gsn,
                RedDotManager::OnEventAddGuildStorageRuneInfo);
}

void GuildStorageStore::AddGuildStorageSellInfo(const Rec<GuildStorageSellInfo>& sale) {
    mergeStored(listGuildStorageSellInfo, sale, &GuildStorageSellInfo::guild_storage_sell_gsn,
                RedDotManager::OnEventAddGuildStorageSellInfo);
    // Runs for updates of a known sale as well, where mergeStored stays silent.
    if (sale) RedDotManager::GuildStorageSellInfo();
}

void GuildStorageStore::AddGuildStorageSellHistoryInfo(const Rec<GuildStorageSellHistoryInfo>& sale) {
    merge(listGuildStorageSellHistoryInfo, sale, &GuildStorageSellHistoryInfo::guild_storage_sell_gsn);
}

void GuildStorageStore::AddGuildStorageAddfareInfo(const Rec<GuildStorageAddfareInfo>& sale) {
    merge(listGuildStorageAddfareInfo, sale, &GuildStorageAddfareInfo::guild_storage_sell_gsn);
}

}  // namespace halvard
