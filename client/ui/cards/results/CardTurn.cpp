/*
 * Turns a card over by narrowing it to nothing and widening it again, with the two sides swapped
 * in the middle. Lay sets either side at once and also restores full width, so it can end or undo
 * a turn.
 */
#include "client/ui/cards/results/CardTurn.h"

#include <cmath>
#include <numbers>

#include "client/ui/cards/CardFace.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"

namespace halvard {

COMPONENT(CardTurn)

UiBox hint::cardTurn(std::string_view field, const UiBoxes& front) {
    return part(field)
        .holding({stack("FrontObject", front).over(), stack("BackObject").look("card_back").over()})
        .size(CardFace::width, CardFace::height);
}

UiBox hint::cardStage() {
    return shade("Background").tint({0.02f, 0.03f, 0.05f, 0.97f});
}

void CardTurn::Lay(bool isOpen) {
    FrontObject->setActive(isOpen);
    BackObject->setActive(!isOpen);
    object()->setLocalScale(Vec3(1));
}

Routine CardTurn::TurnOver() {
    constexpr float length = 0.4f;  // seconds
    Lay(false);
    for (float time = 0; time < length; time += Time::frame()) {
        const float part = time / length;
        if (part >= 0.5f && BackObject->activeSelf()) Lay(true);
        // A quarter of the way gives about 0.71, half 0. abs keeps the front from being mirrored
        // in the second half.
        object()->setLocalScale({std::abs(std::cos(part * std::numbers::pi_v<float>)), 1, 1});
        co_await nextFrame();
    }
    // The last frame seldom falls on the exact end, so full width is set here.
    Lay(true);
}

}  // namespace halvard
