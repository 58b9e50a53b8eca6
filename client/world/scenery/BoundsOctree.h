/*
 * Keeps objects with their boxes in a tree of cubes that splits as it fills and merges as it
 * empties. Adding first grows the root until it holds the box, then sinks the item as deep as it
 * fits; removing merges on the way back up and then lets the root shrink. A box lies within the
 * loose bounds of its cube and of those above it, and the searches rely on that to skip a whole
 * branch when its cube is not met.
 */
#pragma once

// Finds things by their boxes. A loose octree: each cube reaches beyond its part of space by a factor, so
// that small things near a border need not stay in the large cubes. It grows towards what lies outside. T is
// small and can be compared, such as a pointer.

#include <algorithm>
#include <glm/common.hpp>
#include <vector>

#include "client/base/Logger.h"
#include "engine/world/Geometry.h"

namespace halvard {

template <class T>
class BoundsOctree {
public:
    // The looseness goes from 1 to 2.
    BoundsOctree(float initialWorldSize, Vec3 center, float minNodeSize, float looseness)
        : initialSize_(initialWorldSize),
          minSize_(std::min(minNodeSize, initialWorldSize)),
          looseness_(std::clamp(looseness, 1.f, 2.f)),
          root_(makeNode(center, initialWorldSize)) {
        if (minNodeSize > initialWorldSize)
            Logger::WarningFormat(
                "[BoundsOctree::BoundsOctree] Minimum node size must be at least as big as the initial world "
                "size. Was: {0} Adjusted to: {1}",
                minNodeSize, initialWorldSize);
    }

    size_t Count() const { return count_; }
    Box GetMaxBounds() const { return root_.bounds; }

    void Add(T object, const Box& bounds) {
        constexpr int mostGrowths = 20;
        // Each growth doubles the side, so 20 of them reach about a million times the size. A box
        // still outside then is reported and not added, and the count stays.
        for (int growths = 0; !root_.bounds.contains(bounds); ++growths) {
            if (growths == mostGrowths)
                return Logger::ErrorFormat(
                    "Aborted Add operation as it seemed to be going on forever ({0}) attempts at growing the "
                    "octree.",
                    mostGrowths);
            Grow(bounds.center() - root_.center);
        }
        place(root_, {bounds, std::move(object)});
        ++count_;
    }
    // With the box that it was added with, only the cubes around that are searched.
    bool Remove(const T& object) { return removeFromRoot(object, nullptr); }
    bool Remove(const T& object, const Box& bounds) { return removeFromRoot(object, &bounds); }
    void Clear() {
        root_ = makeNode(root_.center, root_.side);
        count_ = 0;
    }

    bool IsColliding(const Box& box) const { return any(root_, overlapping(box)); }
    bool IsColliding(const Ray& ray, float maxDistance) const { return any(root_, hitBy(ray, maxDistance)); }
    // These two add to the list.
    void GetColliding(std::vector<T>& found, const Box& box) const {
        collect(root_, overlapping(box), found);
    }
    void GetColliding(std::vector<T>& found, const Ray& ray, float maxDistance) const {
        collect(root_, hitBy(ray, maxDistance), found);
    }
    // This one empties it first.
    void GetWithinFrustum(const Frustum& frustum, std::vector<T>& found) const {
        found.clear();
        collect(
            root_, [&](const Box& box) { return frustum.sees(box); }, found);
    }

private:
    static constexpr size_t NUM_OBJECTS_ALLOWED = 15;  // in a leaf that can still be split

    struct Item {
        Box bounds;
        T object;
    };
    struct Node {
        Vec3 center;
        float side;
        Box bounds;  // with the looseness
        std::vector<Item> items = {};
        std::vector<Node> children = {};  // none or eight

        // The bits of the index are 1 for larger x, 2 for larger z and 4 for lower y, and Split
        // must make the children in that order. From a centre of 0 the point (3, -1, 2) gives 1 +
        // 2 + 4 = 7.
        size_t BestFitChild(Vec3 point) const {
            return size_t(point.x > center.x) + 2 * size_t(point.z > center.z) +
                   4 * size_t(point.y < center.y);
        }
        bool HasAnyObjects() const {
            return !items.empty() || std::ranges::any_of(children, &Node::HasAnyObjects);
        }
    };

    Node makeNode(Vec3 center, float side) const {
        return {center, side, Box::around(center, Vec3(side * looseness_))};
    }

