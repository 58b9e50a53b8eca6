/*
 * Asks nothing of its argument: the level given is 0 whichever button it is.
 */
#include "client/ui/hud/ContentsOpen.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

uint32_t UILogic::ContentsOpenLevelCheck(eHudButton) {
    NOT_BUILT("UILogic.ContentsOpenLevelCheck");
    return 0;
}

}  // namespace halvard
