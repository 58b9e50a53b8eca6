#include "engine/render/ShapeStore.h"

#include <algorithm>
#include <cstddef>
#include <glm/geometric.hpp>

#include "engine/core/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

struct Vertex {
    Vec3 place, normal;
    Vec2 at;
    Color color;
};

using Built = MeshData;

void addQuad(Built& data, Vec3 corner, Vec3 right, Vec3 up, Color color = {}) {
    const auto first = uint32_t(data.vertices.size());
    for (Vec2 at : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
        data.vertices.push_back(corner + right * at.x + up * at.y);
        data.textureAt.push_back({at.x, 1 - at.y});
        data.normals.push_back({0, 0, -1});
        data.colors.push_back(color);
    }
    for (uint32_t place : {0, 3, 2, 0, 2, 1}) data.triangles.push_back(first + place);
}

// What faces the camera, as the object sees it.
struct Facing {
    Vec3 right, up;
    Facing(const SceneObject& object, const Camera& camera)
        : right(object.directionToLocal(camera.object()->right())),
          up(object.directionToLocal(camera.object()->up())) {}
};

Built build(const SpriteRenderer& sprite, const Camera& camera) {
    Facing facing(*sprite.object(), camera);
    const Vec3 right = (sprite.facesCamera ? facing.right : Vec3(1, 0, 0)) * sprite.size.x;
    const Vec3 up = (sprite.facesCamera ? facing.up : Vec3(0, 1, 0)) * sprite.size.y;
    Built data;
    addQuad(data, (right + up) * -0.5f, right, up, sprite.color);
    return data;
}

Built build(const LineRenderer& line, const Camera& camera) {
    Built data;
    const size_t count = line.points.size(), pieces = line.loop ? count : count - std::min<size_t>(count, 1);
    for (size_t i = 0; i < pieces; ++i) {
        const Vec3 from = line.points[i], along = line.points[(i + 1) % count] - from;
        const Vec3 across = glm::cross(along, from - camera.object()->position());
        if (glm::length(across) < 1e-6f) continue;
        const float part = float(i) / float(pieces);
        const Vec3 side = glm::normalize(across) * glm::mix(line.startWidth, line.endWidth, part);
        addQuad(data, from - side * 0.5f, along, side, lerp(line.startColor, line.endColor, part));
    }
    return data;
}

Built build(const ParticleSystem& system, const Camera& camera) {
    const Facing facing(*system.object(), camera);
    const Vec3 right = facing.right * system.startSize, up = facing.up * system.startSize;
    Built data;
    for (const Particle& particle : system.particles()) {
        const float part = particle.age / std::max(system.startLifetime, 0.001f);
        addQuad(data, particle.position - (right + up) * 0.5f, right, up,
                lerp(system.startColor, system.endColor, part));
    }
    return data;
}

const Shape& fill(Shape& shape, const MeshData& data, const std::vector<Color>& colors = {}) {
    if (!shape.array) {
        shape.array = gl::make<gl::Array>(glGenVertexArrays);
        shape.vertices = gl::make<gl::Buffer>(glGenBuffers);
        shape.triangles = gl::make<gl::Buffer>(glGenBuffers);
    }
    std::vector<Vertex> vertices(data.vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {data.vertices[i], i < data.normals.size() ? data.normals[i] : Vec3(0, 1, 0),
                       i < data.textureAt.size() ? data.textureAt[i] : Vec2(0),
                       i < colors.size() ? colors[i] : Color()};
    glBindVertexArray(shape.array);
    glBindBuffer(GL_ARRAY_BUFFER, shape.vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(),
                 GL_DYNAMIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, shape.triangles);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(data.triangles.size() * sizeof(uint32_t)),
                 data.triangles.data(), GL_DYNAMIC_DRAW);
    gl::setInputs({{3, offsetof(Vertex, place)},
                   {3, offsetof(Vertex, normal)},
                   {2, offsetof(Vertex, at)},
                   {4, offsetof(Vertex, color)}},
                  sizeof(Vertex));
    shape.count = GLsizei(data.triangles.size());
    return shape;
}

}  // namespace

const Shape& ShapeStore::get(const Renderer& renderer, const Camera& camera) {
    auto fillBuilt = [this](const Built& data) -> const Shape& { return fill(built_, data, data.colors); };
    if (auto* sprite = dynamic_cast<const SpriteRenderer*>(&renderer))
        return fillBuilt(build(*sprite, camera));
    if (auto* line = dynamic_cast<const LineRenderer*>(&renderer)) return fillBuilt(build(*line, camera));
    if (dynamic_cast<const ParticleRenderer*>(&renderer))
        if (auto system = renderer.object()->get<ParticleSystem>()) return fillBuilt(build(*system, camera));

    static const Shape none;
    auto* solid = dynamic_cast<const MeshRenderer*>(&renderer);
    if (!solid || !solid->mesh) return none;
    Shape& shape = shapes_[solid->mesh.id()];
    if (shape.mesh && shape.version == solid->mesh->version()) return shape;
    shape.mesh = solid->mesh;
    shape.version = solid->mesh->version();
    return fill(shape, solid->mesh->data(), solid->mesh->data().colors);
}

void ShapeStore::dropUnused() {
    std::erase_if(shapes_,
                  [](const auto& entry) { return !entry.second.mesh || entry.second.mesh.isOnlyOne(); });
}

}  // namespace halvard
