/*
 * Checks how values are put into the numbered places of a text, with and without a form such as N2
 * behind the colon. Each case formats one text and compares it with the whole expected result, so
 * signs, separators and untouched braces count as well. Rounding starts from the decimal digits a
 * number is written with, not from its exact binary value, and halves go away from zero.
 */
#include "engine/text/Format.h"

#include <gtest/gtest.h>

#include <limits>

namespace halvard {

enum class Grade { Common = 1, Rare = 2 };
// Gives the enum the names that are printed for its values; a value without a name, such as
// Grade(7), is printed as its number.
NAMES(Grade, Common, Rare)

TEST(Format, Places) {
    // Places may repeat and come in any order, doubled braces stand for single ones, and a text
    // ignores its form. Filling in is all or nothing: in "{0} {1}" with one value, even the place
    // that has a value stays as written.
    const struct {
        std::string text, expected;
    } cases[] = {
        {formatText("{0} ({1}/{2})", "Sword", 3, 10u), "Sword (3/10)"},
        {formatText("{1}{0}{1}", 0, std::string("x")), "x0x"},
        {formatText("100%"), "100%"},
        {formatText("{{{0}}}", 5), "{5}"},
        {formatText("[f7c056]{0:N2}[-]", "a text has no form"), "[f7c056]a text has no form[-]"},
        {formatText("{0} {1} {2}", true, Grade::Rare, Grade(7)), "True Rare 7"},
        // What cannot be filled in stays as it is written.
        {formatText("{0} {1}", 5), "{0} {1}"},
        {formatText("{0", 5), "{0"},
        {formatText("0}", 5), "0}"},
        {formatText("{}", 5), "{}"},
        {formatText("{-1}", 5), "{-1}"},
        {formatText("{0:Q2}", 5), "{0:Q2}"},
        {formatText("{0:N2x}", 5), "{0:N2x}"},
        {formatText("{0:D2}", 5.5), "{0:D2}"},
        {formatText("{0:0.0.0}", 5), "{0:0.0.0}"},
        {formatText("{0:0,}", 5), "{0:0,}"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(Format, Numbers) {
    // The double nearest to 1.005 lies slightly below it, yet F2 gives 1.01 because the digits
    // 1.005 are rounded. A result that rounds to zero loses its minus, so -0.4 gives 0. The width
    // of D counts digits without the sign: -5 becomes -05. P multiplies by 100 first, so 12.5 is
    // 1,250.0%. In the forms made of signs, 0 forces a digit and # shows it only when needed,
    // which is why 1.999 under 0.## ends as 2 without a point.
    const struct {
        const char* form;
        FormatArg value;
        const char* expected;
    } cases[] = {
        {"N0", 999, "999"},
        {"N0", 1000, "1,000"},
        {"N0", -1234567, "-1,234,567"},
        {"N0", std::numeric_limits<uint64_t>::max(), "18,446,744,073,709,551,615"},
        {"N0", std::numeric_limits<int64_t>::min(), "-9,223,372,036,854,775,808"},
        {"n0", 1234.5, "1,235"},
        {"N0", 2.5, "3"},
        {"N0", -0.4, "0"},
        {"N2", 1234, "1,234.00"},
        {"N", 0.5f, "0.50"},
        {"f2", 12.34f, "12.34"},
        {"F2", 999.995, "1000.00"},
        {"F2", 1.005, "1.01"},
        {"F6", 0.0000005, "0.000001"},
        {"F6", 0.1 + 0.2, "0.300000"},
        {"F0", 0.05, "0"},
        {"D0", 0, "0"},
        {"D2", 5, "05"},
        {"D2", -5, "-05"},
        {"D2", 123, "123"},
        {"P2", 0.12345f, "12.35%"},
        {"P0", 1, "100%"},
        {"P2", 0, "0.00%"},
        {"P1", 12.5, "1,250.0%"},
        {"0", 2.5, "3"},
        {"000", 7, "007"},
        {"0.##", 1.5, "1.5"},
        {"0.##", 1.999, "2"},
        {"0.##", 0.004, "0"},
        {"0.0#", 3, "3.0"},
        {"#.##", 0.25, ".25"},
        {"#,0.", 1234.5, "1,235"},
        {"#,0.##", 1234567890 * 0.000001, "1,234.57"},
        {"#,0.##", 999 * 0.000001, "0"},
        {"#,##0", 1234567, "1,234,567"},
        {"#,##0", 0, "0"},
    };
    for (const auto& [form, value, expected] : cases)
        EXPECT_EQ(formatText("{0:" + std::string(form) + "}", value), expected) << form;
}

TEST(Format, NumbersWithoutForm) {
    // A float shows at most 7 significant digits and a double 15, so 12345678.0f becomes
    // 1.234568E+07 and 0.1 + 0.2 becomes 0.3. The exponent form starts when the digits no longer
    // suffice or the value is below 0.0001. The smallest int64_t has no positive counterpart, so
    // its sign cannot be dropped by negating it.
    const struct {
        FormatArg value;
        const char* expected;
    } cases[] = {
        {0, "0"},
        {std::numeric_limits<int64_t>::min(), "-9223372036854775808"},
        {123 * 0.01f, "1.23"},
        {0.1 + 0.2, "0.3"},
        {-1.0, "-1"},
        {1234567.0f, "1234567"},
        {12345678.0f, "1.234568E+07"},
        {1e15, "1E+15"},
        {0.0001, "0.0001"},
        {0.00001, "1E-05"},
        {-1.5e-10, "-1.5E-10"},
        {0.0 / 0.0, "NaN"},
        {-1.0 / 0.0, "-Infinity"},
    };
    for (const auto& [value, expected] : cases) EXPECT_EQ(formatText("{0}", value), expected);
}

}  // namespace halvard
