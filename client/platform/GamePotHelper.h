#pragma once

// The publisher's account service. The client runs without one: the device stands in for the account, and
// there are no notices, pushes or logs.

#include <cstdint>
#include <string>

#include "client/base/Event.h"
#include "engine/objects/Action.h"

namespace halvard {

enum class PushTime { Day, Night };
enum class AccountLoginType { None, Google, Facebook, GameCenter, Apple };

struct AccountUser {
    std::string memberId, email;
};

struct GamePotLogSendInfo {
    std::string name;
    uint32_t level = 0, serverId = 0;
    std::string extra;
};

enum class eGamepotLoginFailedType { None, LoginCancel, LoginExit, LoginFailure, LogoutFailre };
struct GamepotLoginErrorManifest {
    eGamepotLoginFailedType FailType{};
    std::string ErrorCause;
};

// Why the publisher lets nobody in, as JSON.
struct AppStatus {
    std::string json;
};

EVENT(GamepotLoginSuccessCallBack, AccountUser)
EVENT(GamepotLoginFailCallBack, GamepotLoginErrorManifest)
EVENT(GamepotLoginOnNeedUpdate, AppStatus)
EVENT(GamepotLoginOnMainternance, AppStatus)
EVENT(GamepotLogoutSuccessCallBack)

namespace GamePotHelper {

inline void InitPlugIn() {}

// Each fires its event in a later frame.
void Login(AccountLoginType type);
void Logout();
AccountLoginType GetLastLoginType();  // also of an earlier run; None after a logout

inline void ShowAppStatusPopup(const AppStatus&) {}

inline std::string GetPushToken() {
    return {};
}
// Answers whether the player gets pushes at that time from now on.
inline void SetPush(PushTime, bool wanted, const Action<bool>& result) {
    result(wanted);
}
// Answers whether notices were shown.
inline void ShowNotice(bool /*isShowTodayButton*/, const Action<bool>& result) {
    result(false);
}
inline void OnSendCharacherLog(const GamePotLogSendInfo&) {}

}  // namespace GamePotHelper
}  // namespace halvard
