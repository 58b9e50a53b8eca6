#pragma once

// A web server with files that a test may change at any time.

#include <chrono>
#include <map>
#include <mutex>
#include <stdexcept>
#include <string>
#include <thread>
#include <utility>

#include "engine/data/Hash.h"
#include "tests/support/WebServer.h"

namespace halvard {

inline std::string md5Of(std::string_view content) {
    return Hash128::of(content, Digest::Md5).text();
}

// Calls `step` until the condition holds; raises an error when that never happens.
template <class Step, class Until>
void repeatUntil(Step step, Until until) {
    const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!until()) {
        if (std::chrono::steady_clock::now() > patience) throw std::runtime_error("waits in vain");
        step();
        std::this_thread::yield();
    }
}

class FileServer {
public:
    std::string address(const std::string& path = "") const { return server_.address(path); }

    void serve(const std::string& path, const std::string& content) { answer(path, webAnswer(content)); }
    // The whole answer; an empty one never comes.
    void answer(const std::string& path, std::string whole) {
        std::lock_guard lock(lock_);
        answers_[path] = std::move(whole);
    }

    // The paths that were asked for since the last call, each with a space after it.
    std::string asked() {
        std::lock_guard lock(lock_);
        return std::exchange(asked_, {});
    }

private:
    std::mutex lock_;
    std::map<std::string, std::string> answers_;
    std::string asked_;
    WebServer server_{[this](const std::string& request) {
        const std::string path = request.substr(4, request.find(' ', 4) - 4);
        std::lock_guard lock(lock_);
        asked_ += path + " ";
        return answers_.contains(path) ? answers_[path] : webAnswer("no such file", "404 Not Found");
    }};
};

}  // namespace halvard
