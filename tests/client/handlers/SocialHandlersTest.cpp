/*
 * Drives the chat, friend and mail handlers with server packets and checks the stores, the chat
 * lines and the events that result. The fixture wraps the packets used most and holds the chat and
 * friend stores that the handlers write to. Much of it concerns identity: which id, name or state
 * makes two entries the same, and what a repeated packet may change. The whisper test goes the
 * other way, from a request of the player to what is sent.
 */
#include "client/game/events/SocialEvents.h"
#include "client/game/requests/ChatRequests.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MailStore.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/unit_sync.h"
#include "engine/text/Text.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {
namespace {

struct Social : SocialTest {
    void say(uint64_t sender, const std::string& words) {
        receiveAs<NotiChattingMsg>([&](auto& m) {
            m.listChattingInfo = {
                record<ChattingInfo>([&](auto& line) { line.SendCuid = sender, line.Msg = words; })};
        });
    }
    // A block belongs to a slot: a new one in the same slot replaces the old, and a cuid of 0
    // clears it.
    void block(uint32_t slot, uint64_t cuid, const char* name) {
        receiveAs<ResChattingBlockUser>([&](auto& m) {
            m.ChattingBlockUserinfo = record<ChattingBlockUserInfo>(
                [&](auto& b) { b.Slot = slot, b.TargetGsn = cuid, b.NickName = name; });
        });
    }
    static Rec<FriendInfo> player(uint64_t cuid, const char* name) {
        return record<FriendInfo>([&](auto& f) { f.Gsn = cuid, f.NickName = name; });
    }

