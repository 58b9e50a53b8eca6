#include "engine/render/ShapeStore.h"

#include <algorithm>
#include <cstddef>
#include <glm/geometric.hpp>

#include "engine/core/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

struct Vertex {
    Vec3 place, normal;
    Vec2 at;
};

void addQuad(MeshData& data, Vec3 corner, Vec3 right, Vec3 up) {
    const auto first = uint32_t(data.vertices.size());
    for (Vec2 at : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
        data.vertices.push_back(corner + right * at.x + up * at.y);
        data.textureAt.push_back({at.x, 1 - at.y});
        data.normals.push_back({0, 0, -1});
    }
    for (uint32_t place : {0, 3, 2, 0, 2, 1}) data.triangles.push_back(first + place);
}

MeshData pictureMesh(const SpriteRenderer& sprite, const Camera& camera) {
    Vec3 right(1, 0, 0), up(0, 1, 0);
    if (sprite.facesCamera) {
        right = sprite.object()->directionToLocal(camera.object()->right());
        up = sprite.object()->directionToLocal(camera.object()->up());
    }
    right *= sprite.size.x;
    up *= sprite.size.y;
    MeshData data;
    addQuad(data, (right + up) * -0.5f, right, up);
    return data;
}

MeshData lineMesh(const LineRenderer& line, const Camera& camera) {
    MeshData data;
    const size_t count = line.points.size(), pieces = line.loop ? count : count - std::min<size_t>(count, 1);
    for (size_t i = 0; i < pieces; ++i) {
        const Vec3 from = line.points[i], along = line.points[(i + 1) % count] - from;
        const Vec3 across = glm::cross(along, from - camera.object()->position());
        if (glm::length(across) < 1e-6f) continue;
        const float width = glm::mix(line.startWidth, line.endWidth, float(i) / float(pieces));
        const Vec3 side = glm::normalize(across) * width;
        addQuad(data, from - side * 0.5f, along, side);
    }
    return data;
}

const Shape& fill(Shape& shape, const MeshData& data) {
    if (!shape.array) {
        shape.array = gl::make<gl::Array>(glGenVertexArrays);
        shape.vertices = gl::make<gl::Buffer>(glGenBuffers);
        shape.triangles = gl::make<gl::Buffer>(glGenBuffers);
    }
    std::vector<Vertex> vertices(data.vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {data.vertices[i], i < data.normals.size() ? data.normals[i] : Vec3(0, 1, 0),
                       i < data.textureAt.size() ? data.textureAt[i] : Vec2(0)};
    glBindVertexArray(shape.array);
    glBindBuffer(GL_ARRAY_BUFFER, shape.vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(),
                 GL_DYNAMIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, shape.triangles);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(data.triangles.size() * sizeof(uint32_t)),
                 data.triangles.data(), GL_DYNAMIC_DRAW);
    gl::setInputs({{3, offsetof(Vertex, place)}, {3, offsetof(Vertex, normal)}, {2, offsetof(Vertex, at)}},
                  sizeof(Vertex));
    shape.count = GLsizei(data.triangles.size());
    return shape;
}

}  // namespace

const Shape& ShapeStore::get(const Renderer& renderer, const Camera& camera) {
    if (auto* sprite = dynamic_cast<const SpriteRenderer*>(&renderer))
        return fill(built_, pictureMesh(*sprite, camera));
    if (auto* line = dynamic_cast<const LineRenderer*>(&renderer))
        return fill(built_, lineMesh(*line, camera));

    static const Shape none;
    auto* solid = dynamic_cast<const MeshRenderer*>(&renderer);
    if (!solid || !solid->mesh) return none;
    Shape& shape = shapes_[solid->mesh.id()];
    if (shape.mesh && shape.version == solid->mesh->version()) return shape;
    shape.mesh = solid->mesh;
    shape.version = solid->mesh->version();
    return fill(shape, solid->mesh->data());
}

void ShapeStore::dropUnused() {
    std::erase_if(shapes_, [](const auto& entry) { return !entry.second.mesh; });
}

}  // namespace halvard
