/*
 * Answers which colliders a ray, a moving sphere or a resting sphere meets. A query walks
 * ColliderIndex, drops colliders by layer and bounds, and puts the exact question to the shape,
 * which is already placed in the world. Shapes are made by shape() when first needed, and again
 * after a move, a mesh change or reshape(). Boxes are solved in their own frame, meshes triangle
 * by triangle, and onEnable() and onDisable() keep the index in line with what runs.
 */
#include "engine/world/Collider.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/objects/SceneObject.h"
#include "engine/world/ColliderIndex.h"
#include "engine/world/Mesh.h"
#include "engine/world/TriangleTree.h"

namespace halvard {
namespace {

// Moves a sphere until it touches a convex shape, of which closest() gives the point nearest to another one.
// Each step is as long as the free space around the sphere.
template <class Closest>
std::optional<Contact> sweep(const Ray& ray, float radius, float length, Closest closest) {
    constexpr int mostSteps = 100;
    // Steps toward a slanting surface shrink without quite reaching it, so this little space
    // already counts as touching.
    constexpr float near = 1e-3f;
    float distance = 0;
    // Nothing of the shape is nearer than the free space, so a step cannot jump through it. A
    // sphere of radius 0.5 whose centre starts 3 before a wall steps 2.5, finds no space left and
    // reports 2.5. One that glides past gains space again until distance exceeds length.
    for (int step = 0; step < mostSteps && distance <= length; ++step) {
        Vec3 center = ray.at(distance), point = closest(center);
        float space = glm::distance(center, point) - radius;
        if (space < near) {
            if (step == 0) return std::nullopt;
            return Contact{distance, point, glm::normalize(center - point)};
        }
        distance += space;
    }
    return std::nullopt;
}

// Tries the face, then the three edges. The normal is not of length 1, so area is its squared
// length, and one division by it makes up for using the normal twice. With corners (0,0,0),
// (1,0,0), (0,1,0) the point (0.25, 0.25, 2) gives (0.25, 0.25, 0). A triangle without area is
// treated as its edges.
Vec3 closestOnTriangle(Vec3 point, Vec3 a, Vec3 b, Vec3 c) {
    Vec3 ab = b - a, ac = c - a, normal = glm::cross(ab, ac);
    if (float area = glm::dot(normal, normal); area > 0) {
        // Inside all three edges the nearest point lies straight below.
        auto inside = [&](Vec3 from, Vec3 to) {
            return glm::dot(glm::cross(to - from, point - from), normal) >= 0;
        };
        if (inside(a, b) && inside(b, c) && inside(c, a))
            return point - normal * (glm::dot(point - a, normal) / area);
    }
    Vec3 best = a;
    for (auto [from, to] : {std::pair(a, b), std::pair(b, c), std::pair(c, a)}) {
        Vec3 edge = to - from;
        float square = glm::dot(edge, edge);
        float part = square > 0 ? std::clamp(glm::dot(point - from, edge) / square, 0.f, 1.f) : 0;
        Vec3 near = from + edge * part;
        if (glm::distance(point, near) < glm::distance(point, best)) best = near;
    }
    return best;
}

// Solves origin + direction * distance = a + ab * u + ac * v. Slope is 0 when the ray runs along
// the plane or the triangle has no area. Its sign depends on the side the ray comes from and
// cancels out in the divisions, so both sides are hit.
std::optional<float> hitTriangle(const Ray& ray, Vec3 a, Vec3 b, Vec3 c) {
    Vec3 ab = b - a, ac = c - a, across = glm::cross(ray.direction(), ac);
    float slope = glm::dot(ab, across);
    if (slope == 0) return std::nullopt;
    Vec3 from = ray.origin() - a;
    float u = glm::dot(from, across) / slope;
    Vec3 turned = glm::cross(from, ab);
    float v = glm::dot(ray.direction(), turned) / slope;
    float distance = glm::dot(ac, turned) / slope;
    if (u < 0 || v < 0 || u + v > 1 || distance <= 0) return std::nullopt;
    return distance;
}

}  // namespace

struct Collider::Shape {
    Box bounds;

    explicit Shape(const Box& box) : bounds(box) {}
    virtual ~Shape() = default;
    virtual std::optional<Contact> hitBy(const Ray& ray, float length) const = 0;
    virtual std::optional<Contact> hitBy(const Ray& ray, float radius, float length) const = 0;
    virtual bool touches(Vec3 center, float radius) const = 0;
};

namespace {

struct BoxShape final : Collider::Shape {
    Vec3 middle;
    Quat turn;
    Box box;  // as seen from its middle, before the turn

    BoxShape(Vec3 middle, const Quat& turn, Vec3 size)
        : Shape(Box::around(Vec3(0), size).transformed(glm::mat4_cast(turn))),
          middle(middle),
          turn(turn),
          box(Box::around(Vec3(0), size)) {
        bounds = {bounds.min + middle, bounds.max + middle};
    }

