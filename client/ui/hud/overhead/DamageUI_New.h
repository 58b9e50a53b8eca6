#pragma once

// A mark that rises from a unit, faster and faster.

#include "engine/objects/Component.h"

namespace halvard {

class OverheadView;
class Unit;

class DamageUI_New : public Component {
public:
    enum Kind { Critical, Miss, Resist };

    Ref<SceneObject> CriSprite, MissSprite, ResistSprite;
    FIELDS(DamageUI_New, CriSprite, MissSprite, ResistSprite)

    void Show(const Ref<Unit>& unit, Kind kind);
    void follow(const OverheadView& view);  // hides it at the top of its way

private:
    Ref<Unit> owner_;
    float factor = 0, randomX = 0;  // from its start
};

}  // namespace halvard
