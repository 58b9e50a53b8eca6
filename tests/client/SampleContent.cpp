/*
 * Reads the table sources at the first call and keeps them, so that later loads, of all sheets or
 * of the texts alone, fill the sheets from memory.
 */
#include "tests/client/SampleContent.h"

#include "client/data/Sheet.h"
#include "client/data/SheetSources.h"
#include "practice/gallery/BuiltContent.h"

namespace halvard {

std::filesystem::path builtContent() {
    return gallery::buildFolder() / "content";
}

static const SheetContents& sampleSheets() {
    static const SheetContents contents = readSheetSources("content/tables");
    return contents;
}

void loadSampleTables() {
    for (const auto& [sheet, content] : sampleSheets()) sheet->load(content);
}

void loadSampleTexts() {
    // Any sheet with "Locale" somewhere in its name counts as texts.
    for (const auto& [sheet, content] : sampleSheets())
        if (sheet->layout().name.find("Locale") != std::string_view::npos) sheet->load(content);
}

}  // namespace halvard
