#pragma once

// Cool times of buttons and requests. They are kept in the preferences, and so outlast the run.
//
//     if (UILogic::GetRefreshTime(2, "UIPopupLoginRefreshCoolTime").isFlag) Enter();

#include <cstdint>
#include <string_view>

namespace halvard {

struct RefreshTimeManifeshInfo {
    bool isFlag = false;      // the last one was over, and a new one has begun
    uint32_t RemainTime = 0;  // seconds
};

namespace UILogic {

RefreshTimeManifeshInfo GetRefreshTime(uint32_t RefreshSecond, std::string_view key);
double GetRefreshRemainSecond(std::string_view key);  // negative once it is over; 0 if there never was one

}  // namespace UILogic
}  // namespace halvard
