#pragma once

// Looks at the server's clock every 5 seconds. When an hour begins there it fires "UpdateTimeEvent" with the
// hour; when a day begins, what the server counts by the day begins anew here too. What began while the
// device slept is made up for.

#include "client/base/Event.h"
#include "client/base/Singletons.h"
#include "engine/core/TextMap.h"
#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/text/DateTime.h"

namespace halvard {

EVENT(UpdateTimeEvent, int32_t /*hour*/)

class TimeMgr : public Immortal<TimeMgr> {
public:
    // At each character login, once the server's time is known: what the login brought is up to date.
    void TimeMgrInit();

    static int32_t ResetTimeH();  // the hour in which a day begins

    // Called every 5 seconds, in place of an earlier callback of that name.
    void AddTimeAlarmEvent(const std::string& name, Action<> CallBack);
    void RemoveTimeAlarmEvent(std::string_view name);

    // Called every minute, with true and false in turn, in place of an earlier callback.
    void AddCoreSightAddItemInfo(Action<bool> CallBack);
    void CallCurrentCoreSightAlarmCallBack() const;  // now, with the flag of its next turn

    // Whether the purchases of a product are counted anew since its last one.
    static bool isInitShopBuyCount(uint32_t product_Id, std::string_view LastBuyDt);

private:
    Routine Watch();
    void CountMinute();
    void Look();

    TextMap<Action<>> TimeAlarmEvents;
    Action<bool> CoreSightTimeAlarmAction;
    float CoreSightAddRefeatSec = 0;
    bool isCallBackMethodA = true;
    RoutineHandle watch_;
    DateTime lastLook_;  // server time
};

}  // namespace halvard