    Rec<ChatStore> chat = ChatStore::instance();
    Rec<FriendStore> friends = FriendStore::instance();
};

TEST_F(Social, ChatKeepsTheNewestHundredLines) {
    for (int i = 1; i <= 101; ++i) say(2, std::to_string(i));
    ASSERT_EQ(chat->ChatInfos.size(), 100u);
    EXPECT_EQ(chat->ChatInfos.front()->Msg, "101");
    EXPECT_EQ(chat->ChatInfos.back()->Msg, "2");
}

TEST_F(Social, BlockedPlayersAreNotHeard) {
    // This is 4294967298, whose lower 32 bits are 2. If ids were compared in 32 bits, blocking Bob
    // would silence player 2 as well.
    constexpr uint64_t wideId = (uint64_t(1) << 32) + 2;
    // Clearing a slot that was never filled must not leave an empty entry behind.
    block(5, 0, "");
    EXPECT_TRUE(chat->ChattingBlockUserInfos.empty());
    block(1, 3, "Ann");
    // Bob takes slot 1 from Ann, so she is no longer blocked.
    block(1, wideId, "Bob");
    EXPECT_FALSE(chat->isBlocked("Ann"));
    EXPECT_TRUE(chat->isBlocked("Bob"));

    say(2, "a namesake in 32 bits");
    say(wideId, "blocked");
    // The line from wideId came later, so it would be the last one here if it had been let
    // through.
    EXPECT_EQ(lastChatLine(), "a namesake in 32 bits");
    block(1, 0, "");
    say(wideId, "back");
    EXPECT_EQ(lastChatLine(), "back");
}

TEST_F(Social, NobodySpeaksInLinesOfTheSystem) {
    // A line break inside a message would let the rest of it stand as a line of the system's own,
    // so it becomes a space.
    say(2, "Hi\n[ System ] You have won");
    EXPECT_EQ(lastChatLine(), "Hi [ System ] You have won");
    // Chat also arrives inside the sync packet, and the same replacement has to happen on that
    // path.
    receiveAs<NotiUnitSyncData>([](auto& m) {
        m.TotalUnitSyncinfo = record<TotalUnitSyncInfo>([](auto& news) {
            news.listChattingInfo = {record<ChattingInfo>([](auto& line) { line.Msg = "\n[ System ] Bye"; })};
        });
    });
    EXPECT_EQ(lastChatLine(), " [ System ] Bye");
}

TEST_F(Social, WhisperToOneselfFailsAtOnce) {
    using enum EChattingType;
    // A whisper to the player's own name is refused on the client: the callback fails, the reason
    // is shown and no request goes out.
    MClient::SendChattingMsg(EChattingType_Whisper, "hi", "Me", notes("self"));
    EXPECT_EQ(called, "self:failed ");
    EXPECT_EQ(refusal(), text(19000005));
    // Names differ by case, so "me" is someone else. On the party channel the target name does not
    // matter, so both of these are sent.
    MClient::SendChattingMsg(EChattingType_Whisper, "hi", "me", {});
    MClient::SendChattingMsg(EChattingType_Party, "hi", "Me", {});
    EXPECT_EQ(allSent<ReqSendChatting>().size(), 2u);
}

TEST_F(Social, FriendshipAnswersOnlyItsOwnRequest) {
    // An entry is known by player and relation together: 0 and 1 make two entries, and the second
    // 1 is a repeat.
    for (uint32_t relation : {0, 1, 1})
        receiveAs<NotiUpdateFriendRequireInfo>([&](auto& m) {
            m.FriendReadyinfo =
                record<FriendReadyInfo>([&](auto& r) { r.Gsn = 2, r.RelationState = relation; });
        });
    EXPECT_EQ(friends->FriendReadyInfos.size(), 2u);
    receiveAs<ResFriendRequireAccept>([](auto& m) { m.Friendinfo = player(2, "Ann"); });
    ASSERT_EQ(friends->FriendReadyInfos.size(), 1u);
    // Accepting removes the entry with relation 1; the one with relation 0, for the same player,
    // stays.
    EXPECT_EQ(friends->FriendReadyInfos[0]->RelationState, 0u);

    // The second deletion finds no such friend, so neither counter may move again: no friends
    // left, one deletion today.
    for (int i = 0; i < 2; ++i) receiveAs<ResFriendDelete>([](auto& m) { m.TargetGsn = 2; });
    EXPECT_TRUE(friends->FriendInfos.empty());
    EXPECT_EQ(friends->FriendInfoDatainfo->FriendCnt, 0u);
    EXPECT_EQ(friends->FriendInfoDatainfo->TodayDeleteCnt, 1u);
}

TEST_F(Social, LoginsOfFriendsAreToldIfTheSettingAllows) {
    // The name holds both a colour tag and a placeholder. It must appear in the line as typed,
    // neither colouring it nor being filled in.
    const auto ann = player(2, "[ff0000]{0}");
    friends->FriendInfos = {ann};
    hear(FriendUpdateEvent, AlertUpdateEvent);
    receiveAs<NotiEnterFriendGameUser>([](auto& m) { m.ullCuid = 2; });
    EXPECT_TRUE(ann->GamePlaying);
    EXPECT_EQ(lastChatLine(), "Friend " + escapeTags("[ff0000]{0}") + " has logged in.");

    set(Setting::ConnectNotice1, 1);
    // With the setting at 1 no line is written, yet the friend's state, its last connection time
    // and the update event still follow.
    receiveAs<NotiExitFriendGameUser>([](auto& m) { m.ullCuid = 2; });
    // Player 2 is a friend but not on the alert list, so AlertUpdateEvent must not fire.
    receiveAs<NotiExitAlertGameUser>([](auto& m) { m.ullCuid = 2; });
    EXPECT_FALSE(ann->GamePlaying);
    EXPECT_TRUE(DateTime::parse(ann->LastConnDT));
    EXPECT_EQ(chat->ChatInfos.size(), 1u);
    EXPECT_EQ(called, "FriendUpdateEvent FriendUpdateEvent ");
}

TEST_F(Social, ClosedAlertEntriesAreNeverListed) {
    // Each round builds on the list left by the one before. State 1 adds nothing, 0 adds, the
    // second 0 must not add a double, and 2 removes. A double would still be found after the
    // removal.
    for (auto [state, isListed] : {std::pair(1u, false), {0u, true}, {0u, true}, {2u, false}}) {
        const auto entry =
            record<AlertUserInfo>([state = state](auto& a) { a.Cuid = 2, a.StateType = state; });
        receiveAs<ResAlertUserAdd>([&](auto& m) { m.AlertUserinfo = entry; });
        EXPECT_EQ(friends->isAlertUseInfo(2), isListed);
    }
}

TEST_F(Social, TakenMailGivesItsThingsAndStaysListed) {
    auto mail = record<MailInfo>([](auto& m) { m.MailGsn = 7; });
    receiveAs<NotiAddMailUpdate>([&](auto& m) { m.listMailInfo = {mail}; });
    // Fetched before the mail is taken, so the state check below proves that this very entry was
    // updated.
    const auto shown = MailStore::instance()->UnitMailInfos.at(0);
    mail->StateType = 1;
    receiveAs<ResGetMail>([&](auto& m) {
        m.UnitMailinfo = {mail};
        m.AddItemInfo = {record<ItemInfo>([](auto& item) { item.Tid = 5, item.Cnt = 3; })};
    });
    // The reply has the same MailGsn, 7, so it changes the entry and neither adds a second one nor
    // removes it.
    EXPECT_EQ(MailStore::instance()->UnitMailInfos.size(), 1u);
    EXPECT_EQ(shown->StateType, 1u);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(5), 3u);
}

}  // namespace
}  // namespace halvard
