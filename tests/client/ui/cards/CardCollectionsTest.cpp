/*
 * Checks the collection tab of the card panel: paging, the search by text, the filters by grade
 * and completion, and the summary of stats. Each test opens the panel, switches to the tab and
 * lets a frame run before it looks for the widgets. The filters work together, so the expected
 * titles depend on what was chosen before.
 */
#include "client/data/tables/StatInfoLowData.h"
#include "client/ui/cards/CardGroup_Collection.h"
#include "client/ui/cards/CollectionItem.h"
#include "client/ui/collections/CollectionFilterBar.h"
#include "client/ui/collections/UIItemCollectionInfo.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/PageTurner.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/cards/CardTest.h"

namespace halvard {
namespace {

TEST_F(CardTest, CollectionsAreFoundByWhatTheyAreAndByTheirCards) {
    own({{39001, 1}, {39002, 2}, {39009, 1}});
    const auto panel = open<UIPolymorphPanel>();
    panel->ShowTab(CardPanel::eTab::Collection);
    frames(1);
    const auto group = panel->object()->inChildren<CardGroup_Collection>();
    const auto shown = [&] {
        std::string titles;
        for (const auto& row : group->CollectionItems->GetItemList<CollectionItem>())
            titles += row->TitleLabel->text() + "; ";
        return titles;
    };
    EXPECT_EQ(shown(), "First steps; Out of the frost; The barrow's watch; ");
    // Four taps lead from the first page to the fifth. The pages show three collections each, and
    // this last one holds a single one.
    for (int page = 2; page <= 5; ++page) tap(group->Pages->PageRightButton);
    EXPECT_EQ(shown(), "Lords of the vale; ");

    group->Filters->SearchFor("Grey wolf");  // leaves the page, which is beyond the last one now
    frames(1);
    EXPECT_EQ(shown(), "First steps; Beasts of the glade; The whole pack; ");
    // The grade narrows the search result further, and 0 lifts it again while the searched text
    // stays.
    group->ToggleGradeTab->OnEventClickToggle(4);
    EXPECT_EQ(shown(), "The whole pack; ");
    group->ToggleGradeTab->OnEventClickToggle(0);
    // The search for the wolf still applies, so this picks one of its three collections.
    group->Filters->CompleteToggleTab->OnEventClickToggle(2);
    EXPECT_EQ(shown(), "Beasts of the glade; ");
}

TEST_F(CardTest, TotalsOfCollectionsTellEveryStat) {
    constexpr uint32_t listed = 2, unlisted = 3;
    own({});
    // Stat 3 has no CollectionStatOrder. It must be listed all the same, which makes two lines and
    // not one.
    const TestRows stats(StatInfoLowData::CharacterStatInfoInfoList, R"([
        {"TID_ui": 1, "StatType_ui": 2, "CollectionStatOrder_ui": 1}, {"TID_ui": 2, "StatType_ui": 3}])");
    NetData::instance()->PolymorphCollectionStatusDic = {{listed, 4}, {unlisted, 5}};
    const auto panel = open<UIPolymorphPanel>();
    panel->ShowTab(CardPanel::eTab::Collection);
    frames(1);
    const auto totals = panel->object()->inChildren<UIItemCollectionInfo>();
    EXPECT_EQ(totals->ItemList->GetItemList<UICommonNameValueItem>().size(), 2u);
}

}  // namespace
}  // namespace halvard
