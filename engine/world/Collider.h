#pragma once

// Shapes on scene objects, and questions to them: what does a ray hit, what lies in a sphere. Nothing is
// simulated, so answers follow the present places. Inactive objects and disabled colliders are left out, and
// casts also leave out what they touch already where they start.

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Layers.h"
#include "engine/objects/Component.h"
#include "engine/world/Geometry.h"

namespace halvard {

class Collider;
class Mesh;
struct MeshData;

struct Contact {
    float distance;  // from the start; for a sphere that of its centre
    Vec3 point, normal;
};

struct Hit : Contact {
    Ref<Collider> collider;
};

inline constexpr float endless = 1e9f;

// The nearest one.
std::optional<Hit> rayCast(const Ray& ray, float length = endless, uint32_t layers = allLayers);
// The nearest point of each collider, nearest first.
std::vector<Hit> rayCastAll(const Ray& ray, float length = endless, uint32_t layers = allLayers);
std::vector<Hit> sphereCastAll(const Ray& ray, float radius, float length, uint32_t layers = allLayers);
// Oldest first.
std::vector<Ref<Collider>> overlapSphere(Vec3 center, float radius, uint32_t layers = allLayers);

class Collider : public Component {
public:
    Collider();
    ~Collider() override;

    Box worldBounds() const;
    // Asks this one only, whatever its layer.
    std::optional<Contact> rayCast(const Ray& ray, float length = endless) const;

    virtual MeshData surface() const = 0;  // in the world
    struct Shape;                          // in the world
    const Shape& shape() const;            // up to date

    void onEnable() override;
    void onDisable() override;

protected:
    virtual std::unique_ptr<Shape> makeShape() const = 0;
    virtual uint32_t version() const { return 0; }
    void reshape();

private:
    friend class ColliderIndex;
    struct {
        bool inTree = false;
        size_t index = 0;
    } place_;
    bool indexed_ = false;

    mutable std::unique_ptr<Shape> shape_;
    mutable uint32_t moves_ = 0;
    mutable uint32_t version_ = 0;
};

// Turned and scaled with its object.
class BoxCollider : public Collider {
public:
    Vec3 center() const { return center_; }
    Vec3 size() const { return size_; }
    void setCenter(Vec3 center);
    void setSize(Vec3 size);

    MeshData surface() const override;
    FIELDS(BoxCollider, center_, size_)

protected:
    std::unique_ptr<Shape> makeShape() const override;

private:
    Vec3 center_{0}, size_{1};
};

// Both sides of the triangles count.
class MeshCollider : public Collider {
public:
    const Ref<Mesh>& mesh() const { return mesh_; }
    void setMesh(Ref<Mesh> mesh);

    MeshData surface() const override;
    FIELDS(MeshCollider, mesh_)

protected:
    std::unique_ptr<Shape> makeShape() const override;
    uint32_t version() const override;

private:
    Ref<Mesh> mesh_;
};

}  // namespace halvard
