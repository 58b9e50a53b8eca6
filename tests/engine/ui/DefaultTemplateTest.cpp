/*
 * Builds screens out of component classes alone and checks the resulting objects, their places and
 * how they react. FIELDS names what a class wants filled, HINTS describes boxes, and SCREEN gives
 * the path under which templateOf finds the template. A box fills the field of its own name, or
 * the one given with as. The classes come first, since the tests clone their templates and then
 * compare trees, measure bounds, click and scroll. Faults in hints are logged, and a template is
 * still built.
 */
#include "engine/ui/DefaultTemplate.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Tween.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {

// What a client brings: a base for its screens, a list with rows, a row and a screen that uses them.
struct TestPanel : Component {
    bool Popup = false;
    int ZThickness = 10;
    // A derived panel lists just its own fields in its FIELDS; hints can still set these, as
    // DeletePanel does with Popup.
    FIELDS(TestPanel, Popup, ZThickness)
};
COMPONENT(TestPanel)
HINTS(TestPanel, screen())

struct SimpleList : Component {
    // Both are filled by boxes which the using screen puts inside its "Rewards" part, not by hints
    // of this class.
    Ref<Grid> RowGrid;
    Ref<SceneObject> Prefab;
    FIELDS(SimpleList, RowGrid, Prefab)
};
COMPONENT(SimpleList)

struct DeletePanel;

struct ItemIcon : Component {
    Ref<Sprite> IconSprite;
    Ref<Label> CntLabel;
    // Refers back to the panel that contains the icon. Building it would never end, so it stays
    // empty.
    Ref<DeletePanel> owner;
    FIELDS(ItemIcon, IconSprite, CntLabel, owner)
};

// A plain struct, not a component: one element is made for each box that names the list, and its
// fields are looked for among the boxes inside.
struct Tab {
    Ref<SceneObject> Button, Select;
    std::vector<Ref<Label>> Texts;
    FIELDS(Tab, Button, Select, Texts)
};

struct DeletePanel : TestPanel {
    Ref<ItemIcon> Item;
    Ref<Label> CurrentValueLabel;
    Ref<SceneObject> DeleteButton;
    std::vector<Ref<SceneObject>> AddButtonLists;
    std::vector<Tab> Tabs;
    Ref<SimpleList> Rewards;
    Ref<ScrollView> Mails;
    Ref<Panel> MailPanel;
    Ref<InputField> Count;
    Ref<SceneObject> CheckSprite;
    Ref<Tween> Opening;
    // No box has this name, so the default stays.
    int speed = 3;
    FIELDS(DeletePanel, Item, CurrentValueLabel, DeleteButton, AddButtonLists, Tabs, Rewards, Mails,
           MailPanel, Count, CheckSprite, Opening, speed)
};
struct MisspeltPanel : TestPanel {
    // The hints spell the box differently on purpose, to provoke the errors tested below.
    Ref<SceneObject> WriteButton;
    FIELDS(MisspeltPanel, WriteButton)
};
struct ShapedPanel : TestPanel {};

// A width or height of 0 leaves that side to the surrounding box. In the grid of ShapedPanel, "A"
// has width 0 and gets the cell's 195, while "B" keeps its 20.
static UiBox block(std::string_view name, float width = 0, float height = 0) {
    return hint::stack(name).size(width, height);
}
static UiBox text(std::string_view name) {
    return hint::stack(name).with<Label>();
}
// Boxes in the row stand side by side; those in holding are added to the same object. times
// replaces {0} by a number that starts at 0, giving Text0 and Text1. Both go into the list Texts,
// and each call of tab adds one element to Tabs.
static UiBox tab(std::string_view name) {
    using namespace hint;
    return row(name, {block("Button", 40, 40), block("Select", 10, 10).with<Sprite>()})
        .holding(times(2, text("Text{0}").as("Texts")))
        .as("Tabs");
}

