#include "client/platform/GamePotHelper.h"

#include "client/base/EventListner.h"
#include "engine/platform/Device.h"

namespace halvard {

void GamePotHelper::Login() {
    engine().post([] {
        EventListner::instance().TriggerEvent("GamepotLoginSuccessCallBack", AccountUser{deviceId(), ""});
    });
}

void GamePotHelper::Logout() {
    engine().post([] { EventListner::instance().TriggerEvent("GamepotLogoutSuccessCallBack", Arg()); });
}

}  // namespace halvard
