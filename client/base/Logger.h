#pragma once

// The client's own log: only development builds write it, so the texts cost players nothing.
//
//     Logger::Error("no row for item " + std::to_string(tid));
//     Logger::WarningFormat(object(), "{0} of {1} loaded", done, all);
//
// A first argument that is an engine object names the place in the log.

#include <string>

#include "engine/core/Log.h"
#include "engine/objects/Object.h"
#include "engine/text/Format.h"

namespace halvard {

class Logger {
public:
    static void Error(std::string_view message) { write(LogLevel::Error, nullptr, message); }
    static void Error(const Object* context, std::string_view message) {
        write(LogLevel::Error, context, message);
    }
    static void Warning(std::string_view message) { write(LogLevel::Warning, nullptr, message); }
    static void Warning(const Object* context, std::string_view message) {
        write(LogLevel::Warning, context, message);
    }
    static void Message(std::string_view message) { write(LogLevel::Message, nullptr, message); }
    static void Message(const Object* context, std::string_view message) {
        write(LogLevel::Message, context, message);
    }

    template <class... Args>
    static void ErrorFormat(const Args&... args) {
        format(LogLevel::Error, args...);
    }
    template <class... Args>
    static void WarningFormat(const Args&... args) {
        format(LogLevel::Warning, args...);
    }
    template <class... Args>
    static void MessageFormat(const Args&... args) {
        format(LogLevel::Message, args...);
    }

    template <class... Args>
    static void VerboseFormat(const Args&...) {}  // written in no build
    // Written in every build.
    static void Verbose(std::string_view message) { Verbose(nullptr, message); }
    static void Verbose(const Object* context, std::string_view message);

private:
    static void write(LogLevel level, const Object* context, std::string_view message);

    template <class... Args>
    static void format(LogLevel level, std::string_view text, const Args&... args) {
        format(level, static_cast<const Object*>(nullptr), text, args...);
    }
    template <class... Args>
    static void format(LogLevel level, const Object* context, std::string_view text, const Args&... args) {
        if (isDevelopmentBuild()) write(level, context, formatText(text, args...));
    }
};

}  // namespace halvard
