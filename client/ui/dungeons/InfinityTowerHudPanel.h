/*
 * Declares the overlay shown during a tower floor. Game events drive its private handlers, and two
 * routines, CountDown and Fight, animate it, one at a time.
 */
#pragma once

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"
#include "engine/text/DateTime.h"

namespace halvard {

class HUDTimeTextItem;
class HudButton;
class Label;
class Sprite;
class UIPopupQuestion;

// The HUD of a floor of the infinity tower: what to do there, the countdown, and the time that is left.
class InfinityTowerHudPanel : public UIBasePanel {
public:
    Ref<Label> TowerNameLabel, QuestTargetLabel, HintLabel, WeightLabel, CountLabel;
    Ref<Sprite> WeightSprite;
    Ref<HUDTimeTextItem> TimeTextItem;
    Ref<SceneObject> EnterObject, CountObject, StartObject, CloseButton;
    // The inventory and skill buttons, gathered by their shared name in the layout.
    std::vector<Ref<HudButton>> Buttons;
    FIELDS(InfinityTowerHudPanel, TowerNameLabel, QuestTargetLabel, HintLabel, WeightLabel, CountLabel,
           WeightSprite, TimeTextItem, EnterObject, CountObject, StartObject, CloseButton, Buttons)

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    void InvenWeightUpdateEvent();
    void InfinityTowerEffectCountDown(int32_t seconds);
    void InfinityTowerEffectStart();
    void InfinityTowerEndGame(bool success);
    void AskToQuit();
    // Runs under the same routine name as Fight, so starting one must stop the other first.
    Routine CountDown(int32_t seconds);
    Routine Fight(float length);

    // Empty until LateInit finds the stage; Fight then counts from 0.
    Row<StageLowData::StageInfoInfo> CurrentStageInfo;
    // Set when the game ends and cleared by LateInit; while true, leaving is refused.
    bool isSuccessFlag = false;
    Ref<UIPopupQuestion> question_;  // whether to leave
};

}  // namespace halvard
