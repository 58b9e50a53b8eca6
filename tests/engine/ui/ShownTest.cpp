/*
 * Checks the list that shown() gathers from a root: which widgets are in it, in what order, with
 * what alpha and clip. The list runs from back to front, and touchedObject() agrees with it by
 * finding the frontmost object at a pixel. The fixture puts each panel on a button, so that a
 * panel has a widget of its own and turns up in the list by name. Conversions between screen and
 * units and the bounds of a hierarchy are checked as well.
 */
#include "engine/ui/StillGroup.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

struct ShownWidgets : UiTest {
    Ref<Panel> addPanel(std::string name, int depth, float z, Ref<SceneObject> parent = nullptr) {
        auto panel = addButton(std::move(name), {}, parent)->add<Panel>();
        panel->depth = depth;
        panel->object()->setLocalPosition({0, 0, z});
        return panel;
    }
    std::string names() {
        std::string text;
        for (const Shown& entry : shown(*root)) text += entry.widget->object()->name() + " ";
        return text;
    }
};

TEST_F(ShownWidgets, OrderOfPanelsAndWidgets) {
    auto high = addPanel("high", 1, 0);
    auto near = addPanel("near", 0, -20);
    auto far = addPanel("far", 0, 0);
    auto inner = addPanel("inner", -5, 0, far->object());
    addButton("a", {}, far->object())->get<Sprite>()->depth = 3;
    addButton("b", {}, far->object())->get<Sprite>()->depth = 3;
    addButton("c", {}, far->object())->get<Sprite>()->depth = -1;
    addButton("loose");
    // Widgets without a panel come first. Panels follow by depth, and at the same depth the one
    // with the smaller z is in front. A nested panel comes after the widgets of its parent,
    // whatever its depth: inner has -5 and still follows b. Within a panel depth decides, and
    // equal depths such as those of a and b keep the order in which they were made.
    EXPECT_EQ(names(), "loose c far a b inner near high ");
    EXPECT_EQ(touchedObject({640, 360}), high->object());
    high->object()->setActive(false);
    EXPECT_EQ(touchedObject({640, 360}), near->object());
}

TEST_F(ShownWidgets, AlphaIsInheritedAndNoneHides) {
    auto panel = addPanel("panel", 0, 0);
    auto box = addButton("box", {}, panel->object());
    auto child = addButton("child", {}, box);
    panel->setAlpha(0.5f);
    box->get<Sprite>()->setAlpha(0.5f);
    // The child multiplies what lies above it: 0.5 of the panel times 0.5 of the box.
    EXPECT_EQ(shown(*root).back().alpha, 0.25f);
    EXPECT_EQ(touchedObject({640, 360}), child);
    // At zero everything below drops out of drawing and touching, yet the objects stay active.
    panel->setAlpha(0);
    EXPECT_EQ(names(), "");
    EXPECT_FALSE(touchedObject({640, 360}));
    EXPECT_TRUE(child->activeInHierarchy());
}

TEST_F(ShownWidgets, AStillGroupIsGatheredAnewWhenItHasChanged) {
    auto plate = add("plate");
    auto group = plate->add<StillGroup>();
    addButton("name", {}, plate);
    EXPECT_EQ(names(), "name ");
    addButton("bar", {}, plate);
    // A still group has to be told when its children change. Switching off the whole plate, as
    // below, needs no such call.
    group->changed();
    EXPECT_EQ(names(), "name bar ");
    plate->setActive(false);
    EXPECT_EQ(names(), "");
}

TEST_F(ShownWidgets, ClipsMeetAndNothingOutsideIsTouched) {
    auto outer = addPanel("outer", 0, 0), inner = addPanel("inner", 0, 0, outer->object());
    outer->clipping = inner->clipping = true;
    outer->clipRegion = {0, 0, 100, 60};
    inner->clipRegion = {0, 0, 60, 100};
    // The offset moves the inner clip to x from -20 to 40. The outer one allows x from -50 to 50
    // and y from -30 to 30, so both together leave -20 to 40 and -30 to 30.
    inner->clipOffset = {10, 0};
    auto row = addButton("row", {}, inner->object());
    Rect clip = shown(*root).back().clip;
    EXPECT_EQ(clip.min, Vec2(-20, -30));
    EXPECT_EQ(clip.max, Vec2(40, 30));
    EXPECT_EQ(touchedObject({640 + 35, 360}), row);
    // 45 is outside the inner clip but inside the outer one, so the touch falls through the row to
    // the outer button. 40 upwards is outside both.
    EXPECT_EQ(touchedObject({640 + 45, 360}), outer->object());
    EXPECT_FALSE(touchedObject({640, 360 + 40}));
}

TEST_F(ShownWidgets, CameraOffShowsNothing) {
    addButton("a");
    root->camera()->setEnabled(false);
    EXPECT_EQ(names(), "");
    EXPECT_FALSE(touchedObject({640, 360}));
}

TEST_F(ShownWidgets, ScreenPositionsFollowTheWindow) {
    engine.screenWidth = 2160;
    engine.screenHeight = 1080;
    // The root takes up the new size in a frame; before that the anchor would still be at its old
    // place.
    engine.frame(0.02f);
    EXPECT_EQ(root->object()->child("TouchAnchor")->localPosition(), Vec3(720, 360, 0));
    auto node = add("node", {100, 0});
    // The height stays 720 units, so a unit is 1080 / 720 = 1.5 pixels. 300 pixels from the centre
    // are 200 units, and the node itself is at 100.
    EXPECT_NEAR(screenToLocal(*node, {1080 + 300, 540}).x, 100, 0.001);
    EXPECT_NEAR(root->camera()->toScreen(node->position()).x, 1080 + 150, 0.001);
}

TEST_F(ShownWidgets, BoundsLeaveOutWhatIsHiddenParkedOrEmpty) {
    auto box = add("box", {1000, 0});
    // With nothing in it the box has bounds of size zero.
    EXPECT_EQ(boundsOf(*box, *box).size(), Vec2(0));
    addButton("a", {50, 0}, box);
    addButton("hidden", {500, 0}, box)->setActive(false);
    addButton("parked", {}, box)->setLocalPosition({99999, 99999, 99999});
    addButton("empty", {500, 0}, box)->get<Sprite>()->setSize(0, 100);
    // The object asked about may be switched off itself; only hidden objects inside it are left
    // out.
    box->setActive(false);
    // Only a counts: its middle is at 50 and it is 100 wide and high, which gives 100, 50. Seen
    // from beside, the box is 100 further to the right.
    EXPECT_EQ(boundsOf(*box, *box).max, Vec2(100, 50));
    EXPECT_EQ(boundsOf(*box, *add("beside", {900, 0})).max, Vec2(200, 50));
    // The scale of the parent must not enter the result: dividing by zero would spoil it. Within
    // screens the edge is at 1000 + 100.
    screens->setLocalScale(Vec3(0));
    EXPECT_EQ(boundsOf(*box, *screens).max, Vec2(1100, 50));
}

}  // namespace
}  // namespace halvard
