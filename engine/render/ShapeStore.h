#pragma once

// The triangles of what the world shows, on the graphics card.

#include <unordered_map>

#include "engine/render/Gl.h"
#include "engine/world/Mesh.h"

namespace halvard {

class Camera;
class Renderer;

struct Shape {
    Ref<Mesh> mesh;
    uint32_t version = 0;
    gl::Array array;
    gl::Buffer vertices, triangles;
    GLsizei count = 0;
};

class ShapeStore {
public:
    // Holds until the next call.
    const Shape& get(const Renderer& renderer, const Camera& camera);
    void dropUnused();  // those that nobody else refers to

private:
    std::unordered_map<int32_t, Shape> shapes_;
    Shape built_;  // of what has no mesh: pictures and lines
};

}  // namespace halvard
