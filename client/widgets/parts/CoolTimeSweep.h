#pragma once

// The shadow that leaves an icon clockwise while its cool time runs. It is hidden otherwise, and costs
// nothing then. Among the hints: part("CoolTimeSprite").over(3).

#include "engine/objects/Component.h"

namespace halvard {

class Label;
struct CoolTimeData;

class CoolTimeSweep : public Component {
public:
    void Show(const CoolTimeData* coolTime);    // none hides it
    void Show(double total, double remaining);  // seconds
    // The same, and what is left as "9", "2m" or "1h", unless the player has switched these numbers off.
    void Show(const CoolTimeData* coolTime, Label& number);
    bool IsCoolTime() const;

    void onFrame() override;

private:
    double total_ = 0, end_ = 0;
    int64_t shownSeconds_ = 0;
};

// For gauges: from 1 at its start to 0, which also stands for none.
float shareLeft(const CoolTimeData* coolTime);

}  // namespace halvard
