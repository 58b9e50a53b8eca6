/*
 * Adds up the points of the held cards and measures the sum against the minimums in the table of
 * the kind. The sum is worked out anew on each call and feeds both the list of steps and the
 * message about a new tier. The granted stats take another way: their values come ready from the
 * kind, and only their choice and order are settled here.
 */
#include "client/game/rules/cards/CardPoints.h"

#include <algorithm>

#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/data/tables/StatInfoLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/net/protocol/cards.h"
#include "client/services/Newcomers.h"

namespace halvard {

// Counted from 1, or 0 for none. Of tiers with the same minimum the last one counts.
static size_t tierReachedWith(uint32_t points, const std::vector<CardPointRow>& tiers) {
    // One more than the index of the best row so far, which leaves 0 free for none. The rows need
    // not be sorted: with minimums 10, 30 and 20, 25 points give 3.
    size_t best = 0;
    for (size_t i = 0; i < tiers.size(); ++i)
        if (tiers[i].Min <= points && (best == 0 || tiers[i].Min >= tiers[best - 1].Min)) best = i + 1;
    return best;
}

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
    // Stable, so stats with the same order number stay as the stat table lists them.
    std::ranges::stable_sort(rows, {}, [](auto row) { return row->PointGetStatOrder; });

    std::vector<UIFormula::StatStrings> stats;
    for (const auto row : rows)
        stats.push_back(UIFormula::statStrings(row->StatType, granted.at(row->StatType)));
    return stats;
}

void OnShowMessagePanelInCurrentPolymorphPoint(const PolymorphInfo& CurInfo) {
    constexpr uint32_t tierReached = 10003760;
    const CardKind& kind = CardKind::of(UILogic::eCardType::Polymorph);
    const auto tiers = kind.points();
    // A Cnt of 0 adds no points, so both tiers come out alike and no message is sent.
    const uint32_t owned = cardPoints(kind), gain = CurInfo.Cnt != 0 ? kind.card(CurInfo.Tid).Points : 0;
    const size_t tier = tierReachedWith(owned + gain, tiers);
    if (tier == tierReachedWith(owned, tiers)) return;
    // More points never lead back to tier 0, so a tier that differs is at least 1 and the index is
    // valid.
    const auto stats = UIFormula::GetAllEquipOptionData_EquipOptionTid(tiers[tier - 1].Option);
    GlobalData::instance().MessageData.EnqueueMessage(
        eGlobalMessageType::PolymorphAdd,
        {GetLocale(tierReached, tier),
         join(stats, " , ", [](const auto& stat) { return stat.StatName + " " + stat.GetNormalValue(); })});
}

}  // namespace halvard
