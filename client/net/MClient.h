#pragma once

// Requests to the game server. A request that cannot be sent answers its callback with failure.

#include <cstdint>
#include <string>

#include "client/net/session/SessionTypes.h"
#include "engine/core/Action.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

enum class EServerType : int32_t;

namespace MClient {

// Tells only the first event of the new connection.
inline void StartGame(const std::string& /*host*/, uint16_t /*port*/, EServerType,
                      Action<SessionEventType> callback) {
    NOT_BUILT("MClient.StartGame");
    callback(SessionEventType::kStopped);
}
// Marks the connection as one to the login server, so that its end is not taken for a fault.
inline void SetCurrentServerType(EServerType) {
    NOT_BUILT("MClient.SetCurrentServerType");
}
inline void ClearGameClient() {  // drops the connection
    NOT_BUILT("MClient.ClearGameClient");
}
inline void ClearClient() {  // and forgets all requests
    NOT_BUILT("MClient.ClearClient");
}

inline void ReturnHome(Action<bool> callback) {
    NOT_BUILT("MClient.ReturnHome");
    callback(false);
}
inline void Revival(Action<bool> callback) {
    NOT_BUILT("MClient.Revival");
    callback(false);
}
inline void LoadingComplete(Action<bool> callback) {
    NOT_BUILT("MClient.LoadingComplete");
    callback(false);
}

}  // namespace MClient
}  // namespace halvard
