/*
 * Fills a popup with the player's claimed bets, a row for each, under a title that tells how many
 * were won. The bets are read once, when the popup wakes, and go to a paging list that fills its
 * rows through SettledBetRow::Show. A row first shows what the bet alone can tell, and adds the
 * fighters and the date only if the bet has a race record.
 */
#include "client/spare/ui/arena/betting/UIMonsterBattleCheerListPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/arena_betting.h"
#include "client/spare/ui/arena/betting/RacingFighter.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/core/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(SettledBetRow, "MonsterBattle/SettledBetRow")
HINTS(SettledBetRow,
      row({column({label("BattleCntLabel"), note("EndDTLabel")}).width(160),
           label("ResultLabel").centered().width(80), foughtFighter("WinGroup"), foughtFighter("LoseGroup"),
           column({picture("IconSprite", 30), label("InfoLabel").centered()}).width(230)})
          .pad(12, 6)
          .gap(14)
          .height(78)
          .look(theme::raised))

SCREEN(UIMonsterBattleCheerListPanel, "MonsterBattle/UIMonsterBattleCheerListPanel")
HINTS(UIMonsterBattleCheerListPanel, screen(),
      popup({1100, 600}, {header(title(91539010), "CloseButton"), label("Title_Label").centered(),
                          stack({well({paging<SettledBetRow>("ScrollView", "Grid")}),
                                 label("EmptyLabel", 91539011).centered().tint(theme::dim)})
                              .fill()}))

void UIMonsterBattleCheerListPanel::onWake() {
    constexpr uint32_t totalsText = 10005509;
    BettingPopup::onWake();
    const auto bets = claimedBets();
    EmptyLabel->setActive(bets.empty());
    // Whatever did not end as Won falls into the second number, a race called off included: 5 bets
    // with 2 won give 2 and 3. The size is cast because it is unsigned, while the count is signed.
    const auto won = std::ranges::count(bets, BetEnd::Won, &MonsterBet::end);
    Title_Label->setText(GetLocale(totalsText, won, int64_t(bets.size()) - won));
    UIPaging::Create<SettledBetRow>(ScrollView, Grid)->Show(bets, &SettledBetRow::Show);
}

void SettledBetRow::Show(const MonsterBet& one) {
    constexpr uint32_t raceText = 10005510, wonText = 10000193, notWonText = 10000194, valueText = 10000195,
                       dateText = 10000483;
    const bool hasWon = one.end() == BetEnd::Won;
    BattleCntLabel->setText(raceNumbers(raceText, one.bet->monster_battle_race_id));
    ResultLabel->setText(GetLocale(hasWon ? wonText : notWonText));
    ResultLabel->color = hasWon ? theme::gold : theme::dim;
    UIMgr::SetSprite(IconSprite, one.coin());
    InfoLabel->setText(GetLocale(valueText, fighterName(one.bet->batting_monster_id),
                                 one.bet->batting_ticket_cnt, UILogic::GetCommaCount(one.value())));
    // Without a race record both fighters are hidden and the date is emptied before the early
    // return, so the row shows nothing that belongs to a race.
    for (const auto& side : {WinGroup, LoseGroup}) side->object()->setActive(bool(one.race));
    EndDTLabel->setText("");
    if (!one.race) return logMessage(">>>>>>>>> _MonsterBattleInfo == null");

    const MonsterBattleInfo& race = *one.race;
    // If nobody won, this is false and the second monster takes WinGroup. With monsters 7 and 9
    // and a winner of 0, 9 stands in WinGroup and 7 in LoseGroup.
    const bool firstWon = race.win_monster_id == race.monster_id_1;
    showHealthLeft(firstWon ? *WinGroup : *LoseGroup, race.monster_id_1, race.monster_hp_1,
                   race.monster_condition_1);
    showHealthLeft(firstWon ? *LoseGroup : *WinGroup, race.monster_id_2, race.monster_hp_2,
                   race.monster_condition_2);
    // The place in WinGroup alone does not prove a win, so the name turns gold only when the race
    // is complete and names a winner.
    WinGroup->NameLabel->color =
        race.battle_complete_type != 0u && race.win_monster_id != 0u ? theme::gold : theme::plain;
    const DateTime date = UILogic::GetDate(*race.PrevBattleStartDT);
    EndDTLabel->setText(
        GetLocale(dateText, date.year(), date.month(), date.day(), date.hour(), date.minute()));
}

}  // namespace halvard
