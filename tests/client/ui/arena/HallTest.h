#pragma once

// A fixture for the hall of the arena, against the practice server. A race begins with the test.

#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/server/features/Arena.h"
#include "tests/client/PlayTest.h"

namespace halvard {

struct HallTest : PlayTest {
    HallTest() {
        gallery::mountBundles("scenes/monsterbattle");
        gallery::mountBundles(UIMgr::UITexturesPrefabName);
        advance(0);
        logIn();
    }
    ~HallTest() override { setUtcNow({}); }

    // The clock goes with the frames.
    void advance(float seconds) {
        clock_ = clock_ + TimeSpan::fromSeconds(seconds);
        setUtcNow(clock_);
    }
    void go(float seconds) {
        constexpr float frame = 0.05f;
        for (float left = seconds; left > 0; left -= frame) {
            advance(frame);
            frames(1, frame);
        }
    }
    template <class T>
    Ref<T> appears() {
        for (int i = 0; i < 200 && !findOne<T>(); ++i) go(0.05f);
        EXPECT_TRUE(findOne<T>()) << classInfo<T>().name;
        return findOne<T>();
    }
    const Rec<MonsterWarRaceInfo>& race() { return practice::racesOf(server).CurrentMonsterWarRaceInfo; }

private:
    DateTime clock_{2030, 6, 1, 3};
};

}  // namespace halvard
