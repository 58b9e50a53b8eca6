/*
 * Tests which objects an area or a box touches, and answers the same question for one receiver. A
 * receiver gathers its colliders and skins in Initialize, and its bounds and intersection tests
 * read those lists, so parts added later count only once it runs again. Both detectors go through
 * one loop and differ in the test they apply to a collider's world box. The circle and the arc are
 * plain distance and angle tests without shared state.
 */
#include "client/world/hits/CollisionHitCallback.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// Gives at most one entry per candidate, since the loop over its colliders stops at the first
// match. A candidate without colliders is not found here, even if it has skins.
template <class Touches>
std::vector<CollisionDetector::Touched> touchedAmong(CollisionDetector::Candidates candidates,
                                                     Touches touches) {
    std::vector<CollisionDetector::Touched> touched;
    for (const auto& candidate : candidates) {
        if (!candidate.CollidableObject) continue;
        for (const auto& collider : candidate.CollidableObject->Colliders())
            if (collider && touches(collider->worldBounds())) {
                touched.push_back({candidate.CollidableObject, collider});
                break;
            }
    }
    return touched;
}

}  // namespace

COMPONENT(CollisionHitCallback)

void CollisionHitCallback::Initialize() {
    mColliders = object()->allInChildren<Collider>();
    const auto skins = object()->allInChildren<SkinnedMeshRenderer>();
    mRenderers.assign(skins.begin(), skins.end());
}

Box CollisionHitCallback::CollisionBounds() const {
    return mColliders.empty() ? CollisionHelper::MergeBounds(mRenderers)
                              : CollisionHelper::MergeBounds(mColliders);
}

// On a miss, touched is set to null. True with a null touched means that the skins' merged box was
// met, as no collider was listed.
bool CollisionHitCallback::Intersects(const Box& box, Ref<Collider>& touched) const {
    const auto first = std::ranges::find_if(
        mColliders, [&](const auto& collider) { return collider && collider->worldBounds().overlaps(box); });
    touched = first == mColliders.end() ? nullptr : *first;
    if (!mColliders.empty()) return bool(touched);
    const Box bounds = CollisionBounds();
    return bounds.size() != Vec3(0) && bounds.overlaps(box);
}

std::vector<CollisionDetector::Touched> CollisionDetector::DetectCollision(const Collider& area,
                                                                           Candidates among) {
    // A box from y 0 to 2 has its centre at 1, so its four rays start at 3 and reach down to -47.
    constexpr float above = 2, depth = 50;
    return touchedAmong(among, [&](const Box& box) {
        for (float x : {box.min.x, box.max.x})
            for (float z : {box.min.z, box.max.z})
                if (area.rayCast(Ray({x, box.center().y + above, z}, {0, -1, 0}), depth)) return true;
        return false;
    });
}

std::vector<CollisionDetector::Touched> CollisionDetector::DetectCollision(const Box& box, Candidates among) {
    return touchedAmong(among, [&](const Box& other) { return other.overlaps(box); });
}

bool Circle3D::Intersect(Vec3 otherCenter, float otherRadius) const {
    return glm::distance(center, otherCenter) < radius + otherRadius;
}

bool Circle3D::Intersect(Vec3 point) const {
    return glm::distance(center, point) <= radius;
}

bool Arc3D::Intersect(Vec3 point) const {
    // A point at the centre has no direction, and dividing by its distance would give NaN. The
    // arc's own direction may have any length but zero.
    const float distance = glm::distance(center, point);
    if (distance == 0 || distance > radius) return false;
    const float cosine = glm::dot(glm::normalize(direction), (point - center) / distance);
    // Rounding can push the cosine slightly past 1, where acos gives NaN. An angle of 90 accepts
    // points up to 45 degrees to either side.
    return glm::degrees(std::acos(std::clamp(cosine, -1.f, 1.f))) <= angle / 2;
}

}  // namespace halvard
