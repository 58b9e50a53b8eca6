/*
 * Pins down the bytes that the codec writes and accepts, which follow the wire format of Protocol
 * Buffers. Most tests go through two helpers that expect success and hand back the bytes or the
 * message; tests of refusals call encode and decode directly and compare the error text. Expected
 * bytes are written by hand: a tag is the field number times 8 plus the wire type, so 0x08 is
 * field 1 as a number and 0x12 is field 2 with a length. The remaining tests cover presence,
 * limits on memory and the growth of the output buffer.
 */
#include "client/net/protocol/Codec.h"

#include <gtest/gtest.h>

#include <thread>

#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/session.h"
#include "client/net/protocol/settings.h"
#include "client/net/protocol/units.h"
#include "engine/objects/Arg.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

using namespace std::string_literals;

// A failure is recorded but the test goes on, since GoogleTest's ASSERT macros cannot be used in a
// function that returns a value.
std::string encoded(const Message& message) {
    std::string bytes;
    EXPECT_EQ(encode(message, bytes), std::nullopt);
    return bytes;
}

template <class T>
T decoded(std::string_view bytes) {
    T message;
    EXPECT_EQ(decode(message, bytes), std::nullopt);
    return message;
}

TEST(Opt, IsPresentOnceSet) {
    ItemInfo item;
    EXPECT_FALSE(item.Tid.has());
    EXPECT_EQ(item.Tid, 0u);
    item.Tid = 0;
    EXPECT_TRUE(item.Tid.has());
    // A field set to 0 is present and gets written, unlike one never set. The s suffix matters:
    // without it the literal would end at its first zero byte.
    EXPECT_EQ(encoded(item), "\x08\0"s);
    item.Tid.clear();
    EXPECT_EQ(encoded(item), "");

    EXPECT_EQ(GameOptionInfo().GameOptionType, eGameOptionType(1));  // no value is 0
    EXPECT_EQ(OrvMulticastMessage().error_code, OrvMulticastMessage::ErrorCode::EC_ALREADY_JOINED);
}

TEST(Opt, ServesAsItsValue) {
    EquipmentInfo sword, shield;
    sword.Gsn = 1234;
    sword.CreateDT = std::string_view("today");
    shield.CreateDT = "today";
    EXPECT_TRUE(sword.CreateDT == shield.CreateDT);
    EXPECT_EQ(formatText("{0:N0} {1} {2}", sword.Gsn, sword.CreateDT, GameOptionInfo().GameOptionType),
              "1,234 today eGameOptionType_NotPartyInvitation");
    // The arguments must hold the plain value and not its Opt wrapper, or the typed get below
    // would not find it.
    const Args args = {sword.Gsn, sword.CreateDT};
    EXPECT_EQ(args[0].get<uint32_t>(), 1234u);
    EXPECT_EQ(args[1].get<std::string>(), "today");
}

TEST(Codec, WritesPlainFieldsAlways) {
    EXPECT_EQ(encoded(OrvPingMessage()), "\x08\0"s);
    // A field number above 15 needs a longer tag: 0xb8 0x05 is 56 + 5 * 128 = 696, which is field
    // 87 as a number.
    EXPECT_EQ(encoded(ResCharacterLogin()), "\xb8\x05\0"s);
    EXPECT_EQ(encoded(OrvRpcMessage()), "\x28\0"s);
    EXPECT_EQ(encoded(OrvRedirectMessage()), "");  // texts only when set
}

TEST(Codec, MergesRepeatedFields) {
    // Two items in one field, the first with Tid 5, the second with Cnt 3.
    auto reply = decoded<ResGM_GetItem>("\x0a\2\x08\5\x0a\2\x10\3");
    EXPECT_EQ(reply.itemInfo->Tid, 5u);
    EXPECT_EQ(reply.itemInfo->Cnt, 3u);

    auto envelope = decoded<OrvMessage>("\x0a\2ab\x12\1x\x0a\1c\x12\1y");
    EXPECT_EQ(envelope.sid, "abc");    // bytes append
    EXPECT_EQ(envelope.msgtype, "y");  // texts replace
}

