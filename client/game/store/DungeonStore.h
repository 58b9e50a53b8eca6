#pragma once

// Places to go to: dungeons, the infinity tower, and the positions that the character has saved.

#include <cstdint>
#include <map>
#include <optional>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/dungeons.h"
#include "client/net/protocol/forward/guild_records.h"
#include "client/net/protocol/forward/infinity_tower.h"
#include "client/net/protocol/forward/teleport.h"

namespace halvard {

struct DungeonStore : Store<DungeonStore> {
    Records<DungeonInfo> m_DungeonInfoList;  // empty until it was asked for

    Records<UnitDungeonInfo> UnitDungeonInfos;
    void AddUnitDungeonInfo(const Rec<UnitDungeonInfo>&);

    // Seconds left, by dungeon, of those that the HUD counts down.
    std::map<uint32_t, uint32_t> RemainUnitDungeonInfoDic;
    void SetRemainUnitDungeonInfo(uint32_t inDungeonId, uint32_t inRemainSec);
    std::optional<uint32_t> IsRemainUnitDungeonInfo(uint32_t inDungeonId) const;
    void UpdateRemainUnitDungeonInfo(const UnitDungeonInfo& inData);

    Records<GuildDungeonInfo> GuildDungeonInfos;
    void AddGuildDungeonInfo(const Rec<GuildDungeonInfo>&);

    Records<InfinityTowerInfo> listInfinityTowerInfo;
    void AddInfinityTowerInfo(const Rec<InfinityTowerInfo>&);

    Records<MemoryPositionInfo> MemoryPositionInfos;
    void AddMemoryPositionInfo(const Rec<MemoryPositionInfo>&);
};

}  // namespace halvard
