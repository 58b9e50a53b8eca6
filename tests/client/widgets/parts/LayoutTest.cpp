/*
 * Checks components that place or size widgets: grids, stretching to the view or the screen,
 * wrapping, centring and a list that reuses its rows. Tests build their widgets with addWidget()
 * and addView(), run a layout by a call or by letting frames pass, and compare sizes and local
 * positions. Those positions are the places of the pivots, so the same layout gives other numbers
 * for another pivot.
 */
#include "client/spare/widgets/GridWidgets.h"
#include "client/spare/widgets/ScreenWidgets.h"
#include "client/spare/widgets/UIRecycleListWrapper.h"
#include "client/widgets/parts/UICenterOnClickAnchor.h"
#include "engine/ui/Scroll.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

struct LayoutWidgets : UiTest {
    Ref<SceneObject> list = add("list");

    Ref<Widget> addWidget(int width, int height, Pivot pivot = Pivot::Center,
                          Ref<SceneObject> parent = nullptr) {
        auto widget = add("widget", {}, parent ? parent : list)->add<Sprite>();
        widget->setSize(width, height);
        widget->setPivot(pivot);
        widget->object()->setLocalPosition({0, 0, 0});
        return widget;
    }
    static Vec2 place(const Ref<Widget>& widget) { return widget->object()->localPosition(); }
    // A view of 300 by 200 with something larger in it.
    Ref<ScrollView> addView(int width, int height) {
        // The large child is what gives the view something to scroll; the panel clips it to 300 by
        // 200.
        auto view = add("view")->add<ScrollView>();
        view->object()->add<Panel>()->clipping = true;
        addWidget(width, height, Pivot::Center, view->object());
        return view;
    }
};

TEST_F(LayoutWidgets, DynamicGridFollowsRealWidths) {
    Ref<Widget> widgets[] = {addWidget(100, 20), addWidget(80, 20), addWidget(50, 20)};
    widgets[1]->object()->setActive(false);
    list->add<UIDynamicGrid>()->offset = 10;
    list->get<UIDynamicGrid>()->Reposition();
    // The first widget is 100 wide and the gap is 10, so the next place is 110. The hidden widget
    // is put there too but takes no room, and the third gets the same place.
    EXPECT_EQ(place(widgets[1]).x, 110);
    EXPECT_EQ(place(widgets[2]).x, 110);
}

TEST_F(LayoutWidgets, CustomGridPacksToTheRight) {
    auto grid = list->add<UICustomGrid>();
    grid->cellWidth = 200;
    grid->pivot = Pivot::Right;
    Ref<Widget> widgets[] = {addWidget(100, 20), addWidget(60, 20), addWidget(100, 20)};
    grid->reposition();
    // The last widget lies at 0. The one before is moved left by half the width of its right
    // neighbour and 8 more, to -58. The first gets a whole cell on top: 200 + 60 / 2 + 8 = 238.
    EXPECT_EQ(place(widgets[0]).x, -200 - 30 - 8);
    EXPECT_EQ(place(widgets[1]).x, -50 - 8);
    EXPECT_EQ(place(widgets[2]).x, 0);
}

TEST_F(LayoutWidgets, SpriteGrowsWithTheLinesOfAGrid) {
    auto grid = list->add<Grid>();
    grid->maxPerLine = 4;
    auto background = addButton("background");
    background->get<Sprite>()->setSize(400, 150);
    // The background is hidden until its grid is set, so the component has it when it is first
    // shown.
    background->setActive(false);
    background->add<UIAnchorGrid>()->AnchorGrid = grid;
    background->setActive(true);
    for (int i = 0; i < 9; ++i) addWidget(50, 50);
    grid->reposition();
    // Nine widgets, four to a line, make three lines. The first is covered by the sprite's own 150
    // and the other two add 100 each. With no child shown, the height goes back to 150.
    EXPECT_EQ(background->get<Sprite>()->height(), 350);
    for (const auto& child : grid->children()) child->setActive(false);
    grid->reposition();
    EXPECT_EQ(background->get<Sprite>()->height(), 150);
}

