#pragma once

// Who serves where in the player's guild, and what may be done about it.

#include <array>

#include "client/data/tables/Forward.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/guild_records.h"

namespace halvard {

// What a member may do with another one, in the order of the member's menu. The last four ask for no rank.
enum class GuildDeed {
    MasterDelegate,
    GuildKick,
    LigionAppoint,
    LigionRelieve,
    LigionMemberScout,
    LigionMemberKick,
    IndividualChat,
    FriendRequest,
    PartyRequest,
    ImmediateMove,
    Max
};

// A place in a legion or the reserve. Whoever moves to a free one gets its rank.
struct GuildPlace {
    eGuildLegion legion{};
    eGuildPosition position{};
    Rec<GuildMemberInfo> member = {};  // none if it is free
};

namespace UIGuildHelper {

Rec<GuildMemberInfo> ownMember();  // the player; none without a guild
bool mayDo(GuildDeed deed, const GuildMemberInfo& target);

Row<GuildLowData::GuildLevelInfo> ownLevel();  // of the player's guild; none without one
// Numbered legions open one after the other. The reserve always is.
bool isLegionOpen(eGuildLegion legion);
uint32_t placesIn(eGuildLegion legion);
Records<GuildMemberInfo> membersOf(eGuildLegion legion);
std::array<size_t, 7> legionSizes();                 // by eGuildLegion
Rec<GuildMemberInfo> leaderOf(eGuildLegion legion);  // a commander or the master; none if it has none
// Open legions that may still get a commander. The first one is the master's.
std::vector<eGuildLegion> legionsToLead();

// The first place of a numbered legion is its leader's.
std::vector<GuildPlace> placesOf(eGuildLegion legion);

// Leaders first, then by legion and contribution.
enum class Contribution { InAll, ThisWeek };
void sortMembers(Records<GuildMemberInfo>& members, Contribution by = Contribution::InAll);

// The master has stayed away for so long that the player may take its place.
bool mayTakeOverGuild();

}  // namespace UIGuildHelper
}  // namespace halvard
