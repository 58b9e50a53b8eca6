/*
 * Reports once per frame which spheres of a group came into view or left it. In notify(), look()
 * writes what the camera sees to seen_, and changes() compares that with told_, the state last
 * reported, and brings told_ up to date. A notice may create, destroy or switch groups, so the
 * list is walked by index and a destroyed group leaves a null until the walk ends.
 */
#include "engine/world/CullingGroup.h"

#include <algorithm>

#include "engine/objects/Engine.h"
#include "engine/world/Camera.h"

namespace halvard {

struct CullingGroup::All {
    std::vector<CullingGroup*> groups;  // with gaps where one has gone

    void notify() {
        const Camera* last = nullptr;
        std::optional<Frustum> view;  // of that one, as most groups share it
        for (size_t i = 0; i < groups.size(); ++i) {
            CullingGroup* group = groups[i];
            if (!group || !group->enabled_) continue;
            const Camera* eye = group->eye();
            if (eye && eye != last) view = eye->frustum(), last = eye;
            if (eye) group->look(*view);
            const auto changes = group->changes();
            if (changes.empty()) continue;
            // Copied, because a notice may replace onChange or destroy its group.
            const auto notice = group->onChange;
            for (size_t sphere : changes) {
                // The notice before may have ended the group, or begun it anew.
                if (groups[i] != group || group->told_.empty()) break;
                bool visible = group->told_[sphere] == State::Visible;
                guarded(nullptr, [&] { notice(sphere, visible); });
            }
        }
        std::erase(groups, nullptr);
    }
};

CullingGroup::CullingGroup() {
    // Shared, because groups that belong to components outlast the engine's own things.
    all_ = onlyInstance<std::shared_ptr<All>>([](std::shared_ptr<All>& made) {
        made = std::make_shared<All>();
        engine().each(Engine::Stage::AfterAnimation, [all = made.get()] { all->notify(); });
    });
    all_->groups.push_back(this);
}

CullingGroup::~CullingGroup() {
    std::replace(all_->groups.begin(), all_->groups.end(), this, static_cast<CullingGroup*>(nullptr));
}

void CullingGroup::setEnabled(bool enabled) {
    enabled_ = enabled;
    // New entries start as Unknown, which differs from both other states, so the next changes()
    // lists each sphere.
    told_.clear();
}

const Camera* CullingGroup::eye() const {
    return camera && camera->running() ? camera.get() : nullptr;
}

void CullingGroup::look(const Frustum& view) const {
    seen_.resize(spheres_.size(), State::Visible);
    for (size_t i = 0; i < spheres_.size(); ++i)
        seen_[i] = view.sees(spheres_[i].center, spheres_[i].radius) ? State::Visible : State::Hidden;
}

bool CullingGroup::isVisible(size_t sphere) const {
    // This tests all spheres on each call, so asking for one after another grows with the square
    // of their number.
    if (const Camera* watching = eye()) look(watching->frustum());
    return sphere < spheres_.size() && (sphere >= seen_.size() || seen_[sphere] == State::Visible);
}

std::vector<size_t> CullingGroup::changes() {
    // Spheres that no camera has looked at yet count as visible. With told_ {Visible, Hidden} and
    // seen_ {Visible, Visible} the result is {1}.
    seen_.resize(spheres_.size(), State::Visible);
    told_.resize(seen_.size());
    std::vector<size_t> changed;
    for (size_t i = 0; i < seen_.size(); ++i)
        if (std::exchange(told_[i], seen_[i]) != seen_[i]) changed.push_back(i);
    return changed;
}

}  // namespace halvard
