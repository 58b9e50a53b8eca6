/*
 * Builds the boxes that the login screens share, and the text for their version label. Each call
 * returns a new description, and what depends on a server's state starts hidden, for the screen to
 * show.
 */
#include "client/ui/login/LoginBoxes.h"

#include "client/game/boot/InGameEditor.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

UiBox hint::gameTitle() {
    const UiBox name = title("GameTitle", texts::gameName).font(96).size(800, 112).outlined();
    const UiBox spaced = name.with<Label>([](Label& label) { label.setSpacingX(20); });
    return column({spaced, icon("Flourish", "login_flourish").size(560, 32)})
        .centered()
        .gap(0)
        .at(Pivot::Top, 64);
}

UiBox hint::versionCorner() {
    return anchored("Anchor_BL", Pivot::BottomLeft, {label("VersionLabel").width(200).outlined()})
        .pad(theme::wideGap);
}

// Both marks lie on the same spot, and only the recommended one starts visible. A screen that
// shows the other has to hide this one, or they overlap.
UiBox hint::serverMarks(std::string_view recommended, std::string_view fresh) {
    const auto mark = [](std::string_view name, uint32_t text, Color color) {
        return stack(name, {caption(text).font(theme::smallFont).centered()})
            .size(128, 28)
            .look(theme::whitePlate)
            .tint(color);
    };
    return stack(
        {mark(recommended, 10000006, rgb(150, 108, 40)), mark(fresh, 10000007, rgb(50, 116, 76)).hidden()});
}

UiBox hint::closedCover() {
    // The sign keeps its own colour, while the plate behind it is black at half opacity, so the
    // row stays readable.
    const UiBox sign = caption(91180017).tint(theme::bad).right();
    return stack("SeverCheckGroup", {sign})
        .pad(theme::margin, 0)
        .look(theme::whitePlate)
        .tint({0, 0, 0, 0.5f})
        .over()
        .hidden();
}

// With GameVersion "1.2" and BuildVersion "34" this gives "1.2_34".
std::string versionText() {
    const auto build = InGameEditor::instance();
    return formatText("{0}_{1}", build->GameVersion, build->BuildVersion);
}

}  // namespace halvard
