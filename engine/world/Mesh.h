#pragma once

// Surfaces made of triangles, from content or built by code.

#include <vector>

#include "engine/objects/Object.h"
#include "engine/world/Geometry.h"

namespace halvard {

// The bones that move a vertex, and their shares, which add up to 1.
struct BoneWeights {
    static constexpr size_t mostBones = 256;

    std::array<uint8_t, 4> bones{};
    Vec4 shares{1, 0, 0, 0};
};

struct MeshData {
    std::vector<Vec3> vertices;
    std::vector<uint32_t> triangles;  // three vertices each, clockwise when seen from the front
    // Of each of these there are none, or one per vertex.
    std::vector<Vec2> textureAt = {};  // from the bottom left
    std::vector<Vec3> normals = {};    // computed if missing
    std::vector<Color> colors = {};
    std::vector<BoneWeights> weights = {};

    std::vector<uint32_t> partEnds = {};  // in `triangles`, for each material; none if it is all one
    std::vector<Mat4> bindPoses = {};     // from the mesh's space into that of each bone
};

// The bytes of a ".mesh" asset.
std::string packMesh(const MeshData& data);

// Around all vertices; without any it is the other point.
Box boundsOf(const MeshData& data, Vec3 otherwise = Vec3(0));

class Mesh : public Asset {
public:
    explicit Mesh(std::string name, MeshData data = {});

    const MeshData& data() const { return data_; }
    const Box& bounds() const { return bounds_; }
    void set(MeshData data);
    void clear() { set({}); }
    uint32_t version() const { return version_; }   // changes with the data
    static uint32_t changes() { return changes_; }  // of all meshes, after they were made

private:
    MeshData data_;
    Box bounds_;
    uint32_t version_ = 0;
    inline static uint32_t changes_ = 0;
};

MeshData boxMesh(Vec3 size);  // around its origin

}  // namespace halvard
