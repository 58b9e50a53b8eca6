#pragma once

// Lets long work take its share of each frame, so that it is done soon and the game still runs smoothly:
//
//     for (size_t i = 0; i < tables.size(); co_await nextFrame())
//         for (const Budget budget(0.008); i < tables.size() && !budget.spent(); ++i) load(tables[i]);

#include <functional>

namespace halvard {

class Budget {
public:
    explicit Budget(double seconds);
    bool spent() const;

private:
    double end_;
};

// Real time, in seconds. In tests it stands still unless they move it, so they do not depend on the machine's
// load.
extern std::function<double()> workClock;

}  // namespace halvard
