/*
 * Checks where grids, tables and scroll views put their content, with expected places worked out
 * by hand. The layouts move the children of one box, whose places are read back as text; a scroll
 * view moves the box itself and shifts the panel's clip the other way. Grids and tables work on
 * reposition(), a grid also by itself when it starts. Scroll views are moved by amounts or by
 * simulated fingers on rows that carry a DragScroll.
 */
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

struct Layouts : UiTest {
    Ref<SceneObject> box = add("box");

    // Writes the places of the children as whole numbers, switched-off ones included, so that a
    // case also shows what was left alone.
    std::string places() {
        std::string text;
        for (int i = 0; i < box->childCount(); ++i) {
            Vec3 place = box->child(i)->localPosition();
            text += std::to_string(int(place.x)) + "," + std::to_string(int(place.y)) + " ";
        }
        return text;
    }
};

TEST_F(Layouts, GridPlacesActiveChildren) {
    auto grid = box->add<Grid>();
    grid->cellHeight = 50;
    for (int i = 0; i < 5; ++i) add("row", {}, box);
    box->child(1)->setActive(false);
    // A switched-off child takes up no cell and keeps its place, hence the 7,7 in each case.
    box->child(1)->setLocalPosition({7, 7, 0});
    box->child(4)->setLocalPosition({0, 0, 9});
    struct {
        int perLine;
        Arrangement arrangement;
        Pivot pivot;
        const char* places;
    } cases[] = {
        {0, Arrangement::Across, Pivot::TopLeft, "0,0 7,7 100,0 200,0 300,0 "},
        {3, Arrangement::Across, Pivot::TopLeft, "0,0 7,7 100,0 200,0 0,-50 "},
        {3, Arrangement::Down, Pivot::TopLeft, "0,0 7,7 0,-50 0,-100 100,0 "},
        {1, Arrangement::Across, Pivot::Bottom, "0,150 7,7 0,100 0,50 0,0 "},
        {0, Arrangement::Across, Pivot::Center, "-150,0 7,7 -50,0 50,0 150,0 "},
    };
    // With three in a line the active children 0, 2 and 3 fill the first one and child 4 starts
    // the next: at 0,-50 across, at 100,0 down. Zero means no limit. The pivot moves the whole
    // block: four cells across span 300 between their middles, so centred they start at -150.
    for (const auto& [perLine, arrangement, pivot, expected] : cases) {
        grid->maxPerLine = perLine;
        grid->arrangement = arrangement;
        grid->pivot = pivot;
        grid->reposition();
        EXPECT_EQ(places(), expected);
    }
    // Only x and y are laid out; z stays as it was.
    EXPECT_EQ(box->child(4)->localPosition().z, 9);
}

TEST_F(Layouts, EnabledGridLaysItselfOutAtItsStart) {
    int calls = 0;
    auto grid = box->add<Grid>();
    grid->onReposition = [&] { ++calls; };
    add("a", {}, box);
    add("b", {}, box);
    // The second frame shows that the layout happens once, not in each frame.
    frames(2);
    EXPECT_EQ(places(), "0,0 100,0 ");
    EXPECT_EQ(calls, 1);
}

TEST_F(Layouts, TableFollowsTheContent) {
    auto table = box->add<Table>();
    table->columns = 2;
    // Padding lies on both sides of a cell. The first column is as wide as its widest cell, 5 +
    // 100 + 5 = 110, so the cell of 40 in the second has its middle at 110 + 5 + 20 = 135. The
    // first row is 30 high, so the cell of 50 below it has its middle at -30 - 25 = -55.
    table->padding = {5, 0};
    int sizes[][2] = {{100, 20}, {40, 30}, {60, 50}, {20, 10}};
    for (auto [width, height] : sizes) addButton("cell", {}, box)->get<Sprite>()->setSize(width, height);
    table->reposition();
    EXPECT_EQ(places(), "55,-10 135,-15 35,-55 125,-35 ");
}

