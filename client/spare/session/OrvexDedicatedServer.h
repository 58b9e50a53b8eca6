#pragma once

// What a game server that a matchmaker starts would tell it and ask of it. The client is never such a server:
// code that both share may call all of this, but nothing is read or sent, and no callback is ever called.

#include <cstdint>
#include <functional>
#include <string>

#include "client/net/session/Handlers.h"

namespace halvard {

struct OrvexDedicatedServer {
    using Completion = std::function<void(int32_t code, const std::string& text)>;

    static inline std::string version;
    static constexpr bool isServer = false;
    static constexpr bool isActive = false;
    static constexpr int32_t serverPort = 0;

    static inline Handlers<> StartCallback;
    static inline Handlers<const std::string&, const std::string&> UserDataCallback;  // user id, JSON
    static inline Handlers<const std::string&> MatchDataCallback;                     // JSON
    static inline Handlers<> DisconnectedCallback;

    static bool Init() { return true; }
    static void Start(const std::string& /*version*/ = {}) {}
    static void Ready() {}
    static void Stop() {}

    static void SendReady(const Completion&) {}
    static void SendJoined(const std::string& /*uid*/, const Completion& = {}) {}
    static void SendLeft(const std::string& /*uid*/, const Completion& = {}) {}
    static void SendCustomCallback(const std::string& /*json_string*/, const Completion& = {}) {}
    static void SendResult(const std::string& /*json_string*/, const Completion& = {}) {}
    static void SendGameState(const std::string& /*json_string*/, const Completion& = {}) {}

    static std::string GetUserDataJsonString(const std::string& /*uid*/) { return {}; }
    static std::string GetMatchDataJsonString() { return {}; }
    static bool AuthUser(const std::string& /*uid*/, const std::string& /*token*/) { return false; }
};

}  // namespace halvard
