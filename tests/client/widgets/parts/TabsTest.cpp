/*
 * Exercises a tab bar with fixed buttons, a tab bar built from names, and a simple list, which
 * share one test page. The fixture opens that page and runs a frame before each test. The bars
 * report to the page, which appends the tab numbers to a string, and reading that string through
 * the fixture empties it. Most expectations therefore join what is marked on screen with what was
 * reported since the last reading.
 */
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct QuestItem : Component {
    Ref<Label> TitleLabel;
    FIELDS(QuestItem, TitleLabel)
};

struct QuestPage : UIBasePanel {
    Ref<UIToggleTab> ToggleTab;
    Ref<UIDynamicTab> SubTabs;
    Ref<UISimpleList> SimpleList;
    FIELDS(QuestPage, ToggleTab, SubTabs, SimpleList)

    std::string calls;
    void ShowTab(int32_t tab) { calls += std::to_string(tab) + " "; }
};
COMPONENT(QuestItem)
SCREEN(QuestPage, "Test/QuestPage")
HINTS(QuestPage, column({tabs("ToggleTab", {"Main", "Sub", "Daily"}), scrollingTabs("SubTabs"),
                         list<QuestItem>("SimpleList")}))

namespace {

struct Tabs : EngineTest {
    Ref<QuestPage> page;

