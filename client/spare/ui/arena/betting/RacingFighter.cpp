/*
 * Lays out the fighters of the older arena and fills them with race data, records and remaining
 * health. The functions take a race or a fighter and keep no state. Records and past fights come
 * from MonsterBattleMgr through callbacks, so the fighters are put up first and completed when the
 * answer is there.
 */
#include "client/spare/ui/arena/betting/RacingFighter.h"

#include "client/data/Locale.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/net/protocol/arena_betting.h"
#include "client/spare/ui/arena/betting/UIMonsterBattleScorePanel.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(RacingFighter)

UiBox racingFighter(std::string_view field) {
    using namespace hint;
    return part(field).holding({row({picture("ConditionSprite", 28).mayBeEmpty(),
                                     label("NameLabel").outlined(), note("HistoryLabel").right().width(100)})
                                    .height(30)});
}

UiBox foughtFighter(std::string_view field) {
    using namespace hint;
    return part(field).holding(
        {row({picture("ConditionSprite", 30).mayBeEmpty(),
              column({row({label("NameLabel"), label("ResultLabel").right().width(70)}).height(26),
                      filledSprite("HpSprite", theme::health,
                                   {label("PerLabel").font(theme::smallFont).centered().outlined()})})
                  .gap(2)})});
}

void RacingFighter::Show(uint32_t monster, uint32_t color, uint32_t condition) {
    ArenaFighter::Show(monster, color, condition);
    NameLabel->color = fighterNameColor(color);
    // Clears the record of an earlier pairing, which would otherwise stand beside the new name
    // until the score is delivered.
    HistoryLabel->setText("");
}

void showFighters(const MonsterBattleInfo& race, const Ref<RacingFighter>& first,
                  const Ref<RacingFighter>& second) {
    first->Show(race.monster_id_1, race.monster_color_1, race.monster_condition_1);
    second->Show(race.monster_id_2, race.monster_color_2, race.monster_condition_2);
    // The score is asked for with the first fighter's id in front, so it reads from his side, and
    // the second gets it turned round. Each reference is tested when the score comes, not when it
    // is requested.
    const auto showRecord = [first, second](const MonsterBattleMgr::BattleScore& score) {
        if (first) first->HistoryLabel->setText(score.text());
        if (second) second->HistoryLabel->setText(score.ofRival().text());
    };
    MonsterBattleMgr::GetMonsterBattleScore(race.monster_id_1, race.monster_id_2, showRecord);
}

void openFightRecord(const MonsterBattleInfo& race) {
    // The id is copied because the callback must not depend on the race reference, which may be
    // gone by then.
    const auto show = [main = *race.monster_id_1](const Records<MonsterBattleInfo>& fights) {
        // If no popup opens, the fights are dropped.
        if (const auto popup = MonsterBattleMgr::OpenPopup("UIMonsterBattleScorePanel"))
            popup->get<UIMonsterBattleScorePanel>()->Init(fights, main);
    };
    MonsterBattleMgr::GetMonsterBattleInfos(race.monster_id_1, race.monster_id_2, show);
}

void showHealthLeft(ArenaFighter& fighter, uint32_t monster, uint32_t health, uint32_t condition) {
    fighter.Show(monster, 0, condition);
    const auto left = MonsterWar::healthAfter(monster, health, false);
    fighter.ShowHealth(left.part, left.percent);
    // Must follow ShowHealth, as it brackets whatever the label holds at this point: "45%" becomes
    // "(45%)".
    fighter.PerLabel->setText("(" + fighter.PerLabel->text() + ")");
}

std::string raceNumbers(uint32_t text, uint64_t race) {
    const auto numbers = MonsterBattleMgr::GetBattleCnt(race);
    return GetLocale(text, numbers.BattleNumber, numbers.BattleCnt);
}

}  // namespace halvard
