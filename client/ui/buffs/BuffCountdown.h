#pragma once

// Shows in a label what is left of a buff, in red for the last seconds.

#include "engine/objects/Object.h"
#include "engine/text/DateTime.h"

namespace halvard {

class Label;
struct BuffItemInfo;

class BuffCountdown {
public:
    void start(const BuffItemInfo& entry, const Ref<Label>& label);
    bool tick(float period);  // in each frame; true once, when the time is over

private:
    void show();

    Ref<Label> label_;
    DateTime end_;
    bool isRunning_ = false;
    float sinceShown_ = 0;
};

}  // namespace halvard