// The hints from here on describe the screens under test. In DeletePanel the buttons count from 1
// because times gets that as its last argument, and "Opening" names the tween on the delete
// button, not a further box. MisspeltPanel has two wrong names and a row that is too wide.
// ShapedPanel has sizes chosen for working out by hand: 440 by 300 with a pad of 20 leaves 400 by
// 260.
SCREEN(ItemIcon, "Common/ItemIcon")
HINTS(ItemIcon, row({block("IconSprite", 64, 64), text("CntLabel")}))
SCREEN(DeletePanel, "Popup/Common/UIDeletePanel")
HINTS(DeletePanel, depth(40), set(&DeletePanel::Popup, true),
      column({part("Item").holding({block("Grade", 8, 8).at(Pivot::TopLeft)}).size(200, 64),
              row("Top", {text("CurrentValueLabel"), text("TitleLabel")}),
              block("DeleteButton", 100, 40).with<TweenAlpha>().as("Opening"),
              row(times(3, block("Button_{0}", 40, 40).as("AddButtonLists"), 1)),
              row({tab("Sell"), tab("Keep")}),
              part("Rewards").holding({cells("RowGrid", part<ItemIcon>("Prefab"), 2)}),
              scroll("Mails", {cells("Grid", part<ItemIcon>("ItemIcon"))}).as("MailPanel").height(150),
              part("Count"), block("CheckSprite", 20, 20).with<Sprite>()}))
SCREEN(MisspeltPanel, "MisspeltPanel")
HINTS(MisspeltPanel, row({block("WriteButon", 700, 40), block("Other", 700, 40).as("Nothing")}))
SCREEN(ShapedPanel, "ShapedPanel")
HINTS(ShapedPanel,
      column({row({block("Fixed", 100, 40), block("One").fill(), block("Two").fill(2)}).gap(0),
              row({block("Icon", 40, 40), column({text("Name").left()}), block("End", 60, 20)}).gap(10),
              grid(2, {block("A", 0, 30), block("B", 20, 30), block("C")}).gap(10), space(),
              row("Bar", times(3, block("Key{0}", 40, 20))).with<Grid>().right().gap(10),
              block("Corner", 10, 10).at(Pivot::TopRight, 5)})
          .size(440, 300)
          .pad(20)
          .gap(10),
      anchored("Edge", Pivot::BottomLeft, {block("Stick", 100, 100)}).pad(10))

