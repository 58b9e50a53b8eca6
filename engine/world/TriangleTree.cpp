#include "engine/world/TriangleTree.h"

#include <algorithm>

namespace halvard {

TriangleTree::TriangleTree(const MeshData& mesh) {
    triangles_.reserve(mesh.triangles.size() / 3);
    for (size_t i = 0; i < mesh.triangles.size(); i += 3)
        triangles_.push_back({mesh.vertices[mesh.triangles[i]], mesh.vertices[mesh.triangles[i + 1]],
                              mesh.vertices[mesh.triangles[i + 2]]});
    if (!triangles_.empty()) build(0, uint32_t(triangles_.size()));
}

void TriangleTree::build(uint32_t first, uint32_t end) {
    constexpr uint32_t mostInLeaf = 4;
    const size_t place = nodes_.size();
    Box box{triangles_[first].a, triangles_[first].a};
    for (uint32_t i = first; i < end; ++i)
        for (Vec3 corner : {triangles_[i].a, triangles_[i].b, triangles_[i].c}) box.include(corner);
    nodes_.push_back({box});
    if (end - first <= mostInLeaf) {
        nodes_[place].first = first;
        nodes_[place].end = end;
    } else {
        Vec3 size = box.size();
        int longest = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
        uint32_t middle = (first + end) / 2;
        std::nth_element(
            triangles_.begin() + first, triangles_.begin() + middle, triangles_.begin() + end,
            [&](const Triangle& a, const Triangle& b) { return a.middle(longest) < b.middle(longest); });
        build(first, middle);
        build(middle, end);
    }
    nodes_[place].next = nodes_.size();
}

}  // namespace halvard
