/*
 * Fades a focus in and out by a status and the time since it began. SetSettings has to come before
 * PlayFocusIn, as nothing advances without settings. onFrame works out intensity and smoothness
 * from the elapsed time, and afterRender hands them to the material.
 */
#include "client/spare/world/ScreenFocuser.h"

#include <cmath>

#include "engine/objects/Time.h"

namespace halvard {

COMPONENT(ScreenFocuser)

void ScreenFocuser::onEnable() {
    if (!targetCamera) targetCamera = object()->get<Camera>();
    if (auto shader = findShader("Hidden/ScreenFocuser")) mMaterial = new Material("ScreenFocuser", shader);
}

void ScreenFocuser::SetSettings(ScreenFocusSettings settings) {
    targetSettings = std::move(settings);
    intensity = 0;
    smoothness = miniumSmoothness;
    setEnabled(false);
}

void ScreenFocuser::PlayFocusIn() {
    intensity = 0;
    smoothness = miniumSmoothness;
    enter(ScreenFocuserStatus::FOCUSING_IN);
}

void ScreenFocuser::enter(ScreenFocuserStatus status) {
    nowStatus = status;
    startTime = Time::now();
    setEnabled(status != ScreenFocuserStatus::NONE);
}

void ScreenFocuser::onFrame() {
    using enum ScreenFocuserStatus;
    if (!targetSettings || nowStatus == NONE) return;
    const auto elapsed = float(Time::now() - startTime);
    if (nowStatus == FOCUSED) {
        constexpr float swingsPerSecond = 3.5f;
        const float swing = targetSettings->smoothness - miniumSmoothness;
        // The remainder folds a steadily growing value into a swing to and fro. With a smoothness
        // of 0.26 the swing is 0.25: after 0.25 seconds way is 0.2175 and the result 0.2275; after
        // 0.5 seconds way is 0.445, which folds to 0.055 and gives 0.065. Without a positive swing
        // the minimum stays, which also avoids a remainder by zero.
        const float way = targetSettings->smoothness * elapsed * swingsPerSecond - miniumSmoothness;
        smoothness = miniumSmoothness + (swing > 0 ? std::abs(std::remainder(way, 2 * swing)) : 0);
        return;
    }
    const bool comes = nowStatus == FOCUSING_IN;
    const float progress = elapsed / animationDuration;
    // For an intensity of 0.8, a quarter of the way gives 0.2 coming in and 0.6 going out.
    intensity = lerp(0.f, targetSettings->intensity, comes ? progress : 1 - progress);
    if (progress < 1) return;
    // The status changes before the callback, which therefore hears FOCUSED or NONE, not the phase
    // that ended.
    enter(comes ? FOCUSED : NONE);
    targetSettings->callback(Ref(targetSettings->target), nowStatus);
}

void ScreenFocuser::afterRender() {
    if (!mMaterial || !targetSettings || !targetSettings->target || !targetCamera) return;
    constexpr float squareness = 6;
    const bool isCircle = targetSettings->shape == FocusShapeType::CIRCLE;
    const Vec2 center =
        Vec2(targetCamera->worldToView(targetSettings->target->position())) + targetSettings->offset;
    mMaterial->setKeyword("FOCUS_CIRCLE", isCircle);
    mMaterial->setKeyword("FOCUS_SQUARE", !isCircle);
    mMaterial->set("_FocusColor", color);
    mMaterial->set("_FocusCenter", Vec4(center, 0, 0));
    mMaterial->set("_AspectRatio", Vec4(targetSettings->shapeWeight * Vec2(targetCamera->aspect(), 1), 0, 0));
    mMaterial->set("_FocusSettings", Vec4(intensity, smoothness, isCircle ? 0 : squareness, 0));
}

}  // namespace halvard
