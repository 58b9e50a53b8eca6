/*
 * Each of the three functions is a single NOT_BUILT call with a fixed name, and they share no
 * state.
 */
#include "client/ui/reddot/EventRedDotMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void EventRedDotMgr::Refresh() {
    NOT_BUILT("EventRedDotMgr.Refresh");
}

void EventRedDotMgr::NotiActiveEvent() {
    NOT_BUILT("EventRedDot_NormalEvent.NotiActiveEvent");
}

void EventRedDotMgr::CharacterLogin() {
    NOT_BUILT("EventRedDotMgr.CharacterLogin");
}

}  // namespace halvard
