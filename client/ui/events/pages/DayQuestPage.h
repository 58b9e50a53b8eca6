#pragma once

#include "client/ui/events/pages/EventStepPage.h"

namespace halvard {

class EventDayTab;

// Quests for each of some days, and a last reward for all of them together.
class EventPopupObject3 : public EventStepPage {
public:
    Ref<EventDayTab> DayTab;
    Ref<halvard::UIItemIcon> UIItemIcon;  // the last reward
    Ref<SceneObject> ClearGroup;          // over it, once all is done
    FIELDS(EventPopupObject3, DayTab, UIItemIcon, ClearGroup)

protected:
    void UpdateInfo() override;
    void Claim(uint32_t step, Action<bool> done) override;
    void OnClaimed() override { GetFinanReward(); }
    void Begin() override;

private:
    void TabButtonClk(int32_t tab);
    void ShowDay();
    void GetFinanReward();

    std::vector<CustomEventMgr::EventRow> list;
    int32_t LastSelectIndex = 0;
    bool isFinalRewardAsked_ = false;
};

}  // namespace halvard
