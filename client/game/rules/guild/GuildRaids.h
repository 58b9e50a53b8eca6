#pragma once

// The raids that a guild may open again after each reset.

#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/guild_records.h"
#include "engine/core/Rec.h"
#include "engine/text/DateTime.h"

namespace halvard {

enum class eDungeonState {
    None,
    Lock,  // the guild's level is too low
    OpenPossible,
    Open,
    RaidEnd,           // until the next reset
    RaidEndDelayTime,  // its boss has just fallen; no other raid opens before that is over
};

struct RaidStatus {
    eDungeonState state = eDungeonState::None;
    TimeSpan left = {};  // of an open one, and of that delay
};

namespace UIGuildHelper {

using Raid = StageLowData::DungeonInfoInfo;

std::vector<Row<Raid>> guildRaids();  // that are not locked for all
bool isOpenGuildRaidTab();

// By the guild's record of it, which is none before the first time.
RaidStatus raidStatus(const Raid& raid, const Rec<GuildDungeonInfo>& record, DateTime now);
RaidStatus raidStatus(const Raid& raid);  // now, and for this guild

// The guild can open it. Whether the player has the rank for it is another matter.
bool isRaidDue(const Raid& raid);

Row<StageLowData::StageInfoInfo> stageOf(const Raid& raid);
Row<MonsterLowData::MonsterInfo> bossOf(const Raid& raid);

}  // namespace UIGuildHelper
}  // namespace halvard
