#pragma once

// For developers: the traffic with the servers as JSON, in one file per character and day. It is written only
// if the build asks for it, and holds no credentials.

#include <cstdint>
#include <filesystem>
#include <string_view>

namespace halvard {

struct Message;
enum class MessageType : int32_t;

namespace ServerCommunicationLogger {

void Logging(MessageType type, const Message& message);
void LoggingWebReq(std::string_view jsonBody, std::string_view messageType);

// Of the character that is logged in
std::filesystem::path GetFilePath();
void ClearCurCharactorLogToday();
void ClearCurCharactorLogAll();

}  // namespace ServerCommunicationLogger
}  // namespace halvard
