#pragma once

// The character's party, or its party within the guild's raid, read alike.

#include <cstdint>
#include <vector>

#include "client/net/protocol/forward/party.h"
#include "engine/core/Rec.h"

namespace halvard {

struct PartyGroup {
    struct Member {
        Rec<PartyPlayerInfo> player;
        Rec<PartyPlayerBuffInfo> buffs;  // none if the server has told of none
    };

    static PartyGroup own();  // without members if it is in neither

    bool isInRaid = false;
    uint32_t id = 0;                      // of the party; in a raid, its number there
    uint64_t leader = 0, raidLeader = 0;  // Cuids; 0 for none
    EPartyItemDistributionType lootRule{};
    std::vector<Member> members;

    bool isLedByPlayer() const;
};

}  // namespace halvard