struct ScrollViews : Layouts {
    Ref<ScrollView> view = box->add<ScrollView>();
    Ref<Panel> panel = box->add<Panel>();

    // A view 100 high on rows that are 100 high.
    ScrollViews() {
        panel->clipping = true;
        panel->clipRegion = {0, 0, 200, 100};
    }
    // Rows go down from the middle of the box, so the first one fills the view exactly when the
    // box is at y = 0. The view has to be reset after the rows exist, as its way depends on them.
    void addRows(int count) {
        for (int i = 0; i < count; ++i) addButton("row", {0, -100 * i}, box)->add<DragScroll>();
        view->resetPosition();
    }
    float y() { return box->localPosition().y; }
};

TEST_F(ScrollViews, ResetAndDragAmount) {
    addRows(5);
    float start = y();
    EXPECT_EQ(start, 0);
    struct {
        float amount, y;
    } cases[] = {{1, 400}, {0.5f, 200}, {7, 400}, {0, 0}};
    // Five rows of 100 in a view of 100 leave a way of 400. An amount of 0.5 is 200 of it, and 7
    // counts as 1. The clip moves against the box, so the opening stays in place on the screen.
    // Sideways the rows fit, and the full amount for x moves nothing.
    for (auto [amount, expected] : cases) {
        view->setDragAmount(1, amount);
        EXPECT_EQ(y(), expected);
        EXPECT_EQ(panel->clipOffset, Vec2(0, -expected));
        EXPECT_EQ(box->localPosition().x, 0);
    }
    for (int i = 1; i < 5; ++i) box->child(i)->setActive(false);
    view->setDragAmount(0, 1);  // the content fits
    EXPECT_EQ(y(), 0);
    // A box scaled to nothing has no extent to divide by; the offset still has to come out as
    // zero.
    box->setLocalScale(Vec3(0));
    view->resetPosition();
    EXPECT_EQ(panel->clipOffset, Vec2(0));
}

TEST_F(ScrollViews, DragsFollowTheFingerAndReturnInside) {
    addRows(3);
    auto row = box->child(0);
    drag(row, {30, 50});
    EXPECT_EQ(y(), 50);
    // From 50 the drag leads to -30, above the start of the list, and the view brings it back to
    // 0. With three rows the other end is 200.
    drag(row, {0, -80}, 4);
    EXPECT_EQ(y(), 0);
    drag(row, {0, 700});
    EXPECT_EQ(y(), 200);
    drag(box->child(2), {0, 700});
    EXPECT_EQ(y(), 200);
    // With this set, the list stays where the finger leaves it, 200 + 150 = 350, instead of
    // returning to 200.
    view->extraBounds = {0, 10};
    drag(box->child(2), {0, 150});
    EXPECT_EQ(y(), 350);
}

TEST_F(ScrollViews, SwitchedOffPartsDoNotDrag) {
    addRows(3);
    auto row = box->child(0);
    row->get<DragScroll>()->setEnabled(false);
    drag(row, {0, 50});
    EXPECT_EQ(y(), 0);
    row->get<DragScroll>()->setEnabled(true);
    view->setEnabled(false);
    // moveTo also works on a view that is switched off, and nothing draws the box back from -30,
    // though that is outside its way.
    view->moveTo({0, -30});
    drag(row, {0, 50});
    EXPECT_EQ(y(), -30);
}

TEST_F(ScrollViews, ReleaseEndsTheDrag) {
    addRows(3);
    auto row = box->child(0);
    touchDown(1, {640, 360});
    touchMove(1, {640, 400});
    // After this the same finger moves another 100, which no longer counts: only the first 40
    // remain.
    row->get<DragScroll>()->release();
    touchMove(1, {640, 500});
    touchUp(1, {640, 500});
    EXPECT_EQ(y(), 40);
}

}  // namespace
}  // namespace halvard
