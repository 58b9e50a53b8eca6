/*
 * Checks the named time events of UIMgr: when they are called, how they repeat, and what happens
 * when a callback changes the list it is called from. The fixture logs a user in and moves the
 * device's clock by whole seconds, running frames after each step. Callbacks append to one text,
 * so its order is the order of the calls.
 */
#include "client/game/rules/time/TimeEvents.h"

#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct TimeEvents : ScreenTest {
    const DateTime start{2024, 1, 1};
    TimeEvents() {
        setUtcNow(start);
        NetData::instance()->MainUserInfo->Cuid = 1;
    }
    ~TimeEvents() override { setUtcNow(std::nullopt); }

    DateTime in(double seconds) const { return DateTime::now() + TimeSpan::fromSeconds(seconds); }
    // Steps one second at a time so that a repeating event gets its turn at each interval; an
    // event due at 2.5 is therefore called at second 3.
    void pass(int seconds) {
        for (int i = 1; i <= seconds; ++i) {
            setUtcNow(DateTime::utcNow() + TimeSpan::fromSeconds(1));
            frames(50);
        }
    }
};

TEST_F(TimeEvents, ComeAtTheirTime) {
    // The loop is called at seconds 2, 4 and 6, and the single event at 3.
    UIMgr::AddTimeEvent("once", in(2.5), says("once"));
    UIMgr::AddTimeEvent("loop", in(1.5), says("loop"), true, 2);
    UIMgr::AddTimeEvent("gone", in(1.5), says("gone"));
    UIMgr::DeleteTimeEvent("gone");
    UIMgr::DeleteTimeEvent("never there");
    pass(7);
    EXPECT_EQ(called, "loop once loop loop ");
    // The name is the key: adding it again replaces the repeating event, so only one more call
    // follows.
    UIMgr::AddTimeEvent("loop", in(0.5), says("replaced"));
    pass(3);
    EXPECT_EQ(called, "loop once loop loop replaced ");
}

TEST_F(TimeEvents, MayAddAndDeleteOthers) {
    // Both events fall due in the same second. The first deletes the second before its turn and
    // then itself, which must also stop its own repetition.
    UIMgr::AddTimeEvent(
        "a", in(0.5),
        [this] {
            called += "a ";
            UIMgr::DeleteTimeEvent("b");
            UIMgr::AddTimeEvent("c", in(1.5), says("c"));
            UIMgr::DeleteTimeEvent("a");
        },
        true, 1);
    UIMgr::AddTimeEvent("b", in(0.5), says("b"), true, 1);
    pass(5);
    EXPECT_EQ(called, "a c ");
}

TEST_F(TimeEvents, OneThatIsPutOffMeanwhileWaits) {
    // The callback moves the other event a minute ahead while that one is already due, so its new
    // time has to be respected within the same round.
    UIMgr::AddTimeEvent(
        "a", in(0.5), [this] { UIMgr::AddTimeEvent("b", in(60), says("early")); }, true, 60);
    UIMgr::AddTimeEvent("b", in(0.5), says("replaced"));
    pass(5);
    EXPECT_EQ(called, "");
}

TEST_F(TimeEvents, WaitUntilTheServersClockIsKnownAgain) {
    UIMgr::AddTimeEvent("hourly", in(3600), says("hourly"), true, 3600);
    NetData::instance()->MainUserInfo->Cuid = 0;
    // The server's time jumps far past the event's hour, but with Cuid at zero nothing may be
    // called.
    NetData::instance()->SetServerTime(in(10 * 3600));
    pass(3);
    EXPECT_EQ(called, "");
}

}  // namespace
}  // namespace halvard
