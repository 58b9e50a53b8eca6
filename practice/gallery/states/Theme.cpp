// Screens that show the theme, and how its boxes go together.

#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery {

// One line of the gift list. The names in FIELDS are the ones the hints below give to their parts,
// so a part has to be renamed in both places. DateLabel has no field, and its text stays as the
// hints state it.
struct ThemeRow : Component {
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> NameLabel;
    Ref<SceneObject> TakeButton, SelectObject;
    FIELDS(ThemeRow, ItemIcon, NameLabel, TakeButton, SelectObject)

    void SetData(const UIItemIcon::Data& gift) {
        ItemIcon->Init(gift);
        NameLabel->setText("A gift from the guild");
        // Only the gift with a count of 2 is highlighted, which is the second one ThemePage makes.
        // The flag is set either way, so a row that is given another gift loses its highlight.
        SelectObject->setActive(gift.Count == 2);
    }
};

SCREEN(ThemeRow, "Gallery/ThemeRow")
HINTS(ThemeRow, row({part("ItemIcon").scaled(0.8f),
                     column({label("NameLabel"), note("DateLabel", "3 days left")}).centered(),
                     smallButton("TakeButton", "Claim"), highlight("SelectObject")})
                    .pad(10, 6)
                    .gap(12)
                    .look(theme::raised))

struct ThemePage : UIBasePanel {
    Ref<UIToggleTab> ToggleTab;
    Ref<ScrollView> ScrollPanel;
    // The type is written with its namespace because the member has the same name; inside the
    // struct, Grid alone would mean the member.
    Ref<halvard::Grid> Grid;
    Ref<Bar> Progress, Volume;
    Ref<Sprite> HpSprite;
    Ref<InputField> Input;
    Ref<Toggle> Notices;
    Ref<SceneObject> CloseButton;
    // These are the parts the code reaches for. Others in the hints, such as Back, Delete or
    // Whispers, are laid out without a field and have no handler here.
    FIELDS(ThemePage, ToggleTab, ScrollPanel, Grid, Progress, Volume, HpSprite, Input, Notices, CloseButton)

    void Init() override {
        onClick(CloseButton, bind<&ThemePage::Close>(this));
        // The callback is empty, so turning the tabs leaves the list of gifts as it is.
        ToggleTab->Init(0, [](int32_t) {});
        ToggleTab->SetNewSprite(1, true);
        std::vector<UIItemIcon::Data> gifts;
        constexpr uint32_t firstItem = 901000001;
        // Makes 30 gifts that go round five item ids, with counts from 1 to 30. For i = 7 the id
        // is 901000001 + 2 = 901000003 and the count is 8.
        for (uint32_t i = 0; i < 30; ++i)
            gifts.push_back({.Tid = firstItem + i % 5, .Count = i + 1, .Tabletype = 2});
        // The row type here has to be the one the hints name in paging<ThemeRow>. SetData is
        // handed over as the way to fill a row from its gift.
        UIPaging::Create<ThemeRow>(ScrollPanel, Grid)->Show(gifts, &ThemeRow::SetData);
        Progress->setValue(0.7f);
        Volume->setValue(0.4f);
        // Matches the caption laid over this bar in the hints: 600 of 1,000 is 0.6.
        HpSprite->setFill(0.6f);
        Input->setValue("Ragna");
        Notices->setValue(true);
    }
};

// The right half of ThemePage, kept apart so that the page's hints stay readable. HpSprite,
// Progress, Volume, Input and Notices must keep these names, since ThemePage::Init sets their
// values through fields of the same names.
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

// The fills weigh the list against the controls as 3 to 2. The "30 of 100" below is fixed text
// that fits the 30 gifts made in Init; it does not follow the list.
SCREEN(ThemePage, "Gallery/ThemePage")
HINTS(ThemePage,
      page(title("TitleLabel", "The theme"), "CloseButton",
           {tabs("ToggleTab", {"Gifts", "Letters", "Guild"}),
            row({well({paging<ThemeRow>("ScrollPanel", "Grid")}).fill(3), themeControls().fill(2)}).gap(12),
            row({note("CountLabel", "30 of 100"), dangerButton("Delete", "Delete"),
                 button("Read", "Read all"), mainButton("Claim", "Claim all")})}))

// What keeps to the edges of the view, as the parts of the HUD do.
struct ThemeEdges : UIBasePanel {};

// The status corner of ThemeEdges, which has no fields and no code of its own. Its bars and
// captions therefore stay as written here, and its HpSprite has nothing to do with the one in
// ThemePage.
static UiBox themeStatus() {
    using namespace hint;
    return row({roundButton("ClassButton", theme::help, 72),
                column({filledSprite("HpSprite", theme::health,
                                     {caption("1,000").font(16).centered().outlined()}),
                        filledSprite("MpSprite", theme::mana)})
                    .gap(4)
                    .centered()})
        .width(340);
}

// Each anchored group holds to its own edge or corner and brings its own padding. times() repeats
// a part with {0} in its name standing for the number, so the 16 slots in a grid of 4 columns make
// 4 rows.
SCREEN(ThemeEdges, "Gallery/ThemeEdges")
HINTS(ThemeEdges, stack("Ground").look(theme::white).tint(rgb(96, 128, 84)).cover(),
      anchored("Anchor_TL", Pivot::TopLeft,
               {themeStatus(), row(times(4, icon("Buff_{0}", theme::slot, 36))).gap(4)})
          .pad(12),
      anchored("Anchor_R", Pivot::Right,
               {window({header(title("Title", "Bag"), "CloseButton"),
                        grid(4, times(16, icon("Slot_{0}", theme::slot, 72)))})})
          .pad(10),
      anchored("Anchor_B", Pivot::Bottom,
               {column({note("Chat", "Ragna: to the cave!")}).width(480).pad(12).look(theme::glass),
                acrossTheView(filledSprite("ExpSprite", theme::progress).height(10))}))

}  // namespace halvard::gallery
