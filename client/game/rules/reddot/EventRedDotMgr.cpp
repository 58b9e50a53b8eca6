#include "client/game/rules/reddot/EventRedDotMgr.h"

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

void EventRedDotMgr::OnInitHud(const Ref<SceneObject>&, const Ref<SceneObject>&, const Ref<SceneObject>&) {
    NOT_BUILT("EventRedDotMgr.OnInitHud");
}

void EventRedDotMgr::OnPhoneHudButtonClick() {
    NOT_BUILT("EventRedDot_PhoneEvent.OnHudButtonClick");
}

}  // namespace halvard
