/*
 * Finds texts by number in the sheets of the current language, and after those in the texts read
 * from a resource. Each language is a row of table names and function pointers, so a lookup asks
 * language() for the row and calls through it. CurrentLoadLowData refills the resource texts,
 * empties the tables of the other languages and loads the current one. LocaleLanguage has to be
 * set before that call, since every step reads it afresh.
 */
#include "client/data/Locale.h"

#include <optional>

#include "client/data/LowDataMgr.h"
#include "client/data/SheetContent.h"
#include "client/data/TableFiles.h"
#include "client/data/TextSheet.h"
#include "client/data/tables/LocaleCNLowData.h"
#include "client/data/tables/LocaleENLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "client/data/tables/LocaleServerLowData.h"
#include "client/data/tables/ServerErrorLocaleCNLowData.h"
#include "client/data/tables/ServerErrorLocaleENLowData.h"
#include "client/data/tables/ServerErrorLocaleLowData.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace halvard::LowDataMgr {

eLocaleLanguage LocaleLanguage = eLocaleLanguage::KR;
bool IsShowLocaleNumber = false;

namespace {

using Text = std::optional<std::string_view>;

// The sheet is a template argument, so each instance is a plain function whose address fits the
// pointers in Language.
template <auto& sheet>
Text textIn(uint32_t tid) {
    auto row = sheet.find(tid);
    return row ? Text(row->Text) : std::nullopt;
}

// The table is the word that LoadTable and ClearTable take, the resource a file name below
// "JsonData/".
struct Language {
    std::string_view table;
    const char* resource;
    Text (*text)(uint32_t tid);
    Text (*questText)(uint32_t tid);
    Text (*serverError)(uint32_t code);
    Text (*serverMessage)(uint32_t id);
};

constexpr Language kChinese{"LocaleCN",
                            "ResourceLocaleCN_ResourceLocaleCN",
                            textIn<LocaleCNLowData::LocaleCNInfoList>,
                            textIn<LocaleCNLowData::LocaleQuestCNInfoList>,
                            textIn<ServerErrorLocaleCNLowData::ServerLocaleCNInfoList>,
                            textIn<ServerErrorLocaleCNLowData::SystemMessageCNInfoList>};

// Indexed by the value of eLocaleLanguage, so the rows must keep the order KR, EN, CN, TW. The
// Chinese row stands twice because TW shares the texts of CN.
constexpr Language kLanguages[] = {
    {"Locale", "ResourceLocale_ResourceLocale", textIn<LocaleLowData::LocaleInfoList>,
     textIn<LocaleLowData::LocaleQuestInfoList>, textIn<ServerErrorLocaleLowData::ServerLocaleInfoList>,
     textIn<ServerErrorLocaleLowData::SystemMessageInfoList>},
    {"LocaleEN", "ResourceLocaleEN_ResourceLocale", textIn<LocaleENLowData::LocaleInfoList>,
     textIn<LocaleENLowData::LocaleQuestInfoList>, textIn<ServerErrorLocaleENLowData::ServerLocaleInfoList>,
     textIn<ServerErrorLocaleENLowData::SystemMessageInfoList>},
    kChinese,
    kChinese};

constexpr const Language& kEnglish = kLanguages[size_t(eLocaleLanguage::EN)];

// The number comes from the preferences. With an unknown one the player must still be able to read the way to
// the settings.
const Language& language() {
    // A negative number turns into a huge size_t, so the single comparison below catches both ends
    // of the range.
    const auto number = size_t(LocaleLanguage);
    return kLanguages[number < std::size(kLanguages) ? number : 0];
}

// Borrows the columns of LocaleInfo, which lets textIn read this sheet like the others. It must
// stay above resourceTexts, because objects of one source file are initialized in the order of
// their definitions.
const SheetLayout resourceLayout = [] {
    SheetLayout layout = LocaleLowData::LocaleInfoList.layout();
    layout.name = "ResourceLocale";
    layout.lastWins = false;
    return layout;
}();
Sheet<LocaleLowData::LocaleInfo> resourceTexts(resourceLayout);

// The first hit wins, so a loaded table overrides the resource text with the same number. The
// resource texts answer alone while the tables are still empty.
Text findText(uint32_t tid) {
    for (auto find : {language().text, language().questText, textIn<resourceTexts>})
        if (Text text = find(tid)) return text;
    return std::nullopt;
}

}  // namespace

std::string_view LocaleTable() {
    return language().table;
}

void LoadResourcesLowData() {
    const std::string logged = "[ResLocaleLowData.LoadLowData()] ", name = language().resource;
    try {
        auto text = tableFiles().resource("JsonData/" + name);
        // Only a missing file leads to the English one. A file that is there but cannot be parsed
        // throws SheetError instead, and the sheet ends up empty.
        if (!text) text = tableFiles().resource(std::string("JsonData/") + kEnglish.resource);
        if (!text) throw SheetError("it is missing");
        // These are the ids that stand in more than one row. They are logged, but the loaded texts
        // stay.
        for (uint32_t tid : resourceTexts.load(readTextSheet(resourceLayout, *text)))
            logError(logged + "Contains Locale TID" + std::to_string(tid));
    } catch (const SheetError& error) {
        logError(logged + "Failed JsonLoad" + name + ": " + error.what());
        resourceTexts.clear();
    }
}

bool CurrentLoadLowData() {
    LoadResourcesLowData();
    for (const Language& other : kLanguages)
        if (other.table != LocaleTable()) ClearTable(other.table);
    return LoadTable(LocaleTable());
}

std::string GetLocale(uint32_t tid) {
    const Text text = findText(tid);
    if (!text) return formatText("(Error)Not Found Locale({0})", tid);
    // With the numbers switched on, text 7 reading "Quit" becomes "Quit(7)".
    return IsShowLocaleNumber ? formatText("{0}({1})", *text, tid) : std::string(*text);
}

std::string Get_ServerLocale(eServerLocale type, uint32_t Tid) {
    constexpr uint32_t kUnknownError = 99990152;
    const bool isError = type == eServerLocale::Error;
    if (const Text text = (isError ? language().serverError : language().serverMessage)(Tid))
        return std::string(*text);
    // If the general error text is missing too, GetLocale still returns its "Not Found" text, so
    // an error never yields an empty string.
    return isError ? GetLocale(kUnknownError) : std::string();
}

std::string_view GetLocaleServerText(uint32_t Tid) {
    return textIn<LocaleServerLowData::LocaleServerInfoList>(Tid).value_or("");
}

}  // namespace halvard::LowDataMgr