TEST(Codec, ReadsListsPackedAndUnpacked) {
    const std::vector<uint32_t> expected = {1, 2};
    auto request = decoded<ReqTest_AddItemCollection>("\x08\1\x08\2");
    EXPECT_EQ(request.Tid, expected);
    EXPECT_EQ(encoded(request), "\x08\1\x08\2");
    // Here 0x0a announces one record of two bytes with both numbers in it. Reading takes either
    // form, while writing repeats the tag for each number.
    EXPECT_EQ(decoded<ReqTest_AddItemCollection>("\x0a\2\1\2").Tid, expected);
}

TEST(Codec, KeepsUnknownFields) {
    // 99: a number; 100: a group with a text in it; 1: Tid; 101: eight bytes
    const std::string group = "\xa3\6\x0a\2hi\xa4\6", number = "\x98\6\7",
                      fixed =
                          "\xa9\6"
                          "12345678";
    auto item = decoded<ItemInfo>(number + group + "\x08\5" + fixed);
    EXPECT_EQ(item.Tid, 5u);
    // Unknown fields come out behind the known ones, in the order of their arrival, even though
    // Tid stood between them.
    EXPECT_EQ(encoded(item), "\x08\5" + number + group + fixed);
    const ItemInfo copy = item;
    // Emptying the unknown fields of one message must not touch those of its copy.
    item.unknownFields.edit().clear();
    EXPECT_EQ(encoded(copy), "\x08\5" + number + group + fixed);
}

TEST(Codec, NegativeNumbersTakeTenBytes) {
    // -1 is widened to 64 bits before writing. At 7 bits per byte that takes nine full bytes and
    // one for the last bit, after the tag 0x30.
    const std::string bytes = "\x30" + std::string(9, '\xff') + "\1";
    OrvMessage envelope;
    envelope.msgtype2 = -1;
    EXPECT_EQ(encoded(envelope), bytes);
    EXPECT_EQ(decoded<OrvMessage>(bytes).msgtype2, -1);
    // The shorter form with only 32 bits, four bytes of 7 and one of 4, is read as -1 too.
    EXPECT_EQ(decoded<OrvMessage>("\x30\xff\xff\xff\xff\x0f").msgtype2, -1);
}

// The reader follows the wire type in the tag and not the declared type: 0x0d is field 1 in four
// bytes, 0x11 field 2 in eight.
TEST(Codec, ReadsNumbersOfFixedSize) {
    EXPECT_EQ(decoded<ItemInfo>("\x0d\5\0\0\0"s).Tid, 5u);
    EXPECT_EQ(decoded<ItemInfo>("\x11\5\0\0\0\0\0\0\0"s).Cnt, 5u);
    EXPECT_EQ(decoded<OrvMessage>("\x35\xff\xff\xff\xff").msgtype2, -1);
    EXPECT_EQ(decoded<PositionInfo>("\x09\0\0\0\0\0\0\x29\x40"s).x, 12.5f);  // sent as a double
}

TEST(Codec, RefusesDamagedMessages) {
    // An error names the innermost class and field, so damage inside a ResGM_GetItem is reported
    // as ItemInfo.Tid.
    const struct {
        const MessageSchema& type;
        std::string bytes;
        std::string error;
    } cases[] = {
        {ItemInfo::schema, "\x08", "ItemInfo.Tid: not a number of 32 bits"},
        {ItemInfo::schema, "\x08\x80", "ItemInfo.Tid: not a number of 32 bits"},
        {ItemInfo::schema, "\0"s, "ItemInfo: damaged field"},
        {ItemInfo::schema, "\x9b\6\x08\1", "ItemInfo: damaged unknown field"},  // a group without end
        {ItemInfo::schema, "\x9c\6", "ItemInfo: damaged unknown field"},        // an end without group
        {OrvMessage::schema,
         "\x12\5"
         "abcd",
         "OrvMessage.msgtype: not a text"},
        // A number must not go on behind the record that holds it.
        {ResGM_GetItem::schema, "\x0a\1\x08\5", "ItemInfo.Tid: not a number of 32 bits"},
        {ResGM_GetItem::schema, "\x0a\2\x08\x80\1\1\1\1\1\1\1\1\1\1",
         "ItemInfo.Tid: not a number of 32 bits"},
    };
    for (const auto& each : cases) EXPECT_EQ(decode(*each.type.create(), each.bytes), each.error);
}

