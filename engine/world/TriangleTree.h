#pragma once

// Finds the triangles of a large mesh that a question can touch.

#include <vector>

#include "engine/world/Mesh.h"

namespace halvard {

class TriangleTree {
public:
    explicit TriangleTree(const MeshData& mesh);

    // Calls visit(a, b, c) for the triangles in all boxes that touches(box) holds for.
    template <class Touches, class Visit>
    void each(Touches touches, Visit visit) const {
        for (size_t i = 0; i < nodes_.size();) {
            const Node& node = nodes_[i];
            if (!touches(node.box)) {
                i = node.next;
                continue;
            }
            for (uint32_t k = node.first; k < node.end; ++k)
                visit(triangles_[k].a, triangles_[k].b, triangles_[k].c);
            ++i;
        }
    }

private:
    struct Triangle {
        Vec3 a, b, c;
        float middle(int axis) const { return a[axis] + b[axis] + c[axis]; }
    };
    struct Node {
        Box box;
        uint32_t first = 0, end = 0;  // triangles of a leaf
        size_t next = 0;              // the node after all below this one
    };
    void build(uint32_t first, uint32_t end);

    std::vector<Triangle> triangles_;
    std::vector<Node> nodes_;  // each before those below it
};

}  // namespace halvard
