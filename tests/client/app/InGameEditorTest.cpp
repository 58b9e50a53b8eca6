/*
 * Packs a one-file package for each case, creates the switches object and checks the build number
 * it read and the error it logged.
 */
#include "client/app/InGameEditor.h"

#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Switches = EngineTest;

TEST_F(Switches, BuildNumberComesWithThePackage) {
    const struct {
        const char* file;
        int version;
        const char* error;
    } cases[] = {
        {"12\n", 12, nullptr},
        {"12b", 0, "Failed to parse build version(12b)"},
        {"", 8, "BuildVersion is not found."},
    };
    for (const auto& step : cases) {
        SCOPED_TRACE(step.file);
        setResources(Bundle::fromBytes(Bundle::pack({{"BuildVersion.txt", step.file}}), "test"));
        if (step.error) expectLog(step.error);
        auto switches = InGameEditor::instance();
        EXPECT_EQ(switches->BuildVersion, step.version);
        // Destroyed at once, so that the next round creates a new object that reads its own
        // package instead of the earlier one.
        destroyNow(switches->object());
    }
}

}  // namespace
}  // namespace halvard
