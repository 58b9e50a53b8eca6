#include "client/net/protocol/Describe.h"

#include <cstring>

#include "client/net/protocol/MessageSchema.h"
#include "engine/data/Base64.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

class Writer {
public:
    void message(const Message& message) {
        out_.beginObject();
        for (const MessageField& field : message.messageSchema().fields) {
            out_.name(field.name);
            this->field(field, reinterpret_cast<const char*>(&message) + field.offset);
        }
        out_.endObject();
    }
    std::string take() { return out_.take(); }

private:
    void field(const MessageField& field, const char* place) {
        switch (field.type) {
            case ValueType::u32: return values<uint32_t, uint64_t>(field, place);
            case ValueType::i32: return values<int32_t, int64_t>(field, place);
            case ValueType::u64: return values<uint64_t>(field, place);
            case ValueType::i64: return values<int64_t>(field, place);
            case ValueType::boolean: return values<bool>(field, place);
            case ValueType::f32: return values<float>(field, place);
            case ValueType::f64: return values<double>(field, place);
            case ValueType::enumeration: return enumeration(*field.values, place);
            case ValueType::text:
            case ValueType::bytes: return texts(field, place);
            case ValueType::record: return records(field, place);
        }
    }

    // An Opt holds its value first, which is the default when absent.
    template <class T, class Shown = T>
    void values(const MessageField& field, const char* place) {
        if (field.form == FieldForm::list) {
            out_.beginList();
            for (T item : *reinterpret_cast<const std::vector<T>*>(place)) out_.value(Shown(item));
            out_.endList();
        } else {
            T value;
            std::memcpy(&value, place, sizeof value);
            out_.value(Shown(value));
        }
    }

    void enumeration(const EnumSchema& values, const char* place) {
        int32_t value;
        std::memcpy(&value, place, sizeof value);
        const std::string_view name = values.name(value);
        name.empty() ? out_.value(int64_t(value)) : out_.value(name);
    }

    void text(const MessageField& field, const std::string& text) {
        if (field.secret && !text.empty())
            out_.value(std::string_view("(secret)"));
        else
            out_.value(field.type == ValueType::bytes ? encodeBase64(text) : text);
    }

    void texts(const MessageField& field, const char* place) {
        if (field.form != FieldForm::list) return text(field, *reinterpret_cast<const Opt<std::string>*>(place));
        out_.beginList();
        for (const std::string& item : *reinterpret_cast<const std::vector<std::string>*>(place)) text(field, item);
        out_.endList();
    }

    void record(const Message* record) { record ? message(*record) : out_.null(); }

    void records(const MessageField& field, const char* place) {
        const RecordAccess& access = field.record->access;
        if (field.form != FieldForm::list) return record(access.get(place));
        out_.beginList();
        const auto items = access.items(place);
        for (size_t i = 0; i < items.size(); i += sizeof(Rec<Message>)) record(access.get(&items[i]));
        out_.endList();
    }

    JsonWriter out_{true};
};

}  // namespace

std::string describe(const Message& message) {
    Writer writer;
    writer.message(message);
    return writer.take();
}

}  // namespace halvard
