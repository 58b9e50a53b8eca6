#pragma once

// The guild's quests, and its hunts.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/guild_quests.h"

namespace halvard::MClient {

void GetGuildQestInfo(uint64_t GuildGsn, OnReply<ResGetGuildQestInfo> = {});
void GuildQuestComplete(uint32_t QuestTid, OnReply<ResGuildQuestComplete> = {});
// Hands items in.
void GuildQuestAdditem(uint32_t QuestTid, uint32_t ItemTid, uint32_t ItemCnt,
                       OnReply<ResGuildQuestAdditem> = {});

// The monsters that the guild has killed, and the members' shares in one of them
void GuildMonsterContributionList(uint64_t ullGuildGsn, OnReply<ResGuildMonsterContributionList> = {});
void GuildMonsterContributionUnitList(uint64_t ullGuildMonsterContributionGsn,
                                      OnReply<ResGuildMonsterContributionUnitList> = {});

}  // namespace halvard::MClient
