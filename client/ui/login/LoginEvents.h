#pragma once

// Between the login screen and its popups.

#include "client/base/Event.h"

namespace halvard {

EVENT(OnServerSelectPanelListRefresh)  // the list of servers is new
EVENT(OnLoginPanelServerTextRefresh)   // the last server may be another

}  // namespace halvard
