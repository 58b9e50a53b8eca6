/*
 * Builds flat meshes for the areas of attacks and lends out colliders that carry them. GetCollider
 * takes an idle collider or makes one, looks for a free height slot, and sets mesh, shader and
 * mask for the shape. ReturnCollider switches the object off, frees the slot and puts the collider
 * back into the pool. GuideAnimation works apart from the pool, on the material of its own object.
 */
#include "client/world/motion/MotionColliderManager.h"

#include <glm/trigonometric.hpp>

#include "client/world/effects/EffectMaterialController.h"
#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/objects/Time.h"
#include "engine/world/Collider.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(GuideAnimation)

MeshData CollisionShapeSettings::mesh() const {
    if (CollisionShape == CollisionCheckShape::BOX)
        return MotionColliderManager::CreateBoxCollisionMesh(Wide, Length, Offset.x);
    // A circle is an arc of 360 degrees, whatever its Wide.
    const float degree = CollisionShape == CollisionCheckShape::ARC ? Wide : 360;
    return MotionColliderManager::CreateCircleCollisionMesh(degree, Length, Offset.x);
}

MeshData MotionColliderManager::CreateBoxCollisionMesh(float width, float length, float ahead) {
    const float side = width / 2, end = ahead + length;
    // A width of 4, a length of 6 and 1 ahead span x from -2 to 2 and z from 1 to 7.
    return {.vertices = {{-side, 0, ahead}, {-side, 0, end}, {side, 0, ahead}, {side, 0, end}},
            .triangles = {0, 1, 2, 3, 2, 1},
            .textureAt = {{0, 0}, {0, 1}, {1, 0}, {1, 1}}};
}

MeshData MotionColliderManager::CreateCircleCollisionMesh(float degree, float radius, float ahead) {
    constexpr float segment = 6, straightAhead = 90;
    const float opening = std::min(std::abs(degree), 360.f);
    MeshData fan{.vertices = {{0, 0, ahead}}, .triangles = {}, .textureAt = {Vec2(0.5f)}};
    for (float swept = 0; swept < opening; swept += segment) {
        const auto first = uint32_t(fan.vertices.size());
        fan.triangles.insert(fan.triangles.end(), {0, first + 1, first});
        // Each segment has two rim points of its own, and the last is cut short: 100 degrees give
        // 17 segments, the last from 96 to 100.
        for (float edge : {swept, std::min(swept + segment, opening)}) {
            // The fan is centred on z: an opening of 90 runs from 45 to 135 degrees.
            const float angle = glm::radians(straightAhead - opening / 2 + edge);
            const Vec2 rim = Vec2(std::cos(angle), std::sin(angle)) * radius;
            fan.vertices.emplace_back(rim.x, 0, ahead + rim.y);
            // Dividing by the radius puts the rim on a circle of 0.5 around the middle of the
            // texture, so the radius must not be 0.
            fan.textureAt.push_back(0.5f + 0.5f * rim / std::abs(radius));
        }
    }
    return fan;
}

Ref<MeshCollider> MotionColliderManager::takeCollider() {
    std::erase(mColliderPools, nullptr);  // they go with their scene
    if (!mColliderPools.empty()) {
        const auto idle = mColliderPools.back();
        mColliderPools.pop_back();
        return idle;
    }
    const auto object = SceneObject::create("Motion Collision");
    const auto renderer = object->add<MeshRenderer>();
    renderer->castsShadows = renderer->receivesShadows = renderer->probes = false;
    renderer->setMaterials({new Material("Guide", nullptr)});
    return object->add<MeshCollider>();
}

Ref<MeshCollider> MotionColliderManager::GetCollider(CollisionCheckShape shape, const Ref<Mesh>& mesh) {
    constexpr float lowest = 0.06f, step = 0.001f;
    const auto collider = takeCollider();
    const auto slot = std::ranges::find_if(mActiveIndices, [](const auto& used) { return !used; });
    // With all ten slots taken the collider gets none and lies at 0.07; slot 3 lies at 0.063.
    if (slot != mActiveIndices.end()) *slot = collider;
    collider->setMesh(mesh);

    SceneObject& object = *collider->object();
    object.setPosition({0, lowest + step * float(slot - mActiveIndices.begin()), 0});
    object.setActive(true);
    const auto renderer = object.get<MeshRenderer>();
    renderer->mesh = mesh;
    const bool isBox = shape == CollisionCheckShape::BOX;
    // Set at each loan, since a pooled collider may last have had another shape.
    Material& guide = *renderer->material();
    guide.shader = findShader(isBox ? "Unlit/CollisionBoxGuide" : "Unlit/CollisionCircleGuide");
    guide.set("_MainTex", resource<Texture>(isBox ? "BoxGuideMask" : "CircleGuideMask"));
    return collider;
}

void MotionColliderManager::ReturnCollider(const Ref<MeshCollider>& collider) {
    collider->object()->setActive(false);
    std::ranges::replace(mActiveIndices, collider, Ref<MeshCollider>());
    mColliderPools.push_back(collider);
}

void MotionColliderManager::Clear() {
    for (const auto& idle : std::exchange(mColliderPools, {}))
        if (idle) destroyNow(idle->object());
}

void GuideAnimation::onFrame() {
    constexpr float shrinking = 0.4f, widest = 2, scrolling = -0.5f;
    const auto renderer = object()->get<Renderer>();
    const auto material = renderer ? renderer->material() : nullptr;
    if (!material) return;
    // The remainder keeps the offset within one texture length however long the game runs: 3
    // seconds give -1.5, thus -0.5.
    if (Shape == CollisionCheckShape::BOX)
        return material->set("_Mat", textureMatrix({0, std::fmod(scrolling * Time::now(), 1)}, 0, Vec2(1)));
    scale -= shrinking * Time::frame();
    // From 2 down to 0 takes 5 seconds, then the picture jumps back to 2.
    if (scale < 0) scale = widest;
    material->set("_Mat", textureMatrix(Vec2(0), 0, Vec2(scale)));
}

}  // namespace halvard
