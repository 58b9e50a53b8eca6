#include "client/data/JsonCustomData.h"

#include <charconv>
#include <stdexcept>

namespace halvard {
namespace {

constexpr std::string_view kTabsAndLineEnds = "\t\n";
constexpr std::string_view kWhiteSpace = " \t\n\v\f\r";

void eraseAll(std::string& text, std::string_view part) {
    for (size_t at = 0; (at = text.find(part, at)) != text.npos;) text.erase(at, part.size());
}

std::string withoutTabsAndLineEnds(std::string_view element) {
    std::string text(element);
    std::erase_if(text, [](char c) { return kTabsAndLineEnds.find(c) != kTabsAndLineEnds.npos; });
    return text;
}

}  // namespace

std::string_view JsonCustomData::element(int32_t index) const {
    if (index < 0 || index >= Count()) throw std::out_of_range("no such element in the list of a table cell");
    std::string_view rest = joined_;
    for (; index > 0; --index) rest.remove_prefix(rest.find(',') + 1);
    return rest.substr(0, rest.find(','));
}

std::string JsonCustomData::operator[](int32_t index) const {
    std::string text = withoutTabsAndLineEnds(element(index));
    eraseAll(text, "/t");
    eraseAll(text, "/n");
    return text;
}

std::string JsonCustomData::GetField(std::string_view text) const {
    for (int32_t i = 0; i < Count(); ++i)
        if (element(i) == text) return withoutTabsAndLineEnds(text);
    return {};
}

uint32_t JsonCustomData::GetUint(int32_t index) const {
    std::string_view digits = element(index);
    digits.remove_prefix(std::min(digits.find_first_not_of(kWhiteSpace), digits.size()));
    digits = digits.substr(0, digits.find_last_not_of(kWhiteSpace) + 1);
    uint32_t number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return error == std::errc() && end == digits.data() + digits.size() ? number : 0;
}

std::vector<uint32_t> JsonCustomData::GetUints() const {
    std::vector<uint32_t> numbers(IsVaild() ? count_ : 0);
    for (size_t i = 0; i < numbers.size(); ++i) numbers[i] = GetUint(int32_t(i));
    return numbers;
}

bool JsonCustomData::IsVaild() const {
    if (count_ == 0) return false;
    if (element(0) == "\n\t\tnull") return false;
    return count_ > 1 || (joined_ != "0" && joined_ != "\n\t\t0");
}

}  // namespace halvard
