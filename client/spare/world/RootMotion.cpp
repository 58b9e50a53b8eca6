/*
 * Turns the forward way of a clip's root into steps of the mover. Play notes where the root is at
 * the start in previous_, and each late frame moveTo walks the difference since then. One class
 * reads the root bone, the other a curve; both need Init before Play.
 */
#include "client/spare/world/RootMotion.h"

#include "client/base/Logger.h"
#include "client/game/boot/InGameEditor.h"
#include "engine/objects/Time.h"
#include "engine/world/ClipPlayer.h"
#include "engine/world/Navigation.h"

namespace halvard {

COMPONENT(KRootMotion)
COMPONENT(KRootMotionRM)
COMPONENT(AniEvent)
COMPONENT(AnimEventItem)
COMPONENT(AnimationMgr)
COMPONENT(DummyAniEvent)
CLIP_FUNCTIONS(DummyAniEvent, Attack, CameraShake)

bool RootMover::endsInThisFrame() const {
    // Looks one frame ahead: at time 0.98 of a clip of length 1, with a frame of 0.03 at speed 1,
    // the sum is 1.01, so it ends now.
    return !moverAnim || !moverAnim->isPlaying() ||
           moverAnim->time() + Time::frame() * moverAnim->speed >= moverAnim->length();
}

void RootMover::moveTo(float ahead) {
    // With previous_ at 0.5 and ahead at 0.7 the step is 0.2 along the mover's forward, and 0.7 is
    // kept for the next call.
    const Vec3 step = mover->forward() * (ahead - std::exchange(previous_, ahead));
    if (const auto agent = mover->get<NavAgent>(); agent && agent->enabled())
        agent->move(step);
    else
        mover->setPosition(mover->position() + step);
}

void KRootMotion::Init(const Ref<SceneObject>& moved, const Ref<ClipPlayer>& animation,
                       const Ref<SceneObject>& rootBone) {
    mover = moved;
    moverAnim = animation;
    animatedRoot = rootBone;
}

void KRootMotion::Play(std::string_view clip, bool rootMotion) {
    doRootMotion = rootMotion;
    playingAnimName = clip;
    previous_ = animatedRoot->localPosition().z;
}

void KRootMotion::End() {
    doRootMotion = false;
    if (playingAnimName.empty() || !moverAnim || moverAnim->length() == 0) return;
    moverAnim->sample(playingAnimName, moverAnim->length());
    moverAnim->stop();
}

void KRootMotion::onLateFrame() {
    if (!doRootMotion || !mover || !animatedRoot) return;
    if (!moverAnim || moverAnim->length() == 0) return End();  // it was stopped, and nothing moved the root
    // End comes first because it samples the last pose, so that moveTo still walks the rest of the
    // way.
    if (endsInThisFrame()) End();
    moveTo(animatedRoot->localPosition().z);
    // The mover has taken over this way, so leaving it in the bone would show it twice.
    animatedRoot->setLocalPosition({0, animatedRoot->localPosition().y, 0});
}

void KRootMotionRM::Init(TextMap<RMCurve> curves, const Ref<SceneObject>& moved,
                         const Ref<ClipPlayer>& animation) {
    if (curves.empty()) return;
    curveDic = std::move(curves);
    mover = moved;
    moverAnim = animation;
}

void KRootMotionRM::Play(std::string_view clip, bool rootMotion) {
    // A clip without a curve leaves a running motion and its curve as they are.
    if (const auto curve = curveDic.find(clip); curve != curveDic.end()) {
        doRootMotion = rootMotion;
        playingCurve = curve->second;
        previous_ = playingCurve.GetOffset(moverAnim->time()).z;
    } else if (rootMotion && InGameEditor::instance()->TestMode) {
        Logger::MessageFormat(curveDic.empty() ? "curveDic 가 없습니다" : "curveDic 에 애니가 없습니다 {0}",
                              clip);
    }
}

void KRootMotionRM::onLateFrame() {
    // This check also covers a missing moverAnim, which the next line uses without asking.
    if (doRootMotion && (!mover || endsInThisFrame())) End();
    if (doRootMotion) moveTo(playingCurve.GetOffset(moverAnim->time()).z);
}

void DummyAniEvent::Attack(float) {
    Logger::Message("Attack");
}

void DummyAniEvent::CameraShake(float) {
    Logger::Message("CameraShake");
}

}  // namespace halvard
