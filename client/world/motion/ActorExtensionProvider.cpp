/*
 * Borrows a collider for the area of a play, gives it back when the play stops, and packs the
 * attack's data into hit records.
 */
#include "client/world/motion/ActorExtensionProvider.h"

#include "engine/world/Collider.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {

void ActorExtensionProvider::ReadyToPlay() {
    // Play comes here again after a pause; the collider still held then keeps its place and no
    // second one is borrowed.
    if (!ShapeSettings.IsOk() || MotionCollider || !Actor) return;
    if (!CollisionMesh) CollisionMesh = new Mesh("Motion Collision", ShapeSettings.mesh());
    MotionCollider =
        MotionColliderManager::Instance().GetCollider(ShapeSettings.CollisionShape, CollisionMesh);
    MotionCollider->setEnabled(false);
    SceneObject& area = *MotionCollider->object();
    // The position from the manager holds the small height of its slot, so the actor's is added to
    // it.
    area.setPosition(area.position() + Actor->position());
    // Offset.x already lies in the mesh and only the turn is left: an actor at 90 with Offset.y 30
    // gives 120.
    area.setEuler({0, Actor->euler().y + ShapeSettings.Offset.y, 0});
    area.get<Renderer>()->setEnabled(IsGuideEnable);
    ChangeGuideColor(GuideColor);
}

void ActorExtensionProvider::ReadyToStop() {
    if (const auto collider = std::exchange(MotionCollider, nullptr))
        MotionColliderManager::Instance().ReturnCollider(collider);
}

void ActorExtensionProvider::ChangeGuideColor(Color color) {
    GuideColor = color;
    if (MotionCollider) MotionCollider->object()->get<Renderer>()->material()->set("_TintColor", color);
}

CollisionHit ActorExtensionProvider::GetCollisionHit(const HitEffectSettings& effect) const {
    CollisionHit hit;
    hit.attackType = attackType;
    hit.hitIntensity = HitIntensity;
    hit.isCritical = isCritical;
    hit.isMiss = isMiss;
    hit.attacker = Attacker ? Attacker : Ref<Object>(Actor);
    hit.attackerTM = Actor;
    hit.mid = mid;
    hit.payload = Payload;
    hit.primitivePayload = primitivePayload;
    hit.hitEffect = makeRec<HitEffectSettings>(effect);
    return hit;
}

}  // namespace halvard
