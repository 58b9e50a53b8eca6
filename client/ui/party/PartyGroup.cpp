/*
 * Builds one PartyGroup from whichever store applies: the guild raid comes first, and the ordinary
 * party is read only when there is no raid. readParty serves both record types, as they share the
 * field names it uses.
 */
#include "client/ui/party/PartyGroup.h"

#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/ui/party/ShareTargetMgr.h"

namespace halvard {

static void readParty(PartyGroup& group, uint32_t id, const auto& party) {
    group.id = id;
    group.leader = party.ullPartyMasterCuid;
    group.lootRule = party.ePartyItemDistributionType;
    const auto& buffs = party.PartyPlayerBuffInfoList;
    for (const auto& player : party.PartyPlayerInfoList) {
        // Buffs belong to players by position, so members must start empty. With three players and
        // two buff records, the third gets null.
        const size_t place = group.members.size();
        group.members.push_back({player, place < buffs.size() ? buffs[place] : nullptr});
    }
}

PartyGroup PartyGroup::own() {
    PartyGroup group;
    if (const auto raid = GuildStore::instance()->m_sGuildRaidInfo) {
        group.isInRaid = true;
        group.raidLeader = raid->ullGuildRaidMasterCuid;
        // If the player is in none of the raid's parties, the raid fields stay set but id, leader
        // and members stay empty.
        if (const auto party = raidPartyOf(*raid, NetData::instance()->MainUserInfo->Cuid))
            readParty(group, party->uiGuildRaidPartyIndex, *party);
    } else if (const auto party = PartyStore::instance()->m_PartyInfo) {
        readParty(group, party->uiPartyGsn, *party);
    }
    return group;
}

bool PartyGroup::isLedByPlayer() const {
    return leader != 0 && leader == NetData::instance()->MainUserInfo->Cuid;
}

}  // namespace halvard