TEST(Codec, RefusesToWriteWhatNobodyReads) {
    // The buffer starts with content so that the last line can show that a refused message leaves
    // nothing behind in it.
    std::string bytes = "before";
    GameOptionInfo option;
    option.GameOptionType = eGameOptionType(0);
    EXPECT_EQ(encode(option, bytes), "GameOptionInfo.GameOptionType: undeclared value");

    EXPECT_EQ(encode(OrvRedirectMessage::ServerPort(), bytes),
              "OrvRedirectMessage::ServerPort.protocol: undeclared value");

    ResCharacterLogin login;
    // The gap follows a good record, so the refusal comes when part of the list has already been
    // dealt with.
    login.listItemInfo = {makeRec<ItemInfo>(), nullptr, makeRec<ItemInfo>()};
    EXPECT_EQ(encode(login, bytes), "ResCharacterLogin.listItemInfo: missing record");
    EXPECT_EQ(bytes, "before");
}

TEST(Codec, GrowsItsBufferAnywhere) {
    // The first message of a thread begins with the smallest buffer.
    for (size_t size = 980; size < 1030; ++size)
        std::thread([size] {
            ResCharacterLogin login;
            for (const char* text : {"", "end"}) {
                auto equipment = makeRec<EquipmentInfo>();
                equipment->Tid = 1;
                // The empty text stands for the long run of x; the short "end" goes into a second
                // record behind it.
                equipment->CreateDT = *text ? text : std::string(size, 'x');
                equipment->Cuid = ~0ull;
                login.listEquipmentInfo.push_back(equipment);
            }
            auto copy = decoded<ResCharacterLogin>(encoded(login));
            // A failed ASSERT leaves only this lambda, which is enough to protect the indexing
            // below.
            ASSERT_EQ(copy.listEquipmentInfo.size(), 2u);
            EXPECT_EQ(copy.listEquipmentInfo[0]->CreateDT, std::string(size, 'x'));
            EXPECT_EQ(copy.listEquipmentInfo[1]->CreateDT, "end");
        }).join();
}

std::string repeated(std::string_view bytes, int count) {
    std::string all;
    while (count-- > 0) all += bytes;
    return all;
}

// An empty record takes two bytes on the wire but a whole object in memory, so a small message
// could claim a great deal. A moderate number passes; the limit concerns many records in few
// bytes.
TEST(Codec, BoundsTheMemoryOfEmptyItems) {
    const std::string equipment = "\x12\0"s, tag = "\x2a\0"s;
    const std::string tooMany = "ResCharacterLogin.listEquipmentInfo: too many records for so few bytes";
    EXPECT_EQ(decode(*makeRec<ResCharacterLogin>(), repeated(equipment, 1000)), std::nullopt);
    EXPECT_EQ(decode(*makeRec<ResCharacterLogin>(), repeated(equipment, 100'000)), tooMany);
    EXPECT_EQ(decode(*makeRec<OrvRedirectMessage>(), repeated(tag, 200'000)),
              "OrvRedirectMessage.target_tags: too many texts for so few bytes");

    // The same cut into many small bodies, which merge.
    Rec<Message> body;
    // 0x42 is field 8 with a length, and 0x64 is that length: 50 records of two bytes make 100.
    // 2000 bodies hold 100,000 records, as many as were refused above, so the limit must count
    // across the merged bodies and not start afresh in each.
    const std::string bodies = repeated("\x42\x64" + repeated(equipment, 50), 2000);
    EXPECT_EQ(decodeField(8, &ResCharacterLogin::schema, bodies, body), tooMany);
}

}  // namespace
}  // namespace halvard
