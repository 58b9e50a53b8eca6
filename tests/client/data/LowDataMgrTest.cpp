/*
 * Loads the game's tables the way the client does and checks what can be read from them
 * afterwards. Most tests that load convert text tables into bundles in a temporary folder; the
 * fixture's hooks in tableFiles() hand out these files, and load() runs the loader over frames
 * until it reports the damaged tables. Tests of single lookups put in a few rows with TestRows
 * instead. Tables, language and settings are shared by the whole program, so they must be set
 * before the call that reads them.
 */
#include "client/data/LowDataMgr.h"

#include <map>

#include "client/data/BinaryFormat.h"
#include "client/data/BinarySheet.h"
#include "client/data/ConfigLookups.h"
#include "client/data/ConvertTables.h"
#include "client/data/Des.h"
#include "client/data/Locale.h"
#include "client/data/MapAreas.h"
#include "client/data/TableFiles.h"
#include "client/data/Tables.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/LocaleCNLowData.h"
#include "client/data/tables/LocaleENLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "client/data/tables/ServerErrorLocaleLowData.h"
#include "client/data/tables/ServerListLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/world/units/Unit.h"
#include "engine/platform/Files.h"
#include "engine/services/Preferences.h"
#include "tests/client/SampleContent.h"
#include "tests/client/data/RandomRows.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

using namespace LowDataMgr;

// All cells, whatever the sheet.
std::string dump(const SheetContent& content) {
    std::string text;
    for (uint32_t at = 0; at < content.size(); ++at)
        for (const Column& column : content.layout().columns) {
            // Texts and lists are compared by what they say, all other cells by their raw bytes,
            // so a float has to survive bit for bit.
            const auto* cell = reinterpret_cast<const char*>(content.cell(at, column));
            if (column.type == CellType::Text)
                text += content.get<std::string_view>(at, column);
            else if (column.type == CellType::List)
                text += content.get<JsonCustomData>(at, column).ToString();
            else
                text.append(cell, nrbf::sizeOf(nrbf::primitiveOf(column.type)));
            text += ' ';
        }
    return text;
}

// The loader runs over several frames and needs a component to run on; this one does nothing else.
struct Host : Component {};

// Stands in for the bundles and the application's own files.
struct Tables : EngineTest {
    TemporaryFolder folder;
    std::map<std::string, std::string> resources;
    // Name of the one asset that the hook denies having, even though its file exists.
    std::string missing;

    Tables() {
        tableFiles().asset = [this](auto& bundle, auto& asset) -> std::optional<std::string> {
            std::string path = bundle;
            // The converter writes its folders in lower case, as in "json/config.bundle", and some
            // file systems tell the cases apart.
            std::ranges::transform(path, path.begin(), tolower);
            if (asset == missing) return std::nullopt;
            return readFile(folder.path / (path + ".bundle") / (asset + ".json"));
        };
        tableFiles().resource = [this](auto& path) -> std::optional<std::string> {
            auto found = resources.find(path);
            return found == resources.end() ? std::nullopt : std::optional(found->second);
        };
    }

    std::string gauge;
    // Without a value until the loader has finished, which keeps "not done yet" apart from an
    // empty list of damaged tables.
    std::optional<std::vector<std::string>> damaged;
    // Call it once per test: damaged isn't cleared, so a second call would stop waiting at once.
    void load(decltype(LoadLowData) loader = LoadLowData) {
        auto host = SceneObject::create("host")->add<Host>();
        host->start(loader([this](const std::string& text, float) { gauge += text + '\n'; },
                           [this](const auto& tables) { damaged = tables; }));
        // Stops after 100 frames, about 6 seconds of game time, so a loader that never reports
        // fails the test instead of hanging it.
        for (int frame = 0; frame < 100 && !damaged; ++frame) engine.frame(0.06f);
    }
};

