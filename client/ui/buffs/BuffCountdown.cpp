/*
 * Keeps one label up to date with the time left of a buff, or writes a fixed text for a buff that
 * has no countdown. start() comes first, as it sets the label and the end; before it, tick() does
 * nothing. tick() adds up frame times, has show() write the text once a period is full, and
 * reports the end.
 */
#include "client/ui/buffs/BuffCountdown.h"

#include "client/data/Locale.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/buffs/BuffList.h"
#include "client/widgets/layout/Theme.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static std::string fixedTime(const BuffItemInfo& entry) {
    constexpr uint32_t countText = 10005046, permanentText = 3002, countedItem = 340010001;
    return entry.isCounted() ? formatText("{0} {1}", InventoryStore::instance()->GetItemCount(countedItem),
                                          GetLocale(countText))
                             : GetLocale(permanentText);
}

void BuffCountdown::start(const BuffItemInfo& entry, const Ref<Label>& label) {
    label_ = label;
    end_ = entry.BuffTime;
    isRunning_ = entry.countsDown();
    if (isRunning_) return show();
    label->setText(fixedTime(entry));
    label->color = theme::plain;
}

bool BuffCountdown::tick(float period) {
    if (!isRunning_ || (sinceShown_ += Time::frame()) < period) return false;
    show();
    // Cleared in the same call that returns true, so the end is reported once until start() runs
    // again. It is noticed up to one period late.
    isRunning_ = end_ > UILogic::serverTime();
    return !isRunning_;
}

void BuffCountdown::show() {
    constexpr double lastSeconds = 6;
    const TimeSpan left = end_ - UILogic::serverTime();
    label_->setText(UILogic::GetBuffRemainTime(left));
    label_->color = left.totalSeconds() < lastSeconds ? theme::bad : theme::plain;
    // start() comes through here too, so a reused label begins with a full period.
    sinceShown_ = 0;
}

}  // namespace halvard
