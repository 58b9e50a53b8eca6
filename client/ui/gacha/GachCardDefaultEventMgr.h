#pragma once

// What the player does with the cards of a gacha show: he touches the screen to have them dealt, draws again,
// or leaves. Where they lead into a game, this makes way for it.

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class GachaDeal;
class UIMoneyIcon;

class GachCardDefaultEventMgr : public Component {
public:
    Ref<GachaDeal> Deal;
    Ref<SceneObject> Group, TouchPanel, CloseButton, ReStartButton;
    Ref<SceneObject> RandomBox_Transition;  // covers the screen for a moment
    Ref<UIMoneyIcon> Cost;
    FIELDS(GachCardDefaultEventMgr, Deal, Group, TouchPanel, CloseButton, ReStartButton, RandomBox_Transition,
           Cost)

    void ResetData();   // the cards lie face down until the player touches the screen
    void EventStart();  // deals them
    void ShowButtons();

    void onWake() override;
    void onFrame() override;

private:
    Routine EventUpdate();
    void SetRestartData();
    void ReStart();
    void AskToBuy();
    void Buy();
    void TellOfCards() const;

    RoutineHandle deal_;
    int64_t PrevGachaJackpotEventType = -1;  // none before the first deal
    double RestartSendDelay = 0;
};

}  // namespace halvard
