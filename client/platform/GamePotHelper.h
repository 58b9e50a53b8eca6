#pragma once

// The publisher's account service. The client runs without one: the device stands in for the account, and
// there are no notices, pushes or logs.

#include <cstdint>
#include <string>

#include "client/base/Event.h"
#include "engine/core/Action.h"

namespace halvard {

struct AccountUser {
    std::string memberId, email;
};

struct GamePotLogSendInfo {
    std::string name;
    uint32_t level = 0, serverId = 0;
    std::string extra;
};

EVENT(GamepotLoginSuccessCallBack, AccountUser)
EVENT(GamepotLogoutSuccessCallBack)

namespace GamePotHelper {

inline void InitPlugIn() {}

// Each fires its event in a later frame.
void Login();
void Logout();

inline std::string GetPushToken() {
    return {};
}
// Answers whether notices were shown.
inline void ShowNotice(bool /*isShowTodayButton*/, const Action<bool>& result) {
    result(false);
}
inline void OnSendCharacherLog(const GamePotLogSendInfo&) {}

}  // namespace GamePotHelper
}  // namespace halvard
