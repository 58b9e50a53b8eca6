/*
 * Checks small independent helpers: text cutting and input rules, a cipher, shuffles, a list
 * visit, a stored map, UI parameters and lent item views. Where a helper has many edge cases, they
 * stand in a table of inputs and expected results that one loop runs through, so a further case is
 * just another row.
 */
#include "client/base/Collections.h"
#include "client/base/Strings.h"
#include "client/game/rules/items/GameLogic.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/spare/base/Aes128CryptUtil.h"
#include "client/spare/base/TextRuleRegex.h"
#include "client/spare/base/UIParameter.h"
#include "engine/data/Json.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Utilities = EngineTest;

TEST_F(Utilities, TextsAreCutIntoTokens) {
    // With delimiters the commas come out as tokens too; with empties an empty place comes out as
    // the last constructor argument, here "-". Empties alone yields all three empty places of
    // ",a,,b,", but together with delimiters only the one between two commas.
    const struct {
        const char* text;
        bool delimiters, empties;
        const char* tokens;
    } cases[] = {
        {",a,,b,", false, false, "a b "},
        {",a,,b,", false, true, "- a - b - "},
        {",a,,b,", true, false, ", a , , b , "},
        {",a,,b,", true, true, ", a , - , b , "},
        {"", false, false, ""},
    };
    for (const auto& [text, delimiters, empties, expected] : cases) {
        StringTokenizer tokens(text, ",", delimiters, empties, "-");
        std::string read;
        while (tokens.HasMoreTokens()) read += tokens.NextToken() + " ";
        EXPECT_EQ(read, expected);
        EXPECT_THROW(tokens.NextToken(), std::out_of_range);
        EXPECT_EQ(tokens.CountTokens(), 0u);
    }
    // The empty piece and the "x" that is no number both become 0, so later elements keep their
    // index.
    EXPECT_EQ(StringExtension::Split<int>("3_-4__x", '_'), (std::vector{3, -4, 0, 0}));
    EXPECT_EQ(StringHelper::ConvertToCamelCase("hELLO wORLD"), "Hello world");
}

TEST_F(Utilities, TypedTextsFollowTheirRules) {
    using namespace TextRuleRegex;
    // Many texts sit right at a limit: a user ID of 14 characters passes and one of 15 fails. Nine
    // Hangul syllables pass as a nickname although they take 27 bytes in UTF-8, so characters are
    // counted, not bytes.
    const struct {
        bool (*rule)(std::string_view);
        std::vector<std::string_view> yes, no;
    } cases[] = {
        {IsUserID, {"abc1", "a1234567890123"}, {"", "abc", "1abc", "a12345678901234", "abc_d"}},
        {IsEmailCheck,
         {"a@bc.de", "a.b-c@mail.b-c.example"},
         {"", "a@bc", "a@b.de", ".a@bc.de", "a@bc..de", "a@bc.d", "a@b@cd.ef", "a b@cd.ef"}},
        {IsNickName, {"가나다라마바사아자", "ㅋㅋ7"}, {"", "!!abc", "abc!", "abcdefghij"}},
        {IsGuildNickName, {"abcdefghijkl"}, {"abcdefghijklm"}},
        {CheckConsonantAndVowel, {"가ㄱ", "ㅣ"}, {"가a"}},
        {ContainsSC, {"a b", "a★"}, {"", "é漢가_.1"}},
    };
    for (const auto& [rule, yes, no] : cases) {
        for (auto text : yes) EXPECT_TRUE(rule(text)) << text;
        for (auto text : no) EXPECT_FALSE(rule(text)) << text;
    }
    EXPECT_EQ(RemoveSC("가 <b>.★"), "가b.");
    // Of the three backslashes before b two remain, and the one at the very end is kept.
    EXPECT_EQ(StripSlashes(R"(\"a\\\b\)"), R"("a\\b\)");

    using enum PASSWORD_ERROR;
    // Whole syllables are fine in a password; a single consonant such as ㄱ is refused.
    for (auto [password, expected] :
         {std::pair("12345", LENGTH), {"가나다라마바사아자차카타", NONE}, {"abcdeㄱ", KOREANSTR}}) {
        PASSWORD_ERROR error = NONE;
        EXPECT_EQ(IsPasswordDone(password, error), expected == NONE);
        EXPECT_EQ(error, expected);
    }
}

