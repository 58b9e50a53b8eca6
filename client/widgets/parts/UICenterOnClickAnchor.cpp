/*
 * Glides a scroll view until this object lies in the middle of the clipped region. OnRefresh works
 * out the goal by moving the view there on trial and putting it back, then leaves the way to the
 * spring routine. That runs on the panel, a step each frame, until it arrives or something else
 * moves the view.
 */
#include "client/widgets/parts/UICenterOnClickAnchor.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"
#include "engine/ui/Scroll.h"

namespace halvard {

COMPONENT(UICenterOnClickAnchor)

namespace {

constexpr float strength = 6;  // after a sixth of a second a third of the way is left

Routine spring(Ref<ScrollView> view, Vec2 target) {
    Vec2 place = view->object()->localPosition();
    while (place != target) {
        co_await nextFrame();
        if (Vec2(view->object()->localPosition()) != place) co_return;  // the player drags
        // The share depends on the length of the frame, about 0.095 at 60 frames a second, so the
        // pace is the same at any frame rate.
        place = lerp(place, target, 1 - std::exp(-strength * Time::frame()));
        // The easing alone only comes ever closer; this last jump lets the loop end.
        if (glm::distance(place, target) < 0.5f) place = target;
        view->moveTo(place);
    }
}

}  // namespace

void UICenterOnClickAnchor::OnRefresh() {
    auto view = object()->inParents<ScrollView>();
    auto panel = view ? view->object()->get<Panel>() : nullptr;
    if (!panel || !panel->clipping) return;
    const Vec2 before = view->object()->localPosition();
    Vec2 way = panel->clipRect().center() - Vec2(view->object()->pointToLocal(object()->position()));
    if (view->movement == Movement::Horizontal) way.y = 0;
    if (view->movement == Movement::Vertical) way.x = 0;
    view->moveTo(before + way);
    // Near the ends of the content the middle cannot be reached, so the view corrects the trial
    // move itself and the result is taken as the goal.
    view->returnInside();
    const Vec2 target = view->object()->localPosition();
    view->moveTo(before);
    // An older spring would pull towards its own goal.
    panel->stop("Spring");
    panel->start("Spring", spring(view, target));
}

}  // namespace halvard
