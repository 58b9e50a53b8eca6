/*
 * Types into a search panel and checks the names it suggests and the ids it hands to its callback.
 * The fixture fills small tables, opens a page and has the callback write the ids into one string,
 * which the tests compare after tapping buttons. Names and things are separate rows joined by the
 * name's id, so one name can stand for several things. The last test asks the name index directly,
 * without the panel.
 */
#include "client/widgets/parts/UISearchPanel.h"

#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "engine/ui/Controls.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

struct SearchPage : UIBasePanel {
    Ref<UISearchPanel> Search;
    FIELDS(SearchPage, Search)
};
SCREEN(SearchPage, "Test/SearchPage")

namespace {

struct SearchPanel : ScreenTest {
    // Row 10000301 is the text the panel shows while no term is set. The others are names that the
    // tables below refer to.
    TestRows names{LocaleLowData::LocaleInfoList, R"([
        {"TID_ui": 10000301, "Text_c": "Search"}, {"TID_ui": 1, "Text_c": "Moon ring"},
        {"TID_ui": 2, "Text_c": "Sun ring"}, {"TID_ui": 3, "Text_c": "Moon amulet"},
        {"TID_ui": 4, "Text_c": "A ring's box"}])"};
    // Item 2 differs from its neighbours only by its LimitedUseType_ui, and the trade market
    // search leaves it out. So "Sun ring" is never suggested there, although it has a name.
    TestRows equipment{EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 1, "ItemName_ui": 1}, {"TID_ui": 2, "ItemName_ui": 2, "LimitedUseType_ui": 65},
        {"TID_ui": 3, "ItemName_ui": 3}])"};
    TestRows jewels{JewelLowData::JewelInfoInfoList, R"([{"TID_ui": 11, "JewelName_ui": 1}])"};
    TestRows items{ItemLowData::ItemInfoInfoList, R"([{"TID_ui": 21, "ItemName_ui": 4}])"};
    Ref<UISearchPanel> search;

    // The tables are members and thus filled before this body runs, so the names are there when
    // Init() is called.
    SearchPanel() {
        search = open<SearchPage>()->Search;
        search->Init(eSearchType::TradeMarket, [this](const SearchNames::Ids& ids) {
            // A search without a result still calls back and leaves just "found".
            called = "found";
            for (uint32_t id : ids) called += " " + std::to_string(id);
        });
    }

    std::string suggestions() const {
        std::string names;
        for (const auto& row : search->Suggestions->allInChildren<UISearchItem>())
            names += row->NameLabel->text() + ", ";
        return names;
    }
    void type(std::string_view text) {
        search->Detail_Input->setValue(text);
        frames(1);
    }
};

TEST_F(SearchPanel, SuggestsNamesAndFindsAllThatHaveThem) {
    tap(search->Normal_SearchButton);
    const struct {
        std::string_view typed, suggested, found;
    } cases[] = {{"ring", "Moon ring, A ring's box, ", "found 1 11 21"},
                 {" mOOn ", "Moon ring, Moon amulet, ", "found 1 11 3"},
                 {"  ", "", "found"},
                 {"[ff0000]Moon a[-]", "Moon amulet, ", "found"},
                 {"Sun", "", "found"},
                 {"", "", "found"}};
    for (const auto& test : cases) {
        type(test.typed);
        EXPECT_EQ(suggestions(), test.suggested) << test.typed;
        tap(search->Detail_SearchButton);
        EXPECT_EQ(called, test.found) << test.typed;
        // Searching closes the detailed view, so it is opened again for the next case.
        tap(search->Normal_SearchButton);
    }
}

TEST_F(SearchPanel, RemembersTheTermUntilItIsDeleted) {
    tap(search->Normal_SearchButton);
    frames(1);
    EXPECT_TRUE(
        nearlyEqual(search->Detail_SearchButton->position(), search->Normal_SearchButton->position()));
    type("amulet");
    tap(search->Suggestions->inChildren<UISearchItem>()->ClickObject);
    EXPECT_EQ(called, "found 3");
    EXPECT_EQ(search->Normal_SearchLabel->text(), "Moon amulet");

    tap(search->Normal_SearchButton);
    // Opening the search again brings back the chosen term and its suggestions.
    EXPECT_EQ(suggestions(), "Moon amulet, ");
    tap(search->Detail_CancelButton);
    tap(search->Normal_DeleteButton);
    // Deleting the term calls back with no ids, which lets the page drop its filter.
    EXPECT_EQ(called, "found");
    EXPECT_EQ(search->Normal_SearchLabel->text(), "Search");
    tap(search->Normal_SearchButton);
    EXPECT_EQ(search->Detail_Input->value(), "");

    // A mark that the callback would overwrite, so that no call at all can be told from a call
    // without ids. A name that is not offered makes no call.
    called = "nobody";
    search->GetShotCut("Sun ring");
    EXPECT_EQ(called, "nobody");
    search->GetShotCut("Moon ring");
    EXPECT_EQ(called, "found 1 11");
}

TEST_F(SearchPanel, CollectionsAreFoundByWhatTheyNeed) {
    TestRows collections(ItemCollectionLowData::ItemCollectionInfoList, R"([
        {"TID_ui": 51, "CollectionConditionID_j": [61, 62]}, {"TID_ui": 52, "CollectionConditionID_j": [62]},
        {"TID_ui": 53, "CollectionConditionID_j": [63, 64]}])");
    TestRows conditions(ItemCollectionLowData::ItemCollectionConditionInfoList, R"([
        {"TID_ui": 61, "TableType_b": 1, "ConditionItemID_ui": 1, "SubstitutionConditionID_j": [62, 99]},
        {"TID_ui": 62, "TableType_b": 2, "ConditionItemID_ui": 21},
        {"TID_ui": 63, "TableType_b": 3, "ConditionItemID_ui": 31},
        {"TID_ui": 64, "TableType_b": 4, "ConditionItemID_ui": 11}])");
    TestRows runes(SoulLowData::SoulInfoInfoList, R"([{"TID_ui": 31, "Name_ui": 2}])");
    // Built last, after all the tables it reads have been filled.
    const SearchNames names(eSearchType::ItemCollection);
    // The box is item 21, which condition 62 asks for. Collection 51 reaches it twice, directly
    // and as a substitute in condition 61, but is listed once. The substitute 99 has no row and is
    // passed over.
    EXPECT_EQ(names.idsOf("box"), (SearchNames::Ids{51, 52}));
    // Condition 61 leads from equipment 1 to collection 51, and condition 64 from jewel 11 to
    // collection 53.
    EXPECT_EQ(names.idsOf("Moon"), (SearchNames::Ids{51, 53})) << "a piece and a jewel";
    EXPECT_EQ(names.idsOf("Sun"), (SearchNames::Ids{53})) << "a rune";
    EXPECT_EQ(names.containing("ring").front()->name, "A ring's box");  // the substitute comes first
}

}  // namespace
}  // namespace halvard
