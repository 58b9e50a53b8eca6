/*
 * Feeds small JSON texts to JsonAccessor and checks what its typed getters make of them, then
 * tries its reading and writing of whole texts. A getter answers an empty optional where a value
 * has no sensible form in the wanted type.
 */
#include "client/net/protocol/JsonAccessor.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

namespace halvard {
namespace {

TEST(JsonAccessor, ConvertsBetweenKindsOfValues) {
    // Halves round to the even neighbour: 2.5 gives 2 and 3.5 gives 4. One past INT64_MAX has no
    // integer, yet it still counts as true.
    const struct {
        const char* value;
        std::optional<std::string> text;
        std::optional<int64_t> integer;
        std::optional<bool> boolean;
    } cases[] = {
        {"5", {}, 5, true},
        {"2.5", {}, 2, true},
        {"3.5", {}, 4, true},
        {"1e30", {}, {}, true},
        {"9223372036854775807", {}, INT64_MAX, true},
        {"9223372036854775808", {}, {}, true},
        {"0", {}, 0, false},
        {"true", {}, 1, true},
        {"null", {}, 0, false},
        {"\" -7 \"", " -7 ", -7, {}},
        {"\"+7\"", "+7", 7, {}},
        {"\"TRUE\"", "TRUE", {}, true},
        {"\"yes\"", "yes", {}, {}},
        {"\"\"", "", {}, {}},
        {"[1]", {}, {}, {}},
    };
    for (const auto& each : cases) {
        const auto json = JsonAccessor::Deserialize("{\"a\":" + std::string(each.value) + "}");
        ASSERT_TRUE(json) << each.value;
        EXPECT_EQ(JsonAccessor::GetStringField(*json, "a"), each.text) << each.value;
        EXPECT_EQ(JsonAccessor::GetIntegerField(*json, "a"), each.integer) << each.value;
        EXPECT_EQ(JsonAccessor::GetBooleanField(*json, "a"), each.boolean) << each.value;
        EXPECT_FALSE(JsonAccessor::GetIntegerField(*json, "b"));
    }
}

TEST(JsonAccessor, ReadsAndWritesText) {
    auto nested = [](size_t depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    EXPECT_TRUE(JsonAccessor::Deserialize(nested(20)));
    // Depth has a limit, so hostile nesting is refused instead of using up the stack.
    EXPECT_FALSE(JsonAccessor::Deserialize(nested(100'000)));
    EXPECT_FALSE(JsonAccessor::Deserialize("{\"a\":1"));
    EXPECT_EQ(JsonAccessor::Serialize({{"a", "é"}}), "{\"a\":\"\\u00e9\"}");
}

}  // namespace
}  // namespace halvard
