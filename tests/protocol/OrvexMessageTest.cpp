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
        {8, "multicast", "OrvMulticastMessage"},
        {1034, "res_RuneEquip", "ResRuneEquip"},
        {1035, "req_RuneUnEquip", "ReqRuneUnEquip"},
        {1059, "req_SetTarget", "ReqSetTarget"},
        {1062, "res_ReqRevival", "ResRevival"},
        {4552, "req_coin_reward_retry", "ReqCoinRewardReTry"},
        {6000, "res_SetTarget", "ResSetTarget"},
        {99999, "test", "TestMessage"},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(MessageTable::Lookup(MessageType(each.number)), each.name);
        const MessageSchema* type = MessageTable::GetType(MessageType(each.number));
        EXPECT_EQ(type ? type->name : "", each.type);
        EXPECT_EQ(valueNamed<MessageType>(each.name), MessageType(each.number));
    }
    for (int number : {0, 7, 14, 1047, 1231, 5999, 10002, 100000, -1}) {
        EXPECT_EQ(MessageTable::Lookup(MessageType(number)), "");
        EXPECT_EQ(MessageTable::GetType(MessageType(number)), nullptr);
    }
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
    EXPECT_NE(first.get(), second.get());
    EXPECT_FALSE(messageAs<ReqGM_GetItem>(second));
    EXPECT_FALSE(OrvexMessage::GetMessage<ReqGM_GetItem>(*envelope));

    OrvChatMessage chat;
    chat.text = "hello";
    auto multicast = OrvexMessage::CreateMulticastMessage(chat, MulticastMessageType::chat);
    EXPECT_EQ(messageAs<OrvChatMessage>(OrvexMessage::GetMulticastMessage(*multicast, MulticastMessageType::chat))->text,
              "hello");
    const std::string dump = OrvexMessage::DebugString(*OrvexMessage::CreateOrvMessage(*multicast));
    EXPECT_TRUE(dump.starts_with(" {\"channel\": \"\",\"join\": false,")) << dump;
    EXPECT_TRUE(dump.ends_with(" {\"text\": \"hello\"}}")) << dump;
}

TEST(OrvexMessage, TellsOfFailures) {
    std::vector<const MessageSchema*> reported;
    OrvexMessage::ParsingErrorCallback = [&](const MessageSchema* type) { reported.push_back(type); };

    ReqSetOptionData request;
    request.listGameOptionInfo = {nullptr};
    expectLog("[CustomMsg] OrvexMessage.CreateOrvMessage - Failed to create 'ReqSetOptionData' (req_SetOptionData)\n"
              "ReqSetOptionData.listGameOptionInfo: missing record");
    EXPECT_FALSE(OrvexMessage::CreateOrvMessage(request));

    OrvMessage envelope;
    envelope.unknownFields.edit() = "\xa2\x4b\1\x08";  // field 1204 with a broken body
    expectLog("OrvexMessage.GetMessage - Failed to decode");
    EXPECT_FALSE(OrvexMessage::GetMessage(envelope, MessageType(1204)));
    EXPECT_EQ(reported, (std::vector{&ReqSetOptionData::schema, MessageTable::GetType(MessageType(1204))}));
    OrvexMessage::ParsingErrorCallback = nullptr;
}

TEST(Describe, ShowsAllButCredentials) {
    ReqMainServerLogin login;
    login.LoginId = "guest";
    login.strCertificationKey = "hidden";
    const std::string text = describe(login);
    EXPECT_NE(text.find("\"LoginId\": \"guest\""), text.npos) << text;
    EXPECT_NE(text.find("\"strCertificationKey\": \"(secret)\""), text.npos) << text;
}

TEST(OrvDebug, WritesOneLineWithTheTime) {
    OrvDebug::Log("joined '{0}'", "lobby");
    OrvDebug::LogError("silent {0}", 1);
    ASSERT_EQ(loggedTexts().size(), 1u);
    EXPECT_TRUE(loggedTexts()[0].starts_with("I["));
    EXPECT_TRUE(loggedTexts()[0].ends_with("] joined 'lobby'"));
}

}  // namespace
}  // namespace halvard
