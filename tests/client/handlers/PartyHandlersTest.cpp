/*
 * Feeds party packets to the client's handlers and checks what they leave in PartyStore, in the
 * chat and toast lines and in the set of marked names. The fixture turns bare member ids into
 * packets, and roster() flattens the stored party into one string, so one comparison covers
 * members, their order and their buffs. The marks are gathered from two events and have to agree
 * with the party at the end. The last test leaves the handlers aside and exercises the deep copy
 * of a member.
 */
#include <set>

#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/requests/PartyRequests.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/stats.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {
namespace {

struct Party : SocialTest {
    Party() {
        auto& events = EventListner::instance();
        events.RegisterListner(OnUnitNameUIPartyAdd,
                               [this](const std::string& name) { marked.insert(name); });
        events.RegisterListner(OnUnitNameUIPartyDelete,
                               [this](const std::string& name) { marked.erase(name); });
    }

    static Rec<PartyPlayerInfo> player(uint64_t cuid) {
        return record<PartyPlayerInfo>(
            [&](auto& p) { p.Cuid = cuid, p.NickName = "P" + std::to_string(cuid); });
    }
    static Rec<PartyInfo> partyOf(std::initializer_list<uint64_t> members) {
        auto party = makeRec<PartyInfo>();
        for (uint64_t cuid : members) party->PartyPlayerInfoList.push_back(player(cuid));
        return party;
    }
    void found(std::initializer_list<uint64_t> members) {
        receiveAs<NotiCreateParty>([&](auto& m) { m.Partyinfo = partyOf(members); });
    }
    void enter(uint64_t cuid, size_t buffs) {
        receiveAs<NotiEnterParty>([&](auto& m) {
            m.PartyPlayerinfo = player(cuid);
            // The buff record is made even for a count of 0, so the packet then carries an empty
            // list and not a missing one.
            m.PartyPlayerBuffinfo = makeRec<PartyPlayerBuffInfo>();
            while (buffs--) m.PartyPlayerBuffinfo->BuffInfoList.push_back(makeRec<BuffInfo>());
        });
    }
    // Each member with the count of its buffs.
    static std::string roster() {
        const auto party = PartyStore::instance()->m_PartyInfo;
        // "none" means that no party is held; a party without members gives an empty string
        // instead.
        if (!party) return "none";
        // The two lists are parallel: index i in both belongs to the same member. A mismatch is
        // reported here first, then at() throws if the buff list is the shorter one.
        EXPECT_EQ(party->PartyPlayerBuffInfoList.size(), party->PartyPlayerInfoList.size());
        std::string all;
        for (size_t i = 0; i < party->PartyPlayerInfoList.size(); ++i)
            all += *party->PartyPlayerInfoList[i]->NickName + ":" +
                   std::to_string(party->PartyPlayerBuffInfoList.at(i)->BuffInfoList.size()) + " ";
        return all;
    }

