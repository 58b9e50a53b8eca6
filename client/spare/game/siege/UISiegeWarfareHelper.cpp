/*
 * Derives the phase of a castle's weekly siege from its table row and the server's time. The start
 * comes from the weekly reset rule, and the lengths in the row, in seconds, are laid around it.
 */
#include "client/spare/game/siege/UISiegeWarfareHelper.h"

#include "client/data/tables/CastleLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"

namespace halvard {

static DateTime nextStart(DateTime after, const UISiegeWarfareHelper::Castle& castle) {
    return UILogic::GetResetTime(after, ResetCycle::Weekly, castle.SiegeDay, castle.SiegeStartTime);
}

static TimeSpan seconds(uint32_t count) {
    return {count * TimeSpan::perSecond};
}

eSiegeWarfareProcess UISiegeWarfareHelper::GetProcess(DateTime LastEndTime, Row<Castle> castle) {
    using enum eSiegeWarfareProcess;
    if (!castle || castle->SiegeDay == 0) return None;
    // Counted from the last end and not from now, so the start stays put while the siege runs.
    // With a start at 20:00, 600 seconds to get ready and 3600 of siege, 19:40 gives None, 19:55
    // Ready, 20:30 Playing and 21:30 End.
    const DateTime now = UILogic::serverTime(), start = nextStart(LastEndTime, *castle);
    const DateTime end = start + seconds(castle->SiegeTime);
    if (now <= start - seconds(castle->SiegeReadyTime) || now == start || now == end) return None;
    return now < start ? Ready : now < end ? Playing : End;
}

DateTime UISiegeWarfareHelper::GetNextSiegeTime(const Castle& castle) {
    return nextStart(UILogic::serverTime(), castle) + seconds(castle.SiegeTime);
}

eSiegeWarfareStateType UISiegeWarfareHelper::GetSiegeWarfareState() {
    static bool isTest = false;
    isTest = !isTest;
    return isTest ? eSiegeWarfareStateType::CastleDefender : eSiegeWarfareStateType::Proclaim;
}

}  // namespace halvard
