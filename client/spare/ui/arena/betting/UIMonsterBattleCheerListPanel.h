/*
 * Declares the popup of claimed bets and the row that shows one of them; the popup fills itself on
 * waking, so whoever opens it passes nothing in.
 */
#pragma once

#include "client/spare/game/arena/MonsterBets.h"
#include "client/spare/ui/arena/betting/BettingPopup.h"

namespace halvard {

class ArenaFighter;
class Grid;
class Label;
class ScrollView;
class Sprite;

class SettledBetRow : public Component {
public:
    Ref<Label> BattleCntLabel, ResultLabel, InfoLabel, EndDTLabel;
    Ref<ArenaFighter> WinGroup, LoseGroup;
    Ref<Sprite> IconSprite;
    FIELDS(SettledBetRow, BattleCntLabel, ResultLabel, InfoLabel, EndDTLabel, WinGroup, LoseGroup, IconSprite)

    void Show(const MonsterBet& bet);
};

// The bets that the player has claimed.
class UIMonsterBattleCheerListPanel : public BettingPopup {
public:
    Ref<Label> Title_Label;
    Ref<SceneObject> EmptyLabel;
    // The type is written with its namespace because the member has the same name and would hide
    // it inside the class.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIMonsterBattleCheerListPanel, Title_Label, EmptyLabel, ScrollView, Grid)

    void onWake() override;
};

}  // namespace halvard
