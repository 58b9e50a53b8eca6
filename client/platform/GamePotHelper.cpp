/*
 * Keeps the chosen login type in the preferences and answers sign-ins with the device's id and an
 * empty e-mail.
 */
#include "client/platform/GamePotHelper.h"

#include "client/base/EventListner.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"

namespace halvard {

constexpr const char* lastLoginTypeKey = "AccountLoginType";

AccountLoginType GamePotHelper::GetLastLoginType() {
    return AccountLoginType(preferences().getInt(lastLoginTypeKey));
}

void GamePotHelper::Login(AccountLoginType type) {
    // None fires no event, not even a failure.
    if (type == AccountLoginType::None) return;
    // Saved as a number, so reordering AccountLoginType would misread earlier runs.
    preferences().setInt(lastLoginTypeKey, int32_t(type));
    engine().post([] { fire(GamepotLoginSuccessCallBack, AccountUser{deviceId(), ""}); });
}

void GamePotHelper::Logout() {
    preferences().remove(lastLoginTypeKey);
    engine().post([] { fire(GamepotLogoutSuccessCallBack); });
}

}  // namespace halvard