TEST_F(LayoutWidgets, FoldedItemsTakeNoRoom) {
    const struct {
        int height;
        Pivot pivot;
        bool shown;
        float y;
    } items[] = {{50, Pivot::Top, true, 0},
                 {30, Pivot::Top, false, 0},
                 {20, Pivot::Bottom, true, -70},
                 {40, Pivot::Center, true, -90},
                 {10, Pivot::Top, true, -110}};
    std::vector<Ref<Widget>> widgets;
    for (const auto& item : items) {
        widgets.push_back(addWidget(100, item.height, item.pivot));
        widgets.back()->object()->add<FoldableItem>();
        widgets.back()->object()->setActive(item.shown);
    }
    list->add<FoldableGrid>();
    engine.frame(0.02f);
    // From the top, the first item covers 0 to -50 and the hidden one nothing. The third covers
    // -50 to -70 and is placed by its bottom, the fourth covers -70 to -110 and is placed by its
    // middle at -90, and the last starts at -110.
    for (size_t i = 0; i < widgets.size(); ++i) EXPECT_EQ(place(widgets[i]).y, items[i].y) << i;
}

TEST_F(LayoutWidgets, RowsReachAcrossTheView) {
    auto view = addView(10, 10);
    auto grid = add("grid", {-20, 0}, view->object())->add<UIStretchGrid>();
    auto row = addWidget(50, 50, Pivot::Center, grid->object());
    grid->reposition();
    EXPECT_EQ(row->width(), 300);
    // The grid lies 20 left of the middle of the view, so the row has to be 20 right of it to be
    // centred.
    EXPECT_EQ(place(row).x, 20);
    row->object()->add<StretchMargins>()->before = 30;
    view->object()->get<Panel>()->clipRegion.z = 400;
    frames(1);
    EXPECT_EQ(row->width(), 370);
    // The view is 400 wide now and 30 are kept free before the row, which leaves 370. The margin
    // moves the row's middle by half of it: 20 + 15 = 35. A frame is enough for this, without
    // another reposition().
    EXPECT_EQ(place(row).x, 35);

    auto shared = add("grid", {}, view->object())->add<UIStretchGrid>();
    shared->StretchAxis = Arrangement::Down;
    shared->maxPerLine = 2;
    Ref<Widget> halves[] = {addWidget(50, 50, Pivot::Top, shared->object()),
                            addWidget(50, 50, Pivot::Top, shared->object())};
    shared->reposition();
    // Two rows share the height of 200, so each gets 100. Their pivots are at the top, hence the
    // places 100 and 0.
    EXPECT_EQ(halves[1]->height(), 100);
    EXPECT_EQ(place(halves[0]).y, 100);
    EXPECT_EQ(place(halves[1]).y, 0);
}

TEST_F(LayoutWidgets, WideScreensStretchTheirWidgets) {
    auto widget = addWidget(1280, 100);
    widget->object()->add<UICostomStretch>();
    const struct {
        // At a height of 720 a screen of 2400 by 1080 is 2400 * 720 / 1080 = 1600 wide. A screen
        // narrower than 1280 by 720 leaves the width alone.
        int width, height, expected;
    } screens[] = {{2400, 1080, 1600}, {1280, 720, 1280}, {1024, 768, 1280}};
    for (auto [width, height, expected] : screens) {
        engine.screenWidth = width;
        engine.screenHeight = height;
        engine.frame(0.02f);
        EXPECT_EQ(widget->width(), expected) << width;
        // A copy of a stretched widget starts with the stretched width and must not be stretched
        // once more.
        EXPECT_EQ(clone(widget->object(), list)->get<Widget>()->width(), expected);
    }
}

TEST_F(LayoutWidgets, ViewsGrowWithTheScreen) {
    using enum UIResizeScrollPanel::ePivot;
    const struct {
        int width;
        UIResizeScrollPanel::ePivot pivot;
        Rect clip;
    } cases[] = {{1280, TopLeft, {{-150, -100}, {150, 100}}},
                 {2560, TopLeft, {{-150, -100}, {450, 100}}},
                 {2560, Center, {{-300, -100}, {300, 100}}},
                 {640, TopLeft, {{-150, -300}, {150, 100}}},
                 {640, Center, {{-150, -300}, {150, 100}}}};
    // Twice the width doubles the view: TopLeft keeps the left edge at -150, Center grows to both
    // sides. Half the width doubles the height instead, and there both pivots keep the top at 100
    // and move the bottom from -100 to -300. Each case needs a new panel, since resizing changes
    // it.
    for (const auto& [width, pivot, clip] : cases) {
        engine.screenWidth = width;
        auto panel = add("view")->add<Panel>();
        auto resizing = panel->object()->add<UIResizeScrollPanel>();
        resizing->ParentPanel = panel;
        resizing->Pivot = pivot;
        frames(2);
        EXPECT_EQ(panel->clipRect().min, clip.min) << width;
        EXPECT_EQ(panel->clipRect().max, clip.max) << width;
    }
}

