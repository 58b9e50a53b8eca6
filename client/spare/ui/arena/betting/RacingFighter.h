#pragma once

#include "client/net/protocol/forward/arena_betting.h"
#include "client/ui/arena/ArenaFighter.h"
#include "engine/ui/UiBox.h"

namespace halvard {

// A fighter of the older arena, with his name in his colour and his record against the other.
class RacingFighter : public ArenaFighter {
public:
    Ref<Label> HistoryLabel;
    FIELDS(RacingFighter, HistoryLabel)

    void Show(uint32_t monster, uint32_t color, uint32_t condition);
};
// His condition, name and record in a line
UiBox racingFighter(std::string_view field);

// The two of a race; their record follows.
void showFighters(const MonsterBattleInfo& race, const Ref<RacingFighter>& first,
                  const Ref<RacingFighter>& second);

// The latest fights of the two, in a popup.
void openFightRecord(const MonsterBattleInfo& race);

// How a fighter has come out of a race that is over
void showHealthLeft(ArenaFighter& fighter, uint32_t monster, uint32_t health, uint32_t condition);
UiBox foughtFighter(std::string_view field);

std::string raceNumbers(uint32_t text, uint64_t race);  // the text with the numbers of this race

}  // namespace halvard
