// Pages, windows, and the tabs and lists in them.

#include "client/widgets/layout/Hints.h"

#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/BoxLayout.h"

namespace halvard::hint {
namespace {

UiBoxes tabsSaying(const std::vector<Caption>& texts, ERedDotPoints badges = {}) {
    UiBoxes tabs;
    for (const Caption& text : texts) {
        // Hidden at first, and apart from the red dot badge that may be added below.
        const UiBox dot = icon("NewSprite", theme::badge, 18).at(Pivot::TopRight, -3).hidden();
        UiBox tab = tabButton("Button", text).holding({unseen("SelectGroup"), dot});
        // The tab is not in the list yet, so size() is its own index: the first gets badge id 0
        // and the name "Tab_0", the second 1 and "Tab_1".
        if (badges != ERedDotPoints::NONE) tab = tab.holding({badge(badges, tabs.size())});
        tabs.push_back(stack("Tab_" + std::to_string(tabs.size()), {tab}).as("ToggleDatas"));
    }
    return tabs;
}

}  // namespace

UiBox tabs(std::string_view field, const std::vector<Caption>& texts, ERedDotPoints badges) {
    return row(field, tabsSaying(texts, badges)).gap(4);
}
UiBox sideTabs(std::string_view field, const std::vector<Caption>& texts) {
    return column(field, tabsSaying(texts)).gap(4);
}

UiBox tab(size_t index, const UiBoxes& face) {
    // Has the child names of the tabs from tabsSaying(), so that code which looks for "Button",
    // "Select", "SelectGroup" or "NewSprite" finds them in both kinds. The last is an empty object
    // here, since the face brings its own badge if it wants one.
    const UiBox button = stack("Button", {stack("Select").look(theme::chosenTab).over().hidden()})
                             .holding(face)
                             .holding({unseen("SelectGroup"), unseen("NewSprite")});
    return stack("Tab_" + std::to_string(index), {button.pad(4, 2).look(theme::tabFace).touchable()})
        .as("ToggleDatas")
        .fill();
}

UiBox scrollingTabs(std::string_view field) {
    // Badges stick out of their tab by 3, and the view would cut them off there. The padding of 4
    // above and below is added to the height as well, so the tabs keep their full size.
    constexpr float roomForBadges = 4;
    return scroll(std::string(field) + "View", {column({part(field)}).pad(0, roomForBadges)})
        .sideways()
        .height(theme::tabSize.y + 2 * roomForBadges);
}

UiBox list(std::string_view field, const UiBox& firstRow, int columns, Pivot side, int lines) {
    // The row is renamed whatever it was called before, so the list always has its first row under
    // "Prefab".
    const UiBox first = firstRow.named("Prefab");
    return stack(field, {cells("Grid", first, columns).align(side).lines(lines)}).align(Pivot::Top);
}

UiBox rowGround() {
    // With a gap of 8 each ground would reach 6 beyond its row, so two neighbours overlap by 4.
    constexpr float reach = theme::gap / 2 + 2;  // into that of the next row, or a seam might show
    // The ground reaches into the neighbouring rows, so it has to lie at a lower depth than their
    // content, or it would cover part of it.
    const auto behindRows = [](SceneObject& object) { object.get<Widget>()->depth = -1; };
    return blank().look(theme::white).tint(rgb(10, 13, 22)).over(-reach).touchable().made(behindRows);
}

UiBox paging(std::string_view view, std::string_view grid, const ClassInfo& row, int columns) {
    return scroll(view, {cells(grid, part("FittedRow", row), columns).placed(UIPaging::SetRowAside)});
}

UiBox card(const UiBoxes& content) {
    return column(content).pad(12).look(theme::raised);
}
UiBox well(const UiBoxes& content) {
    return column(content).pad(10).look(theme::sunken);
}

UiBox page(const UiBox& title, std::string_view close, const UiBoxes& body, const UiBoxes& strip) {
    // The band and the top row are separate boxes that share this height. The band is as wide as
    // the widest view, so it fills the top edge to edge, while the title and buttons stay within
    // the column.
    constexpr float bandHeight = 68, sides = 12;
    const UiBox band = blank().look(theme::band).size(widestView.x, bandHeight).at(Pivot::Top);
    const UiBox top = row({title.left()}).holding(strip).holding({closeButton(close)});
    return stack({stack("Background").noField().look(theme::backdrop).cover().touchable(), band,
                  column({top.height(bandHeight).pad(sides, 0).gap(theme::wideGap),
                          column(body).fill().pad(sides, 12).gap(12)})
                      .gap(0)});
}

UiBox popup(float width, const UiBoxes& content, std::string_view shadeName) {
    // A height of 0 leaves the window as high as its content.
    return popup({width, 0}, content, shadeName);
}
UiBox popup(Vec2 size, const UiBoxes& content, std::string_view shadeName) {
    // The shade comes first, so that the window lies over it.
    return stack({shade(shadeName), window(content).size(size.x, size.y).at(Pivot::Center, theme::margin)})
        .over();
}
UiBox window(const UiBoxes& content) {
    // Touchable, so that a touch between its controls ends here and does not reach what lies
    // behind.
    return column(content).pad(theme::margin, 20).gap(theme::wideGap).look(theme::window).touchable();
}
UiBox shade(std::string_view name) {
    return stack(name).look(theme::white).tint({0.02f, 0.03f, 0.05f, 0.7f}).cover().touchable();
}

UiBox header(const UiBox& title, std::string_view close) {
    // As large as the close button, and on the other side of the title, which keeps the title in
    // the middle of the window. Without a close button there is nothing to balance, and the title
    // stands alone.
    const UiBox balance = blank().size(theme::iconButtonSize);
    return column({close.empty() ? title : row({balance, title, closeButton(close)}), divider()});
}
UiBox footer(const UiBoxes& buttons) {
    return row(buttons).centered().gap(theme::wideGap);
}
UiBox answer(std::string_view confirm) {
    return footer({mainButton(confirm, texts::confirm)});
}
UiBox answers(std::string_view cancel, std::string_view confirm) {
    return footer({button(cancel, texts::cancel), mainButton(confirm, texts::confirm)});
}

}  // namespace halvard::hint
