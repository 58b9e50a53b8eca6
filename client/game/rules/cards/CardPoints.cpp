#include "client/game/rules/cards/CardPoints.h"

#include <algorithm>

#include "client/data/tables/StatInfoLowData.h"
#include "client/game/rules/stats/EquipOptions.h"

namespace halvard {

uint32_t cardPoints(const CardKind& kind) {
    uint32_t points = 0;
    for (const HeldCard& card : kind.held()) points += kind.card(card.Tid).Points;
    return points;
}

std::vector<CardPointStep> cardPointSteps(const CardKind& kind) {
    const uint32_t points = cardPoints(kind);
    std::vector<CardPointStep> steps;
    for (const CardPointRow& row : kind.points())
        steps.push_back({uint32_t(steps.size() + 1), row.Min, points >= row.Min,
                         UIFormula::GetAllEquipOptionData_EquipOptionTid(row.Option)});
    return steps;
}

std::vector<UIFormula::StatStrings> cardPointStats(const CardKind& kind) {
    const auto& granted = kind.pointStats();
    std::vector<Row<StatInfoLowData::CharacterStatInfoInfo>> rows;
    for (const auto row : StatInfoLowData::CharacterStatInfoInfoList)
        if (granted.contains(row->StatType)) rows.push_back(row);
    std::ranges::stable_sort(rows, {}, [](auto row) { return row->PointGetStatOrder; });

    std::vector<UIFormula::StatStrings> stats;
    for (const auto row : rows)
        stats.push_back(UIFormula::statStrings(row->StatType, granted.at(row->StatType)));
    return stats;
}

}  // namespace halvard
