#pragma once

// The rows of the settings screen. A new setting needs only a line in SettingRows.cpp, and its texts.

#include <optional>
#include <span>

#include "client/game/rules/settings/Settings.h"
#include "engine/objects/Component.h"

namespace halvard {

class Bar;
class Label;

enum class SettingTab { Combat, Potions, Loot, Display, Notices, Graphics, Sound, Account };

struct SettingChoice {
    uint32_t text;
    int32_t value;
};

// What lies right of a row's name.
struct SettingControl {
    enum Kind { OneOf, Bits, Slider } kind;
    std::span<const SettingChoice> choices = {};
    // Of a slider, which begins at 0
    int32_t most = 100, step = 5;
    const char* format = "{0}%";
};

struct SettingEntry {
    SettingTab tab;
    uint32_t name;
    Setting setting;
    SettingControl control;
    // A tick before the slider, and that setting's value while it is ticked. If the control has choices as
    // well, they take the place of the tick, and are its bits.
    std::optional<Setting> tick = {};
    int32_t ticked = 0;
    std::optional<Setting> needs = {};  // without effect, and locked, unless that one is 0
};

std::span<const SettingEntry> settingEntries();

class UiBox;

class SettingRowItem : public Component {
public:
    struct Choice {
        Ref<SceneObject> Button, Select;
        Ref<Label> Caption;
        FIELDS(Choice, Button, Select, Caption)
    };
    Ref<Label> NameLabel, ValueLabel;
    std::vector<Choice> Choices;
    Ref<SceneObject> SliderGroup, TickBox;
    Ref<Bar> Slider;
    FIELDS(SettingRowItem, NameLabel, ValueLabel, Choices, SliderGroup, TickBox, Slider)

    void SetData(const SettingEntry& entry);
    void onWake() override;

private:
    bool isLocked() const;
    Setting chosen() const;  // what its choices change
    void show();
    void choose(size_t index);
    void slide();
    void toggleTick();

    const SettingEntry* entry_ = nullptr;
};

// The first row of a list. Those with room for fewer choices have more for the name.
UiBox settingRow(int mostChoices);

}  // namespace halvard
