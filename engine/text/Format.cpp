/*
 * Fills the places in a format string with values. formatText() walks the text from brace to brace
 * and hands each place to writePlace(), which picks the value and its form, and writeValue() then
 * chooses by type. Finite numbers, except integers without a form, first become a Decimal, a
 * string of decimal digits with a movable point, so that rounding, padding and grouping work on
 * digits and not on binary fractions. An empty optional on the way up means that the place can't
 * be written, and the whole format is then returned as it came.
 */
#include "engine/text/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace halvard {
namespace {

// The value 0.DIGITS * 10^point; zero has no digits.
struct Decimal {
    std::string digits;
    int point = 0;
    bool negative = false;

    // Trailing zeros don't matter since the point is measured from the front: 1200 is "12" with
    // point 4. Zero also loses its sign here, which keeps a rounded -0.004 from showing as -0.00.
    void trim() {
        digits.erase(digits.find_last_not_of('0') + 1);
        if (digits.empty()) {
            point = 0;
            negative = false;
        }
    }

    // Keeps this many digits after the point.
    void round(int fraction) {
        // Index of the first digit to drop. It is 0 for 0.5 without decimals, where the 5 still
        // rounds up to 1, and below 0 for smaller numbers such as 0.04, which become zero.
        int kept = point + fraction;
        if (kept >= int(digits.size())) return;
        bool up = kept >= 0 && digits[kept] >= '5';
        digits.resize(std::max(kept, 0));
        if (up) {
            // Nines at the end turn to zeros, which aren't stored: 0.996 to two digits keeps "99",
            // loses both and becomes "1" with point 1.
            digits.erase(digits.find_last_not_of('9') + 1);
            if (digits.empty()) {
                digits = "1";
                ++point;
            } else {
                ++digits.back();
            }
        }
        trim();
    }
};

Decimal decimal(uint64_t value, bool negative = false) {
    Decimal result{std::to_string(value), 0, negative};
    result.point = int(result.digits.size());
    result.trim();
    return result;
}
Decimal decimal(int64_t value) {
    // Negating as unsigned gives the right size even for the smallest int64_t, whose positive
    // counterpart doesn't fit.
    return value < 0 ? decimal(0 - uint64_t(value), true) : decimal(uint64_t(value));
}

// A binary fraction such as 1.005 is taken as the decimal number that it stands for, not as the slightly
// smaller one that it is.
template <std::floating_point T>
constexpr int precision = std::same_as<T, float> ? 7 : 15;

template <std::floating_point T>
Decimal decimal(T value) {
    char text[32];
    char* end =
        std::to_chars(text, std::end(text), std::abs(value), std::chars_format::scientific, precision<T> - 1)
            .ptr;
    Decimal result{{text[0]}, 0, value < 0};
    char* exponent = std::find(text, end, 'e');
    result.digits.append(text + 2, exponent);
    // from_chars takes a minus but no plus, so a plus is skipped along with the e. The point is
    // one above the exponent, as 1.5e+03 is 0.15 * 10^4.
    exponent += exponent[1] == '+' ? 2 : 1;
    std::from_chars(exponent, end, result.point);
    ++result.point;
    result.trim();
    return result;
}

struct Pattern {
    int integers = 1;       // digits before the point, at least
    int fractions = 0;      // digits behind the point, at least
    int mostFractions = 0;  // and at most
    bool grouped = false;
};

std::string writeDigits(Decimal number, const Pattern& pattern) {
    number.round(pattern.mostFractions);
    const int count = int(number.digits.size());
    // Places beyond the stored digits are zeros, in front and behind: 0.05 has point -1, so place
    // -1 writes the zero after the point.
    auto digit = [&](int place) { return place >= 0 && place < count ? number.digits[place] : '0'; };

    std::string text;
    if (number.negative) text += '-';
    for (int left = std::max(number.point, pattern.integers); left > 0; --left) {
        text += digit(number.point - left);
        if (pattern.grouped && left > 1 && left % 3 == 1) text += ',';
    }
    const int fractions = std::max(pattern.fractions, count - number.point);
    if (fractions > 0) text += '.';
    for (int i = 0; i < fractions; ++i) text += digit(number.point + i);
    return text;
}

// "#,0.##"
std::optional<Pattern> digitPattern(std::string_view text) {
    const size_t point = std::min(text.find('.'), text.size());
    const std::string_view whole = text.substr(0, point);
    const std::string_view fraction = text.substr(std::min(point + 1, text.size()));
    if (whole.find_first_not_of("#0,") != whole.npos || fraction.find_first_not_of("#0") != fraction.npos ||
        whole.ends_with(','))
        return std::nullopt;
    // From the first zero on, every sign except a comma counts as a required digit: "0,000" asks
    // for four, "#,#" for none.
    const std::string_view zeros = whole.substr(std::min(whole.find('0'), whole.size()));
    return Pattern{.integers = int(zeros.size() - std::ranges::count(zeros, ',')),
                   .fractions = int(fraction.rfind('0') + 1),
                   .mostFractions = int(fraction.size()),
                   .grouped = whole.find(',') != whole.npos};
}

std::optional<std::string> writeForm(Decimal number, bool isInteger, std::string_view form) {
    // Expects a form that isn't empty. Clearing this bit also leaves #, 0 and the point below 'A',
    // which marks a pattern.
    const char kind = form[0] & ~0x20;  // letters in upper case
    if (kind < 'A') {
        auto pattern = digitPattern(form);
        return pattern ? std::optional(writeDigits(std::move(number), *pattern)) : std::nullopt;
    }
    int digits = kind == 'D' ? 1 : 2;
    if (form.size() > 1) {
        auto [end, error] = std::from_chars(form.data() + 1, form.data() + form.size(), digits);
        if (error != std::errc() || end != form.data() + form.size() || digits < 0 || digits > 99)
            return std::nullopt;
    }
    switch (kind) {
        case 'N':
            return writeDigits(std::move(number), {1, digits, digits, true});
        case 'F':
            return writeDigits(std::move(number), {1, digits, digits});
        case 'P':
            // Moving the point by two multiplies by 100 without error: 0.256 becomes 25.60%. Zero
            // must keep point 0, or it would get a second leading zero.
            if (!number.digits.empty()) number.point += 2;
            return writeDigits(std::move(number), {1, digits, digits, true}) + '%';
        case 'D':
            if (isInteger) return writeDigits(std::move(number), {std::max(digits, 1)});
    }
    return std::nullopt;
}

// Without a form, as short as it can be: very large and very small numbers get an exponent.
std::string writePlain(Decimal number, int precision) {
    // Three more decimals than the precision hold every digit even with three zeros behind the
    // point, so nothing is rounded away here. 0.0001 stays plain, 0.00001 becomes 1E-05.
    if (number.point >= -3 && number.point <= precision)
        return writeDigits(std::move(number), {.mostFractions = precision + 3});
    const int exponent = number.point - 1;
    number.point = 1;
    std::string text = writeDigits(std::move(number), {.mostFractions = precision});
    text += exponent < 0 ? "E-" : "E+";
    return text + writeDigits(decimal(uint64_t(std::abs(exponent))), {.integers = 2});
}

std::optional<std::string> writeValue(std::string_view text, std::string_view) {
    return std::string(text);
}
std::optional<std::string> writeValue(std::integral auto value, std::string_view form) {
    return form.empty() ? std::to_string(value) : writeForm(decimal(value), true, form);
}
template <std::floating_point T>
std::optional<std::string> writeValue(T value, std::string_view form) {
    // NaN and the infinities have no digits, so they must not reach decimal().
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    return form.empty() ? writePlain(decimal(value), precision<T>) : writeForm(decimal(value), false, form);
}

// What stands between the braces: "0:N2"
std::optional<std::string> writePlace(std::string_view place, std::span<const FormatArg> values) {
    size_t index = 0;
    const char* end = place.data() + place.size();
    auto [rest, error] = std::from_chars(place.data(), end, index);
    if (error != std::errc() || index >= values.size() || (rest != end && *rest != ':')) return std::nullopt;
    const std::string_view form(rest == end ? rest : rest + 1, end);
    return std::visit([&](auto value) { return writeValue(value, form); }, values[index].value());
}

}  // namespace

std::string formatText(std::string_view format, std::span<const FormatArg> values) {
    std::string text;
    for (size_t at = 0; at < format.size();) {
        const size_t brace = std::min(format.find_first_of("{}", at), format.size());
        text += format.substr(at, brace - at);
        if (brace == format.size()) break;
        // Doubled braces are tested first, as a single } makes the format fail below; "{{0}}"
        // yields "{0}".
        if (format.substr(brace + 1).starts_with(format[brace])) {
            text += format[brace];
            at = brace + 2;
            continue;
        }
        const size_t end = format.find('}', brace);
        if (format[brace] == '}' || end == format.npos) return std::string(format);
        auto value = writePlace(format.substr(brace + 1, end - brace - 1), values);
        if (!value) return std::string(format);
        text += *value;
        at = end + 1;
    }
    return text;
}

}  // namespace halvard
