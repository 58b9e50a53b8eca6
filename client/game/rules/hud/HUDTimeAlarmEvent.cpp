/*
 * Refresh passes its own name to NOT_BUILT and does nothing else.
 */
#include "client/game/rules/hud/HUDTimeAlarmEvent.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void HUDTimeAlarmEvent::Refresh() {
    NOT_BUILT("HUDTimeAlarmEvent.Refresh");
}

}  // namespace halvard
