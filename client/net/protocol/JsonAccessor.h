#pragma once

// The JSON of messages. Reading a field converts between the kinds of values, which senders mix up. Copying,
// lists, and testing, setting or removing a field are nlohmann::json's own: contains(), [], erase().

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace halvard {

struct JsonAccessor {
    using Json = nlohmann::json;

    static std::string Serialize(const Json& json);  // compact and pure ASCII
    // Nothing for a damaged text, and for one that nests beyond all need.
    static std::optional<Json> Deserialize(std::string_view json_str);

    // Nothing if the object has no such field, or if its value cannot be converted.
    static std::optional<std::string> GetStringField(const Json& json, const char* field_name);  // texts only
    static std::optional<int64_t> GetIntegerField(const Json& json, const char* field_name);
    static std::optional<bool> GetBooleanField(const Json& json, const char* field_name);
};

}  // namespace halvard
