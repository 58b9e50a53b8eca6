#include "client/data/ConvertTables.h"

#include <algorithm>
#include <fstream>
#include <set>
#include <string>

#include "client/data/BinarySheet.h"
#include "client/data/Des.h"
#include "client/data/Sheet.h"
#include "client/data/Tables.h"
#include "client/data/TextSheet.h"
#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/text/LowerCase.h"

namespace halvard {

namespace fs = std::filesystem;

static bool convertSheet(const SheetLayout& layout, const fs::path& source, const fs::path& output) try {
    auto text = fs::exists(source) ? readFile(source) : "[]";
    if (!text) throw SheetError(source.string() + " cannot be read");
    if (auto plain = tableCipher().Decrypt(*text)) text = std::move(plain);
    const std::string asset = writeSheetAsset(*readTextSheet(layout, *text));
    fs::create_directories(output.parent_path());
    if (!(std::ofstream(output, std::ios::binary) << asset << std::flush))
        throw SheetError(output.string() + " cannot be written");
    return true;
} catch (const SheetError& error) {
    logError(error.what());
    return false;
}

bool convertTables(const fs::path& source, const fs::path& output) try {
    std::set<std::string> left;
    for (const auto& file : fs::directory_iterator(source)) left.insert(file.path().filename());

    bool converted = true;
    for (const DataTable& table : allTables()) {
        const std::string bundle = lowerCase(table.word);
        for (const SheetBase* sheet : table.sheets) {
            const std::string name(sheet->layout().name);
            converted &= convertSheet(sheet->layout(), source / (name + ".json"),
                                      output / "json" / (bundle + ".bundle") / (name + "_Binary.json"));
            left.erase(name + ".json");
        }
    }
    for (const std::string& name : left) logError("no sheet belongs to " + (source / name).string());
    return converted && left.empty();
} catch (const fs::filesystem_error& error) {
    logError(error.what());
    return false;
}

}  // namespace halvard
