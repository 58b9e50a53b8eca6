/*
 * Makes the themed boxes from which screens put their templates together. Most functions refine a
 * simpler one: label() sets the usual looks, and note(), heading() and others chain further calls
 * that replace some of them, so the order in a chain matters. Captions pass through saying(),
 * which decides how a text reaches its label. The setup given to with() runs later on the real
 * component and must own what it uses. ViewWide is the exception that works while the screen runs,
 * as it follows the width of the camera's view.
 */
#include "client/widgets/layout/Hints.h"

#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/layout/TextCaret.h"
#include "client/widgets/layout/UILocale.h"
#include "engine/ui/BoxLayout.h"
#include "engine/ui/Controls.h"
#include "engine/ui/UiRoot.h"

namespace halvard {

// Keeps the widgets on and below its object as wide as the view.
struct ViewWide : Component {
    void onLateFrame() override {
        const auto root = object()->inParents<UiRoot>();
        const auto camera = root ? root->camera() : nullptr;
        // Rounded up, so that a view of 1280.5 gives 1281 and no gap at the edge. Without a root
        // or camera the last width stays.
        const int width = camera ? int(std::ceil(camera->viewSize().x)) : width_;
        // Stores the new width and compares the old one, so the walk over the sprites is made only
        // when the width changes. Sprites that are added later keep their own width until then.
        if (std::exchange(width_, width) == width) return;
        for (const auto& sprite : object()->allInChildren<Sprite>(true)) sprite->setWidth(width);
    }

private:
    int width_ = 0;
};
COMPONENT(ViewWide)

namespace hint {
namespace {

// Gives a box the text of a caption. The field name applies in any case; an id comes before signs,
// so with both the signs are ignored. With neither, the label gets no text here.
UiBox saying(UiBox box, const Caption& text) {
    if (!text.field.empty()) box = box.as(text.field);
    if (text.id) return box.with<UILocale>([id = text.id](UILocale& locale) { locale.LocaleTID = id; });
    if (text.signs.empty()) return box;
    // The signs are copied, because the view may point to a string that is gone when the label is
    // set up, as with the digits in numberPad().
    return box.with<Label>([signs = std::string(text.signs)](Label& label) { label.setText(signs); });
}

UiBox sized(const UiBox& box, Vec2 size) {
    return box.size(size.x, size.y);
}

UiBox ownLabel(const Caption& text) {
    return label("Label", text).noField();
}

UiBox buttonWith(std::string_view face, std::string_view name, const Caption& text) {
    return sized(stack(name, {ownLabel(text).centered()}), theme::buttonSize)
        .pad(10, 4)
        .look(face)
        .touchable();
}

UiBox signOn(std::string_view face, std::string_view name, std::string_view sprite, float size, float inset) {
    return stack(name, {stack("Icon").noField().look(sprite).over(inset)}).size(size).look(face).touchable();
}

UiBox bar(std::string_view name, Color color) {
    return stack(name).look(theme::whiteBar).tint(color);
}

}  // namespace

Caption byCode(std::string_view field, Caption atFirst) {
    // Only the field is replaced: byCode("NameLabel", 5) has the field "NameLabel" and still shows
    // text 5 at first.
    atFirst.field = field;
    return atFirst;
}

UiBox label(std::string_view name, Caption text) {
    const UiBox box = stack(name).with<Label>([](Label& label) { label.setSpacingY(4); });
    // These looks are defaults. Callers chain their own font(), tint() or centered() after them.
    return saying(box.left().font(theme::usualFont).tint(theme::plain), text);
}
UiBox note(std::string_view name, Caption text) {
    return label(name, text).font(theme::smallFont).tint(theme::dim);
}
UiBox heading(std::string_view name, Caption text) {
    return label(name, text).font(theme::largeFont).tint(theme::gold);
}
UiBox title(std::string_view name, Caption text) {
    // Passes through heading() and label(), so it keeps the gold tint and replaces just the font
    // and the alignment.
    return heading(name, text).font(theme::titleFont).centered();
}
UiBox paragraph(std::string_view name, Caption text) {
    // Added after the setup in label(), so that the spacing of 8 replaces the 4 set there.
    return label(name, text).font(22).lines(3).centered().with<Label>([](Label& label) {
        label.setSpacingY(8);
    });
}
UiBox caption(Caption text) {
    return label("Caption", text).noField();
}
UiBox title(uint32_t text) {
    return title("Title", text).noField();
}

UiBox picture(std::string_view name, float size) {
    return stack(name).with<Sprite>().size(size);
}
UiBox icon(std::string_view name, std::string_view sprite, float size) {
    return stack(name).look(sprite).size(size);
}
UiBox texture(std::string_view name) {
    return stack(name).with<Picture>();
}
UiBox divider() {
    return blank().look(theme::line).height(2);
}
UiBox highlight(std::string_view name) {
    return stack(name).look(theme::chosen).over().hidden();
}
UiBox badge(std::string_view field) {
    return part(field).at(Pivot::TopRight, -3);
}
UiBox badge(ERedDotPoints point, uint64_t id) {
    // Point and id are written into the component as part of the template, so
    // RedDotObject_Inspector has them when it is enabled and registers itself.
    const UiBox dot = part<RedDotObject_Inspector>("RedDot").with<RedDotObject_Inspector>(
        [=](auto& it) { it.RedDotPointType = point, it.Gsn = id; });
    return dot.at(Pivot::TopRight, -3);
}

UiBox button(std::string_view name, Caption text) {
    return buttonWith(theme::plainFace, name, text);
}
UiBox mainButton(std::string_view name, Caption text) {
    return buttonWith(theme::mainFace, name, text);
}
UiBox dangerButton(std::string_view name, Caption text) {
    return buttonWith(theme::dangerFace, name, text);
}
UiBox smallButton(std::string_view name, Caption text) {
    // Starts from a plain button and replaces its size and padding; the face and the child "Label"
    // stay.
    return sized(button(name, text), theme::smallButtonSize).pad(6, 2).font(18);
}
UiBox iconButton(std::string_view name, std::string_view sprite) {
    return signOn(theme::plainFace, name, sprite, theme::iconButtonSize, 8);
}
UiBox roundButton(std::string_view name, std::string_view sprite, float size) {
    // The margin around the sign grows with the button: a size of 64 gives 64 / 6 = 10.67, rounded
    // to 11, which leaves 42 for the sign.
    return signOn(theme::roundFace, name, sprite, size, std::round(size / 6));
}
UiBox closeButton(std::string_view name) {
    return roundButton(name, theme::cross, theme::iconButtonSize);
}

UiBox checkBox(std::string_view name, Caption text, std::string_view mark) {
    const UiBox square = stack({stack(mark).look(theme::tick).hidden()}).size(32).look(theme::sunken);
    // A field alone counts as text too, since code will fill that label later. Otherwise the row
    // holds only the square, without an empty label beside it.
    const bool hasText = text.id || !text.signs.empty() || !text.field.empty();
    return row(name, hasText ? UiBoxes{square, ownLabel(text)} : UiBoxes{square}).height(40).touchable();
}
UiBox tabButton(std::string_view name, Caption text, std::string_view mark) {
    const UiBox tab =
        stack(name, {stack(mark).look(theme::chosenTab).over().hidden(), ownLabel(text).centered()});
    return sized(tab, theme::tabSize).pad(8, 4).look(theme::tabFace).touchable();
}

UiBox toggle(std::string_view field, Caption text) {
    return checkBox(field, text, "mark");
}
UiBox inputField(std::string_view field, Caption placeholder) {
    const UiBox box = stack(field, {label("label")})
                          .height(theme::fieldHeight)
                          .pad(14, 4)
                          .look(theme::sunken)
                          .with<TextCaret>();
    return saying(box, placeholder.id);
}
UiBox gauge(std::string_view field, Color color) {
    const UiBox box = stack(field, {bar("filling", color).over(2)}).height(18).look(theme::groove);
    // The gauge has a height but no width of its own, so it takes a share of the width that is
    // left in its row.
    return box.changed([](BoxPlan& plan) { plan.flex.x = 1; });
}
UiBox slider(std::string_view field) {
    return gauge(field).height(24).touchable();
}
UiBox filledSprite(std::string_view name, Color color, const UiBoxes& over) {
    // The name goes to the bar inside, so that a field refers to the sprite to be filled. In
    // gauge() it goes to the outer box, and the bar is called "filling".
    const UiBox box =
        stack({bar(name, color).holding(over).pad(6, 0).over(2)}).height(22).look(theme::groove);
    return box.changed([](BoxPlan& plan) { plan.flex.x = 1; });
}

UiBox acrossTheView(const UiBox& box) {
    // The narrowest view is only the width for the layout. ViewWide stretches the sprites once a
    // camera is known.
    return stack("Across", {box}).width(narrowestView.x).with<ViewWide>();
}

UiBox numberPad() {
    auto key = [](std::string_view name, Caption sign) {
        return button(name, sign).size(88, 58).font(theme::largeFont);
    };
    UiBoxes keys;
    // The 0 comes last because the keys fill a grid of three columns, and it belongs in the bottom
    // row.
    for (int digit : {1, 2, 3, 4, 5, 6, 7, 8, 9, 0}) {
        const std::string sign = std::to_string(digit);
        // The digit is also the index in AddButtonLists, so the 0 key takes place 0 there although
        // it is made tenth.
        keys.push_back(key("Button_" + sign, sign.c_str()).as("AddButtonLists", digit));
    }
    // Goes in before the 0, which is the last key so far. With "MAX" added below, the bottom row
    // reads C, 0, MAX.
    keys.insert(keys.end() - 1, key("ClearButton", "C"));
    keys.push_back(key("AllButton", "MAX"));
    return grid(3, keys);
}

UiBox counter() {
    const UiBox value = stack({label("CurrentValueLabel").font(28).centered()}).pad(8, 0).look(theme::sunken);
    return row({iconButton("MinusButton", theme::minus).size(56), value,
                iconButton("AddButton", theme::plus).size(56)});
}

}  // namespace hint
}  // namespace halvard
