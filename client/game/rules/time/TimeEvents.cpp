/*
 * Keeps named callbacks with the server time at which each is due and calls them from the fixed
 * step. AddTimeEvent and DeleteTimeEvent change the map; check looks through it about once a
 * second while a character is logged in.
 */
#include "client/game/rules/time/TimeEvents.h"

#include <map>

#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

struct TimeEvents : Immortal<TimeEvents> {
    struct TimeEventInfo {
        DateTime CurrentCallTime;
        Action<> CB;
        bool isLoop;
        double LoopTimeSecond;
    };
    std::map<std::string, TimeEventInfo> events;
    float untilCheck = 0;

    void onFixedStep() override {
        untilCheck -= Time::fixedStep;
        if (untilCheck > 0) return;
        untilCheck = 1;
        const auto net = NetData::instance();
        if (net->MainUserInfo->Cuid != 0) check(net->ServerTime());  // which a reconnect forgets for a while
    }

    // Callbacks may add and delete events. Single events come one per second.
    void check(DateTime now) {
        // Names are gathered first, because a callback that changes the map would upset a loop
        // over it.
        std::vector<std::string> due;
        for (const auto& [name, event] : events)
            if (event.CurrentCallTime < now) due.push_back(name);
        for (const std::string& name : due) {
            auto found = events.find(name);
            // An earlier callback in this round may have deleted or postponed the event.
            if (found == events.end() || found->second.CurrentCallTime >= now) continue;
            TimeEventInfo& event = found->second;
            // Copied, because erase destroys the entry before the call.
            const auto [time, call, isLoop, period] = event;
            if (isLoop)
                event.CurrentCallTime = time + TimeSpan::fromSeconds(period);
            else
                events.erase(found);
            call();
            if (!isLoop) return;
        }
    }
};

}  // namespace

void UIMgr::AddTimeEvent(const std::string& EventName, DateTime CallEventTime, Action<> CB, bool isLoop,
                         double LoopTimeSec) {
    TimeEvents::instance()->events[EventName] = {CallEventTime, std::move(CB), isLoop, LoopTimeSec};
}
void UIMgr::DeleteTimeEvent(const std::string& Name) {
    TimeEvents::instance()->events.erase(Name);
}

}  // namespace halvard
