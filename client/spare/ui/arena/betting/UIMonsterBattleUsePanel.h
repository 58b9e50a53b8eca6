#pragma once

#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;
struct MonsterBet;

// Asks whether one bet is to be claimed, or all, and tells what they bring.
class UIMonsterBattleUsePanel : public Component {
public:
    Ref<Label> InfoLabel, CostLabel, GoldInfoLabel, FlorinInfoLabel;
    Ref<Sprite> ItemSprite;
    Ref<SceneObject> GetButton, CloseButton, CostGroup, AllCostGroup;
    FIELDS(UIMonsterBattleUsePanel, InfoLabel, CostLabel, GoldInfoLabel, FlorinInfoLabel, ItemSprite,
           GetButton, CloseButton, CostGroup, AllCostGroup)

    void SetData_OneGet(const MonsterBet& bet, Action<> claim);
    void SetData_AllGet(Action<> claim);

    void onWake() override;

private:
    void Show(uint32_t question, bool isForAll, Action<> claim);

    Action<> SuccessCB;
};

}  // namespace halvard
