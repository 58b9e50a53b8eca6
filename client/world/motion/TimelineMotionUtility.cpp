#include "client/world/motion/TimelineMotionUtility.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Ref<TimelineMotionPlayer> TimelineMotionUtility::PlayTimelineMotion(const Ref<Unit>&, std::string_view, float,
                                                                    int32_t) {
    NOT_BUILT("TimelineMotionUtility.PlayTimelineMotion");
    return {};
}

Ref<TimelineMotionPlayer> TimelineMotionUtility::PlayTimelineMotion(const Ref<Unit>&,
                                                                    const Ref<TimelineMotion>&, float,
                                                                    int32_t,
                                                                    std::span<const Ref<SceneObject>>) {
    NOT_BUILT("TimelineMotionUtility.PlayTimelineMotion");
    return nullptr;
}

}  // namespace halvard
