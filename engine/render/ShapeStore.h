#pragma once

// The triangles of what the world shows, on the graphics card.

#include <unordered_map>

#include "engine/render/Gl.h"
#include "engine/world/Mesh.h"

namespace halvard {

class Renderer;

struct Shape {
    static constexpr uint32_t whole = ~0u;  // as is any part beyond the last

    Ref<Mesh> mesh;
    uint32_t version = 0;
    gl::Array array;
    gl::Buffer vertices, weights, triangles;
    uint32_t count = 0;
    std::vector<uint32_t> partEnds;

    void draw(uint32_t part) const;  // while its array is bound
};

// How the viewer stands, for what turns towards it.
struct Facing {
    Vec3 eye{0}, right{1, 0, 0}, up{0, 1, 0};
};

class ShapeStore {
public:
    const Shape& get(const Ref<Mesh>& mesh);
    // Of pictures, lines and particles, in the world. Holds until the next call.
    const Shape& build(const Renderer& renderer, const Facing& facing);
    void dropUnused();  // those that nobody else refers to

private:
    std::unordered_map<int32_t, Shape> shapes_;
    Shape built_;
};

}  // namespace halvard
