/*
 * Small visual behaviours that work independently: the fade is a routine that ends by destroying
 * its object, while the drift, the turn to the camera and the picture sequence are worked out anew
 * in onFrame.
 */
#include "client/world/effects/EffectHelpers.h"

#include <glm/gtc/noise.hpp>

#include "engine/content/Texture.h"
#include "engine/objects/Time.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"

namespace halvard {

COMPONENT(SmoothDestroy)
COMPONENT(SmoothRandomPosition)
COMPONENT(BillboardMaker)
COMPONENT(LookAtTransform)
COMPONENT(SequenceImg)

void SmoothDestroy::Init(const Ref<Material>& targetMat, Color color, float lifeTime) {
    start(fade(targetMat, color, lifeTime));
}

Routine SmoothDestroy::fade(Ref<Material> targetMat, Color color, float lifeTime) {
    // With no material or a lifeTime of zero the loop is skipped, so nothing is divided by zero
    // and the object goes without a fade.
    for (float elapsed = 0; targetMat && elapsed < lifeTime; elapsed += Time::frame()) {
        color.a = 1 - elapsed / lifeTime;
        targetMat->set("_Color", color);
        co_await nextFrame();
    }
    destroy(object());
}

void SmoothRandomPosition::onFrame() {
    // Perlin noise is zero where both coordinates are whole, so the rows lie between whole
    // numbers.
    const auto noise = [time = float(Time::now()) * Speed](float row) {
        return glm::perlin(Vec2(time, row));
    };
    object()->setPosition(StandardPosition + Vec3(noise(0.5f), noise(7.5f), noise(13.5f)) * Range);
}

void BillboardMaker::onFrame() {
    if (const auto camera = mainCamera())
        object()->setRotation(
            lookRotation((camera->object()->position() - object()->position()) * Vec3(1, 0, 1)));
}

void SequenceImg::init() {
    elapsed_ = 0;
    isPlayAni = true;
}

void SequenceImg::onFrame() {
    if (!isPlayAni || _listTexture.empty() || !SequenceTitleImg) return;
    isPlayAni = elapsed_ < fTotalPlayTime;
    const size_t count = _listTexture.size();
    // With four pictures over 2 seconds, 1.2 seconds gives 2.4, cut to index 2. Once time is up
    // the index is count, held to the last picture.
    const size_t index = isPlayAni ? size_t(elapsed_ / fTotalPlayTime * float(count)) : count;
    SequenceTitleImg->set("_MainTex", _listTexture[std::min(index, count - 1)]);
    elapsed_ += Time::frame();
}

}  // namespace halvard
