#pragma once

// Calls of the login web service. Each answers its callback once, within 15 seconds, with nothing if the call
// failed.

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Action.h"

namespace halvard {

class Texture;
enum class EServerType : int32_t;

struct GameLoginResult {
    int32_t channel_id = 0;
    std::string external_host_name;
    int32_t external_port = 0;
    int32_t wait_number = 0;  // place in the queue; 0 when the server lets the player in
    FIELDS(GameLoginResult, channel_id, external_host_name, external_port, wait_number)
};
struct GameLoginResponse {
    int32_t error_code = 0;
    GameLoginResult result;
    FIELDS(GameLoginResponse, error_code, result)
};

namespace NetworkLogic {

void GameServerLoginTask(uint64_t account, const std::string& certificationKey, uint16_t channel, EServerType,
                         Action<std::optional<GameLoginResponse>> callback);

// The picture of the operator's notice.
void LoadNoticeInfo(Action<Ref<Texture>> callback);

// Complete attendance boards that repeat begin anew once their day has passed.
void OnWorldAttendanceInfoVerification();

}  // namespace NetworkLogic
}  // namespace halvard
