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
    FIELDS(TestPanel, Popup, ZThickness)
};
COMPONENT(TestPanel)
HINTS(TestPanel, screen())

struct SimpleList : Component {
    Ref<Grid> RowGrid;
    Ref<SceneObject> Prefab;
    FIELDS(SimpleList, RowGrid, Prefab)
};
COMPONENT(SimpleList)
HINTS(SimpleList, in("RowGrid", {"Prefab"}))

struct DeletePanel;

struct ItemIcon : Component {
    Ref<Sprite> IconSprite;
    Ref<Label> CntLabel;
    Ref<DeletePanel> owner;
    FIELDS(ItemIcon, IconSprite, CntLabel, owner)
};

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
    int speed = 3;
    FIELDS(DeletePanel, Item, CurrentValueLabel, DeleteButton, AddButtonLists, Tabs, Rewards, Mails,
           MailPanel, Count, CheckSprite, Opening, speed)
};
struct PlacedPanel : TestPanel {
    Ref<Label> Text;
    Ref<SceneObject> OkButton;
    Ref<Bar> Progress;
    FIELDS(PlacedPanel, Text, OkButton, Progress)
};
SCREEN(PlacedPanel, "Popup/Common/PlacedPanel")
HINTS(PlacedPanel, popup(), put("OkButton", 30, -100, 80, 40), put("Progress", 0, 200, 300, 20))
SCREEN(ItemIcon, "Common/ItemIcon")
SCREEN(DeletePanel, "Popup/Common/UIDeletePanel")
HINTS(DeletePanel, popup(), depth(40), set(&DeletePanel::Popup, true),
      count("AddButtonLists", 3, "Button_{0}", 1), items("Tabs", {"Sell", "Keep"}),
      count("Tabs/Texts", 2, "Text{0}"), at("Mails", "MailPanel"), rows<ItemIcon>("Rewards", 2),
      rows<ItemIcon>("Mails"), in("Top", {"CurrentValueLabel"}), child<Label>("Top/TitleLabel"),
      child("Item/Grade_{0}", 2), child<TweenAlpha>("DeleteButton"))

namespace {

struct DefaultTemplates : UiTest {
    Ref<DeletePanel> open() { return clone(templateOf("uideletepanel"), screens)->get<DeletePanel>(); }
};

TEST_F(DefaultTemplates, ScreenHasAllThatItsFieldsAndHintsSay) {
    auto panel = open();
    EXPECT_EQ(dump(*panel->object()), R"(UIDeletePanel
  Item
    IconSprite
    CntLabel ""
    Grade_0
    Grade_1
  Top
    CurrentValueLabel ""
    TitleLabel ""
  DeleteButton
    Label ""
  Button_1
    Label ""
  Button_2
    Label ""
  Button_3
    Label ""
  Sell
    Button
      Label ""
    Text0 ""
    Text1 ""
  Keep
    Button
      Label ""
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
  Opening
  Background
  Window
)");
    EXPECT_EQ(panel->Tabs[1].Button, panel->object()->child("Keep/Button"));
    EXPECT_EQ(panel->MailPanel->object(), panel->Mails->object());
    EXPECT_EQ(panel->Rewards->Prefab->get<ItemIcon>()->CntLabel->object()->name(), "CntLabel");
    EXPECT_FALSE(panel->Item->owner);  // a class that is being built is left out
    EXPECT_TRUE(panel->Popup);
    EXPECT_EQ(panel->speed, 3);
    EXPECT_EQ(panel->object()->get<Panel>()->depth, 40);
    EXPECT_FLOAT_EQ(panel->DeleteButton->get<TweenAlpha>()->duration, 0.2f);
}

TEST_F(DefaultTemplates, OthersFlowBetweenWhatHasItsPlace) {
    auto panel = clone(templateOf("PlacedPanel"), screens)->get<PlacedPanel>();
    EXPECT_TRUE(panel->OkButton->localPosition() == Vec3(30, -100, 0));
    EXPECT_EQ(panel->OkButton->get<Widget>()->width(), 80);
    EXPECT_EQ(panel->Progress->filling->width(), 300);
    const float text = panel->Text->object()->localPosition().y;
    EXPECT_TRUE(text > -80 && text < 190) << text;
}

TEST_F(DefaultTemplates, NamesOfATemplate) {
    auto found = templateOf("DeletePanel");
    EXPECT_TRUE(found);
    EXPECT_EQ(found, templateOf("Popup/Common/UIDeletePanel"));
    EXPECT_EQ(screenPath(classInfo<DeletePanel>()), "Popup/Common/UIDeletePanel");
    EXPECT_FALSE(templateOf("TestPanel"));
}

TEST_F(DefaultTemplates, EverythingCanBeTouched) {
    auto panel = open();
    std::vector<Ref<SceneObject>> objects;
    panel->object()->eachInTree([&](SceneObject& object) {
        if (object.activeSelf() && !object.get<Grid>() && object.childCount() == 0)
            objects.push_back(&object);
    });
    Ref<SceneObject> clicked;
    for (const auto& object : objects)
        onClick(
            object, [&, object] { clicked = object; }, 0);
    for (const auto& object : objects) {
        if (object->name() == "Window") continue;
        click(object);
        EXPECT_EQ(clicked, object) << object->path();
    }
}

TEST_F(DefaultTemplates, RowsAreCopiedAndListsScroll) {
    auto panel = open();
    auto grid = panel->Mails->object()->child("Grid");
    auto first = grid->child(0);
    for (int i = 0; i < 5; ++i) clone(first, grid);
    grid->get<Grid>()->reposition();
    panel->Mails->resetPosition();
    float before = grid->position().y;
    drag(grid->child(1), {0, 40});
    EXPECT_GT(grid->position().y, before);
}

TEST_F(DefaultTemplates, MissingHintsShowInTheLog) {
    EXPECT_FALSE(open()->object()->child("Bottom/CloseButton"));
    bool logged = false;
    for (const std::string& text : loggedTexts())
        logged |= text ==
                  "DeletePanel looks for \"Bottom/CloseButton\" below UIRoot/UICamera/UIDeletePanel, "
                  "which its hints do not name";
    EXPECT_TRUE(logged);
}

}  // namespace
}  // namespace halvard
