#pragma once

// A fixture in which a test sets the server's clock. It stands still.

#include "client/game/store/NetData.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct ServerClock : EngineTest {
    ServerClock() { setUtcNow(DateTime(2024, 1, 1)); }
    ~ServerClock() { setUtcNow({}); }

    void setTime(std::string_view text) {
        NetData::instance()->DiffTimeSpan = *DateTime::parse(text) - DateTime::now();
    }
};

}  // namespace halvard
