#pragma once

// The badges of events, of products on offer and of the phone number event.

namespace halvard::EventRedDotMgr {

void Refresh();

}  // namespace halvard::EventRedDotMgr
