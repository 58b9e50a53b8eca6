#pragma once

// The boxes that screens are made of, in the theme's looks. Rows, columns and what can be said of every box
// are in engine/ui/UiBox.h; docs/screens.md shows how they go together.

#include "client/data/Locale.h"
#include "client/services/RedDots.h"
#include "client/widgets/layout/Theme.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard::hint {

// The text that a template gives a label: an id of the tables, or signs that are the same in all languages.
struct Caption {
    Caption() = default;
    Caption(uint32_t id) : id(id) {}
    Caption(const char* signs) : signs(signs) {}

    uint32_t id = 0;
    std::string_view signs, field;
};
Caption byCode(std::string_view field, Caption atFirst = {});  // a caption to which a field refers

// Texts. They take the width that is left, and shrink to it.
UiBox label(std::string_view name, Caption text = {});  // from the left
UiBox note(std::string_view name, Caption text = {});   // small and dim
UiBox heading(std::string_view name, Caption text = {});
UiBox title(std::string_view name, Caption text = {});      // of a page or popup
UiBox paragraph(std::string_view name, Caption text = {});  // a message of three lines(), centred
UiBox caption(Caption text);                                // a label that code does not know
UiBox title(uint32_t text);

// Pictures
UiBox picture(std::string_view name, float size = 64);  // a sprite that code sets
UiBox icon(std::string_view name, std::string_view sprite, float size = 32);
UiBox texture(std::string_view name);               // a Picture: loaded, or drawn by a camera
UiBox divider();                                    // a line across a column
UiBox highlight(std::string_view name);             // over a chosen row or slot; hidden at first
UiBox badge(std::string_view field);                // a red dot component, at the top right
UiBox badge(ERedDotPoints point, uint64_t id = 0);  // one that needs no code

// Buttons. A caption is the child "Label", a sign the child "Icon". With width(0) they fill their column.
UiBox button(std::string_view name, Caption text = {});
UiBox mainButton(std::string_view name, Caption text = {});
UiBox dangerButton(std::string_view name, Caption text = {});
UiBox smallButton(std::string_view name, Caption text = {});
UiBox iconButton(std::string_view name, std::string_view sprite);
UiBox roundButton(std::string_view name, std::string_view sprite, float size = 64);  // of the HUD
UiBox closeButton(std::string_view name);
// Objects whose mark code shows and hides.
UiBox checkBox(std::string_view name, Caption text = {}, std::string_view mark = "CheckSprite");
UiBox tabButton(std::string_view name, Caption text = {}, std::string_view mark = "Select");

// For fields of the classes Toggle, InputField and Bar.
UiBox toggle(std::string_view field, Caption text = {});
UiBox inputField(std::string_view field, Caption placeholder = {});
UiBox gauge(std::string_view field, Color color = theme::progress);
UiBox slider(std::string_view field);
// A gauge whose field is the sprite that code fills. It holds what lies over it.
UiBox filledSprite(std::string_view name, Color color, const UiBoxes& over = {});

// A UIToggleTab, whose tabs are named "Tab_0" and so on: side by side, or one below the other. They may have
// badges, by their indices.
UiBox tabs(std::string_view field, const std::vector<Caption>& texts, ERedDotPoints badges = {});
UiBox sideTabs(std::string_view field, const std::vector<Caption>& texts);
// One of them with more on it than a text: row("ToggleTab", {tab(0, {caption(text), badge(HUD_SKILL)}),
// ...})
UiBox tab(size_t index, const UiBoxes& face);
// A UIDynamicTab, which scrolls sideways once its tabs need more room.
UiBox scrollingTabs(std::string_view field);

// A UISimpleList with its first row. It has room for so many lines; a longer one lies in a scroll().
UiBox list(std::string_view field, const UiBox& firstRow, int columns = 1, Pivot side = Pivot::TopLeft,
           int lines = 1);
template <class Row>
UiBox list(std::string_view field, int columns = 1, Pivot side = Pivot::TopLeft, int lines = 1) {
    return list(field, part<Row>("Prefab"), columns, side, lines);
}
// In each row of a list over other things: it hides them between the rows too, and takes their touches.
UiBox rowGround();
// The view and the grid of a UIPaging. Rows without a width of their own are as wide as their cells.
UiBox paging(std::string_view view, std::string_view grid, const ClassInfo& row, int columns);
template <class Row>
UiBox paging(std::string_view view, std::string_view grid, int columns = 1) {
    return paging(view, grid, classInfo<Row>(), columns);
}

// Columns that set their content off: standing out, or sunk in.
UiBox card(const UiBoxes& content);
UiBox well(const UiBoxes& content);

// A full screen: a band with the title, a strip (of money) and the close button, and below it a column.
UiBox page(const UiBox& title, std::string_view close, const UiBoxes& body, const UiBoxes& strip = {});
// A column in a window: as high as its content, or of a size. The shade behind it may be a field.
UiBox popup(float width, const UiBoxes& content, std::string_view shade = "Background");
UiBox popup(Vec2 size, const UiBoxes& content, std::string_view shade = "Background");
UiBox window(const UiBoxes& content);  // without a shade: a panel beside the world or other screens
UiBox shade(std::string_view name);    // darkens all behind it and takes its touches
// The first and the last line of a window or page.
UiBox header(const UiBox& title, std::string_view close = {});
UiBox footer(const UiBoxes& buttons);
UiBox answer(std::string_view confirm);                            // "Confirm"
UiBox answers(std::string_view cancel, std::string_view confirm);  // "Cancel" and "Confirm"

// In an anchored() box at the top or bottom: its widgets are always as wide as the view.
UiBox acrossTheView(const UiBox& box);

// The list AddButtonLists as the keys "Button_0" to "Button_9", with ClearButton and AllButton.
UiBox numberPad();
UiBox counter();  // CurrentValueLabel between MinusButton and AddButton

}  // namespace halvard::hint
