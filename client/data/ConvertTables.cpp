/*
 * Reads all sheet sources in one go, then writes one enciphered JSON file per sheet into a folder
 * per table, stopping at the first failure.
 */
#include "client/data/ConvertTables.h"

#include "client/data/BinarySheet.h"
#include "client/data/Sheet.h"
#include "client/data/SheetSources.h"
#include "client/data/Tables.h"
#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/text/LowerCase.h"

namespace halvard {

bool convertTables(const std::filesystem::path& source, const std::filesystem::path& output) try {
    // Reading comes before the first write, so a SheetError from a source leaves the output folder
    // as it was.
    const SheetContents contents = readSheetSources(source);
    for (const DataTable& table : allTables())
        for (SheetBase* sheet : table.sheets) {
            const auto file = output / "json" / (lowerCase(table.word) + ".bundle") /
                              (std::string(sheet->layout().name) + "_Binary.json");
            if (!writeFile(file, writeSheetAsset(*contents.at(sheet)))) return false;
        }
    return true;
} catch (const SheetError& error) {
    logError(error.what());
    return false;
}

}  // namespace halvard
