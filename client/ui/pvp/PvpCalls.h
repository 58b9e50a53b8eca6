#pragma once

// The requests of the PvP screens, behind the wait indicator.

#include <array>
#include <cstdint>
#include <string>

#include "engine/objects/Action.h"

namespace halvard::UILogic {

void ServerPvpDetailInfo(uint64_t pvpListGsn, Action<bool> successCallback);
// What the opponent reads after a win, after a loss and as a mockery.
void ServerPVPRecordMessageSetting(const std::array<std::string, 3>& text, Action<bool> SuccessCB);
void ServerPvpMockery(uint64_t pvp_list_gsn, Action<bool> SuccessCB);
void ServerPvpRevenge(uint64_t pvp_list_gsn, Action<bool> SuccessCB);  // refused in prison

}  // namespace halvard::UILogic
