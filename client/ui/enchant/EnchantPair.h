#pragma once

// The places for a piece and for the material that is to change it, with the effects of a step.

#include "client/game/rules/items/LowMainObject.h"
#include "engine/objects/Action.h"
#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class InvenObject;
class PlaceGlow;

class EnchantPair : public Component {
public:
    static constexpr float chargeTime = 0.6f, outcomeTime = 0.5f;  // seconds

    Ref<SceneObject> SelectItemGroup, NeedItemGroup;
    Ref<InvenObject> LeftEquipObject, LeftItemObject;
    Ref<PlaceGlow> PieceGlow, MaterialGlow;
    Ref<SceneObject> StartEffect, StartSuccessEffect, StartFailEffect;
    FIELDS(EnchantPair, SelectItemGroup, NeedItemGroup, LeftEquipObject, LeftItemObject, PieceGlow,
           MaterialGlow, StartEffect, StartSuccessEffect, StartFailEffect)

    void Init(Action<> pieceTapped, Action<> materialTapped);
    void Show(const ItemObject& piece, const ItemObject& material);

    // On the material, and on the piece; both end by themselves.
    void PlayCharge();
    void PlayOutcome(bool isGood);
    void StopEffects();
};

// A hidden picture that grows from the middle of a place and fades, each time it is shown anew.
UiBox enchantBurst(std::string_view name, std::string_view sprite, Color color, float seconds);

}  // namespace halvard
