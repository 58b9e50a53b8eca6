/*
 * Copies the corners of each three indices out of the mesh into triangles that hold them by value,
 * and builds the box tree over these.
 */
#include "engine/world/TriangleTree.h"

#include <glm/common.hpp>

namespace halvard {

TriangleTree::TriangleTree(const MeshData& mesh) {
    std::vector<Triangle> all;
    all.reserve(mesh.triangles.size() / 3);
    for (size_t i = 0; i < mesh.triangles.size(); i += 3)
        all.push_back({mesh.vertices[mesh.triangles[i]], mesh.vertices[mesh.triangles[i + 1]],
                       mesh.vertices[mesh.triangles[i + 2]]});
    tree_ = BoxTree<Triangle>(std::move(all));
}

Box TriangleTree::Triangle::bounds() const {
    return {glm::min(a, glm::min(b, c)), glm::max(a, glm::max(b, c))};
}

}  // namespace halvard
