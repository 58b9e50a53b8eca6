/*
 * Builds the content of a sheet in memory, row by row and column by column, with a value made to
 * suit each column's type. The generator starts from its default seed, so equal layouts and sizes
 * give equal rows on every call.
 */
#pragma once

// Fills all columns of a sheet with values as real ones have them.

#include <memory>
#include <random>
#include <string>

#include "client/data/SheetContent.h"

namespace halvard {

inline std::shared_ptr<SheetContent> randomRows(const SheetLayout& layout, uint32_t size) {
    auto content = std::make_shared<SheetContent>(layout, size, 0);
    std::minstd_rand random;
    for (uint32_t at = 0; at < size; ++at) {
        for (const Column& column : layout.columns) {
            const uint64_t number = random();
            auto set = [&](auto value) { content->set(at, column, value); };
            switch (column.type) {
                case CellType::UInt8:
                    set(uint8_t(number));
                    break;
                case CellType::Int16:
                    set(int16_t(number));
                    break;
                case CellType::Int32:
                    set(int32_t(number));
                    break;
                case CellType::UInt32:
                    set(uint32_t(number));
                    break;
                // The generator yields less than 2^31, so a shift by 33 loses no bits: bit 30
                // lands on bit 63, and the signed value can be negative.
                case CellType::Int64:
                    set(int64_t(number << 33));
                    break;
                case CellType::UInt64:
                    set(number << 33);
                    break;
                case CellType::Float:
                    set(float(number) / 1000);
                    break;
                case CellType::Text:
                    set(content->keep("Texture_" + std::to_string(number % 1000)));
                    break;
                case CellType::List:
                    set(JsonCustomData(content->keep(std::to_string(number) + "," + std::to_string(at)), 2));
            }
        }
        // Overwrites the random value that the loop gave the first column, so that the ids are
        // unique and ascend from 100000. The layout must have at least one column.
        content->set(at, layout.columns[0], 100000 + at);
    }
    return content;
}

}  // namespace halvard
