/*
 * Checks the way of a message into an envelope and back, along with the table that ties each
 * kind's number to its name and class. CreateOrvMessage encodes a message as the body of an
 * envelope, and GetMessage decodes the body that belongs to the wanted kind. Failures come back as
 * empty pointers and are also told to the log and to ParsingErrorCallback, which is shared state
 * that a test has to reset. The last tests cover the texts that describe and OrvDebug produce.
 */
#include "client/net/protocol/OrvexMessage.h"

#include <gtest/gtest.h>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/Describe.h"
#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/OrvDebug.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/runes.h"
#include "client/net/protocol/settings.h"
#include "tests/support/ExpectLog.h"

namespace halvard {
namespace {

TEST(MessageTable, KnowsEveryKind) {
    const struct {
        int number;
        std::string_view name, type;
    } cases[] = {
        {8, "multicast", "OrvMulticastMessage"},     {1034, "res_RuneEquip", "ResRuneEquip"},
        {1035, "req_RuneUnEquip", "ReqRuneUnEquip"}, {1059, "req_SetTarget", "ReqSetTarget"},
        {1062, "res_ReqRevival", "ResRevival"},      {4552, "req_coin_reward_retry", "ReqCoinRewardReTry"},
        {6000, "res_SetTarget", "ResSetTarget"},     {99999, "test", "TestMessage"},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(MessageTable::Lookup(MessageType(each.number)), each.name);
        const MessageSchema* type = MessageTable::GetType(MessageType(each.number));
        // A kind without a class compares as an empty name here, so the test fails instead of
        // following a null pointer.
        EXPECT_EQ(type ? type->name : "", each.type);
        EXPECT_EQ(MessageTable::kindNamed(each.name), MessageType(each.number));
    }
    // Gaps between the known numbers, numbers past the end and negative ones must all be answered
    // without a class or a name.
    for (int number : {0, 7, 14, 1047, 1231, 5999, 10002, 100000, -1}) {
        EXPECT_EQ(MessageTable::Lookup(MessageType(number)), "");
        EXPECT_EQ(MessageTable::GetType(MessageType(number)), nullptr);
    }
    // Names are matched with their case: req_SetTarget is known, this spelling is not.
    EXPECT_FALSE(MessageTable::kindNamed("req_settarget"));
    // Pins the number of declared kinds, so this has to change whenever a kind is added or
    // removed.
    EXPECT_EQ(enumNames(MessageType{}).size(), 782u);
}

TEST(OrvexMessage, CarriesAMessageThereAndBack) {
    ResGM_GetItem reply;
    reply.itemInfo = makeRec<ItemInfo>();
    reply.itemInfo->Tid = 7;
    auto envelope = OrvexMessage::CreateOrvMessage(reply);
    auto first = OrvexMessage::GetMessage<ResGM_GetItem>(*envelope);
    auto second = OrvexMessage::GetMessage(*envelope, MessageType::res_GM_GetItem);
    EXPECT_EQ(first->itemInfo->Tid, 7u);
    // Each call decodes the body anew, so the two results are separate objects and changing one
    // leaves the other alone.
    EXPECT_NE(first.get(), second.get());
    EXPECT_FALSE(messageAs<ReqGM_GetItem>(second));
    EXPECT_FALSE(OrvexMessage::GetMessage<ReqGM_GetItem>(*envelope));

    OrvChatMessage chat;
    chat.text = "hello";
    auto multicast = OrvexMessage::CreateMulticastMessage(chat, MulticastMessageType::chat);
    EXPECT_EQ(OrvexMessage::GetMulticastMessage<OrvChatMessage>(*multicast, MulticastMessageType::chat)->text,
              "hello");
    // Three layers are shown here: the chat sits in the multicast, which sits in the envelope. The
    // dump starts with the multicast's own fields and ends with those of the chat.
    const std::string dump = OrvexMessage::DebugString(*OrvexMessage::CreateOrvMessage(*multicast));
    EXPECT_TRUE(dump.starts_with(" {\"channel\": \"\",\"join\": false,")) << dump;
    EXPECT_TRUE(dump.ends_with(" {\"text\": \"hello\"}}")) << dump;
}

// The body carries no class name. A ReqRuneEquip sent under another kind is therefore read as that
// kind's class, and Gsn survives because both classes store it under the same field number.
TEST(OrvexMessage, TheKindDecidesTheClass) {
    ReqRuneEquip request;
    request.Gsn = 7;
    const auto envelope = OrvexMessage::CreateOrvMessage(request, MessageType::req_RuneUnEquip);
    EXPECT_EQ(OrvexMessage::GetMessage<ReqRuneUnEquip>(*envelope)->Gsn, 7u);
}

TEST(OrvexMessage, MergesBodiesOfOneKind) {
    // Tag 0x4a is field 9 with a length, and 0x42 is field 8. Protobuf joins repeated parts of a
    // single record, so fields from both pings must end up in one message.
    OrvMessage envelope;
    // Two pings, one with a timestamp and one with data, around a body of another kind.
    ASSERT_EQ(decode(envelope,
                     "\x4a\2\x08\5"
                     "\x42\2\x10\1"
                     "\x4a\3\x12\1x"),
              std::nullopt);
    const auto ping = OrvexMessage::GetMessage<OrvPingMessage>(envelope);
    EXPECT_EQ(ping->timestamp, 5);
    EXPECT_EQ(ping->data, "x");
}

TEST(OrvexMessage, TellsOfFailures) {
    std::vector<const MessageSchema*> reported;
    // The callback is static and refers to a local vector, so it must be cleared before this test
    // returns.
    OrvexMessage::ParsingErrorCallback = [&](const MessageSchema* type) { reported.push_back(type); };

    ReqSetOptionData request;
    // A null entry in a list of records cannot be encoded, which makes the whole message fail.
    request.listGameOptionInfo = {nullptr};
    expectLog(
        "[CustomMsg] OrvexMessage.CreateOrvMessage - Failed to create 'ReqSetOptionData' "
        "(req_SetOptionData)\n"
        "ReqSetOptionData.listGameOptionInfo: missing record");
    EXPECT_FALSE(OrvexMessage::CreateOrvMessage(request));

    EXPECT_EQ(reported, std::vector{&ReqSetOptionData::schema});

    // The first body ends after the tag of a number. The second has field 9 as a plain number
    // (0x48) instead of a record (0x4a). The third uses field 14, which belongs to no kind.
    const struct {
        MessageType kind;
        const char *body, *error;
    } cases[] = {
        {MessageType::cs_ping, "\x4a\1\x08",
         "'OrvPingMessage' (cs_ping)\nOrvPingMessage.timestamp: not a number"},
        {MessageType::cs_ping, "\x48\1", "'OrvPingMessage' (cs_ping)\nnot a message"},
        {MessageType(14), "\x72\2\x08\1", "'' (14)\nno kind has this number"},
    };
    for (const auto& each : cases) {
        OrvMessage envelope;
        // The envelope itself decodes without error, since a broken body is only noticed when
        // GetMessage reads it.
        ASSERT_EQ(decode(envelope, each.body), std::nullopt);
        reported.clear();
        expectLog(std::string("[CustomMsg] OrvexMessage.GetMessage - Failed to decode ") + each.error);
        EXPECT_FALSE(OrvexMessage::GetMessage(envelope, each.kind));
        // For the unknown number 14 GetType gives null, and the callback is expected to receive
        // just that.
        EXPECT_EQ(reported, std::vector{MessageTable::GetType(each.kind)});
    }
    OrvexMessage::ParsingErrorCallback = nullptr;
}

TEST(Describe, ShowsAllButCredentials) {
    ReqMainServerLogin login;
    login.LoginId = "guest";
    // The field stays visible by name, but its value must be replaced before the text can reach a
    // log.
    login.strCertificationKey = "hidden";
    const std::string text = describe(login);
    EXPECT_NE(text.find("\"LoginId\": \"guest\""), text.npos) << text;
    EXPECT_NE(text.find("\"strCertificationKey\": \"(secret)\""), text.npos) << text;
}

TEST(OrvDebug, WritesOneLineWithTheTime) {
    OrvDebug::Log("joined '{0}'", "lobby");
    // Only the line from Log is counted below, so this call must add none.
    OrvDebug::LogError("silent {0}", 1);
    ASSERT_EQ(loggedTexts().size(), 1u);
    EXPECT_TRUE(loggedTexts()[0].starts_with("I["));
    EXPECT_TRUE(loggedTexts()[0].ends_with("] joined 'lobby'"));
}

}  // namespace
}  // namespace halvard
