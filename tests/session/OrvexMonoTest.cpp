/*
 * Steps the listener list and the task list frame by frame, the one with a clock set here and the
 * other with seconds passed in, and changes each from inside a running callback.
 */
#include "client/net/session/OrvexMono.h"

#include <gtest/gtest.h>

#include "client/net/session/TaskList.h"

namespace halvard {
namespace {

struct Caller : OrvexMono::Listener {
    std::function<void(float)> call;
    void OnUpdate(float seconds) override { call(seconds); }
};

TEST(OrvexMono, UpdatesEachListenerOnceUntilItIsRemoved) {
    int64_t now = 1;
    OrvexMono::setClock([&] { return now; });
    auto first = std::make_shared<Caller>(), second = std::make_shared<Caller>();
    std::vector<float> heard;
    first->call = [&](float) {
        if (heard.size() == 2) OrvexMono::remove(second.get());
    };
    second->call = [&](float seconds) { heard.push_back(seconds); };
    for (const auto& listener : {first, second, second}) OrvexMono::add(listener);

    // 2'500'000 ticks are 0.25 s, and the first frame hears 0. In the third frame first runs
    // before second and removes it, so heard stays {0, 0.25}.
    for (int frame = 0; frame < 4; ++frame, now += 2'500'000) OrvexMono::Update();
    EXPECT_EQ(heard, (std::vector<float>{0, 0.25f}));
    OrvexMono::remove(first.get());
    OrvexMono::setClock({});
}

TEST(TaskList, WaitsBeginWhenTheyAreAdded) {
    TaskList tasks;
    std::string ran;
    tasks.after(1, [&] {
        ran += "timer ";
        tasks.after(2, [&] { ran += "next "; });
        tasks.remove("victim");
    });
    tasks.after(
        1, [&] { ran += "victim "; }, "victim");
    tasks.after(0, [&] { ran += "posted "; });

    // The 60 s frame uses up no wait: the timers of 1 s still need two halves after it, and the
    // first then removes the victim that is due at the same moment.
    const std::pair<float, const char*> steps[] = {
        {60, "posted "}, {0.5f, ""}, {0.5f, "timer "}, {2, "next "}, {9, ""}};
    for (const auto& [seconds, expected] : steps) {
        tasks.update(seconds);
        EXPECT_EQ(std::exchange(ran, {}), expected);
    }
}

}  // namespace
}  // namespace halvard
