#pragma once

// Surfaces made of triangles, from content or built by code.

#include <vector>

#include "engine/core/Object.h"
#include "engine/world/Geometry.h"

namespace halvard {

struct MeshData {
    std::vector<Vec3> vertices;
    std::vector<uint32_t> triangles;  // three vertices each, clockwise when seen from the front
    std::vector<Vec2> textureAt;      // none, or one per vertex
    std::vector<Vec3> normals;        // computed if missing
};

// Around all vertices; without any it is the other point.
Box boundsOf(const MeshData& data, Vec3 otherwise = Vec3(0));

class Mesh : public Asset {
public:
    explicit Mesh(std::string name, MeshData data = {});

    const MeshData& data() const { return data_; }
    const Box& bounds() const { return bounds_; }
    void set(MeshData data);
    void clear() { set({}); }
    uint32_t version() const { return version_; }  // changes with the data

private:
    MeshData data_;
    Box bounds_;
    uint32_t version_ = 0;
};

MeshData boxMesh(Vec3 size);  // around its origin

}  // namespace halvard
