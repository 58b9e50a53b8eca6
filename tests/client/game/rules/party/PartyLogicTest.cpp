/*
 * Checks party invitations and chat blocks as the player meets them: which invitations stop before
 * a request is sent, which request goes out otherwise, and which message follows the reply.
 * SocialTest records what is sent, plays the server's answers and gives back the message shown.
 */
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/friends/FriendLogic.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/party.h"
#include "client/services/Waiting.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {
namespace {

using Invitations = SocialTest;

TEST_F(Invitations, AreCheckedBeforeTheyAreSent) {
    TestRows stages(StageLowData::StageInfoInfoList, R"([{"TID_ui": 4, "MapType_b": 4}])");
    ChatStore::instance()->AddChattingBlockUserInfo(
        record<ChattingBlockUserInfo>([](auto& b) { b.TargetGsn = 9, b.NickName = "Foe"; }));
    // Foe is blocked in both of its cases. With a party led by someone else the message is about
    // the party, so that check comes before the block; without a party the block is reported. The
    // other cases are the player inviting themselves and standing in a stage whose MapType_b is 4.
    const struct {
        const char* target;
        uint64_t master;
        uint32_t stage, reason;
        bool isError;
    } cases[] = {{"Me", 1, 0, 10004213, false},
                 {"Foe", 2, 0, 10004214, true},
                 {"Foe", 0, 0, 19000290, true},
                 {"Ann", 1, 4, 10004811, false}};
    for (const auto& test : cases) {
        const auto party = record<PartyInfo>([&](auto& p) { p.ullPartyMasterCuid = test.master; });
        // Master 0 means no party at all, not a party without a master.
        PartyStore::instance()->m_PartyInfo = test.master ? party : nullptr;
        me->LastStageId = test.stage;
        UILogic::PartyInvitation(test.target);
        EXPECT_EQ(test.isError ? refusal() : toast(), text(test.reason));
    }
    // A stopped invitation sends nothing and must not leave the waiting indicator on.
    EXPECT_TRUE(sent.empty());
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(Invitations, FoundAPartyUnlessThereIsOne) {
    UILogic::PartyInvitation("Ann");
    EXPECT_EQ(lastSent<ReqInvitationCreateParty>()->uiMaxPartyMemberCont, 5u);
    // A refused request must not be followed by the success message that the accepted one below
    // brings.
    refuse<ResInvitationCreateParty>();
    EXPECT_NE(toast(), text(10004222));

    PartyStore::instance()->m_PartyInfo = record<PartyInfo>([](auto& p) { p.ullPartyMasterCuid = 1; });
    UILogic::PartyInvitation("Bob");
    EXPECT_EQ(lastSent<ReqInvitationParty>()->strTargetNickName, "Bob");
    receive(ResInvitationParty());
    EXPECT_EQ(toast(), text(10004222));
}

TEST_F(Invitations, BlockingTellsWhichWayItWent) {
    // The reply tells the direction by its TargetGsn: 9 and 0 bring different texts, and the
    // callback runs once in both cases.
    for (uint64_t target : {9, 0}) {
        UILogic::Server_ChattingBlockUser("Foe", [this](const auto&) { called += "done "; });
        receiveAs<ResChattingBlockUser>([&](auto& m) {
            m.ChattingBlockUserinfo = record<ChattingBlockUserInfo>([&](auto& b) { b.TargetGsn = target; });
        });
        EXPECT_EQ(toast(), text(target ? 19000234 : 19000235));
    }
    EXPECT_EQ(called, "done done ");
}

}  // namespace
}  // namespace halvard