TEST_F(Utilities, CipherIsThatOfOtherPrograms) {
    using namespace Aes128CryptUtil;
    // Pins the exact output, since a round trip would not notice if both directions changed
    // together.
    EXPECT_EQ(Encrypt("hello", "key"), "1+mc64kKJxFfTaOb00O/Zw==");
    // The keys differ only in their 17th character, which is ignored. The text fills exactly one
    // block of 16 bytes.
    EXPECT_EQ(Decrypt(Encrypt("sixteen letters.", "0123456789abcdefX"), "0123456789abcdefY"),
              "sixteen letters.");
    for (const char* damaged : {"", "?", "AAAA", "2+mc64kKJxFfTaOb00O/Zw=="})
        EXPECT_FALSE(Decrypt(damaged, "key"));
}

TEST_F(Utilities, ShufflesKeepEveryElement) {
    // The fixed seed gives the same numbers on each run, so the check that the order changed
    // cannot fail by chance. The other shuffle takes no generator and is checked only for keeping
    // its elements.
    std::mt19937 random(7);
    std::vector numbers{1, 2, 3, 4, 5, 6, 7, 8}, mixed = numbers, other = numbers, pair{1, 2};
    ArrayHelper::Shuffle(random, mixed);
    IListExtension::Shuffle(other);
    EXPECT_NE(mixed, numbers);
    EXPECT_TRUE(std::ranges::is_permutation(mixed, numbers) && std::ranges::is_permutation(other, numbers));
    EXPECT_EQ(IListExtension::Shuffle(pair), (std::vector{1, 2}));
}

TEST_F(Utilities, AVisitReachesWhatItAppends) {
    std::vector<std::string> list{"a"};
    std::string visited;
    // Index 0 appends "a+" and index 1 appends "a++"; both are visited because the end of the list
    // is not fixed beforehand. The limit on index is what ends the visit.
    EnumeratorList::AddCallBack(list, [&](int32_t index, const std::string& element) {
        if (index < 2) list.push_back(element + "+");
        visited += element + " ";
    });
    EXPECT_EQ(visited, "a a+ a++ ");
}

TEST_F(Utilities, StoredMapsTakeTheLastOfEqualKeys) {
    using Map = SerializableDictionary<std::string, int>;
    auto map = fromJson<Map>(R"({"keys": ["a", "a", "b"], "values": [1, 2]})", "map").value();
    EXPECT_EQ(map["a"], 2);
    // There are three keys but two values, so "b" has no partner and is left out.
    EXPECT_FALSE(map.find("b"));
    map["c"] = 3;
    EXPECT_EQ(*map.find("c"), 3);
}

TEST_F(Utilities, AParameterIsOfTheTypeThatItNames) {
    auto object = SceneObject::create("button");
    // Get adds the component on first use and returns the same one afterwards, which is why the
    // values set here add up.
    UIParameter::Get(object)->intValue = 3;
    UIParameter::Get(object)->floatValue = 0.5f;
    EXPECT_EQ(UIParameter::Get(object)->value().as<int32_t>(), 3);
    // Both numbers stay stored; the type only selects which of them value() returns, and a clone
    // carries it along.
    UIParameter::Get(object)->m_eType = UIParameter::Parameter::Float;
    EXPECT_EQ(UIParameter::Get(clone(object))->value().as<float>(), 0.5f);
}

TEST_F(Utilities, AViewOfAnItemIsLentToOneHolderAtATime) {
    auto& logic = GameLogic::instance();
    auto view = logic.GetLowMainObject();
    const auto* first = view.get();
    view->CurrentData.Tid = 7;
    logic.RemoveLowMainObject(view);
    // Giving a view back twice must not store it twice, or the last expectation would get the same
    // view for a second holder.
    logic.RemoveLowMainObject(view);
    view = logic.GetLowMainObject();
    EXPECT_EQ(view.get(), first);
    EXPECT_EQ(view->CurrentData.Tid, 0u);
    EXPECT_NE(logic.GetLowMainObject(), view);
}

}  // namespace
}  // namespace halvard
