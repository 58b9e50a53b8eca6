#pragma once

// The running colliders. Those at rest lie in a tree; one that moves or changes leaves it for a short list,
// until enough have come to rest there for a new tree to pay.

#include <unordered_map>

#include "engine/world/BoxTree.h"

namespace halvard {

class Collider;
class SceneObject;

class ColliderIndex {
public:
    static ColliderIndex& instance();

    void add(Collider& collider);
    void remove(Collider& collider);
    void loosen(Collider& collider);  // its bounds are no longer what they were

    // Calls visit(collider) at least for those whose bounds touches(box) holds for.
    template <class Touches, class Visit>
    void each(Touches touches, Visit visit) {
        settle();
        tree_.each(touches, [&](const Resting& resting) {
            if (resting.collider) visit(*resting.collider);
        });
        for (const Loose& loose : loose_) visit(*loose.collider);
    }

private:
    struct Resting {
        Collider* collider;  // none once it has left
        Box box;
        uint32_t version;
        const Box& bounds() const { return box; }
        float middle(int axis) const { return box.min[axis] + box.max[axis]; }
    };
    struct Loose {
        Collider* collider;
        int32_t restsFrom;  // the frame from which it counts as resting
    };

    void takeOut(Collider& collider);
    void settle();
    void rebuild();

    BoxTree<Resting> tree_;
    std::vector<Loose> loose_;
    std::unordered_multimap<const SceneObject*, Collider*> ofObject_;
    uint32_t meshChanges_ = 0;
};

}  // namespace halvard
