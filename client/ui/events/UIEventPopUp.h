#pragma once

// All events that are on, a tab for each. Argument, if any: the id of the one to begin with.

#include <map>

#include "client/game/rules/events/CustomEventMgr.h"
#include "client/ui/events/LiveEventPanel.h"

namespace halvard {

class EventPopupObjectBase;

class UIEventPopUp : public LiveEventPanel {
public:
    Ref<SceneObject> CenterGroup;
    Ref<LiveEventTab> MainTab;
    FIELDS(UIEventPopUp, CenterGroup, MainTab)

    void Init() override;

protected:
    void ShowTabs() override;

private:
    void TabButtonClick(int32_t tab);
    Ref<EventPopupObjectBase> CreateEventObject(uint8_t type);
    void ShowBadges();

    std::vector<CustomEventMgr::EventRow> list;
    std::map<uint8_t, Ref<EventPopupObjectBase>> EventPopupObjectDic;  // made when they are first needed
};

}  // namespace halvard
