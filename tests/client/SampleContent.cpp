#include "tests/client/SampleContent.h"

#include "client/data/Sheet.h"
#include "client/data/SheetSources.h"

namespace halvard {

std::filesystem::path builtContent() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
}

void loadSampleTables() {
    static const SheetContents contents = readSheetSources("content/tables");
    for (const auto& [sheet, content] : contents) sheet->load(content);
}

}  // namespace halvard