    // Being a set, it shows which names are marked now, not how often an event fired.
    std::set<std::string> marked;
};

TEST_F(Party, BuffsStayWithTheirMembers) {
    // A member who enters while no party is held must not create one.
    enter(9, 1);
    EXPECT_EQ(roster(), "none");
    found({1, 2});
    // Member 3 is unknown so far, so this update adds it, with an empty buff list to keep the
    // lists parallel.
    receiveAs<NotiUpdatePartyPlayerInfo>([](auto& m) { m.PartyPlayerinfo = player(3); });
    enter(4, 4);
    // Member 2 is already there from found(), so its entry is replaced in place: P2 keeps the
    // second position and goes from 0 to 2 buffs.
    enter(2, 2);
    EXPECT_EQ(roster(), "P1:0 P2:2 P3:0 P4:4 ");
    EXPECT_EQ(toast(), "P2 has joined the party.");

    // P2 leaves from the middle of the list. If only its player entry went, P4 would be read with
    // the buffs of the member before it. The same packet names 4 as the new master.
    receiveAs<NotiLeaveParty>([](auto& m) { m.ullCuid = 2, m.ullPartyMasterCuid = 4; });
    EXPECT_EQ(lastChatLine(), "P2 has left the party.");
    receiveAs<NotiPartyMemberKick>([](auto& m) { m.ullCuid = 3; });
    // Nobody has the id 77, so this kick must change nothing.
    receiveAs<NotiPartyMemberKick>([](auto& m) { m.ullCuid = 77; });
    EXPECT_EQ(roster(), "P1:0 P4:4 ");
    EXPECT_EQ(marked, (std::set<std::string>{"P1", "P4"}));
    EXPECT_EQ(PartyStore::instance()->m_PartyInfo->ullPartyMasterCuid, 4u);
}

TEST_F(Party, EveryWayOutRemovesTheMarks) {
    const std::function<void()> waysOut[] = {
        [&] { receive(ResLeaveParty()); },
        [&] { receive(NotiDestroyParty()); },
        [&] { receiveAs<NotiPartyMemberKick>([](auto& m) { m.ullCuid = 1; }); },
        [&] { found({}); },
    };
    for (const auto& leave : waysOut) {
        found({1, 2});
        // Holding the old record shows that it is emptied for whoever still has it, and that the
        // store has let go of it.
        const auto shown = PartyStore::instance()->m_PartyInfo;
        leave();
        EXPECT_NE(PartyStore::instance()->m_PartyInfo, shown);
        EXPECT_TRUE(shown->PartyPlayerInfoList.empty());
        EXPECT_TRUE(marked.empty());
    }
}

TEST_F(Party, JoiningEndsTheRaidAndOffersTheMastersChannel) {
    GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    receiveAs<ResEnterStage>([](auto& reply) {
        reply.EnterStageinfo = record<EnterStageInfo>([](auto& entry) {
            entry.Userinfo = record<UserInfo>([](auto& user) { user.LastStageId = 100; });
            // The player stands in channel 2, so a master in channel 2 raises no question and one
            // in channel 3 does.
            entry.Channel = 2;
        });
    });
    const auto join = [&](uint32_t mastersChannel) {
        receiveAs<ResInvitationPartyAccpet>([&](auto& m) {
            m.Partyinfo = partyOf({1, 2}), m.PartyMasterChannel = mastersChannel;
        });
        frames(1);
    };
    hear(GuildRaidUpdateEvent, UpdateParty);
    MClient::InvitationPartyAccpet(7, notes("empty"));
    // A reply without a party counts as a failure: the callback hears it and neither event fires.
    receive(ResInvitationPartyAccpet());
    MClient::InvitationPartyAccpet(7, notes("join"));
    join(2);
    EXPECT_EQ(question(), "");
    // The raid event comes before the party event, and the caller's callback runs last.
    EXPECT_EQ(called, "empty:failed GuildRaidUpdateEvent UpdateParty join:ok ");
    EXPECT_FALSE(GuildStore::instance()->m_sGuildRaidInfo);

    join(3);
    EXPECT_EQ(question(), text(19000640));
    confirm();
    EXPECT_TRUE(lastSent<ReqPartyMoveToMasterChannel>());
}

TEST_F(Party, CopyOfAMemberSharesNothing) {
    const auto original = player(2);
    original->CurrentHpinfo = record<CurrentHpInfo>([](auto& hp) { hp.CurrentHp = 5; });
    Rec<PartyPlayerInfo> copy;
    DeepCopyPartyPlayerInfo(copy, original, 3);
    // Changing the original after the first copy shows that the nested record was not shared: the
    // copy still reads 5.
    original->CurrentHpinfo->CurrentHp = 0;
    // This source has no hit point record, so the copy keeps the one it holds, while the slot
    // follows the argument from 3 to 4.
    DeepCopyPartyPlayerInfo(copy, player(2), 4);
    EXPECT_EQ(copy->CurrentHpinfo->CurrentHp, 5);
    EXPECT_EQ(copy->PartySlot, 4u);
    EXPECT_FALSE(copy->Positioninfo);
}

}  // namespace
}  // namespace halvard
