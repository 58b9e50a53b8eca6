/*
 * Builds the text of an entry and hands it to the engine's log: write() behind a check for
 * development builds, Verbose() directly.
 */
#include "client/base/Logger.h"

namespace halvard {
namespace {

std::string entry(std::string prefix, const Object* context, std::string_view message) {
    // "no row" with a context that describes itself as "Bag" becomes "no row (Bag)".
    return prefix.append(message) + (context ? " (" + context->describe() + ")" : "");
}

}  // namespace

void Logger::write(LogLevel level, const Object* context, std::string_view message) {
    if (isDevelopmentBuild())
        log(level, entry(level == LogLevel::Error ? "[CustomMsg] " : "", context, message));
}

void Logger::Verbose(const Object* context, std::string_view message) {
    logMessage(entry("<color=grey>[VERBOSE]</color> ", context, message));
}

}  // namespace halvard
