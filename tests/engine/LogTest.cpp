#include "engine/core/Log.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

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
    EXPECT_THAT(readFile(file).value(), testing::MatchesRegex("[0-9:]{8}[.][0-9]{3} third\n"));
    EXPECT_THAT(readFile(file + ".previous").value(), testing::MatchesRegex("[0-9:]{8}[.][0-9]{3} second\n"));
}

}  // namespace
}  // namespace halvard
