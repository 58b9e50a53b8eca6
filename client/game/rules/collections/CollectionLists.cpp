/*
 * Supplies lists of collections with their stat filter, the stats to choose from and the line of
 * bonuses. A reward option is only an id here; UIFormula::GetStatInfoDatas resolves it to stats.
 */
#include "client/game/rules/collections/CollectionLists.h"

#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/data/tables/StatInfoLowData.h"
#include "client/game/rules/stats/EquipOptions.h"

namespace halvard {

bool CollectionFilter::grants(uint32_t option) const {
    // Without a chosen stat everything passes, and the option is not looked up.
    return stat == 0 || UIFormula::GetStatInfoDatas(option).find(stat);
}

std::vector<uint32_t> UILogic::listedCollectionStats(bool all) {
    using Stat = StatInfoLowData::CharacterStatInfoInfo;
    std::vector<Row<Stat>> rows;
    // An order of 0 keeps a stat out unless all are asked for.
    for (auto row : StatInfoLowData::CharacterStatInfoInfoList)
        if (all || row->CollectionStatOrder) rows.push_back(row);
    std::ranges::stable_sort(rows, {}, [](Row<Stat> row) { return row->CollectionStatOrder; });
    std::vector<uint32_t> stats;
    for (auto row : rows) stats.push_back(row->StatType);
    return stats;
}

std::string UILogic::collectionBonusText(uint32_t option, bool isComplete) {
    constexpr uint32_t earnedFormat = 10000603, openFormat = 10000604;
    // Each stat is formatted by itself, so the choice of format applies to every part of the line.
    return join(UIFormula::GetStatInfoDatas(option), "  /  ", [&](const auto& stat) {
        const auto [name, value] = UIFormula::statStrings(stat.StatType, stat.Value);
        return GetLocale(isComplete ? earnedFormat : openFormat, name, value);
    });
}

}  // namespace halvard
