#include "engine/core/Engine.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

// Any warning or error in the log fails it.
TEST_F(ScreenTest, EveryScreenOpensHidesShowsAgainAndCloses) {
    for (const ScreenClass& entry : screenClasses()) {
        if (!templateOf(entry.path)->get<UIBasePanel>()) continue;
        SCOPED_TRACE(entry.path);
        auto screen = UIMgr::Open(entry.path);
        frames(2);
        if (!screen) continue;  // it closes itself without arguments
        screen->Hide();
        frames(1);
        UIMgr::Open(entry.path);
        frames(1);
        EXPECT_TRUE(screen->object()->activeInHierarchy() || screen->NotReused);
        for (const auto& other : std::vector(UIMgr::ShowingPanels()))
            if (other) other->Close();
        frames(1);
        EXPECT_FALSE(screen);
    }
}

}  // namespace
}  // namespace halvard
