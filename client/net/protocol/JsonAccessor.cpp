#include "client/net/protocol/JsonAccessor.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/Reflect.h"
#include "engine/data/Json.h"
#include "engine/text/Decimal.h"
#include "engine/text/Trimmed.h"

namespace halvard {
namespace {

std::optional<int64_t> integerIn(std::string_view text) {
    text = trimmed(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return readDecimal<int64_t>(text);
}

}  // namespace

std::string JsonAccessor::Serialize(const Json& json) {
    return json.dump(-1, ' ', true, Json::error_handler_t::replace);
}

std::optional<nlohmann::json> JsonAccessor::Deserialize(std::string_view json_str) {
    if (nestsTooDeeply(json_str)) return std::nullopt;
    Json json = Json::parse(json_str, nullptr, false);
    return json.is_discarded() ? std::nullopt : std::optional(std::move(json));
}

std::optional<std::string> JsonAccessor::GetStringField(const Json& json, const char* field_name) {
    const auto found = json.find(field_name);
    return found != json.end() && found->is_string() ? std::optional(found->get<std::string>())
                                                     : std::nullopt;
}

std::optional<int64_t> JsonAccessor::GetIntegerField(const Json& json, const char* field_name) {
    const auto found = json.find(field_name);
    if (found == json.end()) return std::nullopt;
    switch (found->type()) {
        case Json::value_t::number_integer:
            return found->get<int64_t>();
        case Json::value_t::boolean:
            return found->get<bool>();
        case Json::value_t::null:
            return 0;
        case Json::value_t::string:
            return integerIn(found->get_ref<const std::string&>());
        case Json::value_t::number_unsigned:
        case Json::value_t::number_float: {
            if (found->is_number_unsigned() && found->get<uint64_t>() <= INT64_MAX)
                return found->get<int64_t>();
            const double rounded = std::nearbyint(found->get<double>());  // a half to the even neighbour
            if (rounded >= -0x1p63 && rounded < 0x1p63) return int64_t(rounded);
            return std::nullopt;
        }
        default:
            return std::nullopt;
    }
}

std::optional<bool> JsonAccessor::GetBooleanField(const Json& json, const char* field_name) {
    const auto found = json.find(field_name);
    if (found == json.end()) return std::nullopt;
    if (found->is_boolean()) return found->get<bool>();
    if (found->is_null()) return false;
    if (found->is_number()) return found->get<double>() != 0;
    if (!found->is_string()) return std::nullopt;
    const std::string_view text = trimmed(found->get_ref<const std::string&>());
    if (equalIgnoringCase(text, "true")) return true;
    return equalIgnoringCase(text, "false") ? std::optional(false) : std::nullopt;
}

}  // namespace halvard