    // The conjugate undoes a unit quaternion. Turning keeps lengths, so distances found in the
    // box's frame also hold in the world.
    Vec3 inward(Vec3 point) const { return glm::conjugate(turn) * (point - middle); }
    Vec3 closest(Vec3 point) const { return middle + turn * box.closest(inward(point)); }

    std::optional<Contact> hitBy(const Ray& ray, float length) const override {
        const Ray own{inward(ray.origin()), glm::conjugate(turn) * ray.direction()};
        auto distance = box.hitBy(own);
        // Box::hitBy() gives 0 for a start inside, so this also drops a box the ray begins in.
        if (!distance || *distance <= 0 || *distance > length) return std::nullopt;
        // The side that the point lies on is the one it is nearest to.
        Vec3 point = own.at(*distance), half = box.max, normal(0);
        // With half sizes (1, 2, 3) and the point (-1, 0.5, 0) the gaps are 0, 1.5 and 3, so side
        // stays 0. A ray going toward positive x then gets the normal (-1, 0, 0), against its
        // direction.
        int side = 0;
        for (int i = 1; i < 3; ++i)
            if (half[i] - std::abs(point[i]) < half[side] - std::abs(point[side])) side = i;
        normal[side] = own.direction()[side] > 0 ? -1 : 1;
        return Contact{*distance, ray.at(*distance), turn * normal};
    }
    std::optional<Contact> hitBy(const Ray& ray, float radius, float length) const override {
        return sweep(ray, radius, length, [this](Vec3 point) { return closest(point); });
    }
    bool touches(Vec3 center, float radius) const override {
        return glm::distance(center, closest(center)) <= radius;
    }
};

// Whether the ray meets a box that is larger by the radius. The length may shrink meanwhile.
auto onTheWay(const Ray& ray, float radius, const float& length) {
    // Ray and length are held by reference, so both must outlive the test. A caller that shortens
    // its length thereby rules out farther boxes.
    return [&ray, radius, &length](const Box& box) {
        const auto distance = Box{box.min - radius, box.max + radius}.hitBy(ray);
        return distance && *distance <= length;
    };
}

struct MeshShape final : Collider::Shape {
    TriangleTree triangles;

    MeshShape(const MeshData& data, Vec3 otherwise) : Shape(boundsOf(data, otherwise)), triangles(data) {}

    std::optional<Contact> hitBy(const Ray& ray, float length) const override {
        std::optional<Contact> nearest;
        triangles.each(onTheWay(ray, 0, length), [&](Vec3 a, Vec3 b, Vec3 c) {
            auto distance = hitTriangle(ray, a, b, c);
            if (!distance || *distance > length) return;
            length = *distance;
            Vec3 normal = glm::normalize(glm::cross(b - a, c - a));
            if (glm::dot(normal, ray.direction()) > 0) normal = -normal;
            nearest = {length, ray.at(length), normal};
        });
        return nearest;
    }

    std::optional<Contact> hitBy(const Ray& ray, float radius, float length) const override {
        // sweep() leaves out just the triangle touched at the start; without this check another
        // triangle of the same mesh could still be reported.
        if (touches(ray.origin(), radius)) return std::nullopt;
        std::optional<Contact> nearest;
        triangles.each(onTheWay(ray, radius, length), [&](Vec3 a, Vec3 b, Vec3 c) {
            auto closest = [&](Vec3 point) { return closestOnTriangle(point, a, b, c); };
            if (auto contact = sweep(ray, radius, length, closest)) {
                nearest = contact;
                length = contact->distance;
            }
        });
        return nearest;
    }

