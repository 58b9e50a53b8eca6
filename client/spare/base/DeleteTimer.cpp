/*
 * Adds up the frame times and destroys the object in the first frame in which the sum reaches
 * LifeTime.
 */
#include "client/spare/base/DeleteTimer.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Time.h"

namespace halvard {

COMPONENT(DeleteTimer)

void DeleteTimer::onFrame() {
    currentTime += Time::frame();
    if (currentTime >= LifeTime) destroy(object());
}

}  // namespace halvard
