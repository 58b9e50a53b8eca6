/*
 * Fades a white cover in or out with a coroutine that moves Alpha towards its goal and writes it
 * to the material in each frame. Both directions pass through Init first, which looks for the
 * cover if there is none yet and clears it.
 */
#include "client/spare/world/CameraFadeEvent.h"

#include "client/world/effects/EffectMgr.h"
#include "engine/objects/Time.h"
#include "engine/world/Material.h"

namespace halvard {

COMPONENT(CameraFadeEvent)

void CameraFadeEvent::Init() {
    if (!coverMeshRender)
        if (auto effect = EffectMgr::instance()->GetEffect("Effect_Regional_Movement_Start"))
            coverMeshRender = effect->object()->inChildren<MeshRenderer>();
    show(0);
}

void CameraFadeEvent::SetFadeOut(Action<> completed) {
    stop(mFadeOutCoroutine);
    Init();
    mFadeOutCoroutine = start(fade(0, 255, std::move(completed)));
}

void CameraFadeEvent::SetFadeIn(Action<> completed) {
    Init();
    start(fade(255, 0, std::move(completed)));
}

void CameraFadeEvent::StopFade() {
    stopAll();
}

Routine CameraFadeEvent::fade(float from, float to, Action<> completed) {
    // The full way of 255 takes about 0.64 seconds, after the wait of 0.2.
    constexpr float FadeSpeed = 400;  // per second
    co_await seconds(0.2f);
    for (Alpha = from;; co_await nextFrame()) {
        show(moveTowards(Alpha, to, FadeSpeed * Time::frame()));
        // The exact comparison relies on moveTowards stopping at the goal instead of passing it.
        if (Alpha == to) break;
    }
    completed();
}

void CameraFadeEvent::show(float alpha) {
    Alpha = alpha;
    if (auto cover = coverMeshRender ? coverMeshRender->material() : nullptr)
        cover->set("_BaseColor", rgb(255, 255, 255, int(alpha)));
}

}  // namespace halvard
