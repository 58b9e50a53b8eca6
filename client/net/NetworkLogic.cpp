/*
 * Answers the login and notice calls at once, before they return, with an empty optional and a
 * null texture. Callers must be ready for their callback to run inside the call.
 */
#include "client/net/NetworkLogic.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void NetworkLogic::GameServerLoginTask(uint64_t /*account*/, const std::string& /*certificationKey*/,
                                       uint16_t /*channel*/, EServerType,
                                       Action<std::optional<GameLoginResponse>> callback) {
    NOT_BUILT("NetworkLogic.GameServerLoginTask");
    callback(std::nullopt);
}

void NetworkLogic::OnWorldAttendanceInfoVerification() {
    NOT_BUILT("NetworkLogic.OnWorldAttendanceInfoVerification");
}

void NetworkLogic::LoadNoticeInfo(Action<Ref<Texture>> callback) {
    NOT_BUILT("NetworkLogic.LoadNoticeInfo");
    callback(nullptr);
}

}  // namespace halvard
