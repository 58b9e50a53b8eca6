#include "client/world/motion/TimelineMotionPlayer.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void TimelineMotionPlayer::StopMotion() {
    NOT_BUILT("TimelineMotionPlayer.StopMotion");
}

void TimelineMotionPlayer::PlayMotionInstantly(std::string_view) {
    NOT_BUILT("TimelineMotionPlayer.PlayMotionInstantly");
}

}  // namespace halvard
