/*
 * Keeps the running colliders in two places, a box tree for those at rest and loose_ for the
 * others. A query through each() first calls settle(), which pulls out colliders whose mesh has
 * changed and calls rebuild() once enough loose ones rest. A collider's place_ says where its
 * entry lies and must be corrected whenever entries shift.
 */
#include "engine/world/ColliderIndex.h"

#include "engine/core/Moves.h"
#include "engine/objects/Time.h"
#include "engine/world/Collider.h"
#include "engine/world/Mesh.h"

namespace halvard {

ColliderIndex& ColliderIndex::instance() {
    static ColliderIndex index;  // empty whenever no engine lives
    return index;
}

void ColliderIndex::add(Collider& collider) {
    onObjectMoved = [](const SceneObject& object) {
        for (auto [entry, end] = instance().ofObject_.equal_range(&object); entry != end; ++entry)
            instance().loosen(*entry->second);
    };
    ofObject_.emplace(collider.object(), &collider);
    collider.place_ = {false, loose_.size()};
    // With restsFrom 0 a new collider counts as resting at once, so the next query can take 32 of
    // them straight into the tree.
    loose_.push_back({&collider, 0});
}

void ColliderIndex::remove(Collider& collider) {
    takeOut(collider);
    auto entry = ofObject_.equal_range(collider.object()).first;
    while (entry->second != &collider) ++entry;
    ofObject_.erase(entry);
    if (ofObject_.empty()) tree_ = BoxTree<Resting>();
}

void ColliderIndex::takeOut(Collider& collider) {
    const auto [inTree, place] = collider.place_;
    if (inTree) {
        // The entry stays as a gap, because removing it would shift the places of others.
        tree_.things()[place].collider = nullptr;
        return;
    }
    loose_[place] = loose_.back();
    loose_[place].collider->place_.index = place;
    loose_.pop_back();
}

void ColliderIndex::loosen(Collider& collider) {
    constexpr int32_t framesToRest = 60;
    if (collider.place_.inTree) {
        takeOut(collider);
        collider.place_ = {false, loose_.size()};
        loose_.push_back({&collider, 0});
    }
    // A change in frame 100 lets it rest from frame 160; a further one starts the wait anew.
    loose_[collider.place_.index].restsFrom = Time::frameCount() + framesToRest;
}

void ColliderIndex::settle() {
    constexpr ptrdiff_t worthATree = 32;
    if (std::exchange(meshChanges_, Mesh::changes()) != Mesh::changes())
        for (const Resting& resting : tree_.things())
            if (resting.collider && resting.collider->version() != resting.version) loosen(*resting.collider);
    const int32_t now = Time::frameCount();
    if (std::count_if(loose_.begin(), loose_.end(),
                      [&](const Loose& loose) { return loose.restsFrom <= now; }) >= worthATree)
        rebuild();
}

void ColliderIndex::rebuild() {
    std::vector<Resting> all;
    for (const Resting& resting : tree_.things())
        if (resting.collider) all.push_back(resting);
    const int32_t now = Time::frameCount();
    // The predicate also collects what it erases, with fresh bounds. Erasing shifts the entries
    // that stay, so places are renumbered below.
    std::erase_if(loose_, [&](const Loose& loose) {
        if (loose.restsFrom <= now)
            all.push_back({loose.collider, loose.collider->worldBounds(), loose.collider->version()});
        return loose.restsFrom <= now;
    });
    tree_ = BoxTree<Resting>(std::move(all));
    for (size_t i = 0; i < loose_.size(); ++i) loose_[i].collider->place_ = {false, i};
    for (size_t i = 0; i < tree_.things().size(); ++i) tree_.things()[i].collider->place_ = {true, i};
}

}  // namespace halvard
