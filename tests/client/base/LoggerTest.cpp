/*
 * Checks that the format functions fill in their arguments behind a [CustomMsg] mark, that plain
 * texts pass unchanged, and that nothing is logged while the development flag is off.
 */
#include "client/base/Logger.h"

#include <gtest/gtest.h>

#include "tests/support/ExpectLog.h"

namespace halvard {
namespace {

TEST(Logger, WritesOnlyInDevelopmentBuilds) {
    expectLog("[CustomMsg] 2 of 3");
    Logger::ErrorFormat("{0} of {1}", 2, 3);
    expectLog("odd");
    Logger::Warning("odd");
    EXPECT_EQ(loggedTexts(), (std::vector<std::string>{"[CustomMsg] 2 of 3", "odd"}));

    setDevelopmentBuild(false);
    Logger::Error("unseen");
    Logger::MessageFormat("{0}", 1);
    setDevelopmentBuild(true);
    EXPECT_EQ(loggedTexts().size(), 2u);
}

}  // namespace
}  // namespace halvard
