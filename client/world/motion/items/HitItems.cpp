/*
 * Turns the moment or span of an attack into calls of OnHit on what it strikes. The event strikes
 * in Trigger: the receivers named in the spec when it is a targeting one, or else what touches the
 * motion's collider. The action switches that collider on in Trigger, then searches it at each
 * update and remembers whom it has struck until End.
 */
#include "client/world/motion/items/HitItems.h"

#include <glm/geometric.hpp>

#include "client/world/hits/CollisionHitCallback.h"
#include "client/world/motion/ActorExtensionProvider.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

void hitTouched(const CollisionDetector::Touched& touched, CollisionHit hit) {
    hit.hitColliders = {touched.collider};
    if (touched.object) touched.object->OnHit(std::move(hit));
}

}  // namespace

COMPONENT(HitEvent)
COMPONENT(HitAction)
COMPONENT(SimulateHitEvent)
COMPONENT(SimulateHitAction)

void HitEvent::Trigger() {
    if (HitEffect.HitScope == CollisionCheckScope::NONE) return;
    if (spec().MotionCollider) spec().MotionCollider->setEnabled(true);
    // The collider is already on at this point, so an effect that fails here still leaves the area
    // switched on.
    if (!HitEffect.IsOk()) return;
    if (spec().TargetingType == ActorExtensionProvider::TargetingMode::TARGETING)
        ProcessTargeting();
    else if (spec().MotionCollider)
        ProcessNonTargeting();
}

void HitEvent::ProcessTargeting() {
    // Goes through a copy, so that a change of the list during OnHit cannot upset the loop.
    for (const auto& victim : std::vector(spec().hitCallbacks)) {
        if (!victim || !victim->object()->activeInHierarchy()) continue;
        CollisionHit hit = spec().GetCollisionHit(HitEffect);
        hit.attackType = CollisionHit::AttackType::BLOW;
        hit.transformSetting = TransformSetting;
        hit.targetTM = victim->object();
        hit.hitColliders = victim->Colliders();
        hit.hitPoint = victim->object()->position();
        // A receiver exactly where the actor stands gives no direction, and normalizing a zero
        // vector would yield NaN.
        if (const Vec3 way = hit.hitPoint - actor()->position(); way != Vec3(0))
            hit.hitDirection = glm::normalize(way);
        victim->OnHit(std::move(hit));
    }
}

void HitEvent::ProcessNonTargeting() {
    for (const auto& touched : CollisionDetector::DetectCollision(*spec().MotionCollider))
        hitTouched(touched, spec().GetCollisionHit(HitEffect));
}

void HitAction::Trigger() {
    if (!spec().MotionCollider)
        return Logger::Error("[CustomMsg]  [HitAction::Trigger] Collision Mesh is null.");
    spec().MotionCollider->setEnabled(true);
    skins_ = actor()->allInChildren<SkinnedMeshRenderer>();
}

void HitAction::UpdateTime(float) {
    if (!spec().MotionCollider) return;
    const Box body =
        skins_.empty() ? Box::around(actor()->position(), Vec3(0)) : CollisionHelper::MergeBounds(skins_);
    const float width = spec().ShapeSettings.Wide;
    // Takes its height from the body and its other sides from the setting: a Wide of 3 and a body
    // 2 high give 3 by 2 by 3.
    const Box reach = Box::around(body.center(), {width, body.size().y, width});
    for (const auto& touched : CollisionDetector::DetectCollision(*spec().MotionCollider)) {
        if (!touched.object || std::ranges::find(mHitObjects, touched.object) != mHitObjects.end() ||
            !touched.object->CollisionBounds().overlaps(reach))
            continue;
        mHitObjects.push_back(touched.object);
        hitTouched(touched, spec().GetCollisionHit(HitEffect));
    }
}

}  // namespace halvard
