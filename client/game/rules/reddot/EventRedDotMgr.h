#pragma once

// The badges of events, of products on offer and of the phone number event.

#include "engine/core/SceneObject.h"

namespace halvard::EventRedDotMgr {

void CharacterLogin();  // starts their rules
void Refresh();
void NotiActiveEvent();  // the server has told which events are over

// The buttons of the HUD that carry their badges.
void OnInitHud(const Ref<SceneObject>& event, const Ref<SceneObject>& phone, const Ref<SceneObject>& product);
void OnPhoneHudButtonClick();

}  // namespace halvard::EventRedDotMgr
