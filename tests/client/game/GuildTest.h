/*
 * Gives guild tests a common start by filling the guild store and the character directly, without
 * any messages. The static helpers make further members and item stacks for the tests' own
 * replies.
 */
#pragma once

// A connected client whose character, Cuid 1, is in the guild "Oak" with Ann and Bob.

#include "client/game/events/GuildEvents.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/items.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {

struct GuildTest : SocialTest {
    // Wider than 32 bits, so that a number cut short on its way, which would be 7, does not pass
    // for this guild.
    static constexpr uint64_t oak = 0x1'0000'0007;

    GuildTest() {
        guild->m_GuildInfo = record<GuildInfo>([](auto& info) {
            info.GuildGsn = oak;
            info.GuildName = "Oak";
        });
        guild->GuildMemberInfos = {member(1, "Me"), member(2, "Ann"), member(3, "Bob")};
        // Has to equal the GuildGsn in the guild's info above, or character and store would
        // disagree about the guild.
        me->GuildGsn = oak;
    }

    static Rec<GuildMemberInfo> member(uint64_t cuid, std::string name, uint32_t position = 1,
                                       uint32_t legion = 1) {
        return record<GuildMemberInfo>([&](auto& one) {
            one.unit_gsn = cuid;
            one.nickname = name;
            one.guild_position = position;
            one.guild_legion = legion;
        });
    }

    static Rec<ItemInfo> stack(uint32_t tid, uint64_t count) {
        return record<ItemInfo>([&](auto& item) {
            item.Tid = tid;
            item.Cnt = count;
        });
    }

    // Set before the constructor's body runs, which already fills the store through it.
    Rec<GuildStore> guild = GuildStore::instance();
};

}  // namespace halvard
