// Our codec beside the official protobuf runtime, which reads the same schema.

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>
#include <gtest/gtest.h>

#include <fstream>
#include <limits>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/MessageTable.h"
#include "tests/support/FillMessage.h"

namespace halvard {
namespace {

using google::protobuf::Descriptor;

class Reference : public testing::Test {
protected:
    void SetUp() override {
        google::protobuf::FileDescriptorSet schema;
        std::ifstream file(DESCRIPTORS, std::ios::binary);
        ASSERT_TRUE(schema.ParseFromIstream(&file));
        for (const auto& part : schema.file()) {
            const auto* built = pool_.BuildFile(part);
            ASSERT_TRUE(built);
            if (built->package() != "halvard" || built->extension_count()) continue;
            for (int i = 0; i < built->message_type_count(); ++i) add(built->message_type(i));
        }
    }

    std::unique_ptr<google::protobuf::Message> create(const Descriptor* type) {
        return std::unique_ptr<google::protobuf::Message>(factory_.GetPrototype(type)->New());
    }

    std::vector<const Descriptor*> classes_;  // nested ones included

private:
    void add(const Descriptor* type) {
        classes_.push_back(type);
        for (int i = 0; i < type->nested_type_count(); ++i) add(type->nested_type(i));
    }

    google::protobuf::DescriptorPool pool_;
    google::protobuf::DynamicMessageFactory factory_;
};

bool knowsAllFields(const Message& message) {
    if (!std::string_view(message.unknownFields).empty()) return false;
    for (const MessageField& field : message.messageSchema().fields) {
        if (field.type != FieldType::record) continue;
        const char* place = reinterpret_cast<const char*>(&message) + field.offset;
        const RecordAccess& access = field.record->access;
        if (field.form != FieldForm::list) {
            if (!knowsAllFields(*access.get(place))) return false;
        } else {
            auto items = access.items(place);
            for (size_t at = 0; at < items.size(); at += sizeof(Rec<Message>))
                if (!knowsAllFields(*access.get(&items[at]))) return false;
        }
    }
    return true;
}

TEST_F(Reference, WritesTheSameBytesForEveryClass) {
    std::map<std::string, const MessageSchema*> ours;
    for (const MessageSchema* schema : MessageTable::classes()) ours[std::string(schema->name)] = schema;
    EXPECT_EQ(ours.size(), classes_.size());

    const FillValues cases[] = {
        {1, 0.5, "a", 1},
        {1234567890123456789, -1e30, "\xea\xb8\xb0\xec\x82\xac and a text that is longer than short ones", 2},
        {std::numeric_limits<uint64_t>::max(), 1, std::string(200, 'x'), 1},
    };
    for (const Descriptor* type : classes_) {
        std::string name = type->full_name().substr(sizeof "halvard");
        if (size_t dot = name.find('.'); dot != name.npos) name.replace(dot, 1, "::");
        ASSERT_TRUE(ours.count(name)) << name;
        for (const FillValues& values : cases) {
            auto reference = create(type);
            fillMessage(*reference, values);
            const std::string expected = reference->SerializeAsString();
            auto message = ours[name]->create();
            ASSERT_EQ(decode(*message, expected), std::nullopt);
            EXPECT_TRUE(knowsAllFields(*message)) << name;
            std::string written;
            ASSERT_EQ(encode(*message, written), std::nullopt);
            EXPECT_TRUE(written == expected) << name;
        }
    }
}

}  // namespace
}  // namespace halvard
