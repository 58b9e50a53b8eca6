#pragma once

#include "client/ui/events/pages/EventStepPage.h"

namespace halvard {

class Sprite;
class UIMoneyIcon;

// Rewards for levels, once the player has paid to open them.
class EventPopupObject4 : public EventStepPage {
public:
    Ref<Label> NameLabel;  // of a product that goes with it
    Ref<Sprite> ItemSprite;
    Ref<SceneObject> Button_Info, Button_Open;
    Ref<UIMoneyIcon> OpenPrice;
    FIELDS(EventPopupObject4, NameLabel, ItemSprite, Button_Info, Button_Open, OpenPrice)

    void onWake() override;

protected:
    void UpdateInfo() override;
    void Claim(uint32_t step, Action<bool> done) override;

private:
    void ShowProduct();
    void OpenEvent();
};

}  // namespace halvard
