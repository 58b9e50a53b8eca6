#pragma once

// Tells which of some spheres a camera sees.
//
//     group_.camera = mainCamera();
//     group_.setSpheres({{object()->position(), 2.5f}});
//     group_.onChange = bind<&Unit::OnStateChanged>(this);

#include <memory>
#include <vector>

#include "engine/core/Math.h"
#include "engine/objects/Action.h"

namespace halvard {

class Camera;
struct Frustum;

struct Sphere {
    Vec3 center{0};
    float radius = 1;
};

class CullingGroup {
public:
    CullingGroup();
    ~CullingGroup();
    CullingGroup(const CullingGroup&) = delete;
    CullingGroup& operator=(const CullingGroup&) = delete;

    Ref<Camera> camera;  // while it is switched off, what it saw last holds on
    void setSpheres(std::vector<Sphere> spheres) { spheres_ = std::move(spheres); }
    void moveSphere(size_t sphere, Sphere to) { spheres_.at(sphere) = to; }

    bool isVisible(size_t sphere) const;  // right at once

    // (sphere, now visible), once per frame after all updates: on each change, and for every sphere in the
    // first frame after the group was enabled.
    Action<size_t, bool> onChange;
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);

private:
    struct All;
    enum class State : char { Unknown, Hidden, Visible };
    const Camera* eye() const;  // none while that is switched off
    void look(const Frustum& view) const;
    std::vector<size_t> changes();

    std::shared_ptr<All> all_;
    std::vector<Sphere> spheres_;
    mutable std::vector<State> seen_;
    std::vector<State> told_;
    bool enabled_ = true;
};

}  // namespace halvard
