/*
 * Checks reading and writing JSON through the member lists that the types declare. Most tests read
 * a text into a typed value or write one out, and the round trips compare the written text with
 * the first one character by character. Errors do not throw: the result is empty and the log names
 * the path to the faulty member, while JsonReader hands out its error directly.
 */
#include "engine/data/Json.h"

#include <gtest/gtest.h>

#include <map>
#include <vector>

#include "engine/core/Math.h"
#include "tests/support/ExpectLog.h"

namespace halvard {

enum class Store { PlayStore, OneStore };
NAMES(Store, PlayStore, OneStore)

struct Address {
    std::string host;
    uint16_t port = 80;
    // The members are written in the order given here, and their names become the keys of the JSON
    // object.
    FIELDS(Address, host, port)
};

struct Settings {
    // The initial values matter: a member that is missing or null in the text keeps them.
    bool on = false;
    uint64_t id = 0;
    int8_t level = -1;
    float volume = 0.5f;
    Store store = Store::PlayStore;
    std::vector<uint32_t> list;
    std::map<std::string, Address> addresses;
    FIELDS(Settings, on, id, level, volume, store, list, addresses)
};

TEST(Json, FieldsBothWays) {
    // The id is the largest uint64_t, which a double could not hold exactly, so whole numbers must
    // not take a detour through one. The volume has to come back as 0.1 and not as the longer
    // digits of the nearest float.
    const std::string text =
        R"({"on":true,"id":18446744073709551615,"level":-128,"volume":0.1,"store":"OneStore",)"
        R"("list":[1,2],"addresses":{"login":{"host":"한 \"a\"\n","port":8080}}})";
    auto settings = fromJson<Settings>(text, "settings");
    ASSERT_TRUE(settings);
    EXPECT_EQ(settings->id, UINT64_MAX);
    EXPECT_EQ(settings->addresses["login"].port, 8080);
    EXPECT_EQ(toJson(*settings), text);
}

TEST(Json, VectorsHaveTheNamesOfTheirAxes) {
    const std::string text = R"([{"x":1.0,"y":-2.5,"z":0.0}])";
    const auto places = fromJson<std::vector<Vec3>>(text, "places");
    EXPECT_EQ(places.value().at(0), Vec3(1, -2.5f, 0));
    EXPECT_EQ(toJson(*places), text);
}

TEST(Json, MissingNullAndUnknownMembers) {
    // An unknown member is skipped with all it contains, so the list inside "more" is not taken
    // for the real one. Names of enum values are matched without regard to case.
    auto settings =
        fromJson<Settings>(R"({"more":{"list":[]},"volume":null,"store":"onestore","list":[]})", "");
    ASSERT_TRUE(settings);
    EXPECT_EQ(settings->volume, 0.5f);
    EXPECT_EQ(settings->store, Store::OneStore);
}

TEST(Json, Indented) {
    EXPECT_EQ(toJson(std::vector<Address>{{"a", 1}, {"b", 2}}, true),
              R"([
  {
    "host": "a",
    "port": 1
  },
  {
    "host": "b",
    "port": 2
  }
])");
    // An empty list stays on one line even when indented.
    EXPECT_EQ(toJson(std::vector<int>(), true), "[]");
}

TEST(Json, FractionsStayFractions) {
    // A whole float keeps its ".0", so a reader can tell it from an integer. JSON has no infinity,
    // so null takes its place.
    EXPECT_EQ(toJson(std::vector<float>{1, 1e30f, 1 / 0.f}), "[1.0,1e+30,null]");
}

TEST(Json, TextThatIsNotUnicodeStaysReadable) {
    // The byte 0xFF cannot occur in UTF-8 and is replaced by U+FFFD, which keeps the rest of the
    // text readable.
    EXPECT_EQ(fromJson<std::string>(toJson("a\xff"), "text"), "a\uFFFD");
}

TEST(Json, WhatIsWrongIsReported) {
    // Characters are counted from 1: in {"on":tru} the "t" is the 7th, and the brace at the 10th
    // stands where the "e" is expected. Other reasons start with the path to the value, with list
    // items counted from 0.
    const struct {
        const char* text;
        const char* reason;
    } cases[] = {
        {"", "cannot read settings: not JSON at character 1"},
        {R"({"on":tru})", "cannot read settings: not JSON at character 10"},
        {"[]", "cannot read settings: an object is expected"},
        {R"({"on":1})", "on: true or false is expected"},
        {R"({"level":128})", "level: the number is out of range"},
        {R"({"level":-129})", "level: the number is out of range"},
        {R"({"id":-1})", "id: the number is out of range"},
        {R"({"id":1.5})", "id: a whole number is expected"},
        {R"({"id":1e999})", "cannot read settings: a number is too large"},
        {R"({"store":"Other"})", "store: unknown name"},
        {R"({"list":{}})", "list: a list is expected"},
        {R"({"list":[1,2,"3"]})", "list[2]: a whole number is expected"},
        {R"({"addresses":{"login":{"host":5}}})", "addresses.login.host: a text is expected"},
    };
    for (const auto& [text, reason] : cases) {
        // The report is announced before the read that causes it. One wrong member is enough to
        // make the whole result empty.
        expectLog(reason);
        EXPECT_FALSE(fromJson<Settings>(text, "settings")) << text;
    }
}

TEST(Json, WhatNestsTooDeeplyIsNotEvenParsed) {
    const auto errorOf = [](const std::string& text) { return JsonReader(text).error(); };
    // 200 levels are the limit. The brackets of the next line are also left open, yet the depth is
    // what gets reported, so it is checked before the parsing.
    EXPECT_EQ(errorOf(std::string(200, '[') + std::string(200, ']')), "");
    EXPECT_EQ(errorOf(std::string(201, '[')), "it is nested too deeply");
    // Brackets inside a text do not count as nesting. The first text holds escaped quotes and an
    // escaped backslash; whoever misreads them loses track of where texts end and counts the 300
    // braces.
    EXPECT_EQ(errorOf(R"(["\"\\\"", ")" + std::string(300, '{') + "\"]"), "") << "only a text";
}

}  // namespace halvard
