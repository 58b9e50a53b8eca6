/*
 * Adds up frame times and destroys its object once they reach LifeTime.
 */
#include "client/base/DeleteTimer.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace halvard {

COMPONENT(DeleteTimer)

void DeleteTimer::onFrame() {
    currentTime += Time::frame();
    if (currentTime >= LifeTime) destroy(object());
}

}  // namespace halvard