    void SetUp() override {
        page = UIMgr::Open<QuestPage>();
        engine.frame(0.02f);
    }
    auto showTab() { return bind<&QuestPage::ShowTab>(page.get()); }
    // The tabs that were told of since the last time.
    std::string calls() { return std::exchange(page->calls, {}); }
    // Five frames pass first, so that a click does not land in the same frame as the choice or
    // click before it.
    void clickAfterLock(const Ref<SceneObject>& button) {
        frames(5);
        click(button);
    }
    // Gives the names of the tabs whose mark is active. A second name in the result would mean
    // that an old mark was left behind.
    std::string selected() const {
        std::string tabs;
        for (const auto& data : page->ToggleTab->ToggleDatas)
            if (data.Select->activeSelf()) tabs += data.Button->parent()->name() + " ";
        return tabs;
    }
    // Skips inactive items, because the list keeps those of an earlier, longer bar. A star stands
    // before the chosen tab.
    std::string shown() const {
        std::string tabs;
        for (const auto& tab : page->SubTabs->GetItemList())
            if (tab->object()->activeSelf())
                tabs += (tab->SelectObject->activeSelf() ? "*" : "") + tab->TabNameLabel->text() + " ";
        return tabs;
    }
};

TEST_F(Tabs, BarSelectsTheClickedTab) {
    UIToggleTab& bar = *page->ToggleTab;
    // The bar has tabs 0 to 2, so 3 and -1 must leave it without a mark and without a report.
    bar.Init(3, showTab());  // there is none
    bar.Init(-1, showTab());
    EXPECT_EQ(selected(), "");
    // Choosing the start tab marks it but reports nothing: the result has no number after Tab_1.
    bar.Init(1, showTab());
    EXPECT_EQ(selected() + calls(), "Tab_1 ");
    // The second round clicks the tab that is already chosen, which this bar reports again.
    for (int i = 0; i < 2; ++i) {
        clickAfterLock(bar.ToggleDatas[2].Button);
        EXPECT_EQ(selected() + calls(), "Tab_2 2 ");
    }
    // After this kind of start a click is still reported, but the mark stays where it was: tab 2
    // is told, Tab_0 remains marked.
    bar.Init_NoChangeInit(0, showTab());
    clickAfterLock(bar.ToggleDatas[2].Button);
    EXPECT_EQ(selected() + calls(), "Tab_0 2 ");
}

TEST_F(Tabs, ButtonsOfTheBarShowByNumber) {
    UIToggleTab& bar = *page->ToggleTab;
    auto buttons = [&] {
        std::string active;
        for (const auto& button : bar.GetButtonArr()) active += button->activeSelf() ? "1" : "0";
        return active;
    };
    // A plain number is a count and shows the first two buttons, whereas the list below names
    // positions and shows button 2 alone.
    bar.SetButtonActive(2);
    EXPECT_EQ(buttons(), "110");
    bar.SetButtonActive({2});
    EXPECT_EQ(buttons(), "001");
    // The log has to be announced before the calls. Four buttons are too many for a bar of three,
    // and number 3 is past its end, so the buttons must stay as they were.
    expectLog("[CustomMsg]  잘못된 크기값을 주었다");
    bar.SetButtonActive(4);
    bar.SetButtonDisable(3);
    bar.ActiveTab(3, true);
    EXPECT_EQ(buttons(), "001");
}

TEST_F(Tabs, BarIsBuiltFromAList) {
    UIDynamicTab& bar = *page->SubTabs;
    // Tabs given by name alone are numbered from 0. Unlike the fixed bar, this one reports its
    // start tab.
    bar.InitDefault({"a", "b", "c"}, showTab());
    EXPECT_EQ(shown() + calls(), "*a b c 0 ");
    clickAfterLock(bar.GetItemList()[1]->ClickObject);
    // Clicking the chosen tab again adds no report here, hence a single 1 after two clicks.
    clickAfterLock(bar.GetItemList()[1]->ClickObject);
    EXPECT_EQ(shown() + calls(), "a *b c 1 ");

    // With explicit numbers the reports carry 10 or 20 instead of positions. The third item of the
    // earlier bar has to disappear.
    bar.Init({{10, "x"}, {20, "y"}}, showTab(), 20);
    EXPECT_EQ(shown() + calls(), "x *y 20 ");
    // Enabling tab 20 reports it although it is chosen already, while the call after it moves the
    // mark to 10 silently.
    bar.OnEventEnable(20);
    bar.UIActiveTab(10);
    EXPECT_EQ(shown() + calls(), "*x y 20 ");
    auto badge = [&](int tab) {
        return bar.GetItemList()[size_t(tab)]->RedDotPaging->RedDotSprite->object();
    };
    // Red dots are set by tab number, but the badge helper takes a position: 20 stands at position
    // 1. Number 2 belonged to the item that is now hidden, which must not light up.
    bar.SimpleSetRedDot(20, true);
    bar.SimpleSetRedDot(2, true);  // of the hidden third one
    EXPECT_TRUE(badge(1)->activeSelf());
    EXPECT_FALSE(badge(2)->activeSelf());

    // Two numbers with one name do not match, so the bar shows no tabs and reports nothing.
    bar.Init({1, 2}, {"one"}, showTab());
    EXPECT_EQ(shown() + calls(), "");
}

TEST_F(Tabs, LongBarScrollsFromTheChosenTab) {
    UIDynamicTab& bar = *page->SubTabs;
    // Starts at the last of nine tabs. Tab 7 can be clicked at once, and tab 0 after a drag to the
    // right, which must not count as a choice itself.
    bar.InitDefault({"a", "b", "c", "d", "e", "f", "g", "h", "i"}, showTab(), 8);
    const auto button = [&](size_t tab) { return bar.GetItemList()[tab]->ClickObject; };
    clickAfterLock(button(7));
    drag(button(7), {2000, 0});
    clickAfterLock(button(0));
    EXPECT_EQ(calls(), "8 7 0 ");
}

TEST_F(Tabs, LineBehindATabLeadsToTheNext) {
    UIDynamicTab& bar = *page->SubTabs;
    // Going from one name to three checks that the first tab, whose line was hidden as the last
    // one, gets it back.
    for (std::vector<std::string> names : {std::vector<std::string>{"a"}, {"a", "b", "c"}}) {
        bar.InitDefault(names, showTab());
        for (size_t i = 0; i < names.size(); ++i)
            EXPECT_EQ(bar.GetItemList()[i]->object()->child("TitleLineSprite")->activeSelf(),
                      i + 1 < names.size());
    }
}

TEST_F(Tabs, ShortListShowsAsManyRowsAsAskedFor) {
    UISimpleList& list = *page->SimpleList;
    // The counts grow, shrink, reach zero and grow again, so rows are both created and reused.
    for (size_t count : {3, 7, 0, 5}) {
        auto rows = list.Refresh<QuestItem>(count);
        EXPECT_EQ(rows.size(), count);
        for (size_t i = 0; i < count; ++i) {
            EXPECT_TRUE(rows[i]->object()->activeInHierarchy());
            // Rows run downwards, so each must lie lower than the one before. The first has none
            // before it and is compared with 1.
            EXPECT_LT(rows[i]->object()->localPosition().y,
                      i == 0 ? 1 : rows[i - 1]->object()->localPosition().y);
        }
    }
    list.DisableList();
    EXPECT_TRUE(list.GetItemList<QuestItem>().empty());
    // The list is empty for its users, but the seven objects from the largest refresh are kept.
    EXPECT_EQ(list.Grid->object()->childCount(), 7);
}

}  // namespace
}  // namespace halvard
