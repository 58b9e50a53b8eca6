#pragma once

// Finds the triangles of a large mesh that a question can touch.

#include "engine/world/BoxTree.h"
#include "engine/world/Mesh.h"

namespace halvard {

class TriangleTree {
public:
    explicit TriangleTree(const MeshData& mesh);

    // Calls visit(a, b, c) for the triangles in all boxes that touches(box) holds for.
    template <class Touches, class Visit>
    void each(Touches touches, Visit visit) const {
        tree_.each(touches, [&](const Triangle& triangle) { visit(triangle.a, triangle.b, triangle.c); });
    }

private:
    struct Triangle {
        Vec3 a, b, c;
        Box bounds() const;
        float middle(int axis) const { return a[axis] + b[axis] + c[axis]; }
    };
    BoxTree<Triangle> tree_;
};

}  // namespace halvard
