/*
 * Answers who may do what in the guild, which legions are open and who stands at which place.
 * Rights come from a table indexed by the deed, numbers of places from the level row that fits the
 * guild's experience, and people from the member list in GuildStore. placesOf brings these
 * together for one legion. The answers are worked out anew at each call, so they follow the store
 * as it changes.
 */
#include "client/game/rules/guild/GuildRanks.h"

#include "client/data/ConfigLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"

namespace halvard::UIGuildHelper {
namespace {

// Whom a rank may treat so.
enum class Scope { Nobody, All, Commanders, Reserve, OwnLegion };

// The rows must stand in the order of GuildDeed, since mayDo uses the deed as index; a new deed
// before IndividualChat needs its row at the same place. GuildKick, for example, lets a commander
// remove those of the own legion and the master anyone.
constexpr struct {
    Scope commander, master;
} kRights[] = {{Scope::Nobody, Scope::All},            // MasterDelegate
               {Scope::OwnLegion, Scope::All},         // GuildKick
               {Scope::Nobody, Scope::All},            // LigionAppoint
               {Scope::Nobody, Scope::Commanders},     // LigionRelieve
               {Scope::Reserve, Scope::Reserve},       // LigionMemberScout
               {Scope::OwnLegion, Scope::OwnLegion}};  // LigionMemberKick

eGuildPosition rankOf(const GuildMemberInfo& member) {
    return eGuildPosition(*member.guild_position);
}
eGuildLegion legionOf(const GuildMemberInfo& member) {
    return eGuildLegion(*member.guild_legion);
}

bool isIn(Scope scope, const GuildMemberInfo& target) {
    switch (scope) {
        case Scope::Nobody:
            return false;
        case Scope::All:
            return true;
        case Scope::Commanders:
            return rankOf(target) == eGuildPosition::Commander;
        case Scope::Reserve:
            return legionOf(target) == eGuildLegion::Reserve;
        case Scope::OwnLegion:
            return legionOf(target) == GetGuildMyLegion();
    }
    return false;
}

}  // namespace

Rec<GuildMemberInfo> ownMember() {
    return GuildStore::instance()->GetGuildMemberInfo(NetData::instance()->MainUserInfo->Cuid);
}

bool mayDo(GuildDeed deed, const GuildMemberInfo& target) {
    // Has to come before the table is read: deeds from IndividualChat on have no row there and are
    // open to every rank.
    if (deed >= GuildDeed::IndividualChat) return true;
    const auto& rights = kRights[size_t(deed)];
    const auto rank = GetGuildMyPosition();
    if (rank == eGuildPosition::Master) return isIn(rights.master, target);
    return rank == eGuildPosition::Commander && isIn(rights.commander, target);
}

Row<GuildLowData::GuildLevelInfo> ownLevel() {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // The row is looked up by the guild's experience, not by a stored level.
    return guild ? LowDataMgr::GetGuildLevelInfo(guild->ullExp) : nullptr;
}

bool isLegionOpen(eGuildLegion legion) {
    const auto level = ownLevel();
    // Comes before the use of level, so the reserve is open even without a guild.
    if (legion == eGuildLegion::Reserve) return true;
    // Legions are counted from the reserve: with a GuildLegionCount of 3, the three that follow it
    // are open and the fourth is not.
    return level && legion > eGuildLegion::Reserve &&
           uint32_t(legion) - uint32_t(eGuildLegion::Reserve) <= level->GuildLegionCount;
}

uint32_t placesIn(eGuildLegion legion) {
    const auto level = ownLevel();
    if (!level) return 0;
    return legion == eGuildLegion::Reserve ? level->GuildMemberCount : level->GuildLegionMemberCount;
}

Records<GuildMemberInfo> membersOf(eGuildLegion legion) {
    Records<GuildMemberInfo> members;
    std::ranges::copy_if(GuildStore::instance()->GuildMemberInfos, std::back_inserter(members),
                         [=](const auto& member) { return legionOf(*member) == legion; });
    return members;
}

Rec<GuildMemberInfo> leaderOf(eGuildLegion legion) {
    // A master also counts as leader of the legion he is in, because higher ranks pass the test
    // too.
    for (const auto& member : GuildStore::instance()->GuildMemberInfos)
        if (legionOf(*member) == legion && rankOf(*member) >= eGuildPosition::Commander) return member;
    return nullptr;
}

std::vector<eGuildLegion> legionsToLead() {
    std::vector<eGuildLegion> legions;
    // Steps by adding 1 to the number, so the values from Legion2 to Legion5 must stay
    // consecutive.
    for (auto legion = eGuildLegion::Legion2; legion <= eGuildLegion::Legion5;
         legion = eGuildLegion(uint32_t(legion) + 1))
        if (isLegionOpen(legion) && !leaderOf(legion)) legions.push_back(legion);
    return legions;
}

std::array<size_t, 7> legionSizes() {
    // The index is the legion's number, 0 to 6; members with a higher number are not counted.
    std::array<size_t, 7> sizes{};
    for (const auto& member : GuildStore::instance()->GuildMemberInfos)
        if (*member->guild_legion < sizes.size()) ++sizes[*member->guild_legion];
    return sizes;
}

void sortMembers(Records<GuildMemberInfo>& members, Contribution by) {
    const auto contribution = by == Contribution::ThisWeek ? &GuildMemberInfo::weekly_contribution
                                                           : &GuildMemberInfo::total_contribution;
    // By one number, and with the places in place of the records: this runs at each change of the guild.
    const auto keyOf = [=](const GuildMemberInfo& member) {
        // Below Soldier the legion is left out of the key, so those members are ordered by
        // contribution alone within their rank.
        const bool serves = rankOf(member) >= eGuildPosition::Soldier;
        // Small keys come first, so the position is turned round to put high ranks in front. The
        // cap of 15 keeps the legion within its four bits.
        const uint64_t rank = 15 - std::min(*member.guild_position, 15u),
                       legion = serves ? std::min(*member.guild_legion, 15u) : 0;
        // Rank starts at bit 36, legion at bit 32, and the contribution fills the low 32 bits,
        // inverted so that more comes first: 100 becomes 4294967195 and 50 becomes 4294967245.
        return rank << 36 | legion << 32 | uint64_t(~*(member.*contribution));
    };
    std::vector<std::pair<uint64_t, size_t>> order;
    // order.size() is taken before the pair is added and so is the member's own place. It also
    // settles ties: equal keys keep their former order, though std::sort alone does not promise
    // that.
    for (const auto& member : members) order.emplace_back(keyOf(*member), order.size());
    std::sort(order.begin(), order.end());
    Records<GuildMemberInfo> sorted;
    sorted.reserve(members.size());
    // Each place occurs once in order, so no record is moved out twice.
    for (const auto& [key, place] : order) sorted.push_back(std::move(members[place]));
    members = std::move(sorted);
}

// Leaders first, then by what they did this week
static void sortLegion(Records<GuildMemberInfo>& members, eGuildLegion legion) {
    std::ranges::stable_sort(members, {}, [=](const Rec<GuildMemberInfo>& member) {
        // In the reserve all ranks count as equal, leaving contribution and then nickname to
        // decide. The values are made signed before the minus sign, as an unsigned number would
        // wrap round.
        const int64_t rank = legion == eGuildLegion::Reserve ? 0 : *member->guild_position;
        return std::tuple(-rank, -int64_t(*member->weekly_contribution), std::string_view(*member->nickname));
    });
}

std::vector<GuildPlace> placesOf(eGuildLegion legion) {
    if (!isLegionOpen(legion)) return {};
    const bool isReserve = legion == eGuildLegion::Reserve;
    const auto usual = isReserve ? eGuildPosition::NoAssign : eGuildPosition::Soldier;
    // Begins with every place empty; members then overwrite them from the front, so the length
    // depends on the guild's level and not on how many have joined.
    std::vector<GuildPlace> places(placesIn(legion), GuildPlace{legion, usual});
    auto members = membersOf(legion);
    sortLegion(members, legion);
    size_t next = 0;
    if (!isReserve && !places.empty()) {
        places[0].position = eGuildPosition::Commander;
        // The bool serves as a number. Without a leader it is 1 and the commander's place stays
        // free: three soldiers on five places take 1 to 3, and 0 and 4 remain empty. With a leader
        // it is 0, and sortLegion has put the leader first.
        next = !leaderOf(legion);
    }
    // Members beyond the last place are left out.
    for (const auto& member : members)
        if (next < places.size()) places[next++] = {legion, rankOf(*member), member};
    return places;
}

bool mayTakeOverGuild() {
    const auto store = GuildStore::instance();
    const auto rank = GetGuildMyPosition();
    // The test for an empty list matters, because further down a master who is not in the list
    // counts as gone.
    if (!store->m_GuildInfo || store->GuildMemberInfos.empty() || rank == eGuildPosition::Master)
        return false;
    const int64_t commanderWaits = LowDataMgr::GetConfigValue("GuildMasterAutoDelegationTime1"),
                  memberWaits = LowDataMgr::GetConfigValue("GuildMasterAutoDelegationTime2");
    // A value below 1 in either setting turns the takeover off for all ranks.
    if (commanderWaits < 1 || memberWaits < 1) return false;
    const auto master = store->GetGuildMemberInfo(store->m_GuildInfo->MasterGsn);
    // With no master among the members there is nobody to wait for.
    if (!master) return true;
    const auto lastSeen = DateTime::parse(*master->LastConnDT);
    const auto patience = double(rank == eGuildPosition::Commander ? commanderWaits : memberWaits);
    // A last connection that cannot be parsed allows no takeover. With 86400 seconds of patience,
    // a master last seen on Monday at 12:00 can be replaced from Tuesday at 12:00, provided
    // gameplay is not set.
    return !master->gameplay && lastSeen &&
           *lastSeen + TimeSpan::fromSeconds(patience) <= NetData::instance()->ServerTime();
}

}  // namespace halvard::UIGuildHelper
