/*
 * Drives a paged list by touches and frames on a small test page and reads the outcome from the
 * rows that stand in the view. A test makes its list with create() or UIPaging::Create, moves it
 * with scroll(), lets frames pass and compares the entries that seen() names. The page's callbacks
 * write the texts that seen() reads back, so both sides depend on the prefix "friend ".
 */
#include "client/widgets/lists/UIPaging.h"

#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct FriendItem : Component {
    Ref<Label> NameLabel;
    FIELDS(FriendItem, NameLabel)

    void Init(const std::string& name, const std::string& greeting) { NameLabel->setText(greeting + name); }
};
struct FriendPage : UIBasePanel {
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(FriendPage, ScrollPanel, Grid)

    int filled = 0;

    // Counts its calls in filled. Tests set that to zero before the step they measure, because
    // creating a list already fills rows.
    void ShowFriend(size_t index, const Ref<SceneObject>& row) {
        ++filled;
        row->get<FriendItem>()->NameLabel->setText("friend " + std::to_string(index));
    }
    void ShowNumber(FriendItem& item, int number) { item.Init(std::to_string(number), "friend "); }
};
SCREEN(FriendItem, "Test/FriendItem")
HINTS(FriendItem, row({label("NameLabel")}).size(200, 52))
SCREEN(FriendPage, "Test/FriendPage")
HINTS(FriendPage, paging<FriendItem>("ScrollPanel", "Grid").size(600, 180))

namespace {

// The view of the page is three cells high; a cell is 60 high.
struct Paging : EngineTest {
    Ref<FriendPage> page;

