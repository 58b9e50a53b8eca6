/*
 * Checks the log file over several runs and over a failed write. Every setLogFile with a path
 * begins a run: the file there is moved to the name with ".previous", replacing an older one, and
 * a new file is begun. The tests end the logging before they read the file.
 */
#include "engine/core/Log.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "engine/platform/Files.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

TEST(Log, FilesHoldThisRunAndTheOneBefore) {
    const TemporaryFolder folder;
    const std::string file = std::string(folder.path) + "/log.txt";
    for (const char* run : {"first", "second", "third"}) {
        setLogFile(file);
        logMessage(run);
    }
    setLogFile("");
    // The pattern has to match the whole file, so each of the two holds a single line; that of the
    // first run is gone.
    EXPECT_THAT(readFile(file).value(), testing::MatchesRegex("[0-9:]{8}[.][0-9]{3} third\n"));
    EXPECT_THAT(readFile(file + ".previous").value(), testing::MatchesRegex("[0-9:]{8}[.][0-9]{3} second\n"));
}

TEST(Log, GoesOnWhenAFullDiskHasRoomAgain) {
    const TemporaryFolder folder;
    const std::string file = std::string(folder.path) + "/log.txt";
    setLogFile(file);
    // A write beyond the size limit raises SIGXFSZ, which ends the process by default. Ignored, it
    // lets the write fail with an error, much like on a full disk.
    const auto ignored = std::signal(SIGXFSZ, SIG_IGN);
    rlimit room{};
    getrlimit(RLIMIT_FSIZE, &room);
    // Only the soft limit drops to 0. The hard one stays, because an ordinary process could not
    // raise it again.
    const rlimit none{0, room.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
    logMessage("on a full disk");
    setrlimit(RLIMIT_FSIZE, &room);
    std::signal(SIGXFSZ, ignored);
    logMessage("later");
    setLogFile("");
    // What became of the message during the failure is left open; the later one has to arrive.
    EXPECT_THAT(readFile(file).value(), testing::HasSubstr("later\n"));
}

}  // namespace
}  // namespace halvard
