/*
 * Fills three list popups: the fights of two monsters with a score for each, the player's settled
 * bets with their totals, and the decided races. The records come from the arguments or from
 * MonsterWar; the panels count over them where a score is shown and hand them to a paging list,
 * whose rows draw themselves. The first popup is filled by Opened, the other two as they wake.
 */
#include "client/ui/arena/war/UIFightScorePanel_New.h"

#include "client/data/Locale.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/net/protocol/arena_war.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/ui/arena/war/WarRaceRow.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr uint32_t scoreText = 10005538;

// The first name is the fighter's part, the second the label below it. Both have to match fields
// of the panel, as Blue and Blue_ScoreLabel do.
UiBox rival(std::string_view field, std::string_view score) {
    using namespace hint;
    const UiBox face = stack({texture("Portrait").over()}).size(92).look(theme::glass);
    const UiBox fighter = part(field).holding({row({face, heading("NameLabel")}).gap(12)});
    return column({fighter, label(score)}).gap(4);
}

// Hidden at first; onWake of the two panels that use it switches it on when their list is empty.
UiBox noneNotice(uint32_t text) {
    return hint::stack("NoticeCenterLabel", {hint::caption(text).centered()})
        .size(620, 40)
        .at(Pivot::Center)
        .hidden();
}

}  // namespace

SCREEN(UIFightScorePanel_New, "MonsterBattle/UIFightScorePanel")
HINTS(UIFightScorePanel_New, screen(), depth(10),
      popup({900, 600}, {header(title(91500025), "CloseButton"),
                         row({rival("Blue", "Blue_ScoreLabel"), rival("Red", "Red_ScoreLabel")}).gap(24),
                         well({paging<WarRaceRow>("ScrollView", "Grid")}).fill()}))

SCREEN(UIFightScoreListPanel_New, "MonsterBattle/UIFightScoreListPanel")
HINTS(UIFightScoreListPanel_New, screen(), depth(10),
      popup({1120, 620},
            {header(title(91500004), "CloseButton"), label("Title_Label").centered(),
             stack({well({paging<WarBetRow>("ScrollView", "Grid")}), noneNotice(91500012)}).fill()}))

SCREEN(UIFightScorePreviousPanelNew, "MonsterBattle/UIFightScorePreviousPanel")
HINTS(UIFightScorePreviousPanelNew, screen(), depth(10),
      popup({900, 600},
            {header(title(91500005), "CloseButton"),
             stack({well({paging<WarRaceRow>("ScrollView", "Grid")}), noneNotice(91500013)}).fill()},
            "BlurTexture"))

// Two monsters

void UIFightScorePanel_New::onWake() {
    closeSound = "UI_MonsterBattle_03";
    HallPopup::onWake();
}

void UIFightScorePanel_New::Opened(const Arguments& asked) {
    constexpr size_t mostFights = 11;
    const MonsterWarRaceInfo& race = *asked.race;
    auto fights = asked.history->listMonsterWarRaceInfo;
    // Works on a copy, so the history keeps its order and length. The cut comes before the sort:
    // of 15 fights the first 11 as received stay, and the score below counts those alone.
    if (fights.size() > mostFights) fights.resize(mostFights);
    std::ranges::stable_sort(fights, std::greater(),
                             [](const auto& fight) { return *fight->monster_battle_race_id; });
    const uint32_t first = race.monster_id_1;
    const auto wins =
        std::ranges::count_if(fights, [=](const auto& fight) { return fight->win_monster_id == first; });
    // Each fight that the first monster did not win goes to the other side. With 11 fights and 7
    // wins, blue reads 7 and 4, red 4 and 7.
    const auto others = std::ssize(fights) - wins;
    Blue->Show(first, race.monster_color_1);
    Red->Show(race.monster_id_2, race.monster_color_2);
    Blue_ScoreLabel->setText(GetLocale(scoreText, wins, others));
    Red_ScoreLabel->setText(GetLocale(scoreText, others, wins));
    // Passing the same first monster to each row keeps it on the left, even in fights where it is
    // recorded as the second one.
    UIPaging::Create<WarRaceRow>(ScrollView, Grid)->Show(fights, [=](WarRaceRow& row, const auto& fight) {
        row.Show(*fight, first, true);
    });
}

// Bets

void UIFightScoreListPanel_New::onWake() {
    constexpr uint32_t totalsText = 10005537;
    using enum MonsterWar::BetEnd;
    HallPopup::onWake();
    const auto bets = MonsterWar::settledBets();
    const auto count = [&](MonsterWar::BetEnd end) {
        return std::ranges::count(bets, end, &MonsterWar::SettledBet::end);
    };
    // A bet that ended neither way is listed but counts in neither total: 5 won, 3 lost and 1
    // other give 5 and 3 above nine rows.
    Title_Label->setText(GetLocale(totalsText, count(Won), count(Lost)));
    NoticeCenterLabel->setActive(bets.empty());
    UIPaging::Create<WarBetRow>(ScrollView, Grid)->Show(bets, &WarBetRow::Show);
}

// All fights

void UIFightScorePreviousPanelNew::onWake() {
    HallPopup::onWake();
    onClick(BlurTexture, "UI_CloseBtn", bind(this, [this] { destroy(object()); }));
    const auto races = MonsterWar::decidedRaces();
    NoticeCenterLabel->setActive(races.empty());
    // Each race leads with its own first monster here, so the row never swaps the sides.
    UIPaging::Create<WarRaceRow>(ScrollView, Grid)->Show(races, [](WarRaceRow& row, const auto& race) {
        row.Show(*race, race->monster_id_1, true);
    });
}

}  // namespace halvard
