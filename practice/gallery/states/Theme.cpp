// A page that shows the theme, and how its boxes go together.

#include "client/ui/items/UIItemIcon.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/widgets/UIPaging.h"
#include "client/ui/widgets/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery {

struct ThemeRow : Component {
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> NameLabel;
    Ref<SceneObject> TakeButton, SelectObject;
    FIELDS(ThemeRow, ItemIcon, NameLabel, TakeButton, SelectObject)
};

SCREEN(ThemeRow, "Gallery/ThemeRow")
HINTS(ThemeRow, row({part("ItemIcon").scaled(0.8f),
                     column({label("NameLabel"), note("DateLabel", "3 days left")}).centered(),
                     smallButton("TakeButton", "Take"), highlight("SelectObject")})
                    .pad(10, 6)
                    .gap(12)
                    .look(theme::raised))

struct ThemePage : UIBasePanel {
    Ref<UIToggleTab> ToggleTab;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    Ref<Bar> Progress, Volume;
    Ref<Sprite> HpSprite;
    Ref<InputField> Input;
    Ref<Toggle> Notices;
    Ref<SceneObject> CloseButton;
    FIELDS(ThemePage, ToggleTab, ScrollPanel, Grid, Progress, Volume, HpSprite, Input, Notices, CloseButton)

    void Init() override {
        onClick(CloseButton, bind<&ThemePage::Close>(this));
        ToggleTab->Init(0, [](int32_t) {});
        ToggleTab->SetNewSprite(1, true);
        UIPaging::CreatePaging(ScrollPanel, Grid, "ThemeRow", {.CreateObjCnt = 8, .MaxItemCnt = 30}, ShowRow);
        Progress->setValue(0.7f);
        Volume->setValue(0.4f);
        HpSprite->setFill(0.6f);
        Input->setValue("Ragna");
        Notices->setValue(true);
    }

    static void ShowRow(size_t index, const Ref<SceneObject>& object) {
        constexpr uint32_t firstItem = 901000001;
        ThemeRow& row = *object->get<ThemeRow>();
        row.ItemIcon->Init({.Tid = firstItem + uint32_t(index % 5), .Count = index + 1, .Tabletype = 2});
        row.NameLabel->setText("A gift of the guild");
        row.SelectObject->setActive(index == 1);
    }
};

static UiBox themeControls() {
    using namespace hint;
    return card({heading("Heading", "Controls"), divider(),
                 filledSprite("HpSprite", theme::health,
                              {caption("600 / 1,000").font(16).centered().outlined()}),
                 gauge("Progress"), row({caption("Volume").width(100), slider("Volume")}),
                 inputField("Input"), row({toggle("Notices", "Notices"), checkBox("Whispers", "Whispers")}),
                 well({paragraph("Story", "Rows and columns share their room; no box knows where it lies.")})
                     .fill()
                     .centered(),
                 row({iconButton("Back", theme::leftArrow), iconButton("Next", theme::rightArrow), space(),
                      roundButton("Lock", theme::padlock), roundButton("Help", theme::help)})})
        .pad(20)
        .gap(12);
}

SCREEN(ThemePage, "Gallery/ThemePage")
HINTS(ThemePage,
      page(title("TitleLabel", "The theme"), "CloseButton",
           {tabs("ToggleTab", {"Gifts", "Letters", "Guild"}),
            row({well({paging<ThemeRow>("ScrollPanel", "Grid")}).fill(3), themeControls().fill(2)}).gap(12),
            row({note("CountLabel", "30 of 100"), dangerButton("Delete", "Delete"),
                 button("Read", "Read all"), mainButton("Take", "Take all")})}))

}  // namespace halvard::gallery
