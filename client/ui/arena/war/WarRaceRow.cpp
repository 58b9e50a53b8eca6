/*
 * Draws one fight as a list row: its number, the two monsters with result and health, and the
 * time. The row of a bet first draws its race through the same code, then puts the bet's own time
 * in place of the race's and adds the ticket, the result and the reward.
 */
#include "client/ui/arena/war/WarRaceRow.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/arena_war.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

UiBox raceTeam(std::string_view field, Color color) {
    using namespace hint;
    const UiBox health =
        stack({filledSprite("HpSprite", color), label("PerLabel").font(14).outlined().centered().over()});
    const UiBox result = row({icon("DecoSprite", "rank_01", 24), label("ResultLabel").font(16).width(50),
                              label("NameLabel").font(17)});
    return part(field).holding({column({result.gap(4).height(26), health}).gap(2)});
}

// The extra boxes go behind the shared ones, so both kinds of row offer the fields that
// WarRaceRow::Show fills.
UiBox raceRow(const UiBoxes& more) {
    using namespace hint;
    UiBoxes boxes = {label("ScoreLabel").centered().width(64).tint(theme::gold),
                     raceTeam("Team1", rgb(66, 132, 240)), raceTeam("Team2", rgb(226, 82, 66)),
                     note("TimeLabel").font(14).lines(2).centered().width(92)};
    boxes.insert(boxes.end(), more.begin(), more.end());
    return row(boxes).gap(12).pad(10, 6).height(72).look(theme::raised);
}

UiBox betOfRow() {
    using namespace hint;
    return row({picture("IconSprite", 40),
                column({label("ResultLabel").font(18).height(24), note("InfoLabel").font(14).height(20)})
                    .gap(0)
                    .width(96),
                part("Item").size(52)})
        .gap(8);
}

}  // namespace

SCREEN(WarRaceRow, "MonsterBattle/WarRaceRow")
HINTS(WarRaceRow, raceRow({}))
SCREEN(WarBetRow, "MonsterBattle/WarBetRow")
HINTS(WarBetRow, raceRow({betOfRow()}))

void WarRaceRow::Show(const MonsterWarRaceInfo& race, uint32_t first, bool isForWinnersOnly) {
    ScoreLabel->setText(std::to_string(race.monster_battle_race_id));
    ShowTime(race.race_info_reg_dt);
    struct Side {
        uint32_t monster, color, hp;
    };
    Side sides[] = {{race.monster_id_1, race.monster_color_1, race.monster_hp_1},
                    {race.monster_id_2, race.monster_color_2, race.monster_hp_2}};
    // Puts the asked monster on the left, and its colour and health move with it. For monsters 7
    // and 9 with 9 asked for, Team1 gets 9 and Team2 gets 7.
    if (first != sides[0].monster) std::swap(sides[0], sides[1]);
    for (size_t i = 0; i < 2; ++i) {
        const auto& [monster, color, hp] = sides[i];
        const auto& team = i == 0 ? Team1 : Team2;
        const bool hasWon = race.win_monster_id == monster;
        // The flag decides what is passed on for each monster: whether it won, or whether it has
        // any health left. A loser with 30 left passes false in the lists of fights and true in
        // the list of bets.
        const auto health = MonsterWar::healthAfter(monster, hp, isForWinnersOnly ? hasWon : hp != 0);
        team->Show(monster, color);
        team->ShowResult(hasWon);
        team->ShowHealth(health.part, health.percent);
    }
}

void WarRaceRow::ShowTime(std::string_view date) {
    const auto time = DateTime::parse(date);
    // A date that cannot be parsed empties the label. The line break in the pattern fits the two
    // lines it is laid out with.
    TimeLabel->setText(time ? time->text("yyyy-MM-dd\nHH:mm:ss") : "");
}

void WarBetRow::Show(const MonsterWar::SettledBet& settled) {
    const auto& [bet, race, end] = settled;
    WarRaceRow::Show(*race, race->monster_id_1, false);
    // Has to come after the race is drawn, because that writes the race's time into the same
    // label.
    ShowTime(bet->list_reg_dt);
    const bool hasWon = end == MonsterWar::BetEnd::Won;
    // An end that is neither won nor lost shows a dash, in the same grey as a loss.
    ResultLabel->setText(hasWon ? "WIN" : end == MonsterWar::BetEnd::Lost ? "LOSE" : "-");
    ResultLabel->color = hasWon ? rgb(255, 216, 0) : rgb(120, 120, 120);
    showItemSprite(IconSprite, bet->batting_ticket_id);
    const auto ticket = LowDataMgr::GetItemInfo(bet->batting_ticket_id);
    // If the ticket has no item data, the grade is left out and only the count remains.
    InfoLabel->setText(formatText("{0} x1", ticket ? UILogic::GetGradeLocale(ticket->ItemGrade) : ""));
    const auto reward = LowDataMgr::GetItemInfo(MonsterWar::rewardOf(*bet, end));
    // Without item data for the reward the slot is painted with an empty icon and grade 0.
    Item->Paint(reward ? reward->Icon : "", reward ? reward->ItemGrade : 0);
}

}  // namespace halvard
