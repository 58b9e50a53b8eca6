/*
 * Checks how sheets written as plain text rows are read from a folder, merged and loaded. The
 * first two tests write a pair of files and load what the reader makes of them, once for the
 * merged result and once for the messages about mistakes. The last compares the sample texts with
 * a packaged resource.
 */
#include "client/data/SheetSources.h"

#include <gmock/gmock.h>

#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/LocaleENLowData.h"
#include "engine/platform/Files.h"
#include "tests/client/SampleContent.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

// The names matter to the tests below: messages are expected to name a.rows or b.rows along with
// the line.
void loadFeatures(const std::string& first, const std::string& second) {
    const TemporaryFolder folder;
    writeFile(folder.path / "a.rows", first);
    writeFile(folder.path / "b.rows", second);
    for (const auto& [sheet, content] : readSheetSources(folder.path)) sheet->load(content);
}

// Row 7 takes ItemGrade=2 from its heading, while row 8 sets its own 3. Text 2 stands in both
// files with the same words, which is no conflict. In text 1 the "#" after the line break is part
// of the text, not a remark.
TEST(SheetSources, FeaturesAreMerged) {
    loadFeatures(
        "[Item_ItemInfo] ItemName Icon ItemGrade=2\n"
        "7 \"Red = good\" potion \\\n  CallFunctionID=1,2  # remark\n"
        "[texts]\n1  One\\ntwo \\\n    # three\n2 \" on\"\n",
        "# remark\n[Item_ItemInfo] ItemGrade=2\n8 ItemGrade=3\n[texts]\n2 \" on\"\n"
        "[Locale_Locale] Text\n2 Korean");
    const auto& items = ItemLowData::ItemInfoInfoList;
    ASSERT_EQ(items.size(), 2);
    EXPECT_EQ(GetLocale(items[0]->ItemName), "Red = good");
    EXPECT_EQ(items[0]->Icon, "potion");
    EXPECT_EQ(items[0]->CallFunctionID.ids(), (std::vector<uint32_t>{1, 2}));
    EXPECT_EQ(items[0]->ItemGrade, 2);
    EXPECT_EQ(items[1]->ItemGrade, 3);
    EXPECT_EQ(GetLocale(1), "One\ntwo # three");
    EXPECT_EQ(GetLocale(2), "Korean");
    // The Locale_Locale row hid text 2 until here; with TW the row from [texts] shows.
    LowDataMgr::LocaleLanguage = eLocaleLanguage::TW;
    EXPECT_EQ(GetLocale(2), " on");
}

TEST(SheetSources, MistakesAreToldWithTheirPlace) {
    const std::pair<const char*, const char*> cases[] = {
        {"[texts]\n1 Other", "b.rows:2: 1 differs from its row at .*a.rows:2"},
        {"[texts]\nOne", "b.rows:2: One is no number"},
        {"[Item]", "b.rows:1: there is no sheet Item"},
        {"1 One", "b.rows:1: a row stands before"},
        {"[Item_ItemInfo]\n1 Colour=2", "b.rows:2: Item_ItemInfo has no column Colour"},
        {"[Item_ItemInfo]\n1 2", "b.rows:2: the heading names no column for 2"},
        {"[Item_ItemInfo] Icon SellPriceItemCount\n1 SellPriceItemCount=5",
         "b.rows:2: there is no value for Icon"},
        {"[Item_ItemInfo]\n1 Icon=\"a", "b.rows:2: a quote is not closed"},
        {"[Shop_ShopInfo] StartDate\n1 2028-02-29 EndDate=\"\"\n2 0 EndDate=2027-13-45",
         "b.rows:3: 2027-13-45 is no date"},
        {"[Item_ItemInfo]\n1 ItemGrade=300", "ItemGrade_b: \"300\" does not fit"}};
    for (const auto& [text, told] : cases)
        EXPECT_THAT([source = text] { loadFeatures("[texts]\n1 One", source); },
                    testing::ThrowsMessage<SheetError>(testing::ContainsRegex(told)));
}

// Such as the game's name, which would change as soon as the tables are loaded.
TEST(SheetSources, TheSampleHidesNoPackagedText) {
    const auto packaged = readFile("content/resources/JsonData/ResourceLocaleEN_ResourceLocale.json");
    loadSampleTexts();
    // The comma ends the number, so that an id of 12 is not found in 123.
    for (const auto row : LocaleENLowData::LocaleInfoList)
        EXPECT_EQ(packaged.value().find("\"TID_ui\": " + std::to_string(row->TID) + ","), std::string::npos)
            << row->Text;
}

}  // namespace
}  // namespace halvard