TEST_F(Tables, EverySheetOutlivesItsBinaryForm) {
    // Goes through the layouts of all tables, so a new sheet or column type is covered without a
    // change here.
    for (const DataTable& table : allTables())
        for (const SheetBase* sheet : table.sheets) {
            auto rows = randomRows(sheet->layout(), 3);
            EXPECT_EQ(dump(*readSheetAsset(sheet->layout(), writeSheetAsset(*rows))), dump(*rows))
                << sheet->layout().name;
        }
}

TEST_F(Tables, TheSampleContentLoads) {
    ASSERT_TRUE(convertTables("content/tables", folder.path));
    // Replaces the fixture's hook, so the application's texts come from the real content and not
    // from the resources map.
    tableFiles().resource = [](auto& path) { return readFile("content/resources/" + path + ".json"); };
    LoadResourcesLowData();
    load();
    EXPECT_EQ(damaged, std::vector<std::string>());
    // The last line of the gauge shows that every step was counted. The 65 has to follow when the
    // number of steps changes.
    EXPECT_TRUE(gauge.ends_with("Loading game data (65/65)\n"));
    EXPECT_EQ(GetLocale(10000002), "Cancel");
    EXPECT_FALSE(LocaleENLowData::LocaleInfoList.find(10000002));
    EXPECT_EQ(GetRegionListInfos().size(), 2);
}

TEST_F(Tables, AMissingSheetIsReportedAndTheOthersLoad) {
    expectLog("RegionList_RegionList_Binary is missing");
    ASSERT_TRUE(convertTables("content/tables", folder.path));
    // Set only after the conversion, so the file is there and just the loading fails. The report
    // then names the table, while the log names the sheet.
    missing = "RegionList_RegionList_Binary";
    load();
    EXPECT_EQ(damaged, std::vector<std::string>{"RegionList"});
    EXPECT_FALSE(ServerListLowData::ServerListInfoList.empty());
}

TEST_F(Tables, ARepeatedIdIsLoggedAndTheStartGoesOn) {
    expectLog("Config_Config: 1 of its ids stand in more than one row, first 200");
    ASSERT_TRUE(convertTables("content/tables", folder.path));
    // Has to come after the conversion, which would otherwise write its own sheet over this one.
    writeFile(folder.path / "json/config.bundle/Config_Config_Binary.json",
              writeSheetAsset(*readTextSheet(
                  ConfigLowData::ConfigInfoList.layout(),
                  R"([{"TID_ui": 200, "ConfigValue_l": 2}, {"TID_ui": 200, "ConfigValue_l": 3}])")));
    // Loading the configuration copies the value of id 200 into this global, so the old value is
    // kept here and put back below.
    const int32_t before = LowDataMgr::CreateDummyModelCnt;
    load();
    EXPECT_EQ(damaged, std::vector<std::string>());
    // The later of the two rows counts, so the value is 3 and not 2.
    EXPECT_EQ(std::exchange(LowDataMgr::CreateDummyModelCnt, before), 3);
}

TEST_F(Tables, AGachaNeedsOnlySomeTables) {
    ASSERT_TRUE(convertTables("content/tables", folder.path));
    load(GachaLoadLowData);
    EXPECT_EQ(damaged, std::vector<std::string>());
    EXPECT_EQ(GetLocale(10000002), "Cancel");
    // The shorter loader brings the texts but leaves the regions out.
    EXPECT_TRUE(GetRegionListInfos().empty());
}

TEST_F(Tables, ConverterReadsEncipheredTexts) {
    const TemporaryFolder texts;
    // The id is written as a text here, and the converter still has to read it as the number 7.
    writeFile(texts.path / "Config_Config.json", tableCipher().Encrypt(R"([{"TID_ui": "7"}])"));
    ASSERT_TRUE(convertTables(texts.path, folder.path));
    EXPECT_TRUE(LoadTable("Config"));
    EXPECT_TRUE(GetConfigInfo(7));
}

