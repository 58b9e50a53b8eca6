/*
 * Counts RemainingTime down while IsCool is false, by frame time or, after SetAbsolute, by the
 * clock time since the last step.
 */
#include "client/spare/world/CoolTime.h"

#include <utility>

#include "engine/objects/Time.h"

namespace halvard {

CoolTime::CoolTime(float total, float remaining, bool full, bool absolute)
    : TotallTime(total), RemainingTime(remaining) {
    if (full) Full();
    if (absolute) SetAbsolute();
}

void CoolTime::SetAbsolute() {
    IsAbsolute = true;
    StartTime = Time::now();
}

void CoolTime::Full() {
    IsCool = true;
    RemainingTime = 0;
}

void CoolTime::Stop() {
    IsCool = true;
    RemainingTime = TotallTime;
}

void CoolTime::Heat() {
    IsCool = false;
    RemainingTime = TotallTime;
    // Without this, the first absolute step would also count the time before the restart.
    StartTime = Time::now();
}

void CoolTime::TimeUpdate() {
    TimeUpdate(IsAbsolute ? float(Time::now() - std::exchange(StartTime, Time::now())) : Time::frame());
}

void CoolTime::TimeUpdate(float delta) {
    // Full removes the overshoot: 0.01 left and a delta of 0.02 end at 0.
    if (!IsCool && (RemainingTime -= delta) <= 0) Full();
}

float CoolTime::GetReverseRatio() const {
    return IsCool || TotallTime <= 0.001f ? 0 : RemainingTime / TotallTime;
}

}  // namespace halvard
