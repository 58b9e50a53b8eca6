// Feeds the reader of binary sheets. The first byte chooses the sheet, so that columns of all types occur.

#include <cstdint>
#include <cstdlib>
#include <string>
#include <string_view>

#include "client/data/BinarySheet.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "tests/client/data/ForeignSheet.h"
#include "tests/client/data/RandomRows.h"

using namespace halvard;

static SheetBase* const sheets[] = {&ConfigLowData::ConfigInfoList, &ExpLowData::ExpInfoList,
                                    &QuestLowData::QuestRewardInfoList};

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0) return 0;
    SheetBase& sheet = *sheets[data[0] % std::size(sheets)];
    std::shared_ptr<SheetContent> rows;
    try {
        rows = readBinarySheet(sheet.layout(), {reinterpret_cast<const char*>(data) + 1, size - 1});
    } catch (const SheetError&) {
        return 0;
    }
    // Whatever was accepted can be indexed, and outlives being written and read again.
    sheet.load(rows);
    const std::string written = writeBinarySheet(*rows);
    if (writeBinarySheet(*readBinarySheet(sheet.layout(), written)) != written) std::abort();
    return 0;
}

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

// Chance alone hardly ever gets past the names at the start of a sheet: now and then it begins with a good
// one.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned seed) {
    if (seed % 256 != 0) return LLVMFuzzerMutate(data, size, maxSize);
    const size_t choice = seed / 256 % (std::size(sheets) + 1);
    const std::string input = char(choice) + (choice < std::size(sheets)
                                                  ? writeBinarySheet(*randomRows(sheets[choice]->layout(), 3))
                                                  : foreign::configSheet(foreign::kLong));
    return input.copy(reinterpret_cast<char*>(data), maxSize);
}
