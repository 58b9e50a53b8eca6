/*
 * Animates loading signs frame by frame: one fills and empties a sprite, the other turns an object
 * in steps.
 */
#include "client/spare/widgets/Spinners.h"

#include "engine/objects/Time.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(LoadingFillIcon)
COMPONENT(LoadingScript)

void LoadingFillIcon::onFrame() {
    t += speed * Time::frame();
    object()->get<Sprite>()->setFill(isFilling ? t : 1 - t);
    if (t < 1) return;
    t = 0;
    isFilling = !isFilling;
    object()->setLocalScale(object()->localScale() * Vec3(-1, 1, 1));  // sprites fill from one side only
}

void LoadingScript::onStart() {
    startTime = Time::now();
}

void LoadingScript::onFrame() {
    if (Time::now() - startTime < timeStep) return;
    // Starts from now, so a long frame gives one step and not several at once. With the defaults a
    // full turn takes 12 steps.
    startTime = Time::now();
    image->setLocalRotation(image->localRotation() * fromEuler({0, 0, oneStepAngle}));
}

}  // namespace halvard
