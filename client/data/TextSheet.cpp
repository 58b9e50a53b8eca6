/*
 * Reads a whole sheet from a JSON array with one object per row. readTextSheet finds the column
 * for each key, and setCell converts the cell's text to the type of that column and stores it in
 * the content. Errors from the helpers are caught per cell and thrown again with sheet, row and
 * column, so the first bad cell ends the reading.
 */
#include "client/data/TextSheet.h"

#include <nlohmann/json.hpp>

#include "client/data/SheetContent.h"
#include "engine/text/Decimal.h"

namespace halvard {
namespace {

using Json = nlohmann::json;

// Strings come without their quotes and other values as JSON text, so 5 and "5" give the same
// cell.
std::string cellText(const Json& cell) {
    return cell.is_string() ? cell.get<std::string>() : cell.dump();
}

template <class Number>
Number parseNumber(const std::string& text) {
    if (const auto number = readDecimal<Number>(text)) return *number;
    throw SheetError('"' + text + "\" does not fit the column");
}

// Keeps the list as bare text together with its length: "[1, 2, 3]" is stored as "1,2,3" with 2
// commas and thus 3 elements.
JsonCustomData parseList(SheetContent& content, std::string text) {
    if (text.empty()) return {};
    std::erase_if(text, [](char c) { return c == '[' || c == ']' || c == ' '; });
    const auto commas = uint32_t(std::ranges::count(text, ','));
    return {content.keep(text), commas + 1};
}

void setCell(SheetContent& content, uint32_t at, const Column& column, const Json& cell) {
    // Takes any type, so each case below hands over exactly the type that its column holds.
    auto set = [&](auto value) { content.set(at, column, value); };
    const std::string text = cellText(cell);
    switch (column.type) {
        case CellType::UInt8:
            return set(parseNumber<uint8_t>(text));
        case CellType::Int16:
            return set(parseNumber<int16_t>(text));
        case CellType::Int32:
            return set(parseNumber<int32_t>(text));
        case CellType::UInt32:
            return set(parseNumber<uint32_t>(text));
        case CellType::Int64:
            return set(parseNumber<int64_t>(text));
        case CellType::UInt64:
            return set(parseNumber<uint64_t>(text));
        case CellType::Float:
            return set(parseNumber<float>(text));
        case CellType::Text:
            return set(content.keep(text));
        case CellType::List:
            return set(parseList(content, text));
    }
}

}  // namespace

std::shared_ptr<SheetContent> readTextSheet(const SheetLayout& layout, std::string_view text) {
    // With exceptions turned off, broken JSON yields a discarded value, which is no array either
    // and so fails in the next line.
    const Json rows = Json::parse(text, nullptr, false);
    if (!rows.is_array()) throw SheetError(std::string(layout.name) + ": not a JSON array");
    auto content = std::make_shared<SheetContent>(layout, uint32_t(rows.size()), text.size());
    for (uint32_t at = 0; at < rows.size(); ++at)
        for (const auto& [key, cell] : rows[at].items()) try {
                auto column = std::ranges::find(layout.columns, key, &Column::key);
                // An unknown key is an error, so a misspelled column name cannot go unnoticed. A
                // column that a row leaves out is simply not set here.
                if (column == layout.columns.end()) throw SheetError("the sheet has no such column");
                setCell(*content, at, *column, cell);
            } catch (const SheetError& error) {
                // Rows are counted from 1 in the message, so index 0 is reported as row 1.
                throw SheetError(std::string(layout.name) + ": row " + std::to_string(at + 1) + ", " + key +
                                 ": " + error.what());
            }
    return content;
}

}  // namespace halvard
