/*
 * Checks how replies and notices change the guild raid: entering, moving, leaving, a change of
 * master and invitations. The fixture enters a raid of two parties on construction, and a test
 * sends further messages and compares the outcome. The seating is read from the store as one line
 * of text, while the name marks are gathered from the events that add and delete them. Both have
 * to agree with the raid after each message.
 */
#include <set>

#include "client/game/store/PartyStore.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "tests/client/game/GuildTest.h"

namespace halvard {

// Party 0 holds the player and Ann with a free slot between them; party 1 holds Bob.
struct GuildRaid : GuildTest {
    // The listeners must be registered before enter is called, or the marks of the first members
    // would be missed. The ordinary party is set up first too, so that a test can see it go.
    GuildRaid() {
        EventListner::instance().RegisterListner(OnUnitNameUIGuildRaidAdd,
                                                 [this](const std::string& name) { marks.insert(name); });
        EventListner::instance().RegisterListner(OnUnitNameUIGuildRaidDelete,
                                                 [this](const std::string& name) { marks.erase(name); });
        PartyStore::instance()->m_PartyInfo = makeRec<PartyInfo>();
        enter();
    }

    // Can be called again within a test to start afresh: the reply replaces the raid as a whole,
    // including parties that moves have added. The first member given becomes the master of the
    // party.
    void enter() {
        const auto party = [](uint32_t number, Records<PartyPlayerInfo> members) {
            return record<SGuildRaidPartyInfo>([&](auto& one) {
                one.uiGuildRaidPartyIndex = number;
                one.ullPartyMasterCuid = members[0]->Cuid;
                one.PartyPlayerInfoList = members;
            });
        };
        receiveAs<ResGuildRaiderEnter>([&](auto& reply) {
            reply.sGuildRaidInfo = makeRec<SGuildRaidInfo>();
            reply.sGuildRaidInfo->sGuildRaidPartyInfoList = {
                party(0, {raider(1, "Me", 0), raider(0, "", 1), raider(2, "Ann", 2)}),
                party(1, {raider(3, "Bob", 0)})};
        });
    }

    static Rec<PartyPlayerInfo> raider(uint64_t cuid, std::string name, uint32_t slot) {
        return record<PartyPlayerInfo>([&](auto& one) {
            one.Cuid = cuid;
            one.NickName = name;
            one.PartySlot = slot;
        });
    }

    // Each party's number, then its members with their slots; a star marks the master.
    std::string seating() const {
        std::string text;
        for (const auto& party : guild->m_sGuildRaidInfo->sGuildRaidPartyInfoList) {
            // The list of buffs runs parallel to the list of members, so whatever adds, moves or
            // removes a member has to change both.
            EXPECT_EQ(party->PartyPlayerBuffInfoList.size(), party->PartyPlayerInfoList.size());
            text += "|" + std::to_string(*party->uiGuildRaidPartyIndex);
            for (const auto& one : party->PartyPlayerInfoList)
                text += " " + *one->NickName + std::to_string(*one->PartySlot) +
                        (one->Cuid == party->ullPartyMasterCuid ? "*" : "");
        }
        return text;
    }

