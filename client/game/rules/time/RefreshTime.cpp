#include "client/game/rules/time/RefreshTime.h"

#include "client/game/rules/time/Dates.h"
#include "engine/services/Preferences.h"

namespace halvard {

double UILogic::GetRefreshRemainSecond(std::string_view key) {
    const int64_t end = std::strtoll(preferences().getText(key).c_str(), nullptr, 10);
    return end > 0 ? (DateTime(end) - serverTime()).totalSeconds() : 0;
}

// One that has more left than its length was set by another clock: that of the server, or of the device.
RefreshTimeManifeshInfo UILogic::GetRefreshTime(uint32_t RefreshSecond, std::string_view key) {
    if (key.empty()) return {};
    const double left = GetRefreshRemainSecond(key);
    if (left > 0 && left <= RefreshSecond) return {false, uint32_t(left)};
    preferences().setText(key, std::to_string((serverTime() + TimeSpan::fromSeconds(RefreshSecond)).ticks));
    preferences().save();
    return {true, RefreshSecond};
}

}  // namespace halvard
