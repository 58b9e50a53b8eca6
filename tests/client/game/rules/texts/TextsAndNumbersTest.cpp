/*
 * Checks the rules for numbers shown in short form and for texts that players type. Some functions
 * only accept or refuse a text, others return it with words masked or markup removed. Word lists
 * and unit names come from small tables set up in the tests. The last test passes escaped text
 * through the real layout, so it proves what is drawn and not merely what the string looks like.
 */
#include "client/data/tables/ChattingLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/texts/TextRules.h"
#include "engine/text/Text.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using TextsAndNumbers = EngineTest;

TEST_F(TextsAndNumbers, ShortCountsAreNeverRoundedUp) {
    // Capital units serve amounts below ten units and small letters those from ten on, so the
    // letter reveals which row was used.
    TestRows units(LocaleLowData::LocaleInfoList, R"([
        {"TID_ui": 10000806, "Text_c": "{0}K"}, {"TID_ui": 10000802, "Text_c": "{0}k"},
        {"TID_ui": 10000809, "Text_c": "{0}T"}, {"TID_ui": 10000805, "Text_c": "{0}t"},
        {"TID_ui": 10000706, "Text_c": "{0}M"}, {"TID_ui": 10000705, "Text_c": "{0}m"},
        {"TID_ui": 10000702, "Text_c": "{0}J"}, {"TID_ui": 10000701, "Text_c": "{0}j"}])");
    // Digits are cut, not rounded: 1239 gives 1.23K and 99,999 gives 99k. The common form counts
    // in units of 10,000, so 99,999 is 9.9M.
    const struct {
        uint64_t count;
        const char *english, *common;
    } cases[] = {{999, "999", "999"},
                 {1000, "1K", "1,000"},
                 {1239, "1.23K", "1,239"},
                 {99'999, "99k", "9.9M"},
                 {100'000, "100k", "10m"},
                 {1'000'000'000'000, "1T", "1J"},
                 {10'000'000'000'000, "10t", "10j"}};
    for (const auto& test : cases) {
        EXPECT_EQ(UILogic::GetCountToString_USA(test.count), test.english);
        EXPECT_EQ(UILogic::GetCountToString_Common(test.count), test.common);
    }
}

TEST_F(TextsAndNumbers, TypedTextsAreChecked) {
    // A word of filter type 1 is refused inside a longer text. The other kind must be the whole
    // text, spaces aside, so "x y" fails and "wxyz" passes. The row without text forbids nothing.
    TestRows words(ChattingLowData::NickNameFilterInfoList,
                   R"([{"TID_ui": 1, "Text_c": "abc", "FilterType_b": 1}, {"TID_ui": 2, "Text_c": "xy"},
                       {"TID_ui": 3}])");
    using namespace UILogic;
    // The two bytes are the start of an unfinished UTF-8 character. Phone numbers need 10 or 11
    // digits, and the failing date has month 21.
    const struct {
        bool (*check)(std::string_view);
        const char *passes, *fails;
    } cases[] = {{StrNameCheck, "Ann가힣", "Ann1"},
                 {StrNickNameCheck, "Ann1가", "Ann\n"},
                 {StrNickNameCheck, "", "\xea\xb0"},
                 {StrCouponCheck, "A1", "가"},
                 {IsNickName_Hangle, "a ’가힝", "똠"},
                 {IsNickName_Hangle, "~", "'"},
                 {StrBirthDayCheck, "19991231", "19992131"},
                 {StrPhoneNumCheck, "0101234567", "010123456"},
                 {StrPhoneNumCheck, "01012345678", "x0101234567"},
                 {StrSlangCheck, "abc", "abcd"},
                 {StrSlangCheck, "wxyz", "x y"}};
    for (const auto& test : cases) {
        EXPECT_TRUE(test.check(test.passes)) << test.passes;
        EXPECT_FALSE(test.check(test.fails)) << test.fails;
    }
    // Length is counted in UTF-16 units: 1 for the syllable and 2 for the emoji.
    EXPECT_TRUE(StrCheck_CharCnt("가😀", 3, 3));
}

TEST_F(TextsAndNumbers, EveryForbiddenWordOfAChatLineBecomesStars) {
    TestRows words(ChattingLowData::ChatFilterInfoList, R"([
        {"TID_ui": 1, "Text_c": "ab"}, {"TID_ui": 2, "Text_c": "abc"}, {"TID_ui": 3, "Text_c": "ax"},
        {"TID_ui": 4, "Text_c": "바보"}, {"TID_ui": 5, "Text_c": "바다"}, {"TID_ui": 6, "Text_c": "멍"}])");
    // "ab" is masked before the longer "abc" can match, which leaves the c. Each character gets
    // one star, whatever its bytes, and in "aab" the search starts again at the second a.
    const std::pair<const char*, const char*> cases[] = {{"a cat", "a cat"},
                                                         {"abc", "**c"},
                                                         {"ax ab", "** **"},
                                                         {"바다바다멍바보", "*******"},
                                                         {"aab a", "a** a"}};
    for (const auto& [typed, shown] : cases) EXPECT_EQ(UILogic::GetReplaceSlangStr(typed), shown);
}

TEST_F(TextsAndNumbers, OnlyColoursAndLineBreaksAreTakenFromWhatIsTyped) {
    // A code needs six hex digits and a closing bracket, so "[Dagger]" stays. Removing the inner
    // "[-]" of the last text forms a new one, which must go as well.
    const std::pair<const char*, const char*> cases[] = {
        {"yes/no", "yes/no"},
        {"a\\n\r\nb", "anb"},
        {"[Dagger] [x] [12345] [ff0000", "[Dagger] [x] [12345] [ff0000"},
        {"[ff0000][-]red[FFFFFF]", "red"},
        {"[[-]-]", ""}};
    for (const auto& [typed, kept] : cases)
        EXPECT_EQ(UILogic::RemoveCarrigeReturn(UILogic::RemoveColorCodeString(typed)), kept);
}

TEST_F(TextsAndNumbers, WhatPlayersWroteIsNeverMarkup) {
    // "abcdef" and "-" turn into markup only through the brackets put around them below, as in a
    // chat line with a name.
    for (std::string written :
         {"[Knight]", "[ff0000]red[-]", "a[u]b[/u]", "abcdef", "-", "x[ff0000", "a\\nb"}) {
        std::string shown;
        for (const TextRun& run : layOut("[00ff00][" + escapeTags(written) + "][-]", {}).runs) {
            shown += run.text;
            EXPECT_EQ(run.color, rgb(0, 255, 0)) << written;
            EXPECT_FALSE(run.underlined) << written;
        }
        EXPECT_EQ(shown, "[" + written + "]");
    }
    EXPECT_EQ(escapeTags("[Knight] Ann"), "[Knight] Ann");
}

}  // namespace
}  // namespace halvard
