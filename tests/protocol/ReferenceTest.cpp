// Our codec beside the official protobuf runtime, which reads the same schema.

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>
#include <gtest/gtest.h>

#include <fstream>
#include <limits>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/MessageTable.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/session.h"
#include "client/net/protocol/settings.h"
#include "tests/support/FillMessage.h"

namespace halvard {
namespace {

using google::protobuf::Descriptor;

// Loads the compiled schema into an official descriptor pool, so that tests can create a protobuf
// message for any of our classes by name.
class Reference : public testing::Test {
protected:
    void SetUp() override {
        google::protobuf::FileDescriptorSet schema;
        std::ifstream file(DESCRIPTORS, std::ios::binary);
        ASSERT_TRUE(schema.ParseFromIstream(&file));
        for (const auto& part : schema.file()) {
            // The pool can build a part only when the parts it imports are already there, so the
            // set must list imports first.
            const auto* built = pool_.BuildFile(part);
            ASSERT_TRUE(built);
            // Parts of other packages and those with extensions are still built, as others may
            // import them, but their classes are not expected in our table.
            if (built->package() != "halvard" || built->extension_count()) continue;
            for (int i = 0; i < built->message_type_count(); ++i) add(built->message_type(i));
        }
    }

    std::unique_ptr<google::protobuf::Message> create(std::string name) {
        // Our nested classes are named Outer::Inner, and protobuf wants Outer.Inner. Only the
        // first pair of colons is replaced, so one level of nesting is covered.
        if (size_t colon = name.find("::"); colon != name.npos) name.replace(colon, 2, ".");
        return create(pool_.FindMessageTypeByName("halvard." + name));
    }
    std::unique_ptr<google::protobuf::Message> create(const Descriptor* type) {
        // The prototype stays with the factory, while the caller owns the new message and must let
        // go of it before the fixture ends.
        return std::unique_ptr<google::protobuf::Message>(factory_.GetPrototype(type)->New());
    }

    std::vector<const Descriptor*> classes_;  // nested ones included

private:
    void add(const Descriptor* type) {
        classes_.push_back(type);
        for (int i = 0; i < type->nested_type_count(); ++i) add(type->nested_type(i));
    }

    // Must be declared before the factory. Members are destroyed in reverse order, and the
    // factory's prototypes refer to descriptors in the pool.
    google::protobuf::DescriptorPool pool_;
    google::protobuf::DynamicMessageFactory factory_;
};

// Walks the message and the records inside it through the schema. Records and list items are
// followed without a null check, so the message must be completely filled.
bool knowsAllFields(const Message& message) {
    if (!std::string_view(message.unknownFields).empty()) return false;
    for (const MessageField& field : message.messageSchema().fields) {
        if (field.type != ValueType::record) continue;
        // The schema stores where each field lies in its object, in bytes from the start of the
        // Message.
        const char* place = reinterpret_cast<const char*>(&message) + field.offset;
        const RecordAccess& access = field.record->access;
        if (field.form != FieldForm::list) {
            if (!knowsAllFields(*access.get(place))) return false;
        } else {
            auto items = access.items(place);
            // The list is seen as raw bytes, so each step has to be the size of one record
            // pointer.
            for (size_t at = 0; at < items.size(); at += sizeof(Rec<Message>))
                if (!knowsAllFields(*access.get(&items[at]))) return false;
        }
    }
    return true;
}

TEST_F(Reference, WritesTheSameBytesForEveryClass) {
    EXPECT_EQ(MessageTable::classes().size(), classes_.size());
    // The values reach different encoded lengths: the largest uint64 takes ten bytes as a varint,
    // and a text of 200 bytes needs two bytes for its length.
    const FillValues cases[] = {
        {1, 0.5, "a", 1},
        {1234567890123456789, -1e30, "\xea\xb8\xb0\xec\x82\xac and a text that is longer than short ones", 2},
        {std::numeric_limits<uint64_t>::max(), 1, std::string(200, 'x'), 1},
    };
    for (const MessageSchema* type : MessageTable::classes())
        for (const FillValues& values : cases) {
            auto reference = create(std::string(type->name));
            fillMessage(*reference, values);
            const std::string expected = reference->SerializeAsString();
            auto message = type->create();
            // Ours reads the official bytes and writes them again. The result matches only if the
            // order of fields and the treatment of defaults agree as well.
            ASSERT_EQ(decode(*message, expected), std::nullopt);
            // Comparing bytes would miss a field that was merely kept as unknown and written back,
            // so that is ruled out separately.
            EXPECT_TRUE(knowsAllFields(*message)) << type->name;
            std::string written;
            ASSERT_EQ(encode(*message, written), std::nullopt);
            // Compared inside EXPECT_TRUE so that a failure names the class and does not print
            // long binary texts.
            EXPECT_TRUE(written == expected) << type->name;
        }
}

TEST_F(Reference, TakesWhatOursRefuses) {
    // The first text has an explicit length, because its zero byte would end a C string. In the
    // second the five bytes after the tag make 2^32, one too many for 32 bits, and in the third
    // the ten bytes make 2^64. Cases with a wrong wire type pass the official parser, which sets
    // such a field aside as unknown.
    const struct {
        const MessageSchema& type;
        std::string bytes;
        std::string error;
    } cases[] = {
        {GameOptionInfo::schema, {"\x08\0", 2}, "GameOptionInfo.GameOptionType: undeclared value"},
        {ItemInfo::schema, "\x08\x80\x80\x80\x80\x10", "ItemInfo.Tid: not a number of 32 bits"},
        {ItemInfo::schema, "\x10\x80\x80\x80\x80\x80\x80\x80\x80\x80\2", "ItemInfo.Cnt: not a number"},
        {ItemInfo::schema, "\x0a\1x", "ItemInfo.Tid: not a number of 32 bits"},
        {OrvMessage::schema, "\x30\x80\x80\x80\x80\x10", "OrvMessage.msgtype2: not a number of 32 bits"},
        {OrvMessage::schema, "\x28\2", "OrvMessage.urgent: neither true nor false"},
        {OrvMessage::schema, "\x10\1", "OrvMessage.msgtype: not a text"},
        {ResGM_GetItem::schema, "\x08\1", "ResGM_GetItem.itemInfo: not a record"},
    };
    for (const auto& each : cases) {
        EXPECT_TRUE(create(std::string(each.type.name))->ParseFromString(each.bytes)) << each.error;
        EXPECT_EQ(decode(*each.type.create(), each.bytes), each.error);
    }
}

}  // namespace
}  // namespace halvard
