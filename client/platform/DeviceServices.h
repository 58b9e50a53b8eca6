#pragma once

// Alarms on the device and reports about the player. The client runs without these services: every call is
// accepted, nothing is kept or sent.

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

namespace halvard {

namespace BossSendPushHelper {

inline std::set<uint32_t> GetResistBossSpawnTIDList() {
    return {};
}
inline void AddBossSpawnLocalPush(uint32_t /*bossTid*/) {}

}  // namespace BossSendPushHelper

namespace NativeBridgeMgr {

inline void vantuTrackEvent(std::string_view /*key*/) {}

}  // namespace NativeBridgeMgr

// Whom the activity log is about.
struct StorageCoreManager {
    inline static std::string charID, nickName;
};

}  // namespace halvard