TEST_F(Tables, ConverterNamesWrongTexts) {
    expectLog("Config_Config: row 1, Value_l: the sheet has no such column");
    writeFile(folder.path / "Config_Config.json", R"([{"TID_ui": 1, "Value_l": 5}])");
    EXPECT_FALSE(convertTables(folder.path, folder.path / "out"));
    expectLog("there is no sheet Config_Confg");
    writeFile(folder.path / "Config_Confg.json", "[]");
    EXPECT_FALSE(convertTables(folder.path, folder.path / "out"));
    expectLog("nowhere");
    EXPECT_FALSE(convertTables(folder.path / "nowhere", folder.path / "out"));
}

TEST_F(Tables, TextsOfTheTableComeBeforeThoseOfTheApplication) {
    resources["JsonData/ResourceLocale_ResourceLocale"] =
        R"([{"TID_ui": "1", "Text_c": "application"}, {"TID_ui": 3, "Text_c": "{0} files"}])";
    LoadResourcesLowData();
    EXPECT_EQ(GetLocale(1), "application");
    TestRows texts(LocaleLowData::LocaleInfoList, R"([{"TID_ui": 1, "Text_c": "main"}])");
    TestRows quests(LocaleLowData::LocaleQuestInfoList,
                    R"([{"TID_ui": 1, "Text_c": "quest"}, {"TID_ui": 2, "Text_c": "quest 2"}])");
    // Id 1 stands in all three places and the main list wins. Id 2 comes from the quest texts, id
    // 3 only from the application, with its placeholder left as it is, and id 4 from nowhere,
    // which gives an error text with the number.
    EXPECT_EQ(GetLocale(1), "main");
    EXPECT_EQ(GetLocale(2), "quest 2");
    EXPECT_EQ(GetLocale(3), "{0} files");
    EXPECT_EQ(GetLocale(4), "(Error)Not Found Locale(4)");
    IsShowLocaleNumber = true;
    EXPECT_EQ(GetLocale(3), "{0} files(3)");
    IsShowLocaleNumber = false;
}

TEST_F(Tables, NoTextOfTheSampleGameHidesItsName) {
    loadSampleTexts();
    // A row with this id in the main list would be found before the application's own text.
    EXPECT_FALSE(LocaleLowData::LocaleInfoList.find(texts::gameName));
}

TEST_F(Tables, FaultsInTheTextsOfTheApplicationAreLogged) {
    expectLog("[ResLocaleLowData.LoadLowData()] Contains Locale TID1");
    // A reference into the map, so the new text below is what the hook returns at the next load.
    std::string& text = resources["JsonData/ResourceLocale_ResourceLocale"];
    text = R"([{"TID_ui": 1, "Text_c": "first"}, {"TID_ui": 1, "Text_c": "second"}])";
    LoadResourcesLowData();
    EXPECT_EQ(GetLocale(1), "first");

    expectLog("[ResLocaleLowData.LoadLowData()] Failed JsonLoadResourceLocale_ResourceLocale");
    // Valid JSON but no list of rows. The failed load also drops the earlier texts, so id 1 is no
    // longer "first".
    text = "{}";
    LoadResourcesLowData();
    EXPECT_EQ(GetLocale(1), "(Error)Not Found Locale(1)");
}

TEST_F(Tables, AnotherLanguageReplacesTheTexts) {
    for (auto [name, text] : {std::pair("JsonData/ResourceLocaleCN_ResourceLocaleCN", "cn"),
                              std::pair("JsonData/ResourceLocaleEN_ResourceLocale", "en")})
        resources[name] = std::string(R"([{"TID_ui": 404, "Text_c": ")") + text + "\"}]";
    ASSERT_TRUE(convertTables("content/tables", folder.path));
    for (auto [language, text] :
         {std::pair(eLocaleLanguage::EN, "en"), std::pair(eLocaleLanguage::TW, "cn")}) {
        // The language must be set before the load, which chooses its files by it. TW reads the CN
        // files.
        LocaleLanguage = language;
        EXPECT_TRUE(CurrentLoadLowData());
        EXPECT_EQ(GetLocale(404), text);
        EXPECT_EQ(GetLocale(10000002), "Cancel");
    }
    // The second pass has emptied the English list, so texts of two languages never mix.
    EXPECT_TRUE(LocaleENLowData::LocaleInfoList.empty());
    EXPECT_FALSE(LocaleCNLowData::LocaleCNInfoList.empty());
}

