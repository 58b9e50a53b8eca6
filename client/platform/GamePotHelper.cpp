#include "client/platform/GamePotHelper.h"

#include "client/base/EventListner.h"
#include "engine/platform/Device.h"

namespace halvard {

void GamePotHelper::Login() {
    engine().post([] { fire(GamepotLoginSuccessCallBack, AccountUser{deviceId(), ""}); });
}

void GamePotHelper::Logout() {
    engine().post([] { fire(GamepotLogoutSuccessCallBack); });
}

}  // namespace halvard
