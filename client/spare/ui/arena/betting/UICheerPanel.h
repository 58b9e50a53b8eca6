#pragma once

#include "client/net/protocol/forward/arena_betting.h"
#include "client/spare/ui/arena/betting/BettingPopup.h"
#include "client/widgets/parts/QuantityEntry.h"

namespace halvard {

class Label;
class RacingFighter;

// One fighter, and the keys that enter how many bets to place on him. A key's name tells what it does.
class CheerSide : public Component {
public:
    Ref<RacingFighter> Fighter;
    Ref<Label> MyBattingLabel, BattingCntLabel, BattingCostLabel;
    std::vector<Ref<SceneObject>> NumberGroup;
    Ref<SceneObject> BuyButton;
    FIELDS(CheerSide, Fighter, MyBattingLabel, BattingCntLabel, BattingCostLabel, NumberGroup, BuyButton)

    void onWake() override;

    void Begin(const Rec<MonsterBattleInfo>& race, uint32_t monster);  // with none entered
    void MyTicketUpdate();
    uint32_t entered() const { return uint32_t(entry_.Value); }
    uint32_t monster() const { return monster_; }

private:
    int64_t afterKey(std::string_view key) const;
    void BattingCntUpdate(int64_t count);

    Rec<MonsterBattleInfo> race_;
    uint32_t monster_ = 0;
    QuantityEntry entry_;
};

// The keypad for bets on the current race. It closes when no more are taken.
class UICheerPanel : public BettingPopup {
public:
    Ref<Label> BattleInfoLabel, MoneyLabel;
    Ref<CheerSide> Group_L, Group_R;
    FIELDS(UICheerPanel, BattleInfoLabel, MoneyLabel, Group_L, Group_R)

    Action<> BattingUpdateCB;  // after each bet

    void onWake() override;
    void onEnable() override;

private:
    void MyTicketUpdate();
    void TimeUpdate();
    void Buy(CheerSide& side);

    Rec<MonsterBattleInfo> race_;
};

}  // namespace halvard