TEST_F(Tables, TextsOfTheServer) {
    TestRows errors(ServerErrorLocaleLowData::ServerLocaleInfoList, R"([{"TID_ui": 1, "Text_c": "error"}])");
    TestRows texts(LocaleLowData::LocaleInfoList, R"([{"TID_ui": 99990152, "Text_c": "unknown"}])");
    EXPECT_EQ(Get_ServerLocale(eServerLocale::Error, 1), "error");
    // An unknown error falls back to the general text 99990152; an unknown system text stays
    // empty.
    EXPECT_EQ(Get_ServerLocale(eServerLocale::Error, 2), "unknown");
    EXPECT_EQ(Get_ServerLocale(eServerLocale::System, 1), "");
    EXPECT_EQ(GetLocaleServerText(1), "");
}

TEST_F(Tables, ChannelsBelongToTheRegionChosenLast) {
    TestRows channels(ServerListLowData::ServerListInfoList, R"([
        {"TID_ui": 1, "ServerID_ui": 5, "RegionGroup_ui": 0},
        {"TID_ui": 2, "ServerID_ui": 5, "RegionGroup_ui": 3},
        {"TID_ui": 3, "ServerID_ui": 6, "RegionGroup_ui": 3}])");
    // No region is chosen yet, which counts as region 0. Server 5 exists in regions 0 and 3,
    // server 6 only in region 3.
    EXPECT_EQ(GetServerInfo(5)->TID, 1);
    EXPECT_FALSE(GetServerInfo(6));
    preferences().setInt("CurrentRegionTypeInfo", 3);
    EXPECT_EQ(GetServerInfo(5)->TID, 2);
    EXPECT_EQ(GetCurrentRegionServerListInfos().size(), 2);
    // The choice would otherwise outlast this test.
    preferences().remove("CurrentRegionTypeInfo");
}

TEST_F(Tables, AreasOfAllStages) {
    expectLog("broken");
    resources["JsonData/a"] =
        R"({"x": [{"AreaTID": 7, "Radius": 1.5}, {"AreaTID": 8}], "y": [{"AreaTID": 7}]})";
    resources["JsonData/broken"] = R"({"x": [{"AreaTID": "seven"}]})";
    TestRows stages(StageLowData::StageInfoInfoList, R"([
        {"TID_ui": 1, "MapAreaInfoJson_c": "a", "MonsterAreaJson_c": "a"},
        {"TID_ui": 2, "MapAreaInfoJson_c": "broken", "MonsterAreaJson_c": "none"},
        {"TID_ui": 3, "MonsterAreaJson_c": "a"}])");
    LoadMapAreas();
    // Stage 2 has a broken file and stage 3 names none, so neither gets an entry. Stage 1 gets the
    // areas of "x" and "y" in one list: 2 + 1 = 3.
    EXPECT_EQ(MapAreaDataDic.size(), 1);
    ASSERT_EQ(MapAreaDataDic[1].size(), 3);
    EXPECT_EQ(MapAreaDataDic[1][0].Radius, 1.5f);
    EXPECT_EQ(MapAreaDataDic[1][0].AreaType, -1) << "the area's row tells whether players may fight";
    // Monster areas are kept by area and not by stage. Area 7 stands twice in the file and stages
    // 1 and 3 both name that file, which makes 2 * 2 = 4; area 8 stands there once and gives 2.
    EXPECT_EQ(MonsterAreaDataDic[7].size(), 4);
    EXPECT_EQ(MonsterAreaDataDic[8].size(), 2);
}

}  // namespace
}  // namespace halvard
