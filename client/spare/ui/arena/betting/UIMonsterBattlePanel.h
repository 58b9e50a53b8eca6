#pragma once

// The older arena: the race that runs and the next two, and the player's bets of gold.

#include "client/spare/game/arena/MonsterBets.h"
#include "engine/objects/Component.h"

namespace halvard {

class Grid;
class Label;
class RacingFighter;
class ScrollView;
class Sprite;
class UIPaging;

// A race to come
class NextRace : public Component {
public:
    Ref<Label> BattleCntLabel, TimeLabel;
    Ref<RacingFighter> Team1_Group, Team2_Group;
    Ref<SceneObject> RankButton;
    FIELDS(NextRace, BattleCntLabel, TimeLabel, Team1_Group, Team2_Group, RankButton)

    void Show(const Rec<MonsterBattleInfo>& race);  // hidden without one

private:
    Rec<MonsterBattleInfo> race_;
};

// The player's bet on one fighter of the current race
class RunningBet : public Component {
public:
    Ref<Label> BattleIdLabel, BattingCntLabel;
    FIELDS(RunningBet, BattleIdLabel, BattingCntLabel)

    void Show(const MonsterBattleInfo& race, uint32_t monster);
};

// A bet that can be claimed
class ClaimRow : public Component {
public:
    Ref<Label> BattleIdLabel, InfoLabel, GetCntInfoLabel;
    Ref<Sprite> IconSprite;
    Ref<SceneObject> WIn, Lose;
    FIELDS(ClaimRow, BattleIdLabel, InfoLabel, GetCntInfoLabel, IconSprite, WIn, Lose)

    void Show(const MonsterBet& bet);
};

class UIMonsterBattlePanel : public Component {
public:
    Ref<Label> BattleCntLabel, InfoLabel, TimeLabel, NoticeLabel, NumLabel;
    Ref<SceneObject> CloseButton, InfoButton, RankButton, BattingHistoryButton, AllGetButton, BattingButton;
    Ref<SceneObject> RaceGroup, NoticeGroup, CountGroup;
    Ref<RacingFighter> Team1_Group, Team2_Group;
    Ref<NextRace> NextGroup1, NextGroup2;
    Ref<RunningBet> BattingObject_Team1, BattingObject_Team2;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIMonsterBattlePanel, BattleCntLabel, InfoLabel, TimeLabel, NoticeLabel, NumLabel, CloseButton,
           InfoButton, RankButton, BattingHistoryButton, AllGetButton, BattingButton, RaceGroup, NoticeGroup,
           CountGroup, Team1_Group, Team2_Group, NextGroup1, NextGroup2, BattingObject_Team1,
           BattingObject_Team2, ScrollView, Grid)

    void onWake() override;
    void onEnable() override;
    void onFrame() override;

private:
    void ShowRace();    // when another one has its turn
    void ShowMoment();  // of that, and what follows it
    void ShowHealth();
    void ShowBets();
    void ShowClaim(ClaimRow& row, const MonsterBet& bet);
    void OpenKeypad();
    void AskToClaim(const MonsterBet& bet);
    void AskToClaimAll();
    Routine AllGetUpdate();

    Rec<MonsterBattleInfo> race_;  // the one that shows
    Ref<UIPaging> list_;
    RoutineHandle claiming_;
};

}  // namespace halvard
