#pragma once

// The character's guild and its raid, and who asks to join whom.

#include <map>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/guild.h"
#include "client/net/protocol/forward/guild_members.h"
#include "client/net/protocol/forward/guild_quests.h"
#include "client/net/protocol/forward/guild_raid.h"
#include "client/net/protocol/forward/guild_records.h"

namespace halvard {

class GuildStore : public Store<GuildStore> {
public:
    Rec<GuildInfo> m_GuildInfo;  // none without a guild
    Records<GuildMemberInfo> GuildMemberInfos;
    Records<GuildAlertInfo> GuildAlertInfos;  // hostile guilds; those that no longer are have a state_type
    Rec<GuildAttendanceInfo> GuildAttendanceInfo_;
    Rec<GuildAttendanceCntInfo> GuildAttendanceCntInfo_;
    Records<GuildMemoryPositionInfo> GuildMemoryPositionInfo_;
    Records<GuildQuestInfo> GuildQuestInfos;
    Records<GuildQuestMemberInfo> GuildQuestMemberInfos;
    bool hasQuests = false, hasKills = false;  // these lists have come
    std::vector<uint32_t> listAddGuildMarkId;  // marks unlocked beyond the standard ones
    Rec<SGuildRaidInfo> m_sGuildRaidInfo;      // none outside a raid

    // Monsters that the guild has killed, and by their serial the members' shares in the few last asked for.
    Records<GuildMonsterContributionInfo> GuildMonsterContributionInfoList;
    std::map<uint64_t, Records<GuildMonsterContributionUnitInfo>> GuildMonsterContributionUnitDic;

    // Open applications and invitations: the character's own, and those of its guild.
    Records<GuildRequireInfo> MyGuildRequireInfoList;
    Records<GuildInvitationInfo> MyGuildInvitationInfoList;
    Records<GuildRequireInfoForGuild> GuildRequireInfoForGuildList;
    Records<GuildInvitationInfoForGuild> GuildInvitationInfoForGuildList;
    void ClearJoinLists();

    Records<GuildRankingInfo> GuildRankingInfos;

    Rec<GuildMemberInfo> GetGuildMemberInfo(uint64_t Cuid) const;

    // The character's guild as it comes at the login or when it joins, with its dungeons.
    void TakeGuild(const GuildInfoData&);

    // Each merges a record by its key; an absent one changes nothing.
    void AddGuildInfo(const Rec<GuildInfo>&);
    void AddGuildMemberInfo(const Rec<GuildMemberInfo>&);  // one without rank and legion has left
    void AddGuildAlertInfo(const Rec<GuildAlertInfo>&);
    void AddGuildMemoryPositionInfo(const Rec<GuildMemoryPositionInfo>&);
    void AddGuildQuestInfo(const Rec<GuildQuestInfo>&);
    void AddGuildQuestMemberInfo(const Rec<GuildQuestMemberInfo>&);

    // Takes the marks off its members' name plates; who still holds the record finds it empty. The caller
    // fires GuildRaidUpdateEvent.
    void DropGuildRaid();
};

}  // namespace halvard
