// Feeds the reader of binary sheets. The first byte chooses the sheet, so that columns of all types occur.

#include <cstdint>
#include <string_view>

#include "client/data/BinarySheet.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ExpLowData.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using namespace halvard;
    if (size == 0) return 0;
    const SheetBase* sheets[] = {&ConfigLowData::ConfigInfoList, &ExpLowData::ExpInfoList};
    try {
        readBinarySheet(sheets[data[0] % 2]->layout(), {reinterpret_cast<const char*>(data) + 1, size - 1});
    } catch (const SheetError&) {
    }
    return 0;
}
