#pragma once

// A place for a rune that is to be improved, with the effects of that.

#include "client/net/protocol/forward/items.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

class ItemPicture;

class RunePlace : public Component {
public:
    static constexpr float chargeTime = 0.7f;  // seconds

    Ref<ItemPicture> Picture;
    Ref<SceneObject> ChargeEffect, SuccessEffect, FailEffect;
    FIELDS(RunePlace, Picture, ChargeEffect, SuccessEffect, FailEffect)

    void Init(Action<> tapped);            // the sound of a tap tells whether there is a rune
    void Show(const Rec<RuneInfo>& rune);  // none leaves it empty
    // One of its effects in place of the others; none ends them.
    void Play(const Ref<SceneObject>& effect);
};

}  // namespace halvard
