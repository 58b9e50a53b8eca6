/*
 * Runs calls later on one shared component, which is looked for in the scene before a new one is
 * made.
 */
#include "client/base/TempCoroutine.h"

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {
namespace {

Ref<TempCoroutine> current;

// Takes the call by value, so that the routine still owns it while it waits after NextFrame has
// returned.
Routine inTwoFrames(std::function<void()> call) {
    co_await nextFrame();
    co_await nextFrame();
    call();
}

}  // namespace

Ref<TempCoroutine> TempCoroutine::instance() {
    if (!current) current = findOne<TempCoroutine>();
    if (!current) current = SceneObject::create("TempCoroutine")->add<TempCoroutine>();
    return current;
}

void TempCoroutine::FrameDelay(float delay, std::function<void()> call) {
    after(delay, std::move(call));
}
void TempCoroutine::NextFrame(std::function<void()> call) {
    start(inTwoFrames(std::move(call)));
}

}  // namespace halvard
