/*
 * Shows a running cool time as a shadow whose fill shrinks with the time that is left. Show turns
 * the remaining seconds into an end on the clock of Time::now(), and onFrame compares the two,
 * sets the fill and hides the object once the end is reached. The variant with a label also writes
 * the time left, and touches the text only when the whole seconds have changed.
 */
#include "client/widgets/parts/CoolTimeSweep.h"

#include "client/data/Locale.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/time/CoolTimeGlobalData.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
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
    // Applied at once, because this is what switches a hidden sweep on again. Show(0, 0) hides it
    // in the same way.
    onFrame();
}

void CoolTimeSweep::Show(const CoolTimeData* coolTime, Label& number) {
    constexpr uint32_t hoursText = 10000589, minutesText = 10000590;
    Show(coolTime);
    // Fractions are dropped, so the number goes during the last second while the shadow still
    // runs. 3725 seconds give the hours text with 1, and 150 the minutes text with 2.
    int64_t left = coolTime ? int64_t(coolTime->GetRemainTime()) : 0;
    if (left && get(Setting::CharacterBtn8)) left = 0;
    if (std::exchange(shownSeconds_, left) == left) return;
    number.setText(left >= 3600 ? GetLocale(hoursText, left / 3600)
                   : left >= 60 ? GetLocale(minutesText, left / 60)
                   : left       ? std::to_string(left)
                                : "");
}

bool CoolTimeSweep::IsCoolTime() const {
    return end_ > Time::now();
}

void CoolTimeSweep::onFrame() {
    object()->setActive(IsCoolTime());
    // With 4 of 10 seconds left the fill is 0.4. The lower bound keeps a missing total from being
    // divided by.
    if (IsCoolTime())
        object()->get<Sprite>()->setFill(total_ > 0.001 ? float((end_ - Time::now()) / total_) : 0);
}

float shareLeft(const CoolTimeData* coolTime) {
    return coolTime && coolTime->Duration > 0 ? float(coolTime->GetRemainTime() / coolTime->Duration) : 0;
}

}  // namespace halvard
