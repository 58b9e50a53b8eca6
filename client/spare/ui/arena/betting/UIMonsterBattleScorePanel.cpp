/*
 * Shows past fights between two monsters, with the chosen one on the left in every row. Init takes
 * the fights and that monster's id, shows a text when there are none, and passes the id on to each
 * FightRecordRow. The row swaps the sides where needed, then marks each with its result.
 */
#include "client/spare/ui/arena/betting/UIMonsterBattleScorePanel.h"

#include "client/data/Locale.h"
#include "client/net/protocol/arena_betting.h"
#include "client/spare/ui/arena/betting/RacingFighter.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(FightRecordRow)
HINTS(FightRecordRow,
      row({label("TitleLabel").width(190), foughtFighter("LeftGroup"), foughtFighter("RightGroup")})
          .pad(12, 6)
          .gap(20)
          .look(theme::raised))

SCREEN(UIMonsterBattleScorePanel, "MonsterBattle/UIMonsterBattleScorePanel")
HINTS(UIMonsterBattleScorePanel, screen(),
      popup({900, 560}, {header(title(91539009), "CloseButton"),
                         stack({well({scroll("View", {list<FightRecordRow>("Grid")})}),
                                label("EmptyLabel", 91539012).centered().tint(theme::dim)})
                             .fill()}))

void UIMonsterBattleScorePanel::Init(const Records<MonsterBattleInfo>& fights, uint32_t mainMonster) {
    constexpr size_t most = 10;
    EmptyLabel->setActive(fights.empty());
    // Takes the first 10 in the order given: 14 fights give 10 rows. The smaller of the two
    // numbers keeps a shorter list from being read past its end.
    Grid->Show(std::vector(fights.begin(), fights.begin() + std::min(fights.size(), most)),
               &FightRecordRow::Show, mainMonster);
}

static void showSide(ArenaFighter& fighter, bool hasWon, const std::string& result) {
    constexpr Color winner = rgb(220, 172, 16), loser = rgb(184, 184, 184);
    fighter.ResultLabel->setText(result);
    fighter.ResultLabel->color = hasWon ? winner : loser;
}

void FightRecordRow::Show(const Rec<MonsterBattleInfo>& race, uint32_t mainMonster) {
    constexpr uint32_t raceText = 10005514, winText = 10000486, loseText = 10000487;
    TitleLabel->setText(raceNumbers(raceText, race->monster_battle_race_id));
    // The record may hold the main monster in either place. With 7 first, 9 second and 9 as the
    // main one, this is false, so 9 goes left and 7 right.
    const bool isFirstMain = race->monster_id_1 == mainMonster;
    showHealthLeft(isFirstMain ? *LeftGroup : *RightGroup, race->monster_id_1, race->monster_hp_1,
                   race->monster_condition_1);
    showHealthLeft(isFirstMain ? *RightGroup : *LeftGroup, race->monster_id_2, race->monster_hp_2,
                   race->monster_condition_2);
    // The ids must be swapped by the same test as the groups above, or the results would stand
    // under the wrong fighters.
    const uint32_t left = isFirstMain ? *race->monster_id_1 : *race->monster_id_2,
                   right = isFirstMain ? *race->monster_id_2 : *race->monster_id_1;
    const bool leftWon = race->win_monster_id == left, rightWon = race->win_monster_id == right;
    showSide(*LeftGroup, leftWon, leftWon ? "WIN" : "LOSE");
    showSide(*RightGroup, rightWon, GetLocale(rightWon ? winText : loseText));
}

}  // namespace halvard
