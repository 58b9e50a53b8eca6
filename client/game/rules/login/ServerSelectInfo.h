#pragma once

// Channels as the login screens offer them, put together from the tables and the answers of the login
// service.

#include <cstdint>
#include <string>

#include "client/net/protocol/forward/account.h"
#include "engine/core/Reflect.h"

namespace halvard {

enum class eServerRecommendType { None, Recommend, New };
NAMES(eServerRecommendType, None, Recommend, New)

enum class eServerSaturation { None, Normal, Confusion, Saturate, Close };
NAMES(eServerSaturation, None, Normal, Confusion, Saturate, Close)

// A row of the list in which the player chooses a channel.
struct ServerSelectInfo {
    uint32_t ServerChannel = 0;
    std::string ServerName;
    bool CharacterLimit = false;  // no character may be created there
    eServerRecommendType ServerRecommendType{};
    EServerType ServerType{};
    eServerSaturation ServerState{};
    bool isEnterPossible = false;
    int32_t CharacterCount = 0;  // of this account
};

}  // namespace halvard
