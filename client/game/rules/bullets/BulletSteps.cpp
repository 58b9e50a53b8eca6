/*
 * Works out what a magic bullet's next training step costs and how its stats differ between
 * levels. nextBulletStep and bulletProgress combine the player's record with the table row of the
 * current level. The two stat functions fetch the stats of whole levels and leave the comparison
 * to compareStats; they differ only in which stats they list.
 */
#include "client/game/rules/bullets/BulletSteps.h"

#include <algorithm>

#include "client/data/RuneLookups.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/game/rules/bullets/BulletTraining.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/net/protocol/bullets.h"

namespace halvard {
namespace {

UIFormula::StatList statsOfLevel(uint32_t group, uint32_t level) {
    const auto row = bulletLevelRow(group, level);
    // A level without a row asks for the stats of id 0.
    return UIFormula::GetStatInfoDatas(row ? row->TID : 0);
}

// listed decides which stats appear and in which order; its values are not used.
std::vector<BulletEquipOptionData> compareStats(const UIFormula::StatList& listed,
                                                const UIFormula::StatList& now,
                                                const UIFormula::StatList& next) {
    std::vector<BulletEquipOptionData> stats;
    for (const auto& [type, any] : listed) {
        auto& stat = stats.emplace_back();
        stat.StatType = type;
        stat.StatName = UIFormula::GetStatName(type);
        stat.CurStatValue = now.valueOf(type);
        stat.CurStatValueText = UIFormula::statStrings(type, stat.CurStatValue).value;
        // This holds the gain, not the new value: 10 now and 15 next give 5. A stat that the next
        // level lacks gives 0 instead of a loss.
        stat.NextStatValue = next.find(type) ? next.valueOf(type) - stat.CurStatValue : 0;
        stat.NextStatValueText = UIFormula::statStrings(type, stat.NextStatValue).value;
    }
    return stats;
}

}  // namespace

std::optional<BulletStep> nextBulletStep(uint32_t group) {
    const auto training = bulletTrainingOf(group);
    const auto row = bulletLevelRow(group, bulletLevelOf(group));
    if (!row || !row->UseUpgrade) return std::nullopt;
    // Signed, so that experience beyond the goal gives a negative number, which counts as ready
    // for the upgrade.
    const int64_t missing = int64_t(row->TrainingPoint) - training->magic_bullet_exp;
    BulletStep step{.isUpgrade = missing <= 0, .food = row->MagicBulletItemID};
    if (step.isUpgrade) step.goods = {row->UpgradeCostItemID, row->UpgradeCostItemCount};
    const auto meal = LowDataMgr::GetMagicBulletTrainingPointInfo(row->TrainingLevel);
    // Without a usable meal foodCount stays 0, which makes the step unpayable. This also guards
    // the division below.
    if (step.isUpgrade || !meal || meal->GetTrainingPoint == 0) return step;
    // Rounds up: 25 missing points at 10 a meal take (25 + 9) / 10 = 3 meals, and the price is
    // three times that of one.
    step.foodCount = (uint64_t(missing) + meal->GetTrainingPoint - 1) / meal->GetTrainingPoint;
    step.goods = {meal->CostItemID, step.foodCount * meal->CostItemCount};
    return step;
}

uint32_t lastBulletLevel(uint32_t group) {
    uint32_t last = 0;
    for (const auto row : LowDataMgr::GetMagicBulletInfoList(group))
        last = std::max(last, row->TrainingLevel);
    return last;
}

float bulletProgress(uint32_t group) {
    const auto training = bulletTrainingOf(group);
    const auto row = bulletLevelRow(group, bulletLevelOf(group));
    // A level without a row or without a further upgrade shows a full bar, as does one with enough
    // experience.
    if (!row || !row->UseUpgrade || training->magic_bullet_exp >= int64_t(row->TrainingPoint)) return 1;
    // 30 of 120 points give 0.25; negative experience is raised to 0.
    return std::max(float(training->magic_bullet_exp) / float(row->TrainingPoint), 0.0f);
}

std::vector<BulletEquipOptionData> bulletStatsAt(uint32_t group, uint32_t level, uint32_t shownLevel) {
    // The highest level supplies the list, so the same stats are shown whichever two levels are
    // compared.
    return compareStats(statsOfLevel(group, lastBulletLevel(group)), statsOfLevel(group, level),
                        statsOfLevel(group, shownLevel));
}

std::vector<BulletEquipOptionData> bulletStatsOfRise(uint32_t group, uint32_t level, uint32_t nextLevel) {
    const auto now = statsOfLevel(group, level), next = statsOfLevel(group, nextLevel);
    // A copy, so that adding the next level's stats leaves the values of now intact for the
    // comparison.
    auto listed = now;
    listed.add(next);
    return compareStats(listed, now, next);
}

}  // namespace halvard
