#pragma once

// The platform log: console, and a file once one is set. Any thread may write, so it takes texts and no
// objects: describe() names one.

#include <functional>
#include <string>
#include <string_view>

namespace halvard {

enum class LogLevel { Message, Warning, Error };

void log(LogLevel level, std::string_view text);
inline void logMessage(std::string_view text) {
    log(LogLevel::Message, text);
}
inline void logWarning(std::string_view text) {
    log(LogLevel::Warning, text);
}
inline void logError(std::string_view text) {
    log(LogLevel::Error, text);
}

// The file of the run before is kept beside it, with the ending ".previous". An empty name ends writing.
void setLogFile(const std::string& file);
// The last entries, oldest first, with a line break between them.
std::string recentLog();

// Receives every entry in place of the console, on the thread that wrote it; an empty one restores the
// console. Returns the listener before.
using LogListener = std::function<void(LogLevel, std::string_view)>;
LogListener setLogListener(LogListener listener);

// Development builds log what would only cost players time.
bool isDevelopmentBuild();
void setDevelopmentBuild(bool development);

}  // namespace halvard
