/*
 * Checks that GamePotHelper reports a login and a logout through events, which listeners have
 * heard once one frame has run.
 */
#include "client/base/EventListner.h"
#include "client/platform/GamePotHelper.h"
#include "engine/services/Device.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Account = EngineTest;

TEST_F(Account, DeviceSignsInInALaterFrame) {
    std::string member;
    EventListner::instance().RegisterListner(GamepotLoginSuccessCallBack,
                                             [&](const AccountUser& user) { member = user.memberId; });
    GamePotHelper::Login(AccountLoginType::Google);
    // Still empty here: the listener must not be called from inside Login, so callers can finish
    // their own work first.
    EXPECT_EQ(member, "");
    frames(1);
    EXPECT_EQ(member, deviceId());
}

TEST_F(Account, ScreensHearOfTheLogout) {
    bool isOut = false;
    EventListner::instance().RegisterListner(GamepotLogoutSuccessCallBack, [&] { isOut = true; });
    GamePotHelper::Logout();
    frames(1);
    EXPECT_TRUE(isOut);
}

}  // namespace
}  // namespace halvard
