/*
 * Passes messages to the log in development builds only, with a tag before errors and the object
 * concerned in brackets behind.
 */
#include "client/app/Logger.h"

namespace halvard {

void Logger::write(LogLevel level, const Object* context, std::string_view message) {
    if (!isDevelopmentBuild()) return;
    std::string text = level == LogLevel::Error ? "[CustomMsg] " : "";
    text += message;
    if (context) text += " (" + context->describe() + ")";
    log(level, text);
}

}  // namespace halvard