    void SetUp() override {
        page = UIMgr::Open<FriendPage>();
        engine.frame(0.02f);
    }
    // The rows are the objects that get reused, the friends are the entries, and perLine is how
    // many entries lie side by side.
    template <class List = UIPaging>
    Ref<List> create(size_t rows, size_t friends, size_t perLine = 1) {
        return List::CreatePaging(page->ScrollPanel, page->Grid, "FriendItem",
                                  {.CreateObjCnt = rows, .MaxItemCnt = friends, .CallBackCnt = perLine},
                                  bind<&FriendPage::ShowFriend>(page.get()));
    }
    // Those of which at least half is in the view, in the order of reading.
    std::vector<Ref<SceneObject>> seenRows() const {
        // The map sorts by one number made of both coordinates: y counts a thousandfold and is
        // negated, so higher lines come first and x decides within a line. Middles at (100, 60),
        // (300, 60) and (100, 0) give -59900, -59700 and 100. Two rows at the same place would
        // count as one.
        std::map<float, Ref<SceneObject>> rows;
        const Rect view = page->ScrollPanel->object()->get<Panel>()->clipRect();
        for (int i = 0; i < page->Grid->object()->childCount(); ++i) {
            auto row = page->Grid->object()->child(i);
            const Vec2 middle = boundsOf(*row, *page->ScrollPanel->object()).center();
            if (row->activeSelf() && view.contains(middle)) rows[middle.x - middle.y * 1000] = row;
        }
        std::vector<Ref<SceneObject>> list;
        for (const auto& [place, row] : rows) list.push_back(row);
        return list;
    }
    // Cuts the seven characters of "friend " from each label, so "friend 12" gives "12 ". A
    // shorter text would make substr throw.
    std::string seen() const {
        std::string names;
        for (const auto& row : seenRows()) names += row->get<FriendItem>()->NameLabel->text().substr(7) + " ";
        return names;
    }
    // Touches need screen coordinates, so the middle of the row goes from local to world and then
    // through the UI camera.
    static Vec2 placeOf(const Ref<SceneObject>& row) {
        return UIMgr::UICamera()->toScreen(row->pointToWorld({row->get<Widget>()->rect().center(), 0}));
    }
    // Moves the content up.
    void scroll(float by, int frames = 10) { drag(seenRows()[1], {0, by}, frames); }
};

// The page is closed but the frame is not over, so an answer that arrives now still reaches the
// list. Two entries must cause two calls, however many rows there are.
TEST_F(Paging, AnswerInTheFrameOfTheClosingFillsNoMoreThanThereIs) {
    const auto list = create(6, 20);
    page->Close();
    page->filled = 0;
    list->ResizeInPlace(2);
    EXPECT_EQ(page->filled, 2);
}

// The drags add up. After 40 and 60 the content is 100 up, past the middles of rows 0 and 1 at 30
// and 90, so 2 3 4 remain. The far drags end at the limits: 20 * 60 - 180 = 1020 shows 17 18 19,
// and a pull beyond the start springs back to 0.
TEST_F(Paging, RowsShowWhatTheViewHasReached) {
    create(6, 20);
    const struct {
        float by;
        std::string_view friends;
    } steps[] = {
        {0, "0 1 2 "},       {40, "1 2 3 "},     {60, "2 3 4 "},    {300, "7 8 9 "}, {-120, "5 6 7 "},
        {2000, "17 18 19 "}, {-60, "16 17 18 "}, {-2000, "0 1 2 "}, {-30, "0 1 2 "},
    };
    for (auto [by, friends] : steps) {
        scroll(by);
        frames(30);
        EXPECT_EQ(seen(), friends) << "after " << by;
    }
}

// A fast drag passes many lines at once; the list stands still while its rows follow.
TEST_F(Paging, OneLineMovesInAFrame) {
    // With two entries to a line, a drag of 300 in one frame passes 300 / 60 = 5 lines. The frames
    // after it may fill one line each, which is two calls, until entry 10 is at the top.
    create(10, 1000, 2);
    scroll(300, 1);
    for (int line = 1; line < 4; ++line) {
        page->filled = 0;
        engine.frame(0.02f);
        EXPECT_EQ(page->filled, 2);
    }
    frames(10);
    EXPECT_EQ(seen(), "10 11 12 13 14 15 ");
}

TEST_F(Paging, RowsLieInFullLines) {
    create(5, 9, 2);
    scroll(2000);
    frames(10);
    EXPECT_EQ(seen(), "4 5 6 7 8 ");
}

TEST_F(Paging, OtherEntriesShowFromTheStart) {
    auto list = create<UIPagingFBRI>(6, 20);
    scroll(300);
    frames(10);
    const struct {
        size_t friends;
        std::string_view atStart, afterDrag;
    } cases[] = {
        {3, "0 1 2 ", "0 1 2 "}, {4, "0 1 2 ", "1 2 3 "}, {2, "0 1 ", "0 1 "}, {20, "0 1 2 ", "1 2 3 "}};
    // Each case begins with the view moved by the one before, so atStart also checks the return to
    // the top. Four entries leave 4 * 60 - 180 = 60 to scroll, just enough for 1 2 3. Up to three
    // fit, and then scrolling is off.
    for (auto [friends, atStart, afterDrag] : cases) {
        list->ResizeMaxCnt(friends);
        EXPECT_EQ(seen(), atStart);
        EXPECT_EQ(page->ScrollPanel->enabled(), friends > 3);
        scroll(60);
        frames(10);
        EXPECT_EQ(seen(), afterDrag);
    }
    list->Reposition();
    EXPECT_EQ(seen(), "0 1 2 ");
    list->ResizeMaxCnt(0);
    EXPECT_EQ(seen(), "");
}

TEST_F(Paging, EntriesAreShownByAFunctionOfTheRowOrThePage) {
    const auto list = UIPaging::Create<FriendItem>(page->ScrollPanel, page->Grid);
    const std::vector<std::string> letters{"a", "b", "c", "d", "e", "f", "g"};
    // The member function runs on the row's own item and gets the entry first, then the extra
    // argument.
    list->Show(letters, &FriendItem::Init, "friend ");
    scroll(4000);
    frames(30);
    EXPECT_EQ(seen(), "e f g ");
    // Show() keeps the place. Seven letters end at 7 * 60 - 180 = 240, four lines down, and there
    // the numbers 5 6 7 stand. ShowFromStart() goes back to the top.
    list->Show(std::vector{1, 2, 3, 4, 5, 6, 7, 8}, bind<&FriendPage::ShowNumber>(page.get()));
    EXPECT_EQ(seen(), "5 6 7 ");
    list->ShowFromStart(letters, &FriendItem::Init, "friend ");
    EXPECT_EQ(seen(), "a b c ");
}

TEST_F(Paging, ImpatientTapsAreNotForTheRowThatComesAfter) {
    const auto list = create(6, 9);
    int taps = 0;
    // Each counted tap removes an entry, so the row under the finger comes to stand for another
    // one.
    onClick(seenRows()[0], [&] {
        ++taps;
        list->ResizeInPlace(list->entryCount() - 1);
    });
    const auto row = seenRows()[0];
    const Vec2 place = placeOf(row);
    // Four taps, six frames apart, hit the same place, and only the first counts. After a pause of
    // 30 frames the row takes taps again.
    for (int tap = 0; tap < 4; ++tap) {
        touchDown(0, place);
        touchUp(0, place);
        frames(6);
    }
    EXPECT_EQ(taps, 1);
    frames(30);
    click(row);
    EXPECT_EQ(taps, 2);
}

TEST_F(Paging, TapsAreNotForARecordThatHasTakenAnothersPlace) {
    using Friend = Rec<std::string>;
    const Friend ann = makeRec<std::string>("Ann"), bea = makeRec<std::string>("Bea"),
                 cas = makeRec<std::string>("Cas");
    const struct {
        std::vector<Friend> friends;
        bool takesTaps;
    } cases[] = {
        {{ann, bea}, true}, {{ann, bea, cas}, true}, {{bea, ann, cas}, false}, {{cas, bea, ann}, false}};
    const auto list = UIPaging::Create<FriendItem>(page->ScrollPanel, page->Grid);
    int taps = 0;
    // The handler is attached once, to the first row object, and stays there while the lists
    // change beneath it.
    onClick(list->GetAllObjects()[0], [&] { ++taps; });
    // What matters is whether the first record is still the one shown before. Adding cas at the
    // end leaves ann first, so the tap counts; putting bea or cas first makes the tap one frame
    // later void. The 30 frames at the end let that wait run out before the next case.
    for (const auto& [friends, takesTaps] : cases) {
        list->Show(friends, &FriendItem::Init, "friend ");
        frames(1);
        const Vec2 place = placeOf(list->GetAllObjects()[0]);
        touchDown(0, place);
        touchUp(0, place);
        frames(30);
        EXPECT_EQ(std::exchange(taps, 0), takesTaps) << seen();
    }
}

TEST_F(Paging, AShorterListShowsItsEntriesAtOnce) {
    auto list = create(10, 60, 2);
    const struct {
        size_t friends;
        std::string_view seen;
    } cases[] = {
        {60, "54 55 56 57 58 59 "}, {15, "10 11 12 13 14 "}, {3, "0 1 2 "}, {0, ""}, {9, "0 1 2 3 4 5 "}};
    scroll(4000);
    frames(30);
    // No frame passes between resizing and looking. Fifteen entries make 8 lines, so the end lies
    // at 8 * 60 - 180 = 300 and the view starts with entry 10. Growing from none to nine starts at
    // the top.
    for (auto [friends, seen] : cases) {
        list->ResizeInPlace(friends);
        EXPECT_EQ(this->seen(), seen);
    }
}

TEST_F(Paging, RowsAreFoundByTheirEntry) {
    auto list = create(6, 20);
    scroll(300);
    frames(10);
    // A row object is named after its entry. An entry that no row shows at the moment, such as 0
    // or 12, gives an empty reference.
    EXPECT_EQ(list->GetObject(7)->name(), "7");
    EXPECT_FALSE(list->GetObject(0));
    EXPECT_FALSE(list->GetObject(12));
    // Entry 5 is at the top after 300, yet the first item is 4, because a row is also kept above
    // the view.
    EXPECT_EQ(list->GetAllItemList<FriendItem>().front()->NameLabel->text(), "friend 4");
}

TEST_F(Paging, NewListTakesThePlaceOfTheOld) {
    auto old = create(6, 20);
    scroll(300);
    auto list = create(5, 20);
    // Creating a list on a grid that already has one destroys the old list and its rows at once,
    // so five children are left and not eleven.
    EXPECT_FALSE(old);
    EXPECT_EQ(page->Grid->object()->childCount(), 5);
    EXPECT_EQ(seen(), "0 1 2 ");
    scroll(2000);
    frames(20);
    EXPECT_EQ(seen(), "17 18 19 ");
}

TEST_F(Paging, LaidOutByItsGridTheListEndsWithItsRows) {
    auto list = create(6, 6);
    EXPECT_TRUE(list->isMovable());
    // Six lines of 60 overflow the view of 180. Three to a line make two lines, 120 high, which
    // fit, so there is nothing left to move.
    page->Grid->maxPerLine = 3;
    list->RefreshGrid();
    EXPECT_FALSE(list->isMovable());
}

}  // namespace
}  // namespace halvard
