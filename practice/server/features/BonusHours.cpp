/*
 * Runs all the bonus hours of the table together, with a single end time kept on the server.
 * Starting them sets that time and tells everyone online, both at once and when the time is up.
 * Whoever arrives in between is told on arrival.
 */
#include "practice/server/features/BonusHours.h"

#include "client/data/tables/HotTimeEventScheduleLowData.h"
#include "client/net/protocol/events.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

struct BonusHours {
    double end = 0;  // on the server's clock
};

void tellBonusHours(Character& me) {
    // One state holds for all rows, so the same notice serves for the beginning and the end.
    const bool isRunning = !runningBonusHours(me.server).empty();
    NotiHotTimeEvent notice;
    for (const auto row : HotTimeEventScheduleLowData::HotTimeEventScheduleInfoList) {
        const auto& hours = notice.hotTimeEventList.emplace_back(makeRec<HotTimeEventInfo>());
        hours->eventTID = row->TID, hours->eventType = uint32_t(row->EventType);
        hours->isRunning = isRunning;
    }
    me.send(notice);
}

}  // namespace

std::vector<uint32_t> runningBonusHours(Server& server) {
    std::vector<uint32_t> running;
    // At the end time itself they are already over, so the notice due then reports them as ended.
    if (server.time() < server.extra<BonusHours>().end)
        for (const auto row : HotTimeEventScheduleLowData::HotTimeEventScheduleInfoList)
            running.push_back(row->TID);
    return running;
}

void startBonusHours(Server& server) {
    constexpr double length = 300;
    const auto tellAll = [&server] {
        for (Character* const player : server.online()) tellBonusHours(*player);
    };
    server.extra<BonusHours>().end = server.time() + length;
    tellAll();
    // The timer looks at the state afresh. Started at 0 and again at 100, the hours end at 400:
    // the notice at 300 still says running, the one at 400 says over.
    server.after(length, tellAll);
}

ON(arrived, tellOfBonusHours, Character& me) {
    if (!runningBonusHours(me.server).empty()) tellBonusHours(me);
}

}  // namespace halvard::practice
