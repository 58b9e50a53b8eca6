#pragma once

// Widgets that the player changes. Each tells of every real change, also of one made by code.

#include "engine/objects/Action.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

// Progress, or a slider if its object takes touches.
class Bar : public Component, public TouchReceiver {
public:
    Ref<Sprite> filling;
    Action<> onChange, onDragEnd;

    float value() const { return value_; }
    void setValue(float value);  // 0 to 1

    void onWake() override { show(); }
    void onTouch(const TouchEvent& event) override;
    FIELDS(Bar, filling, value_)

private:
    void show();

    float value_ = 0;
};

class InputField : public Component {
public:
    Ref<Label> label;        // shows the value, or the placeholder while there is none
    int characterLimit = 0;  // in 16-bit units; 0 for none
    bool hidden = false;     // shows stars
    Action<> onChange;
    Action<> onSubmit;  // the player pressed Enter

    const std::string& value() const { return value_; }
    void setValue(std::string_view value);  // what goes beyond the limit is cut off
    const std::string& placeholder() const { return placeholder_; }
    void setPlaceholder(std::string_view text);
    Color textColor() const { return textColor_; }
    void setTextColor(Color color);
    void setOpenText(std::string_view text);  // shown behind the value, but no part of it

    void onWake() override { show(); }
    void onDisable() override { setOpenText({}); }
    FIELDS(InputField, label, characterLimit, hidden, value_, placeholder_, textColor_, placeholderColor_)

private:
    void show();
    std::string withinLimit(std::string_view text) const;

    std::string value_, openText_, placeholder_;
    Color textColor_, placeholderColor_{0.5f, 0.5f, 0.5f, 1};
};

// What the keyboard does: these act on the input field that was touched last.
Ref<InputField> selectedField();  // none while it is not shown
void typeText(std::string_view text);
void showOpenText(std::string_view text);  // what an input method still composes
void eraseCharacter();
void submitText();

class Toggle : public Component, public TouchReceiver {
public:
    Ref<SceneObject> mark;  // shown while on
    int group = 0;          // turning one on turns the others of its group off; 0 for none
    Action<> onChange;

    bool value() const { return value_; }
    void setValue(bool value);

    void onWake() override { show(); }
    void onTouch(const TouchEvent& event) override;
    FIELDS(Toggle, mark, group, value_)

private:
    void show();

    bool value_ = false;
};

// The looks of a button that can be switched off.
class Button : public Component {
public:
    Color normalColor, disabledColor{0.5f, 0.5f, 0.5f, 1};

    bool usable() const { return usable_; }
    void setUsable(bool usable);  // also whether the object takes touches

    void onWake() override { setUsable(usable_); }
    FIELDS(Button, normalColor, disabledColor, usable_)

private:
    bool usable_ = true;
};

}  // namespace halvard
