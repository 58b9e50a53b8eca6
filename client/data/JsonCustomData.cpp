/*
 * Reads the comma-separated text of one table cell as strings or numbers and leaves the sheet's
 * own text untouched. Single elements are reached by stepping the iterator from the start, so a
 * high index costs as many steps. ids() and strictIds() clean a copy of each element before
 * numberIn() parses it, while GetUint() has it trimmed only.
 */
#include "client/data/JsonCustomData.h"

#include <stdexcept>

#include "engine/text/Decimal.h"
#include "engine/text/Trimmed.h"

namespace halvard {
namespace {

void eraseAll(std::string& text, std::string_view part) {
    for (size_t at = 0; (at = text.find(part, at)) != text.npos;) text.erase(at, part.size());
}

std::string withoutTabsAndLineEnds(std::string_view element) {
    std::string text(element);
    std::erase_if(text, [](char c) { return c == '\t' || c == '\n'; });
    return text;
}

std::string cleaned(std::string_view element) {
    std::string text = withoutTabsAndLineEnds(element);
    eraseAll(text, "/t");
    eraseAll(text, "/n");
    return text;
}

std::optional<uint32_t> numberIn(std::string_view text) {
    return readDecimal<uint32_t>(trimmed(text));
}

}  // namespace

std::vector<uint32_t> JsonCustomData::ids() const {
    std::vector<uint32_t> numbers;
    if (!IsVaild()) return numbers;
    for (std::string_view element : *this) numbers.push_back(numberIn(cleaned(element)).value_or(0));
    return numbers;
}

// One bad element empties the whole result: "12,x" gives nothing here, but 12 and 0 from ids(). A
// lone "0" parses well and still gives nothing, because ids() rejects the cell.
std::vector<uint32_t> JsonCustomData::strictIds() const {
    for (std::string_view element : *this)
        if (!numberIn(cleaned(element))) return {};
    return ids();
}

std::string_view JsonCustomData::element(int32_t index) const {
    if (index < 0 || index >= Count()) throw std::out_of_range("no such element in the list of a table cell");
    Iterator element = begin();
    for (; index > 0; --index) ++element;
    return *element;
}

std::string JsonCustomData::operator[](int32_t index) const {
    return cleaned(element(index));
}

// The comparison uses the raw element, so the text must carry the same tabs and line ends as the
// sheet. Only the result is stripped.
std::string JsonCustomData::GetField(std::string_view text) const {
    for (std::string_view element : *this)
        if (element == text) return withoutTabsAndLineEnds(text);
    return {};
}

uint32_t JsonCustomData::GetUint(int32_t index) const {
    return numberIn(element(index)).value_or(0);
}

bool JsonCustomData::IsVaild() const {
    // Tested first because element(0) throws on an empty list.
    if (count_ == 0) return false;
    if (element(0) == "\n\t\tnull") return false;
    // A 0 counts as nothing only when it stands alone: "0" is not valid, "0,5" is.
    return count_ > 1 || (joined_ != "0" && joined_ != "\n\t\t0");
}

}  // namespace halvard
