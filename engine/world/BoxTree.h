#pragma once

// Finds among many things those that a question can touch. A thing tells its `bounds()` and its
// `middle(axis)`.

#include <algorithm>
#include <span>
#include <vector>

#include "engine/world/Geometry.h"

namespace halvard {

template <class Thing>
class BoxTree {
public:
    explicit BoxTree(std::vector<Thing> things = {}) : things_(std::move(things)) {
        if (!things_.empty()) build(0, uint32_t(things_.size()));
    }

    std::span<Thing> things() { return things_; }  // in its own order; their bounds must not grow

    // Calls visit(thing) for those in all boxes that touches(box) holds for.
    template <class Touches, class Visit>
    void each(Touches touches, Visit visit) const {
        for (size_t i = 0; i < nodes_.size();) {
            const Node& node = nodes_[i];
            if (!touches(node.box)) {
                i = node.next;
                continue;
            }
            for (uint32_t k = node.first; k < node.end; ++k) visit(things_[k]);
            ++i;
        }
    }

private:
    struct Node {
        Box box;
        uint32_t first = 0, end = 0;  // things of a leaf
        size_t next = 0;              // the node after all below this one
    };

    void build(uint32_t first, uint32_t end) {
        constexpr uint32_t mostInLeaf = 4;
        const size_t place = nodes_.size();
        Box box = things_[first].bounds(), middles{box.center(), box.center()};
        for (uint32_t i = first; i < end; ++i) {
            const Box bounds = things_[i].bounds();
            box.include(bounds);
            middles.include(bounds.center());
        }
        nodes_.push_back({box});
        if (end - first <= mostInLeaf) {
            nodes_[place].first = first;
            nodes_[place].end = end;
        } else {
            const Vec3 size = middles.size();
            const int axis = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
            const uint32_t middle = (first + end) / 2;
            std::nth_element(things_.begin() + first, things_.begin() + middle, things_.begin() + end,
                             [&](const Thing& a, const Thing& b) { return a.middle(axis) < b.middle(axis); });
            build(first, middle);
            build(middle, end);
        }
        nodes_[place].next = nodes_.size();
    }

    std::vector<Thing> things_;
    std::vector<Node> nodes_;  // each before those below it
};

}  // namespace halvard