    bool touches(Vec3 center, float radius) const override {
        bool touched = false;
        triangles.each(
            [&](const Box& box) { return !touched && glm::distance(box.closest(center), center) <= radius; },
            [&](Vec3 a, Vec3 b, Vec3 c) {
                touched |= glm::distance(closestOnTriangle(center, a, b, c), center) <= radius;
            });
        return touched;
    }
};

// Calls visit(collider, shape) for the running colliders on these layers whose bounds touches(box) holds for.
template <class Touches, class Visit>
void eachCollider(uint32_t layers, Touches touches, Visit visit) {
    ColliderIndex::instance().each(touches, [&](Collider& collider) {
        // The layer comes first, so shapes on other layers are not rebuilt for nothing. The index
        // hands over loose colliders untested, hence the second bounds test, on fresh bounds.
        if (!(layerBit(collider.object()->layer) & layers)) return;
        if (const Collider::Shape& shape = collider.shape(); touches(shape.bounds)) visit(collider, shape);
    });
}

template <class Ask>
std::vector<Hit> castAll(const Ray& ray, float radius, float length, uint32_t layers, Ask ask) {
    std::vector<Hit> hits;
    eachCollider(layers, onTheWay(ray, radius, length),
                 [&](Collider& collider, const Collider::Shape& shape) {
                     if (auto contact = ask(shape)) hits.push_back({*contact, &collider});
                 });
    std::sort(hits.begin(), hits.end(), [](const Hit& a, const Hit& b) {
        return std::pair(a.distance, a.collider.id()) < std::pair(b.distance, b.collider.id());
    });
    return hits;
}

}  // namespace

std::optional<Hit> rayCast(const Ray& ray, float length, uint32_t layers) {
    std::optional<Hit> nearest;
    eachCollider(layers, onTheWay(ray, 0, length), [&](Collider& collider, const Collider::Shape& shape) {
        if (auto contact = shape.hitBy(ray, length)) {
            nearest = Hit{*contact, &collider};
            length = contact->distance;
        }
    });
    return nearest;
}

std::vector<Hit> rayCastAll(const Ray& ray, float length, uint32_t layers) {
    return castAll(ray, 0, length, layers, [&](const auto& shape) { return shape.hitBy(ray, length); });
}

std::vector<Hit> sphereCastAll(const Ray& ray, float radius, float length, uint32_t layers) {
    return castAll(ray, radius, length, layers,
                   [&](const auto& shape) { return shape.hitBy(ray, radius, length); });
}

std::vector<Ref<Collider>> overlapSphere(Vec3 center, float radius, uint32_t layers) {
    std::vector<Ref<Collider>> found;
    auto near = [&](const Box& box) { return glm::distance(box.closest(center), center) <= radius; };
    eachCollider(layers, near, [&](Collider& collider, const Collider::Shape& shape) {
        if (shape.touches(center, radius)) found.push_back(&collider);
    });
    std::sort(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.id() < b.id(); });
    return found;
}

// Defined here because unique_ptr needs the complete Shape to destroy it, and the header just
// declares it.
Collider::Collider() = default;
Collider::~Collider() = default;

// Compares counters with those of the last build, so several moves between two questions cost one
// new shape. A rebuild frees the old shape, so a reference from here must not be kept across
// changes.
const Collider::Shape& Collider::shape() const {
    if (!shape_ || object()->moves() != moves_ || version() != version_) {
        shape_ = makeShape();
        moves_ = object()->moves();
        version_ = version();
    }
    return *shape_;
}

// The tree holds a copy of the bounds, so the collider has to leave it. One without a shape is not
// in the tree: it enters through rebuild(), which makes the shape, and is loosened here before the
// shape goes.
void Collider::reshape() {
    if (indexed_ && shape_) ColliderIndex::instance().loosen(*this);
    shape_.reset();
}

void Collider::onEnable() {
    ColliderIndex::instance().add(*this);
    indexed_ = true;
}

void Collider::onDisable() {
    // remove() counts on finding the collider, so a call without onEnable() before it must not get
    // there.
    if (std::exchange(indexed_, false)) ColliderIndex::instance().remove(*this);
}

Box Collider::worldBounds() const {
    return shape().bounds;
}

std::optional<Contact> Collider::rayCast(const Ray& ray, float length) const {
    if (!willRun()) return std::nullopt;
    return shape().hitBy(ray, length);
}

COMPONENT(BoxCollider)

void BoxCollider::setCenter(Vec3 center) {
    center_ = center;
    reshape();
}

void BoxCollider::setSize(Vec3 size) {
    size_ = size;
    reshape();
}

// A mirrored object has a negative scale, which would put min above max; size 2 with scale -3
// becomes 6.
std::unique_ptr<Collider::Shape> BoxCollider::makeShape() const {
    return std::make_unique<BoxShape>(object()->pointToWorld(center_), object()->rotation(),
                                      glm::abs(size_ * object()->scale()));
}

MeshData BoxCollider::surface() const {
    MeshData data = boxMesh(size_);
    for (Vec3& vertex : data.vertices) vertex = object()->pointToWorld(center_ + vertex);
    return data;
}

COMPONENT(MeshCollider)

void MeshCollider::setMesh(Ref<Mesh> mesh) {
    mesh_ = std::move(mesh);
    // Two meshes may have equal versions, so shape() could miss the exchange without this.
    reshape();
}

uint32_t MeshCollider::version() const {
    return mesh_ ? mesh_->version() : 0;
}

// The corners are placed in the world, so queries need no transformation. In return, a move of the
// object means a new triangle tree at the next question.
MeshData MeshCollider::surface() const {
    MeshData data = mesh_ ? mesh_->data() : MeshData();
    for (Vec3& vertex : data.vertices) vertex = object()->pointToWorld(vertex);
    return data;
}

std::unique_ptr<Collider::Shape> MeshCollider::makeShape() const {
    return std::make_unique<MeshShape>(surface(), object()->position());
}

}  // namespace halvard
