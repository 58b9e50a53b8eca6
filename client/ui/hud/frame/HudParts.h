#pragma once

// What the parts of the HUD share: their places, looks and pace. One line in its source puts a component,
// laid out by its own hints, into a place:
//
//     HUD_PART(UIMinimapPanel, HudPlace::Minimap)

#include "client/widgets/layout/Hints.h"
#include "engine/objects/Routine.h"

namespace halvard {

// Their sizes are in HudParts.cpp.
enum class HudPlace {
    Buffs,
    QuestTabs,
    TargetMenu,
    TimeLeft,
    Feed,
    Minimap,
    NpcList,
    Party,
    QuickSlots,
    ShareTarget
};

bool addHudPart(HudPlace place, const ClassInfo& part);
#define HUD_PART(Class, place) static const bool placed##Class = addHudPart(place, classInfo<Class>());

// Of the panels in the field; screens begin at 0.
namespace hudDepth {
inline constexpr int touchArea = -30, board = -20, controls = -10;
}

namespace hint {

UiBox place(HudPlace);  // an object of its name and size, with the parts that were put there
UiBox hudLabel(std::string_view name, int font, Caption text = {});  // readable over any ground
UiBox flashRing(std::string_view look);  // over a button; it spreads and fades at each flash()
// A round button whose ring spreads at each flash().
UiBox flashingButton(std::string_view name, std::string_view sprite, float size);
UiBox spinningRing(std::string_view name, Color color);  // around a button that is at work; hidden at first

}  // namespace hint

void flash(const Ref<SceneObject>& button);

// Works at once, and then at this period. A part starts it in onEnable; it ends when the part is hidden.
Routine every(float period, std::function<void()> work);

}  // namespace halvard
