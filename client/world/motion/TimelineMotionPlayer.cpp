#include "client/world/motion/TimelineMotionPlayer.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void TimelineMotionPlayer::StopMotion() {
    NOT_BUILT("TimelineMotionPlayer.StopMotion");
}

void TimelineMotionPlayer::PlayMotionInstantly(std::string_view) {
    NOT_BUILT("TimelineMotionPlayer.PlayMotionInstantly");
}

Ref<TimelineMotion> TimelineMotionPlayer::FindMotion(std::string_view) {
    NOT_BUILT("TimelineMotionPlayer.FindMotion");
    return nullptr;
}

std::string_view TimelineMotion::GetAnimationStateName() const {
    NOT_BUILT("TimelineMotion.GetAnimationStateName");
    return {};
}

}  // namespace halvard
