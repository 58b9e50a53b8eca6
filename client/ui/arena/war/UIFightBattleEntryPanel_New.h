#pragma once

#include <array>

#include "client/net/protocol/forward/arena_war.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace halvard {

class ArenaFighter;
class Label;
class Sprite;

// One side of the current race: the fighter, the ticket for him, and the button that bets it. Once there is a
// bet that button leads to the fight.
class WarSide : public Component {
public:
    Ref<ArenaFighter> Fighter;
    Ref<SceneObject> TicketSelectButton, EnterButton;
    Ref<Sprite> TicketSprite;
    Ref<Label> TicketNumLabel, EnterLabel;
    FIELDS(WarSide, Fighter, TicketSelectButton, EnterButton, TicketSprite, TicketNumLabel, EnterLabel)

    void SetTicketData(uint32_t ticket);
    void SetEnterButton(bool isWatchButton, bool isUsable);
};

// A race to come.
struct WarNextRace : Component {
    Ref<ArenaFighter> Blue, Red;
    Ref<Label> RoundNumberLabel;
    Ref<SceneObject> RecordButton;
    FIELDS(WarNextRace, Blue, Red, RoundNumberLabel, RecordButton)

    void SetNextBattleData(const MonsterWarRaceInfo& race);
};

// The first screen of the monster war: the current race, its bets and all ways on.
class UIFightBattleEntryPanel_New : public Component {
public:
    Ref<Label> RoundCntLabel, TitleLabel, TimeLabel, DescLabel;
    Ref<SceneObject> CloseButton, BtnWatch, BtnRecord, HistoryButton, BeforeButton, InventoryButton,
        StoreButton, MakeItemButton;
    Ref<WarSide> TeamGroup_Blue, TeamGroup_Red;
    Ref<WarNextRace> RoundSlot_1, RoundSlot_2;
    FIELDS(UIFightBattleEntryPanel_New, RoundCntLabel, TitleLabel, TimeLabel, DescLabel, CloseButton,
           BtnWatch, BtnRecord, HistoryButton, BeforeButton, InventoryButton, StoreButton, MakeItemButton,
           TeamGroup_Blue, TeamGroup_Red, RoundSlot_1, RoundSlot_2)

    void Init();  // with the current race, and whatever is still to be collected

    void onWake() override;
    void onFrame() override;

private:
    enum Side { Blue, Red };
    uint32_t& ticketOf(Side side) { return side == Red ? Team1_SelectTicketTid : Team2_SelectTicketTid; }
    uint32_t monsterOf(Side side) const;
    const Ref<WarSide>& group(Side side) const { return side == Red ? TeamGroup_Red : TeamGroup_Blue; }

    void ShowSides();
    Routine StartTimeUpdate();
    void TimeUpdate();
    void Enter(Side side);
    void Bet(Side side);
    void ChooseTicket(Side side);
    void Watch();
    void EnterGame();
    void EndGame();
    void Result();
    void ShowResult(const Rec<MonsterWarBattingInfo>& bet);
    void ShowMonsterMatchPanel(const Rec<MonsterWarRaceInfo>& race);
    void ShowHistory();
    void Leave();

    Rec<MonsterWarRaceInfo> race_;
    // The tickets are kept crosswise: the first one is bet on the red side.
    uint32_t Team1_SelectTicketTid = 0, Team2_SelectTicketTid = 0;
    double MonsterBattingDelay = 0;  // the next bet is taken from then on
};

}  // namespace halvard
