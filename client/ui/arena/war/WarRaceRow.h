#pragma once

#include "client/net/protocol/forward/arena_war.h"
#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class ArenaFighter;
class ItemPicture;
class Label;
class Sprite;

namespace MonsterWar {
struct SettledBet;
}

// A race that is over, in the lists of the monster war.
class WarRaceRow : public Component {
public:
    Ref<Label> ScoreLabel, TimeLabel;  // its number, and when it ended
    Ref<ArenaFighter> Team1, Team2;
    FIELDS(WarRaceRow, ScoreLabel, TimeLabel, Team1, Team2)

    // With this monster on the left. Who is still alive has at least one percent left: any, or only the
    // winner.
    void Show(const MonsterWarRaceInfo& race, uint32_t first, bool isForWinnersOnly);

protected:
    void ShowTime(std::string_view date);
};

// The same with the player's bet.
class WarBetRow : public WarRaceRow {
public:
    Ref<Label> ResultLabel, InfoLabel;
    Ref<Sprite> IconSprite;  // the ticket
    Ref<ItemPicture> Item;   // what it has brought
    FIELDS(WarBetRow, ResultLabel, InfoLabel, IconSprite, Item)

    void Show(const MonsterWar::SettledBet& settled);
};

}  // namespace halvard
