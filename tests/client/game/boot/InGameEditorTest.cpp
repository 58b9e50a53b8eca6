/*
 * Checks what the object behind InGameEditor::instance() takes from its surroundings when it is
 * created: the build number from a text file in the resources, and the resolution it stores in the
 * preferences for a given screen. Both tests prepare the surroundings first, call instance(), read
 * the result and then destroy the object, so that the next case starts with a new one.
 */
#include "client/game/boot/InGameEditor.h"

#include "engine/services/Preferences.h"
#include "tests/client/PackagedFiles.h"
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
        destroyNow(switches->object());
    }
}

TEST_F(Switches, LargeScreensAreDrawnSmaller) {
    usePackagedFiles();
    const struct {
        int width, height, fittedWidth, fittedHeight;
    } cases[] = {{1080, 2400, 864, 1920},
                 {2560, 1440, 1920, 1080},
                 {1080, 1920, 1080, 1920},
                 {2000, 2000, 2000, 2000}};
    // A long side of 2400 is brought down to 1920 and the other side is scaled alike, 1080 * 1920
    // / 2400 = 864.
    for (const auto& screen : cases) {
        engine.screenWidth = screen.width;
        engine.screenHeight = screen.height;
        auto switches = InGameEditor::instance();
        frames(1);
        EXPECT_EQ(preferences().getInt("DefaultResolutionWidth"), screen.fittedWidth);
        EXPECT_EQ(preferences().getInt("DefaultResolutionHeight"), screen.fittedHeight);
        destroyNow(switches->object());
    }
}

}  // namespace
}  // namespace halvard
