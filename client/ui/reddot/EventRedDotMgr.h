#pragma once

// The badges of events, of products on offer and of the phone number event.

namespace halvard::EventRedDotMgr {

void CharacterLogin();  // starts their rules
void Refresh();
void NotiActiveEvent();  // the server has told which events are over

}  // namespace halvard::EventRedDotMgr
