/*
 * Holds the values of bars, input fields and toggles, and carries touches and keys to them. Touch
 * handlers and keyboard functions change a value through the same setValue as other code. It
 * returns early if nothing changes; otherwise it stores the value, calls show() and then onChange,
 * so that handlers find value and looks up to date. The keyboard functions act on the field of the
 * selected object and do nothing without one.
 */
#include "engine/ui/Controls.h"

#include "engine/objects/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"

namespace halvard {

COMPONENT(Bar)
COMPONENT(InputField)
COMPONENT(Toggle)
COMPONENT(Button)

void Bar::setValue(float value) {
    // NaN fails the comparison and becomes 0; a touch on an area without width can produce it.
    value = value > 0 ? std::min(value, 1.0f) : 0;
    if (value == value_) return;
    value_ = value;
    show();
    onChange();
}

void Bar::show() {
    if (filling) filling->setFill(value_);
}

void Bar::onTouch(const TouchEvent& event) {
    if (event.kind == TouchEvent::Press || event.kind == TouchEvent::Drag) {
        Rect area = object()->get<TouchArea>()->rect();
        // In an area from -100 to 100 a touch at 50 gives 150 / 200 = 0.75.
        Vec2 part = (screenToLocal(*object(), event.position) - area.min) / area.size();
        setValue(part.x);
    } else if (event.kind == TouchEvent::DragEnd) {
        onDragEnd();
    }
}

// Counts UTF-16 units but cuts between whole characters: with a limit of 2, an "a" followed by an
// emoji, which takes 2, leaves just the "a".
std::string InputField::withinLimit(std::string_view text) const {
    size_t end = 0;
    for (int left = characterLimit; end < text.size();) {
        auto [code, bytes] = characterAt(text, end);
        left -= code > 0xFFFF ? 2 : 1;
        if (characterLimit > 0 && left < 0) break;
        end += size_t(bytes);
    }
    return std::string(text.substr(0, end));
}

void InputField::setValue(std::string_view value) {
    std::string text = withinLimit(value);
    if (text == value_) return;
    value_ = std::move(text);
    show();
    onChange();
}

void InputField::setOpenText(std::string_view text) {
    if (text == openText_) return;
    openText_ = text;
    show();
}

void InputField::setPlaceholder(std::string_view text) {
    placeholder_ = text;
    show();
}

void InputField::setTextColor(Color color) {
    textColor_ = color;
    show();
}

void InputField::show() {
    if (!label) return;
    // The open text counts towards the limit as well, so what is shown is never longer than a
    // value may be.
    const std::string text = withinLimit(value_ + openText_);
    label->setTags(false);
    label->setLineBreakCodes(text.empty());
    label->color = text.empty() ? placeholderColor_ : textColor_;
    if (text.empty()) return label->setText(placeholder_);
    std::string stars;
    // One star for each character, not for each byte.
    if (hidden)
        for (size_t at = 0; at < text.size(); at += size_t(characterAt(text, at).bytes)) stars += '*';
    label->setText(hidden ? stars : text);
}

Ref<InputField> selectedField() {
    auto selected = selectedObject();
    auto field = selected ? selected->get<InputField>() : nullptr;
    return field && field->running() ? field : nullptr;
}

template <class Edit>
static void editSelectedField(Edit edit) {
    if (auto field = selectedField()) guarded(field.get(), [&] { edit(*field); });
}

void typeText(std::string_view text) {
    editSelectedField([&](InputField& field) { field.setValue(field.value() + std::string(text)); });
}

// Visits all fields, so that one that lost the selection drops its open text.
void showOpenText(std::string_view text) {
    for (const auto& field : findAll<InputField>())
        field->setOpenText(field->object() == selectedObject() ? text : "");
}

void eraseCharacter() {
    editSelectedField([](InputField& field) {
        const std::string value = field.value();
        if (value.empty()) return;
        // Steps back over the bytes that continue a UTF-8 character: of the bytes 61 C3 A9, 61
        // stays.
        size_t end = value.size() - 1;
        while (end > 0 && (uint8_t(value[end]) & 0xC0) == 0x80) --end;
        field.setValue(value.substr(0, end));
    });
}

void submitText() {
    editSelectedField([](InputField& field) { field.onSubmit(); });
}

void Toggle::setValue(bool value) {
    if (value == value_) return;
    value_ = value;
    show();
    // value_ is set by now, and the others go off before onChange, so a handler of this toggle
    // finds the change of the group complete. Turning off never enters this branch, which ends the
    // recursion.
    if (value && group != 0)
        for (const auto& other : findAll<Toggle>())
            if (other != this && other->group == group) other->setValue(false);
    onChange();
}

void Toggle::show() {
    if (mark) mark->setActive(value_);
}

void Toggle::onTouch(const TouchEvent& event) {
    // In a group a click can turn a toggle on but not off, so that one choice remains.
    if (event.kind == TouchEvent::Click) setValue(!value_ || group != 0);
}

void Button::setUsable(bool usable) {
    // There is no early return for an unchanged value, because onWake passes the stored one to
    // apply the looks.
    usable_ = usable;
    if (auto widget = object()->get<Widget>()) widget->color = usable ? normalColor : disabledColor;
    if (auto area = object()->get<TouchArea>()) area->setEnabled(usable);
    constexpr float dimCaption = 0.6f;
    if (auto caption = object()->inChildren<Label>(true)) caption->setAlpha(usable ? 1 : dimCaption);
}

}  // namespace halvard
