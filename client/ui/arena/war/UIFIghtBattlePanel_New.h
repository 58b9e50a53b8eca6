#pragma once

#include "client/net/protocol/forward/arena_war.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class ArenaFighter;
class Label;
class ParticleSystem;
class Sprite;

// One side of a fight: the fighter's health, and how much help he has got.
class WarTeam : public Component {
public:
    Ref<ArenaFighter> Fighter;
    Ref<SceneObject> MyTeamObject;  // marks the side of the player's bet
    Ref<SceneObject> BuffGroup, Effect_Full, Effect_Use;
    Ref<Sprite> GaugeSprite;
    Ref<ParticleSystem> Effect_Buff_IN;
    FIELDS(WarTeam, Fighter, MyTeamObject, BuffGroup, Effect_Full, Effect_Use, GaugeSprite, Effect_Buff_IN)

    void Init(uint32_t suid, uint32_t monster, uint32_t color, const std::string& firstPlayer);
    void ShowName(uint32_t monster, const std::string& firstPlayer);
    void UpdateHealth();
    void UpdateGauge(float wanted);  // it fills within a second

private:
    uint32_t suid_ = 0;
    float gauge_ = 0;
    bool isThere_ = false, isDown_ = false;
};

// A fight with its countdown. Whoever has bet on it can help his side.
class UIFIghtBattlePanel_New : public Component {
public:
    Ref<SceneObject> CloseButton, WatchGroup, EnterObject, StartObject, CountObject;
    Ref<SceneObject> HelpButton, BuffGaugeBar, Effect_Button_Wait;
    Ref<Sprite> GaugeSprite;  // the player's own clicks
    Ref<Label> PushBuffLabel, RightGaugeLabel, RoundLabel, TimeLabel, EnterLabel, CountLabel;
    Ref<WarTeam> Team1, Team2;
    Ref<ParticleSystem> Effect_Button_Touch;
    FIELDS(UIFIghtBattlePanel_New, CloseButton, WatchGroup, EnterObject, StartObject, CountObject, HelpButton,
           BuffGaugeBar, Effect_Button_Wait, GaugeSprite, PushBuffLabel, RightGaugeLabel, RoundLabel,
           TimeLabel, EnterLabel, CountLabel, Team1, Team2, Effect_Button_Touch)

    void Init();       // for the current race
    void PrevPanel();  // back to the entry screen

    void onWake() override;
    void onFrame() override;

private:
    void SetSoundBgm() const;
    void SetMonsterName();
    void UpdateCountdown();
    void UpdateClock();
    void UpdateGauges();
    void Help();
    void BuffCntUpdate();
    void SendEffectUpdate();
    void EndGame();
    void Result(const Rec<MonsterWarRaceInfo>& race);
    bool isFull() const;  // the gauge of the player's side

    Rec<MonsterWarRaceInfo> race_, raceBefore_;
    int32_t MyTeam = 0;  // 0 without a bet, else 1 or 2
    int32_t shownCount_ = -1, shownTime_ = -1;
    double MonsterBuffClickDelay = 0;  // the next click counts from then on
};

}  // namespace halvard
