#pragma once

// What shows above the chat while the character is on its way.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

// Drains during a return or a teleport.
class HudCasting : public Component {
public:
    Ref<SceneObject> GaugeCastingObj, GaugeCastingEffectObj;
    Ref<Sprite> GaugeCastingSprite;
    Ref<Label> GaugeCastingValueLabel;
    FIELDS(HudCasting, GaugeCastingObj, GaugeCastingEffectObj, GaugeCastingSprite, GaugeCastingValueLabel)

    void begin();  // with the latest cast
    void end();

    void onLateFrame() override;

private:
    double endsAt_ = 0;
    float duration_ = 0;
    uint32_t text_ = 0;
};

// How far it is to the chosen quest's goal.
class HudQuestDistance : public Component {
public:
    Ref<SceneObject> QuestDisPanel;
    Ref<Label> QuestDisLabel;
    FIELDS(HudQuestDistance, QuestDisPanel, QuestDisLabel)

    void onLateFrame() override;

private:
    int32_t shown_ = 0;
};

}  // namespace halvard
