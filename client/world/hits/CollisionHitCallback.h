#pragma once

// What hits can touch, and how they find it.

#include <span>
#include <vector>

#include "client/world/hits/CollisionHit.h"
#include "client/world/scenery/FrustumCullingManager.h"

namespace halvard {

class Renderer;

// Stands for the colliders on and below its object, or without any for its skins.
class CollisionHitCallback : public Component, public ICollidableObject {
public:
    virtual void Initialize();  // gathers them, as waking does

    std::vector<Ref<Collider>> Colliders() const override { return mColliders; }
    Box CollisionBounds() const override;
    bool Intersects(const Box& box, Ref<Collider>& touched) const override;
    void OnHit(CollisionHit) override {}

    void onWake() override { Initialize(); }

protected:
    std::vector<Ref<Collider>> mColliders;
    std::vector<Ref<Renderer>> mRenderers;
};

namespace CollisionHelper {

// Around colliders or renderers; the empty box for none.
template <class Part>
Box MergeBounds(const std::vector<Ref<Part>>& parts) {
    std::optional<Box> all;
    for (const auto& part : parts)
        if (part && all)
            all->include(part->worldBounds());
        else if (part)
            all = part->worldBounds();
    return all.value_or(Box());
}

}  // namespace CollisionHelper

// Among the objects in view, each with the first of its colliders that is touched.
namespace CollisionDetector {

struct Touched {
    Ref<ICollidableObject> object;
    Ref<Collider> collider;
};
using Candidates = std::span<const FrustumCullingManager::CullingObjectInfo>;

// A flat area touches those that have a corner of their box above it.
std::vector<Touched> DetectCollision(const Collider& area,
                                     Candidates among = FrustumCullingManager::Instance().VisibleObjects());
std::vector<Touched> DetectCollision(const Box& box,
                                     Candidates among = FrustumCullingManager::Instance().VisibleObjects());

}  // namespace CollisionDetector

struct Circle3D {
    Vec3 center{0};
    float radius = 0;

    bool Intersect(Vec3 otherCenter, float otherRadius) const;  // touching is not enough
    bool Intersect(Vec3 point) const;
};

struct Arc3D {
    float angle = 0;  // the whole opening, in degrees
    float radius = 0;
    Vec3 center{0}, direction{0, 0, 1};

    bool Intersect(Vec3 point) const;  // its centre is outside
};

}  // namespace halvard
