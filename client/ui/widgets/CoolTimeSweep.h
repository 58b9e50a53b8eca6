#pragma once

// The shadow that leaves an icon clockwise while its cool time runs. It is hidden otherwise, and costs
// nothing then. Among the hints: part("CoolTimeSprite").over(3).

#include "engine/core/Component.h"

namespace halvard {

struct CoolTimeData;

class CoolTimeSweep : public Component {
public:
    void Show(const CoolTimeData* coolTime);    // none hides it
    void Show(double total, double remaining);  // seconds
    bool IsCoolTime() const;

    void onFrame() override;

private:
    double total_ = 0, end_ = 0;
};

}  // namespace halvard
