/*
 * Builds a small tabbed screen out of a tab bar and a list, and checks that switching tabs swaps
 * the rows. The arguments given on opening hold one list of facts per tab. The bar reports the
 * number of a tab, which picks the argument at that position to refill the list. The test reads
 * the first tab right after opening, then taps the second.
 */
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

// Arguments: the facts of each tab.
class FactsPanel : public UIBasePanel {
public:
    using Facts = std::vector<UICommonNameValueItem::Data>;
    Ref<UIToggleTab> ToggleTab;
    Ref<UISimpleList> SimpleList;
    FIELDS(FactsPanel, ToggleTab, SimpleList)

    void Init() override { ToggleTab->Init(0, bind<&FactsPanel::ShowTab>(this)); }
    void LateInit() override {
        UIBasePanel::LateInit();
        ToggleTab->OnEventClickToggle(0);
    }

private:
    // Tab numbers index the arguments directly, so a screen with two tabs needs two lists. With
    // the test's arguments tab 1 refreshes the list to one row, Kills.
    void ShowTab(int32_t tab) {
        const auto facts = at(parameters, size_t(tab)).get<Facts>();
        auto rows = SimpleList->Refresh<UICommonNameValueItem>(facts.size());
        for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(facts[i]);
    }
};

SCREEN(FactsPanel, "Test/FactsPanel")
HINTS(FactsPanel, popup(600, {tabs("ToggleTab", {10000752, 10003759}),
                              list<UICommonNameValueItem>("SimpleList", 1, Pivot::TopLeft, 4)}))

namespace {

TEST_F(ScreenTest, EachTabShowsItsFacts) {
    using Facts = FactsPanel::Facts;
    auto panel = open<FactsPanel>({Facts{{"Strength", "12"}, {"Health", "80"}}, Facts{{"Kills", "3"}}});
    EXPECT_TRUE(shows(panel, "Health"));
    tap(panel->ToggleTab->ToggleDatas[1].Button);
    EXPECT_TRUE(shows(panel, "Kills"));
    EXPECT_FALSE(shows(panel, "Health"));
}

}  // namespace
}  // namespace halvard
