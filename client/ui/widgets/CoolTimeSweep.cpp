/*
 * Draws the share of a cool time that is left as the fill of a sprite. Show stores the total and
 * the end as a point on the clock, and onFrame works out the fill from them, so nothing is counted
 * down.
 */
#include "client/ui/widgets/CoolTimeSweep.h"

#include "client/app/state/CoolTimeGlobalData.h"
#include "client/ui/layout/Hints.h"
#include "engine/core/Time.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(CoolTimeSweep)
HINTS(CoolTimeSweep, made<CoolTimeSweep>([](CoolTimeSweep& sweep) {
          const auto shadow = sweep.object()->getOrAdd<Sprite>();
          if (shadow->spriteName.empty()) shadow->spriteName = "cool_shadow";
          shadow->filling = Filling::Anticlockwise;
          sweep.object()->setActive(false);
      }))

void CoolTimeSweep::Show(const CoolTimeData* coolTime) {
    coolTime ? Show(coolTime->Duration, coolTime->GetRemainTime()) : Show(0, 0);
}

void CoolTimeSweep::Show(double total, double remaining) {
    total_ = total;
    end_ = Time::now() + remaining;
    // Run at once, so that the object is shown or hidden within this call and not a frame later.
    onFrame();
}

bool CoolTimeSweep::IsCoolTime() const {
    return end_ > Time::now();
}

void CoolTimeSweep::onFrame() {
    object()->setActive(IsCoolTime());
    // With 10 seconds in total and 4 left the fill is 0.4. A total of almost nothing gives 0
    // instead of a division by it.
    if (IsCoolTime())
        object()->get<Sprite>()->setFill(total_ > 0.001 ? float((end_ - Time::now()) / total_) : 0);
}

}  // namespace halvard