    using Names = std::set<std::string>;
    Names marks;
};

TEST_F(GuildRaid, TakesThePlaceOfTheParty) {
    // The raider with Cuid 0 stood for a free slot; it gets neither a seat nor a mark.
    EXPECT_EQ(seating(), "|0 Me0* Ann2|1 Bob0*");
    EXPECT_EQ(marks, (Names{"Me", "Ann", "Bob"}));
    EXPECT_FALSE(PartyStore::instance()->m_PartyInfo);
}

TEST_F(GuildRaid, MembersMove) {
    // With a toCuid the two members swap: Bob gets slot 2, which Ann left. Without one the seat is
    // free, and a party that doesn't exist yet, number 5, is created. The last row names slot 1,
    // where Ann isn't sitting, so the notice changes nothing and the line from entering stays the
    // last. Players see party numbers one higher than the index.
    const struct {
        uint32_t fromSlot, toParty, toSlot;
        uint64_t toCuid, toMaster;
        const char *seating, *line;
    } moves[] = {{2, 1, 0, 3, 2, "|0 Me0* Bob2|1 Ann0*", "Ann now leads Party 2."},
                 {2, 1, 3, 0, 3, "|0 Me0*|1 Bob0* Ann3", "Ann has moved to Party 2."},
                 {2, 0, 4, 0, 1, "|0 Me0* Ann4|1 Bob0*", "Ann has moved to Party 1."},
                 {2, 5, 0, 0, 2, "|0 Me0*|1 Bob0*|5 Ann0*", "Ann now leads Party 6."},
                 {1, 5, 0, 0, 2, "|0 Me0* Ann2|1 Bob0*", "You're in the guild raid."}};
    for (const auto& move : moves) {
        enter();
        receiveAs<NotiGuildRaiderMove>([&](auto& notice) {
            notice.ullFromCuid = 2;
            notice.ullFromPartyMasterCuid = 1;
            notice.uiFromGuildRaidPartyPlayerIndex = move.fromSlot;
            notice.uiToGuildRaidPartyIndex = move.toParty;
            notice.uiToGuildRaidPartyPlayerIndex = move.toSlot;
            notice.ullToCuid = move.toCuid;
            notice.ullToPartyMasterCuid = move.toMaster;
        });
        EXPECT_EQ(seating(), move.seating);
        EXPECT_EQ(lastChatLine(), move.line);
    }
}

TEST_F(GuildRaid, AMemberWhoEntersTwiceHasOneSeat) {
    // The second notice has to take the member out of party 1 before seating it in party 2, and
    // Bob is left as the master of party 1.
    for (uint32_t party : {1, 2})
        receiveAs<NotiGuildRaiderEnter>([&](auto& notice) {
            notice.uiGuildRaidPartyIndex = party;
            notice.ullPartyMasterCuid = 4;
            notice.PartyPlayerInfo = raider(4, "Cy", 1);
        });
    EXPECT_EQ(seating(), "|0 Me0* Ann2|1 Bob0*|2 Cy1*");
}

TEST_F(GuildRaid, EveryWayOutRemovesTheMarks) {
    // Enters again each time, so that one way out can't hide what another leaves behind, and
    // returns a copy of the marks as they stand after the message.
    const auto marksAfter = [&](const auto& message) {
        enter();
        receive(message);
        return marks;
    };
    const auto naming = [](auto notice, uint64_t cuid) {
        notice.ullCuid = cuid;
        return notice;
    };
    // When another member goes, only that name loses its mark. When the player goes, by leaving or
    // being kicked, the raid is over and the marks of the others must vanish too.
    EXPECT_EQ(marksAfter(naming(NotiGuildRaiderLeave(), 2)), (Names{"Me", "Bob"}));
    EXPECT_EQ(marksAfter(naming(NotiGuildRaidPartyMemberKick(), 2)), (Names{"Me", "Bob"}));
    EXPECT_EQ(marksAfter(naming(NotiGuildRaidPartyMemberKick(), 1)), Names());
    EXPECT_EQ(marksAfter(ResGuildRaiderLeave()), Names());
    EXPECT_EQ(marksAfter(NotiGuildRaidDestroy()), Names());
    // Being expelled from the guild also ends the raid, though this message says nothing of it.
    EXPECT_EQ(marksAfter(NotiGuildMemberKick()), Names());
}

TEST_F(GuildRaid, ARepeatedChangeOfMasterIsToldOnce) {
    hear(GuildRaidUpdateEvent);
    NotiGuildRaidPartyMasterDelegate notice;
    notice.ullPrevPartyMasterCuid = 1;
    notice.ullNewPartyMasterCuid = 2;
    receive(notice);
    // Ann is already the master, so the repeated notice changes nothing and the screens aren't
    // told again.
    receive(notice);
    EXPECT_EQ(seating(), "|0 Me0 Ann2*|1 Bob0*");
    EXPECT_EQ(called, "GuildRaidUpdateEvent ");
}

TEST_F(GuildRaid, InvitesOnlyWhoIsFreeToCome) {
    // This invitation comes while the player is still in the raid the fixture entered, and the
    // next one during a run of the tower. Neither may open a question, which a single look after
    // the frame confirms for both.
    receive(NotiGuildRaidInvitation());
    receive(ResGuildRaiderLeave());
    StageStore::instance()->isInfinityTowerPlaying = true;
    receive(NotiGuildRaidInvitation());
    frames(1);
    EXPECT_EQ(question(), "");

    StageStore::instance()->isInfinityTowerPlaying = false;
    receive(NotiGuildRaidInvitation());
    frames(1);
    EXPECT_EQ(question(), text(10004931));
}

}  // namespace halvard
