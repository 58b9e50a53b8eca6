/*
 * Turns meshes, sprites, lines and particles into vertex arrays that `Shape::draw` can draw. `get`
 * keeps one shape for each mesh and uploads it again only when the mesh's version has changed.
 * `build` makes quads in world space for the given view and puts them into a single shape that it
 * uses over and over. Both ways end in `fill`, which weaves the separate lists of a `MeshData`
 * into one vertex buffer.
 */
#include "engine/render/ShapeStore.h"

#include <algorithm>
#include <cstddef>
#include <glm/geometric.hpp>

#include "engine/objects/SceneObject.h"
#include "engine/world/Particles.h"

namespace halvard {
namespace {

struct ShapeVertex {
    Vec3 place, normal;
    Vec2 at;
    Color color;
};

// `right` and `up` are whole edges, not halves: with `right` (2, 0, 0) the corners lie 1 to each
// side of `middle`. The indices start from the vertices already present, so quads can be appended:
// the second one uses 4, 7, 6 and 4, 6, 5.
void addQuad(MeshData& data, Vec3 middle, Vec3 right, Vec3 up, Color color) {
    const auto first = uint32_t(data.vertices.size());
    for (Vec2 at : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
        data.vertices.push_back(middle + right * (at.x - 0.5f) + up * (at.y - 0.5f));
        data.textureAt.push_back(at);
        data.colors.push_back(color);
    }
    for (uint32_t place : {0, 3, 2, 0, 2, 1}) data.triangles.push_back(first + place);
}

void addSprite(MeshData& data, const SpriteRenderer& sprite, const Facing& facing) {
    const Mat4& toWorld = sprite.object()->toWorld();
    // The matrix's columns are the object's axes with their scale. When the sprite faces the
    // camera only their lengths are kept: width 2 under a scale of 3 stays 6 wide, while the
    // object's rotation is dropped.
    Vec3 right = toWorld[0] * sprite.size.x, up = toWorld[1] * sprite.size.y;
    if (sprite.facesCamera) {
        right = facing.right * glm::length(right);
        up = facing.up * glm::length(up);
    }
    addQuad(data, toWorld[3], right, up, sprite.color);
}

void addLine(MeshData& data, const LineRenderer& line, const Facing& facing) {
    auto point = [&](size_t i) {
        return line.inWorld ? line.points[i] : line.object()->pointToWorld(line.points[i]);
    };
    // An open line of n points has n - 1 pieces, a loop has n, the last leading back to point 0.
    // The `min` keeps an empty line at 0 pieces, where an unsigned 0 - 1 would wrap around.
    const size_t count = line.points.size(), pieces = line.loop ? count : count - std::min<size_t>(count, 1);
    for (size_t i = 0; i < pieces; ++i) {
        const Vec3 from = point(i), along = point((i + 1) % count) - from;
        // Square to both the piece and the line of sight, so the ribbon shows its broad side to
        // the eye. A piece seen end-on or without length gives almost zero, which cannot be
        // normalised, so it is skipped.
        const Vec3 across = glm::cross(along, from - facing.eye);
        if (glm::length(across) < 1e-6f) continue;
        // Taken at the start of the piece and used for all of it: four pieces get 0, 0.25, 0.5 and
        // 0.75.
        const float part = float(i) / float(pieces);
        const Vec3 side = glm::normalize(across) * glm::mix(line.startWidth, line.endWidth, part);
        addQuad(data, from + along * 0.5f, along, side, lerp(line.startColor, line.endColor, part));
    }
}

void addParticles(MeshData& data, const ParticleSystem& system, const Facing& facing) {
    for (const ParticleSystem::Look& look : system.looks())
        addQuad(data, look.position, facing.right * look.size, facing.up * look.size, look.color);
}

// Leaves the buffer bound to `target`, which `setInputs` relies on for the vertex data.
template <class T>
void upload(GLenum target, gl::Buffer& buffer, const std::vector<T>& list, GLenum usage) {
    if (!buffer) buffer = gl::make<gl::Buffer>(glGenBuffers);
    glBindBuffer(target, buffer);
    glBufferData(target, GLsizeiptr(list.size() * sizeof(T)), list.data(), usage);
}

const Shape& fill(Shape& shape, const MeshData& data, GLenum usage) {
    std::vector<ShapeVertex> vertices(data.vertices.size());
    // Lists may be shorter than that of the places. Missing normals point up, which is also how
    // the quads built here are lit.
    for (size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {data.vertices[i], i < data.normals.size() ? data.normals[i] : Vec3(0, 1, 0),
                       i < data.textureAt.size() ? data.textureAt[i] : Vec2(0),
                       i < data.colors.size() ? data.colors[i] : Color()};
    if (!shape.array) shape.array = gl::make<gl::Array>(glGenVertexArrays);
    // The array must be bound before the triangles are uploaded, since it records the element
    // buffer bound to it.
    glBindVertexArray(shape.array);
    upload(GL_ELEMENT_ARRAY_BUFFER, shape.triangles, data.triangles, usage);
    upload(GL_ARRAY_BUFFER, shape.vertices, vertices, usage);
    gl::setInputs({{3, offsetof(ShapeVertex, place)},
                   {3, offsetof(ShapeVertex, normal)},
                   {2, offsetof(ShapeVertex, at)},
                   {4, offsetof(ShapeVertex, color)}},
                  sizeof(ShapeVertex));
    // Weights keep a buffer of their own, and their inputs start at location 4, after the four
    // above, where the skinned vertex shader reads `joints` and `shares`.
    if (!data.weights.empty()) {
        upload(GL_ARRAY_BUFFER, shape.weights, data.weights, usage);
        gl::setInputs(
            {{4, offsetof(BoneWeights, bones), GL_UNSIGNED_BYTE}, {4, offsetof(BoneWeights, shares)}},
            sizeof(BoneWeights), 4);
    }
    shape.count = uint32_t(data.triangles.size());
    shape.partEnds = data.partEnds;
    return shape;
}

}  // namespace

// `partEnds` holds running totals of indices. With ends 30 and 90, part 1 draws 60 indices from
// index 30, a byte offset of 120.
void Shape::draw(uint32_t part) const {
    const bool isPart = part < partEnds.size();
    const uint32_t first = isPart && part > 0 ? partEnds[part - 1] : 0, end = isPart ? partEnds[part] : count;
    glDrawElements(GL_TRIANGLES, GLsizei(end - first), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(first * sizeof(uint32_t)));
}

// The mesh must not be null. A new entry has version 0, so a mesh still at version 0 comes back as
// an empty shape. An unchanged mesh returns without binding its array, so callers must bind it
// themselves.
const Shape& ShapeStore::get(const Ref<Mesh>& mesh) {
    Shape& shape = shapes_[mesh.id()];
    if (shape.version == mesh->version()) return shape;
    // This reference keeps the mesh alive until `dropUnused` finds that it is the only one left.
    shape.mesh = mesh;
    shape.version = mesh->version();
    return fill(shape, mesh->data(), GL_STATIC_DRAW);
}

// Any kind other than sprite or line is drawn through the particle system on the same object;
// without one the shape is empty.
const Shape& ShapeStore::build(const Renderer& renderer, const Facing& facing) {
    MeshData data;
    if (renderer.kind() == Renderer::Kind::Sprite)
        addSprite(data, static_cast<const SpriteRenderer&>(renderer), facing);
    else if (renderer.kind() == Renderer::Kind::Line)
        addLine(data, static_cast<const LineRenderer&>(renderer), facing);
    else if (auto system = renderer.object()->get<ParticleSystem>())
        addParticles(data, *system, facing);
    return fill(built_, data, GL_STREAM_DRAW);
}

// Erases the shapes themselves, so no `Draw` that is still to be painted may point to one of them.
void ShapeStore::dropUnused() {
    std::erase_if(shapes_,
                  [](const auto& entry) { return !entry.second.mesh || entry.second.mesh.isOnlyOne(); });
}

}  // namespace halvard
