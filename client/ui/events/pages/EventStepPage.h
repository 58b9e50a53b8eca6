#pragma once

// Pages that list what an event asks for, and claim all that is ready at a tap.

#include "client/game/rules/events/EventSteps.h"
#include "client/ui/events/pages/EventPopupObjectBase.h"
#include "engine/objects/Action.h"

namespace halvard {

class Bar;
class ScrollView;
class UIItemIcon;
class UISimpleList;

class EventQuestSlot : public Component {
public:
    Ref<Label> TitleLabel, CountLabel;
    Ref<Bar> QuestGauge;
    Ref<SceneObject> Clear, Effect_UI_Border_Line;  // received, or not yet
    Ref<halvard::UIItemIcon> UIItemIcon;
    FIELDS(EventQuestSlot, TitleLabel, CountLabel, QuestGauge, Clear, Effect_UI_Border_Line, UIItemIcon)

    void Show(const EventStep& step);
};

class EventStepPage : public EventPopupObjectBase {
public:
    Ref<halvard::ScrollView> ScrollView;
    Ref<UISimpleList> listEventQuestSlot;
    Ref<SceneObject> AllGetButton;
    FIELDS(EventStepPage, ScrollView, listEventQuestSlot, AllGetButton)

    void onWake() override;

protected:
    void Begin() override;
    void ShowSteps(std::vector<EventStep> steps);
    // Asks for the reward of a step.
    virtual void Claim(uint32_t step, Action<bool> done) = 0;
    virtual void OnClaimed() {}  // after a run, when the page shows the new state

private:
    void GetAll();
    Routine ClaimAll(std::vector<uint32_t> ready);

    std::vector<EventStep> steps_;
};

void showReward(const Ref<UIItemIcon>& icon, uint32_t item, uint64_t count);  // empty for 0
UiBox stepList();                                                             // with its button below

}  // namespace halvard
