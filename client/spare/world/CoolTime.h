#pragma once

// A countdown for a gauge, in seconds. Its owner calls TimeUpdate in each frame.

namespace halvard {

class CoolTime {
public:
    float TotallTime = 0, RemainingTime = 0;
    bool IsCool = false;  // it is over

    CoolTime(float total, float remaining, bool full, bool absolute);
    explicit CoolTime(float time = 0, bool full = false, bool absolute = false)
        : CoolTime(time, time, full, absolute) {}

    void SetTime(float time) { SetTime(time, time); }
    void SetTime(float total, float remaining) { *this = {total, remaining, false, false}; }
    void SetAbsolute();  // it also counts the time in which it is not updated
    void Full();         // over, with nothing left
    void Stop();         // over, with all left
    void Heat();         // from the start

    void TimeUpdate();
    void TimeUpdate(float delta);

    float GetTimeSpan(bool increase) const { return increase ? TotallTime - RemainingTime : RemainingTime; }
    float GetRatio() const { return 1 - GetReverseRatio(); }
    float GetReverseRatio() const;  // 0 when it is over

private:
    bool IsAbsolute = false;
    double StartTime = 0;  // of the last step
};

}  // namespace halvard
