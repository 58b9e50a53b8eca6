/*
 * Stores records of dungeons, tower floors and saved positions, each list under its own key. The
 * remaining seconds are kept apart from the dungeon records: SetRemainUnitDungeonInfo starts an
 * entry, and AddUnitDungeonInfo refreshes it when a known dungeon changes.
 */
#include "client/game/store/DungeonStore.h"

#include "client/base/EventListner.h"
#include "client/game/events/MemoryEvents.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/teleport.h"
#include "client/services/RedDotManager.h"

namespace halvard {

void DungeonStore::AddUnitDungeonInfo(const Rec<UnitDungeonInfo>& info) {
    const auto listed = merge(UnitDungeonInfos, info, &UnitDungeonInfo::dungeon_id);
    // merge returns the listed record. If that is not info itself, the dungeon was known before
    // and has just been updated, so its seconds may be out of date.
    if (listed != info) UpdateRemainUnitDungeonInfo(*listed);
}

void DungeonStore::SetRemainUnitDungeonInfo(uint32_t inDungeonId, uint32_t inRemainSec) {
    RemainUnitDungeonInfoDic[inDungeonId] = inRemainSec;
}

std::optional<uint32_t> DungeonStore::IsRemainUnitDungeonInfo(uint32_t inDungeonId) const {
    // An empty result means that the dungeon is not counted down, which differs from 0 seconds
    // left.
    const auto left = RemainUnitDungeonInfoDic.find(inDungeonId);
    return left == RemainUnitDungeonInfoDic.end() ? std::nullopt : std::optional(left->second);
}

void DungeonStore::UpdateRemainUnitDungeonInfo(const UnitDungeonInfo& inData) {
    // Without this test, an update to any known dungeon would start a countdown for it.
    if (!RemainUnitDungeonInfoDic.contains(inData.dungeon_id)) return;
    // The seconds are capped before the cast, which would otherwise wrap: 4294967296 would become
    // 0.
    SetRemainUnitDungeonInfo(inData.dungeon_id,
                             uint32_t(std::min<uint64_t>(secondsLeft(inData), UINT32_MAX)));
}

void DungeonStore::AddGuildDungeonInfo(const Rec<GuildDungeonInfo>& info) {
    using T = GuildDungeonInfo;
    if (merge(GuildDungeonInfos, info, &T::stage_id, &T::last_upd_dt, &T::raid_clear_dt, &T::raid_open_dt,
              &T::unit_gsn))
        RedDotManager::OnEventGuildRaidUpdate();
}

void DungeonStore::AddInfinityTowerInfo(const Rec<InfinityTowerInfo>& info) {
    merge(listInfinityTowerInfo, info, &InfinityTowerInfo::floor_num);
}

void DungeonStore::AddMemoryPositionInfo(const Rec<MemoryPositionInfo>& info) {
    if (replace(MemoryPositionInfos, info, &MemoryPositionInfo::memory_slot)) fire(MemoryUpdateEvent);
}

}  // namespace halvard
