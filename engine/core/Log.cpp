/*
 * Sends each entry to the log file if one is open, to a short in-memory history, and to the
 * listener or else the console. The file, history and listener share one mutex, which is released
 * before the listener or console is reached.
 */
#include "engine/core/Log.h"

#include <atomic>
#include <cstdio>
#include <ctime>
#include <deque>
#include <fstream>
#include <mutex>

namespace halvard {
namespace {

constexpr size_t recentEntries = 30, longestRecent = 200;

struct LogState {
    std::mutex mutex;
    LogListener listener;
    std::ofstream file;
    std::deque<std::string> recent;
};

// Never destroyed: other threads and static objects may log until the very end.
LogState& state() {
    static auto* instance = new LogState;
    return *instance;
}

std::string timeOfDay() {
    timespec now;
    timespec_get(&now, TIME_UTC);
    std::tm local;
    localtime_r(&now.tv_sec, &local);
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d.%03d ", local.tm_hour, local.tm_min, local.tm_sec,
                  int(now.tv_nsec / 1'000'000));
    return text;
}

#ifdef NDEBUG
// Only the starting value depends on the build; it can be switched at run time while other threads
// read it.
std::atomic<bool> development = false;
#else
std::atomic<bool> development = true;
#endif

}  // namespace

void log(LogLevel level, std::string_view text) {
    static constexpr const char* prefixes[] = {"", "warning: ", "error: "};
    const char* prefix = prefixes[int(level)];
    LogState& s = state();
    LogListener listener;
    {
        std::lock_guard lock(s.mutex);
        if (s.file.is_open()) {
            s.file.clear();  // a full disk may have room again
            // std::endl flushes each entry, so the last lines before a crash reach the file.
            s.file << timeOfDay() << prefix << text << std::endl;
        }
        if (s.recent.size() == recentEntries) s.recent.pop_front();
        s.recent.emplace_back(prefix).append(text.substr(0, longestRecent));
        // Copied to be called without the lock; a listener that logs or sets another listener
        // would otherwise deadlock.
        listener = s.listener;
    }
    if (listener)
        listener(level, text);
    else
        std::fprintf(level == LogLevel::Message ? stdout : stderr, "%s%.*s\n", prefix, int(text.size()),
                     text.data());
}

void setLogFile(const std::string& file) {
    LogState& s = state();
    std::lock_guard lock(s.mutex);
    s.file.close();
    s.file.clear();
    if (file.empty()) return;
    // Must come before open(), which empties the file. If there is no earlier file, the rename
    // just fails and changes nothing.
    std::rename(file.c_str(), (file + ".previous").c_str());
    s.file.open(file);
}

std::string recentLog() {
    LogState& s = state();
    std::lock_guard lock(s.mutex);
    std::string text;
    for (const std::string& entry : s.recent) text.append(text.empty() ? "" : "\n").append(entry);
    return text;
}

LogListener setLogListener(LogListener listener) {
    LogState& s = state();
    std::lock_guard lock(s.mutex);
    // After the swap the parameter holds the earlier listener, which is returned.
    std::swap(s.listener, listener);
    return listener;
}

bool isDevelopmentBuild() {
    return development;
}
void setDevelopmentBuild(bool value) {
    development = value;
}

}  // namespace halvard
