#pragma once

// The log of the session library and its callers. Only Log writes; the other levels cost nothing.

#include "engine/core/Log.h"
#include "engine/text/DateTime.h"
#include "engine/text/Format.h"

namespace halvard {

struct OrvDebug {
    template <class... Args>
    static void Log(std::string_view message, const Args&... args) {
        logMessage(formatText("I[{0}] {1}", DateTime::now().text("HH:mm:ss"), formatText(message, args...)));
    }

    template <class... Args>
    static void LogWarning(std::string_view, const Args&...) {}
    template <class... Args>
    static void LogError(std::string_view, const Args&...) {}
    template <class... Args>
    static void LogDebug(std::string_view, const Args&...) {}
    template <class... Args>
    static void Assert(bool, const Args&...) {}
};

}  // namespace halvard
