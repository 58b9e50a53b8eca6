/*
 * Checks that the log console has a label only while it is shown, that the newest message ends its
 * text, and that hiding removes it without waiting for a frame.
 */
#include "engine/ui/LogConsole.h"

#include "engine/ui/Label.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

TEST_F(UiTest, ConsoleShowsTheEndOfTheLogWhileAskedTo) {
    auto console = SceneObject::create("manager")->add<LogConsole>();
    frames(1);
    EXPECT_FALSE(findOne<Label>());

    console->show(true);
    logMessage("connected");
    frames(1);
    EXPECT_TRUE(findOne<Label>()->text().ends_with("connected"));

    console->show(false);
    EXPECT_FALSE(findOne<Label>());
}

}  // namespace
}  // namespace halvard
