#pragma once

// Below the inventory's runes: the filter by set, and whether new runes are appraised at once.

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class RuneSetEntry : public Component {
public:
    Ref<Sprite> IconSprite;
    Ref<Label> NameLabel;
    FIELDS(RuneSetEntry, IconSprite, NameLabel)
};

class RuneTools : public Component {
public:
    Ref<SceneObject> RuneChangeButton, RuneSettingButton, RuneAppraiseCheckBox, CheckSprite;
    Ref<Label> RuneSetLabel;
    Ref<UISimpleList> RuneSetList;
    FIELDS(RuneTools, RuneChangeButton, RuneSettingButton, RuneAppraiseCheckBox, CheckSprite, RuneSetLabel,
           RuneSetList)

    void Init(Action<> changed);              // the runes are to be listed anew
    int32_t runeSet() const { return set_; }  // 0 for all

    // Beside another screen the filter begins with all sets, and nothing is appraised.
    void Suspend(bool givesSetBack);
    void Resume();

    void StartAllAppraise();

    void onEnable() override;

private:
    void ChooseSet(int32_t set);
    void ToggleSetList();
    void ToggleAutoAppraise();

    Action<> changed_;
    int32_t set_ = 0, setAfterwards_ = 0;
};

}  // namespace halvard
