#pragma once

// Taps on the world. An NPC is talked to before another unit is targeted, and that before the main character
// walks to the ground. Units have their colliders on the layer "Unit"; ground has "nav" or "mesh" in its
// name.

#include "engine/objects/Component.h"

namespace halvard {

class Unit;

class InGameInputMgr : public Component {
public:
    // Acts on the current touch if that has just begun. Touches beside all widgets come here by themselves.
    void ClickEvent();

    void onStart() override;
};

// A tap that a widget has taken counts for the world.
void tapWorld();

// What a tap on an NPC or his plate does: at once if he is near, else after the walk there.
void talkTo(Unit& hero, const Ref<Unit>& npc);

// What each order to move does first: lets go of the target, if the player has set it so.
void ResetTargetSetting();

}  // namespace halvard