namespace {

struct DefaultTemplates : UiTest {
    // The name is the last part of the screen's path in small letters, so each test that opens the
    // panel also shows that case does not matter.
    Ref<DeletePanel> open() { return clone(templateOf("uideletepanel"), screens)->get<DeletePanel>(); }
};

TEST_F(DefaultTemplates, ScreenHasAllThatItsFieldsAndHintsSay) {
    auto panel = open();
    // Rows and columns without a name leave no object behind: the three buttons are direct
    // children of the screen. Boxes from holding follow the part's own, as Grade does after
    // CntLabel.
    EXPECT_EQ(dump(*panel->object()), R"(UIDeletePanel
  Item
    IconSprite
    CntLabel ""
    Grade
  Top
    CurrentValueLabel ""
    TitleLabel ""
  DeleteButton
  Button_1
  Button_2
  Button_3
  Sell
    Button
    Text0 ""
    Text1 ""
  Keep
    Button
    Text0 ""
    Text1 ""
  Rewards
    RowGrid
      Prefab
        IconSprite
        CntLabel ""
  Mails
    Grid
      ItemIcon
        IconSprite
        CntLabel ""
  Count
    label ""
)");
    EXPECT_EQ(panel->Tabs[1].Button, panel->object()->child("Keep/Button"));
    // The scroll view and its panel are two components of one object, reached through two fields.
    EXPECT_EQ(panel->MailPanel->object(), panel->Mails->object());
    EXPECT_EQ(panel->Rewards->Prefab->get<ItemIcon>()->CntLabel->object()->name(), "CntLabel");
    EXPECT_FALSE(panel->Item->owner);  // a class that is being built is left out
    EXPECT_TRUE(panel->Popup);
    EXPECT_EQ(panel->speed, 3);
    EXPECT_EQ(panel->object()->get<Panel>()->depth, 40);
    EXPECT_FLOAT_EQ(panel->DeleteButton->get<TweenAlpha>()->duration, 0.2f);
}

TEST_F(DefaultTemplates, BoxesShareTheirRoom) {
    auto panel = clone(templateOf("ShapedPanel"), screens);
    frames(2);  // the grid lays itself out, and the anchor finds the view
    const struct {
        const char* path;
        // Middles are measured from the panel's middle. In the first row "Fixed" takes 100 of 400,
        // and "One" and "Two" share the other 300 as 1 to 2. The grid's columns are (400 - 10) / 2
        // = 195 wide. "Bar" is pushed to the bottom by the space before it, and its keys end at
        // the right side, 50 apart. "Corner" ignores the pad and keeps its 5 from the outer edge.
        // "Edge" belongs to the view and not to the panel.
        Vec2 middle, size;
    } places[] = {{"Fixed", {-150, 110}, {100, 40}},  {"One", {-50, 110}, {100, 40}},
                  {"Two", {100, 110}, {200, 40}},     {"Name", {-10, 68}, {280, 24}},
                  {"End", {170, 60}, {60, 20}},       {"A", {-102.5f, 15}, {195, 30}},
                  {"B", {102.5f, 15}, {20, 30}},      {"C", {-102.5f, -25}, {195, 30}},
                  {"Bar/Key0", {80, -120}, {40, 20}}, {"Bar/Key2", {180, -120}, {40, 20}},
                  {"Corner", {210, 140}, {10, 10}},   {"Edge/Stick", {-580, -300}, {100, 100}}};
    for (const auto& place : places) {
        const Rect found = boundsOf(*panel->child(place.path), *panel);
        EXPECT_TRUE(found.center() == place.middle && found.size() == place.size)
            << place.path << " " << found.center().x << " " << found.center().y << " " << found.size().x;
    }
}

TEST_F(DefaultTemplates, FaultyHintsAreErrors) {
    expectLog("no box of MisspeltPanel is named \"WriteButton\"");
    expectLog("there is no free field \"Nothing\"");
    expectLog("MisspeltPanel: the row {WriteButon, Other} needs 184 more units");
    // The field is filled although no box fits, so code that uses the screen can go on.
    EXPECT_TRUE(templateOf("MisspeltPanel")->get<MisspeltPanel>()->WriteButton);
}

TEST_F(DefaultTemplates, NamesOfATemplate) {
    auto found = templateOf("DeletePanel");
    EXPECT_TRUE(found);
    // Class name and path lead to the same template, not to two equal ones.
    EXPECT_EQ(found, templateOf("Popup/Common/UIDeletePanel"));
    EXPECT_EQ(screenPath(classInfo<DeletePanel>()), "Popup/Common/UIDeletePanel");
    // It has hints but no SCREEN, so there is no template to find.
    EXPECT_FALSE(templateOf("TestPanel"));
}

TEST_F(DefaultTemplates, EverythingCanBeTouched) {
    auto panel = open();
    std::vector<Ref<SceneObject>> objects;
    panel->object()->eachInTree([&](SceneObject& object) {
        // Takes the visible ends of the tree. Grids are left out even when empty, as they just
        // arrange others.
        if (object.activeSelf() && !object.get<Grid>() && object.childCount() == 0)
            objects.push_back(&object);
    });
    Ref<SceneObject> clicked;
    // Handlers are set on the whole collection before the first click, so a box that covers
    // another would report itself instead. The object is captured as its own reference, because
    // the loop variable is gone when the handler runs.
    for (const auto& object : objects)
        onClick(
            object, [&, object] { clicked = object; }, 0);
    for (const auto& object : objects) {
        click(object);
        EXPECT_EQ(clicked, object) << object->path();
    }
}

TEST_F(DefaultTemplates, RowsAreCopiedAndListsScroll) {
    auto panel = open();
    auto grid = panel->Mails->object()->child("Grid");
    auto first = grid->child(0);
    // Five copies and the first make six rows, more than a view of 150 can show, so there is
    // something to scroll.
    for (int i = 0; i < 5; ++i) clone(first, grid);
    // The rows need their places before the view can go back to its start, and the start has to be
    // settled before its position is remembered.
    grid->get<Grid>()->reposition();
    panel->Mails->resetPosition();
    float before = grid->position().y;
    // Dragging upwards takes the content along, so the grid's y grows.
    drag(grid->child(1), {0, 40});
    EXPECT_GT(grid->position().y, before);
}

TEST_F(DefaultTemplates, MissingHintsShowInTheLog) {
    // The lookup gives nothing back and leaves a message with the class, the path asked for and
    // where it was looked for.
    EXPECT_FALSE(open()->object()->child("Bottom/CloseButton"));
    bool logged = false;
    // Goes through the whole log, since other messages may stand before or after this one.
    for (const std::string& text : loggedTexts())
        logged |= text ==
                  "DeletePanel looks for \"Bottom/CloseButton\" below UIRoot/UICamera/UIDeletePanel, "
                  "which its hints do not name";
    EXPECT_TRUE(logged);
}

}  // namespace
}  // namespace halvard
