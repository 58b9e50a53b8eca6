#pragma once

// Tells the rules what the stores announce, and asks every few minutes when the field bosses come.

#include "client/base/EventListner.h"

namespace halvard {

class RedDotWatch {
public:
    void start();
    void stop();

private:
    EventListnerContainer listeners_;
};

}  // namespace halvard
