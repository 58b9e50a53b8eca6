#pragma once

// The player's character in a guild of its own, with other members who are played by the test.

#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "practice/server/features/Guild.h"
#include "tests/client/PlayTest.h"

namespace halvard {

struct GuildPlay : PlayTest {
    static constexpr uint32_t kGold = practice::kMoney;
    using Rank = eGuildPosition;
    using Legion = eGuildLegion;

    practice::Guild& found(const std::string& name, uint32_t joinType = 0) {
        practice::Guild& guild = practice::foundGuild(server, name);
        guild.info().JoinType = joinType;
        guild.info().MarkIconId = 40001, guild.info().MarkBackId = 40101;
        return guild;
    }
    practice::Character& join(practice::Guild& guild, const std::string& name, Rank rank = Rank::NoAssign,
                              Legion legion = Legion::Reserve) {
        practice::Character& newcomer = server.bringIn(name, eCharacterClassType::ARCHER);
        const auto member = practice::admit(guild, newcomer);
        if (rank == Rank::Master) return newcomer;
        member->guild_position = uint32_t(rank), member->guild_legion = uint32_t(legion);
        return newcomer;
    }
    // Founds "Oak" with the player as its master.
    practice::Guild& lead() {
        practice::Guild& oak = found("Oak");
        practice::admit(oak, me);
        logIn();
        return oak;
    }
};

}  // namespace halvard
