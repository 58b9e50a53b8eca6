#pragma once

// The areas of attacks: flat shapes on the ground that find victims and serve as guides.

#include <array>
#include <vector>

#include "client/base/Singletons.h"
#include "engine/world/Mesh.h"

namespace halvard {

class MeshCollider;

enum class CollisionCheckShape { CIRCLE, BOX, ARC };
NAMES(CollisionCheckShape, CIRCLE, BOX, ARC)

struct CollisionShapeSettings {
    CollisionCheckShape CollisionShape = CollisionCheckShape::CIRCLE;
    float Length = 0;  // radius, or depth of a box
    float Wide = 0;    // width of a box, or degrees of an arc
    Vec2 Offset{0};    // ahead, and degrees of turn
    FIELDS(CollisionShapeSettings, CollisionShape, Length, Wide, Offset)

    bool IsOk() const { return Length > 0 && Wide > 0; }
    MeshData mesh() const;  // facing z
};

class MotionColliderManager : public LazySingleton<MotionColliderManager> {
public:
    void Initialize() {}

    // With a renderer, just above the origin. Up to ten at once differ in height, so that they do not
    // flicker.
    Ref<MeshCollider> GetCollider(CollisionCheckShape shape, const Ref<Mesh>& mesh);
    void ReturnCollider(const Ref<MeshCollider>& collider);
    void Clear();  // destroys those that are idle

    static MeshData CreateBoxCollisionMesh(float width, float length, float ahead);
    static MeshData CreateCircleCollisionMesh(float degree, float radius, float ahead);

private:
    Ref<MeshCollider> takeCollider();

    std::vector<Ref<MeshCollider>> mColliderPools;
    std::array<Ref<MeshCollider>, 10> mActiveIndices;
};

// Moves the picture of a guide: in rings on round ones, along a box.
class GuideAnimation : public Component {
public:
    CollisionCheckShape Shape = CollisionCheckShape::CIRCLE;
    FIELDS(GuideAnimation, Shape)

    void onFrame() override;

private:
    float scale = 1;
};

}  // namespace halvard