    void Split(Node& node) const {
        node.children.reserve(8);
        for (int i = 0; i < 8; ++i) {
            const Vec3 corner(i & 1 ? 1 : -1, i & 4 ? -1 : 1, i & 2 ? 1 : -1);
            node.children.push_back(makeNode(node.center + corner * node.side / 4.f, node.side / 2));
        }
        // The list is emptied first, because place puts items that fit in no child back into it.
        for (Item& item : std::exchange(node.items, {})) place(node, std::move(item));
    }

    // A full leaf splits at its sixteenth item, unless its children would be smaller than the
    // minimum. The centre picks one child, and an item whose box reaches out of that child's loose
    // bounds stays here, so inner cubes can hold items too.
    void place(Node& node, Item item) const {
        if (node.children.empty() && node.items.size() >= NUM_OBJECTS_ALLOWED && node.side / 2 >= minSize_)
            Split(node);
        if (!node.children.empty()) {
            Node& child = node.children[node.BestFitChild(item.bounds.center())];
            if (child.bounds.contains(item.bounds)) return place(child, std::move(item));
        }
        node.items.push_back(std::move(item));
    }

    // Doubles the root towards the direction, where 0 counts as positive, and makes the old root
    // one of the eight children. A root of side 10 at 0 that grows towards (-1, 0, 1) becomes one
    // of side 20 at (-5, 5, 5), whose child 5 has the very place of the old cube.
    void Grow(Vec3 direction) {
        const Vec3 towards = glm::step(Vec3(0), direction) * 2.f - 1.f;
        Node old = std::exchange(root_, makeNode(root_.center + towards * root_.side / 2.f, root_.side * 2));
        if (!old.HasAnyObjects()) return;
        Split(root_);
        root_.children[root_.BestFitChild(old.center)] = std::move(old);
    }

    // To one eighth, if everything lies there.
    void Shrink() {
        if (root_.side < 2 * initialSize_) return;
        // A leaf is split as a trial, to see whether its items fit in one child; the merge below
        // takes the split back if it was of no use and the items are few.
        if (root_.children.empty()) Split(root_);
        // The child is moved into a temporary first, since assigning to the root frees the list in
        // which the child lives.
        if (root_.items.empty() && std::ranges::count_if(root_.children, &Node::HasAnyObjects) == 1)
            root_ = Node(std::move(*std::ranges::find_if(root_.children, &Node::HasAnyObjects)));
        mergeIfSparse(root_);
    }

    bool removeFromRoot(const T& object, const Box* bounds) {
        if (!remove(root_, object, bounds)) return false;
        --count_;
        Shrink();
        return true;
    }

    // Takes out the first match only, so an object added twice stays once. A cube that does not
    // contain the given box is skipped with its children, so the box must be the one used in
    // adding.
    static bool remove(Node& node, const T& object, const Box* bounds) {
        if (bounds && !node.bounds.contains(*bounds)) return false;
        if (auto own = std::ranges::find(node.items, object, &Item::object); own != node.items.end())
            node.items.erase(own);
        else if (std::ranges::none_of(node.children,
                                      [&](Node& child) { return remove(child, object, bounds); }))
            return false;
        mergeIfSparse(node);
        return true;
    }

    // Merges only children that are leaves themselves, and only if the cube then holds at most 15
    // items; being called from the bottom up lets this go on through several levels.
    static void mergeIfSparse(Node& node) {
        size_t count = node.items.size();
        for (const Node& child : node.children) {
            if (!child.children.empty()) return;
            count += child.items.size();
        }
        if (count > NUM_OBJECTS_ALLOWED) return;
        for (const Node& child : std::exchange(node.children, {}))
            node.items.insert(node.items.end(), child.items.begin(), child.items.end());
    }

    static auto overlapping(const Box& box) {
        return [&box](const Box& other) { return box.overlaps(other); };
    }
    static auto hitBy(const Ray& ray, float maxDistance) {
        return [&ray, maxDistance](const Box& box) {
            const auto distance = box.hitBy(ray);
            return distance && *distance <= maxDistance;
        };
    }

    static bool any(const Node& node, const auto& meets) {
        return meets(node.bounds) &&
               (std::ranges::any_of(node.items, meets, &Item::bounds) ||
                std::ranges::any_of(node.children, [&](const Node& child) { return any(child, meets); }));
    }

    static void collect(const Node& node, const auto& meets, std::vector<T>& found) {
        if ((node.items.empty() && node.children.empty()) || !meets(node.bounds)) return;
        for (const Item& item : node.items)
            if (meets(item.bounds)) found.push_back(item.object);
        for (const Node& child : node.children) collect(child, meets, found);
    }

    float initialSize_, minSize_, looseness_;
    Node root_;
    size_t count_ = 0;
};

}  // namespace halvard
