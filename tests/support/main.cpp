/*
 * Runs all tests and holds each of them to its log. Whatever is logged goes to listen, which sorts
 * it into expected and unexpected texts; LogCheck empties these lists when a test starts and turns
 * what is left over or missing into failures when it ends. The mutex guards the lists, as texts
 * may be logged from other threads.
 */
#include <gtest/gtest.h>

#include <mutex>

#include "engine/core/Budget.h"
#include "engine/core/Log.h"
#include "engine/platform/Folders.h"
#include "tests/support/ExpectLog.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

struct Expected {
    std::string text;
    bool seen = false;
};

std::mutex mutex;
std::vector<Expected> expected;
std::vector<std::string> logged;
std::vector<std::string> unexpected;

void listen(LogLevel level, std::string_view text) {
    std::lock_guard lock(mutex);
    logged.emplace_back(text);
    if (level == LogLevel::Message) return;
    bool known = false;
    // Goes through all entries even after a match, since one text can fulfil several. Only entries
    // made before the text was logged count.
    for (Expected& entry : expected)
        if (text.find(entry.text) != text.npos) known = entry.seen = true;
    if (!known) unexpected.emplace_back(text);
}

class LogCheck : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        std::lock_guard lock(mutex);
        expected.clear();
        logged.clear();
        unexpected.clear();
        // Set again for each test, so that a clock put in by one does not reach the next.
        workClock = [] { return 0.0; };
    }

    void OnTestEnd(const testing::TestInfo&) override {
        std::lock_guard lock(mutex);
        for (const std::string& text : unexpected) ADD_FAILURE() << "unexpected in the log: " << text;
        for (const Expected& entry : expected)
            if (!entry.seen) ADD_FAILURE() << "missing in the log: " << entry.text;
    }
};

}  // namespace

void expectLog(std::string text) {
    std::lock_guard lock(mutex);
    expected.push_back({std::move(text)});
}

bool hasLoggedFaults() {
    std::lock_guard lock(mutex);
    return !unexpected.empty();
}

std::vector<std::string> loggedTexts() {
    std::lock_guard lock(mutex);
    return logged;
}

}  // namespace halvard

// Tests need not outlive a power cut, and it takes most of their time.
extern "C" int fsync(int) {
    return 0;
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    halvard::setLogListener(halvard::listen);
    halvard::setDevelopmentBuild(true);  // a release would log less than tests expect
    const halvard::TemporaryFolder data;
    halvard::setDataFolder(data.path);
    // Before the printer, so that what is found in the log is printed with its test.
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    // GoogleTest reports the end of a test to its listeners in reverse order, so LogCheck,
    // appended last, adds its failures before the printer closes the test.
    testing::TestEventListener* printer = listeners.Release(listeners.default_result_printer());
    listeners.Append(printer);
    listeners.Append(new halvard::LogCheck);
    return RUN_ALL_TESTS();
}
