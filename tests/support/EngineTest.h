#pragma once

// A fixture with an engine of its own. frame() moves the clock; nothing else does.

#include <gtest/gtest.h>

#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"
#include "tests/support/ExpectLog.h"

namespace halvard {

struct EngineTest : testing::Test {
    Engine engine;

    void frames(int count, float seconds = 0.02f) {
        for (int i = 0; i < count; ++i) engine.frame(seconds);
    }
};

}  // namespace halvard
