#pragma once

// A guild as lists show it. Rankings, searches, applications, invitations and alerts each describe one in a
// record of their own; all become this.

#include <cstdint>
#include <string>

#include "client/net/protocol/forward/guild.h"
#include "client/net/protocol/forward/guild_members.h"
#include "client/net/protocol/forward/guild_records.h"

namespace halvard {

struct GuildEntry {
    uint64_t GuildGsn = 0;
    uint32_t Ranking = 0, PrevRank = 0;  // 0: none
    uint32_t MarkIconId = 0, MarkBackId = 0;
    uint32_t JoinType = 0;  // 0: open to all, 1: on application
    uint64_t Exp = 0;
    uint32_t MemberCnt = 0;
    std::string GuildName, MasterNickName;
    std::string InfoMsg;  // of a whole record the introduction

    GuildEntry() = default;
    explicit GuildEntry(const GuildRankingInfo&);
    explicit GuildEntry(const GuildInfo&);
    explicit GuildEntry(const GuildRequireInfo&);
    explicit GuildEntry(const GuildInvitationInfo&);
    explicit GuildEntry(const GuildAlertInfo&);
};

}  // namespace halvard
