#include "engine/core/Log.h"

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
    EXPECT_EQ(readFile(file), "third\n");
    EXPECT_EQ(readFile(file + ".previous"), "second\n");
}

}  // namespace
}  // namespace halvard