TEST_F(LayoutWidgets, SnappedWidgetWrapsItsChildren) {
    auto wrap = list->add<UISnapWidget>();
    Ref<Widget> left = addWidget(40, 40), right = addWidget(40, 40);
    auto screenPlaces = [&] { return std::pair(left->object()->position(), right->object()->position()); };
    right->object()->setLocalPosition({100, 0, 0});
    const auto before = screenPlaces();
    wrap->Snap();
    // The children reach from -20 to 120, so the wrapper is 140 wide with its middle at 50. It
    // moves there, and the children are moved back by as much to stay where they were on the
    // screen.
    EXPECT_EQ(wrap->width(), 140);
    EXPECT_EQ(wrap->height(), 40);
    EXPECT_EQ(list->localPosition().x, 50);
    EXPECT_TRUE(nearlyEqual(screenPlaces().first, before.first));
    EXPECT_TRUE(nearlyEqual(screenPlaces().second, before.second));
    // A second call finds the wrapper already fitting and changes nothing.
    wrap->Snap();
    EXPECT_EQ(list->localPosition().x, 50);
}

TEST_F(LayoutWidgets, ViewMovesUntilAnObjectIsInItsMiddle) {
    const struct {
        Movement movement;
        Vec2 object, middle;  // where the object lies, and what then lies in the middle
    } cases[] = {{Movement::Unrestricted, {100, -50}, {100, -50}},
                 {Movement::Vertical, {100, -50}, {0, -50}},
                 {Movement::Unrestricted, {-390, 0}, {-250, 0}}};
    // The view moves by the opposite of the object's place, as far as the content allows. With 800
    // in a view of 300 that is (800 - 300) / 2 = 250 to each side, so an object at -390 stops at
    // -250. A vertical view ignores x.
    for (const auto& [movement, object, middle] : cases) {
        auto view = addView(800, 600);
        view->movement = movement;
        auto icon = add("icon", object, view->object())->add<UICenterOnClickAnchor>();
        icon->OnRefresh();
        // The call only starts the movement; the view has not jumped.
        EXPECT_EQ(Vec2(view->object()->localPosition()), Vec2(0));
        frames(100);
        EXPECT_TRUE(nearlyEqual(view->object()->localPosition(), -Vec3(middle, 0)));
    }
}

// Adds nothing of its own; the index that the test reads comes from the base.
struct TestRow : UIRecycleListItem {};
COMPONENT(TestRow)

// Each row is 100 long, in a view of 300 by 200.
TEST_F(LayoutWidgets, ListOfATemplateReusesItsRows) {
    for (Movement movement : {Movement::Vertical, Movement::Horizontal}) {
        auto view = add("view")->add<ScrollView>();
        view->movement = movement;
        view->object()->add<Panel>()->clipping = true;
        // This is the middle of the first row: half a row, 50, in from the left edge at -150 and
        // down from the top at 100.
        auto rows = add("rows", {-100, 50}, view->object());
        rows->setActive(false);
        auto recycling = rows->add<UIRecycleListWrapper>();
        recycling->basicItem = addWidget(100, 100, Pivot::Center, rows)->object();
        recycling->basicItem->add<TestRow>();
        recycling->isReverseIndex = movement == Movement::Horizontal;
        // The template and the direction are set while the rows are hidden, so they are known when
        // the list is first shown.
        rows->setActive(true);

        recycling->InitList(3, true);
        EXPECT_EQ(recycling->GetItems<TestRow>().size(), 3);
        // Three rows are 300 long. That is more than the height of 200 but just fits the width of
        // 300.
        EXPECT_EQ(recycling->isMovable(), movement == Movement::Vertical);
        recycling->InitList(100, true);
        view->setDragAmount(0.5f, 0.5f);
        frames(100);
        EXPECT_NEAR(recycling->GetDragAmount(), 0.5f, 0.001f);
        // Half way down 100 rows the vertical view starts at (10000 - 200) / 2 = 4900, which is
        // where row 49 begins.
        auto row = recycling->GetObject(49);
        ASSERT_TRUE(row);
        EXPECT_EQ(row->get<TestRow>()->index, 49);
        EXPECT_TRUE(
            view->object()->get<Panel>()->clipRect().contains(view->object()->pointToLocal(row->position())));

        recycling->InitList(10, false);  // shorter than where it stands
        frames(100);
        EXPECT_EQ(recycling->GetDragAmount(), 1);
        EXPECT_TRUE(recycling->GetObject(9)->activeSelf());
    }
}

}  // namespace
}  // namespace halvard
