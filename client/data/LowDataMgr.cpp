/*
 * Loads the game data tables sheet by sheet and spreads the work over several frames. The two
 * public routines only choose the table words; loadTables calls LoadTable for each, shows the
 * progress, then reads what depends on the loaded rows and reports through EndCB. A sheet that
 * fails is logged and emptied without stopping the others, and the word of its table goes into the
 * list of damaged ones.
 */
#include "client/data/LowDataMgr.h"

#include <algorithm>

#include "client/data/BinarySheet.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/MapAreas.h"
#include "client/data/Sheet.h"
#include "client/data/TableFiles.h"
#include "client/data/Tables.h"
#include "client/data/tables/ConfigLowData.h"
#include "engine/content/Assets.h"
#include "engine/core/Budget.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace halvard {

TableFiles& tableFiles() {
    // Built on the first call and shared by all callers. The first reader, for assets, finds
    // nothing; the second reads resources by path.
    static TableFiles files{
        [](auto&, auto&) { return std::nullopt; },
        [](const std::string& path) {
            auto text = resource<Data>(path);
            return text ? std::optional(text->bytes()) : std::nullopt;
        },
    };
    return files;
}

namespace LowDataMgr {
namespace {

// An unknown word throws std::invalid_argument, which loadSheet does not turn into a failed load,
// so it reaches the caller of LoadTable or ClearTable.
const DataTable& tableNamed(std::string_view word) {
    auto table = std::ranges::find(allTables(), word, &DataTable::word);
    if (table == allTables().end()) throw std::invalid_argument("there is no table " + std::string(word));
    return *table;
}

// The game needs the texts of one language, and nothing of the castles' table.
bool isUsed(const DataTable& table) {
    // Whole words are compared, so "ServerErrorLocaleEN" is no match and is loaded in every
    // language. The language must be set before the words are chosen.
    const bool isLocale = table.word == "Locale" || table.word == "LocaleEN" || table.word == "LocaleCN";
    return isLocale ? table.word == LocaleTable() : table.word != "Castle";
}

bool loadSheet(std::string_view word, SheetBase& sheet) try {
    const std::string name = std::string(sheet.layout().name) + "_Binary";
    auto text = tableFiles().asset("json/" + std::string(word), name);
    if (!text) throw SheetError(name + " is missing");
    const auto repeated = sheet.load(readSheetAsset(sheet.layout(), std::move(*text)));
    // Repeated ids only cause a warning; the sheet still counts as loaded.
    if (!repeated.empty())
        logWarning(formatText("{0}: {1} of its ids stand in more than one row, first {2}",
                              sheet.layout().name, repeated.size(), repeated.front()));
    return true;
} catch (const SheetError& error) {
    logError(error.what());
    // Leaves no rows of a failed or earlier load behind for lookups to find.
    sheet.clear();
    return false;
}

// The arguments are taken by value because the routine goes on after its caller has returned.
Routine loadTables(std::vector<std::string_view> words, ShowGauge showGauge, TablesLoaded EndCB) {
    constexpr double shareOfFrame = 0.008;
    constexpr uint32_t kLoading = 99990151;     // a text
    constexpr uint32_t kDummyModelCount = 200;  // a configuration value

    auto show = [&](size_t done) {
        showGauge(GetLocale(kLoading) + formatText("({0}/{1})", done, words.size()),
                  float(done) / float(words.size()));
    };
    std::vector<std::string> damaged;
    for (size_t i = 0; i < words.size(); co_await nextFrame()) {
        // The budget is checked only between tables, so one large table can overrun it. After 3 of
        // 12 tables the gauge shows "(3/12)" and a fill of 0.25.
        for (const Budget budget(shareOfFrame); i < words.size() && !budget.spent(); ++i)
            if (!LoadTable(words[i])) damaged.emplace_back(words[i]);
        show(i);
    }
    // Has to follow the loop, since the names of the area files stand in the stage rows and the
    // count below in a configuration row. Without that row CreateDummyModelCnt keeps its value.
    LoadMapAreas();
    if (auto count = GetConfigInfo(kDummyModelCount)) CreateDummyModelCnt = int32_t(count->ConfigValue);
    EndCB(damaged);
}

}  // namespace

bool LoadTable(std::string_view word) {
    bool whole = true;
    // The &= does not short-circuit, so the remaining sheets are loaded even after one has failed.
    for (SheetBase* sheet : tableNamed(word).sheets) whole &= loadSheet(word, *sheet);
    return whole;
}

void ClearTable(std::string_view word) {
    for (SheetBase* sheet : tableNamed(word).sheets) sheet->clear();
}

Routine LoadLowData(ShowGauge showGauge, TablesLoaded EndCB) {
    std::vector<std::string_view> words;
    for (const DataTable& table : allTables())
        if (isUsed(table)) words.push_back(table.word);
    return loadTables(std::move(words), std::move(showGauge), std::move(EndCB));
}

Routine GachaLoadLowData(ShowGauge showGauge, TablesLoaded EndCB) {
    return loadTables(
        {LocaleTable(), "Polymorph", "Pet", "Config", "ServerErrorLocale", "ServerErrorLocaleEN",
         "ServerErrorLocaleCN", "Resource", "Item", "Equip", "Sound", "Gacha"},
        std::move(showGauge), std::move(EndCB));
}

}  // namespace LowDataMgr
}  // namespace halvard
