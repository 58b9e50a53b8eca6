#pragma once

// What the client tells its operator about errors. Nothing is repeated if it does not arrive.

#include <cstdint>
#include <string>

namespace halvard::MClient {

// To the log services of the boot configuration. Each pair of code and name goes once in a run.
void SendServerErrorCode(int32_t ErrorCode, const std::string& ProtocolName);
void InsertLog(const std::string& log);

// To the game server.
void SendErrMsg(const std::string& Msg, const std::string& Path);

}  // namespace halvard::MClient
