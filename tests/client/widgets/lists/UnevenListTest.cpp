/*
 * Shows entries of different heights in a view 100 high and checks where they lie and which row
 * object shows which entry. A test writes its entries as letters for show(), moves the view with
 * scroll() and compares the text from places(), which joins the indexes noted by the page's
 * callback with the rows' real bounds.
 */
#include "client/widgets/lists/UnevenList.h"

#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct StoryPage : UIBasePanel {
    Ref<halvard::ScrollView> ScrollView;
    FIELDS(StoryPage, ScrollView)

    std::map<SceneObject*, size_t> filled;  // the index that each row shows
    void Fill(size_t index, const Ref<SceneObject>& row) { filled[row.get()] = index; }
};
SCREEN(StoryPage, "Test/StoryPage")
HINTS(StoryPage, scroll("ScrollView", {stack("Line").look(theme::white).height(20)}).size(300, 100))

namespace {

// A letter is an entry, 20 high; a capital one is 50 high.
struct StoryList : EngineTest {
    // The page must be declared before the list, as members are initialised in this order and the
    // list is created from the page.
    Ref<StoryPage> page = UIMgr::Open<StoryPage>();
    Ref<UnevenList> list = UnevenList::Create(page->ScrollView, bind<&StoryPage::Fill>(page.get()));

    void show(std::string_view letters) {
        // An entry is identified by an address in this table. Being static, it gives a letter the
        // same address in each call, which lets the list recognise entries that have moved.
        static constexpr char ids[128]{};
        std::vector<UnevenList::Entry> entries;
        for (char letter : letters) entries.push_back({&ids[size_t(letter)], letter < 'a' ? 50.f : 20.f});
        list->Show(entries);
        frames(1);
    }
    // The distance of each shown entry from the top of the view.
    std::string places() {
        std::map<size_t, int> tops;
        const Rect view = page->ScrollView->object()->get<Panel>()->clipRect();
        for (const auto& [row, index] : page->filled)
            if (row->activeSelf())
                tops[index] = int(view.max.y - boundsOf(*row, *page->ScrollView->object()).max.y);
        std::string text;
        for (const auto& [index, top] : tops) text += std::to_string(index) + ":" + std::to_string(top) + " ";
        return text;
    }
    void scroll(float by) {
        page->ScrollView->moveTo(Vec2(page->ScrollView->object()->localPosition()) + Vec2(0, by));
        // Brings the view back within the content: a scroll of 1000 ends at 290 - 100 = 190.
        page->ScrollView->returnInside();
        frames(1);
    }
};

TEST_F(StoryList, EntriesLieBelowEachOther) {
    show("aBcDefGhij");
    EXPECT_EQ(places(), "0:0 1:20 2:70 3:90 ");
    scroll(80);
    EXPECT_EQ(places(), "2:-10 3:10 4:60 5:80 ");
    scroll(1000);
    EXPECT_EQ(places(), "6:-10 7:40 8:60 9:80 ");
    show("xaBcDefGhij");  // the view stays where it is
    // The offset is still 190. The new first entry pushes the others down by 20, so index 6 is now
    // f, with its top at 180.
    EXPECT_EQ(places(), "6:-10 7:10 8:60 9:80 ");
    show("ab");  // too short for what was shown
    EXPECT_EQ(places(), "0:0 1:20 ");
    show("");
    EXPECT_EQ(places(), "");
}

TEST_F(StoryList, RowsStayWithTheirEntries) {
    show("abcd");
    const auto before = page->filled;
    show("xabcd");
    // Each row object keeps its letter, whose index is one higher now. Only x needs a new row,
    // which makes five.
    for (const auto& [row, index] : before) EXPECT_EQ(page->filled[row], index + 1);
    EXPECT_EQ(page->filled.size(), 5);
}

}  // namespace
}  // namespace halvard
