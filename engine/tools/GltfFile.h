#pragma once

// A glTF file whose every index is checked when it is followed, and its parts in our space and units. All of
// these raise an error that tells what is wrong with the file.

#include <tiny_gltf.h>

#include <set>

#include "engine/data/Pack.h"
#include "engine/world/Animation.h"
#include "engine/world/Mesh.h"

namespace halvard {

class GltfFile : public tinygltf::Model {
public:
    GltfFile(const std::string& path, const AssetBytes& sources);

    static void require(bool good, const std::string& otherwise);
    template <class T>
    static const T& at(const std::vector<T>& list, int index, const char* what) {
        require(index >= 0 && size_t(index) < list.size(),
                "there is no " + (what + (" " + std::to_string(index))));
        return list[size_t(index)];
    }

    // The elements of an accessor one after the other, each of this many numbers.
    std::vector<float> numbers(int accessor, int width) const;

    struct Placement {
        Vec3 position{0}, scale{1};
        Quat rotation = noRotation;
    };
    static Placement placementOf(const tinygltf::Node& node);

    std::set<std::string> filesRead;  // beside itself

private:
    void read(std::vector<float>& to, int view, size_t offset, size_t count, int width, int type,
              bool normalized) const;
};

// glTF has x to the left, and colours in linear light.
inline Vec3 fromGltf(Vec3 point) {
    return {-point.x, point.y, point.z};
}
inline Quat fromGltf(const Quat& turn) {
    return {turn.w, turn.x, -turn.y, -turn.z};
}
Color fromGltf(Color color);

// A part for each of the mesh's primitives.
MeshData importMesh(const GltfFile& file, const tinygltf::Mesh& mesh, const tinygltf::Skin* skin);

// All clips have the same tracks, so that each puts back what another has moved. `paths` are those of the
// nodes' objects.
std::vector<AnimationClip> importClips(const GltfFile& file, const std::map<int, std::string>& paths);

}  // namespace halvard
