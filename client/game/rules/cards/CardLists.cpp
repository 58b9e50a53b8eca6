/*
 * Joins the table of a kind with the copies that the character holds, then filters and sorts the
 * result for display. Both list functions go through listed() and differ only in the predicate
 * they hand it, so a change there reaches both. Nothing is kept between calls: a new list is built
 * from the kind each time.
 */
#include "client/game/rules/cards/CardLists.h"

#include <algorithm>
#include <tuple>
#include <unordered_map>

#include "client/game/rules/time/Dates.h"

namespace halvard {
namespace {

std::vector<CardData> listed(const CardKind& kind, const CardFilter& filter, auto isWanted) {
    std::unordered_map<uint32_t, uint32_t> counts;
    for (const HeldCard& card : kind.held()) counts.emplace(card.Tid, card.Cnt);

    std::vector<CardData> cards;
    for (const CardRow& row : kind.cards()) {
        const auto held = counts.find(row.Tid);
        const bool isHeld = held != counts.end();
        if ((filter.grade != 0 && row.Grade != filter.grade) || (filter.isHeld && !isHeld) || !isWanted(row))
            continue;
        // Three held copies give a Cnt of 2. A held count has to be at least 1 here, since the
        // subtraction is unsigned.
        cards.push_back({.Tid = row.Tid,
                         .Cnt = isHeld ? held->second - 1 : 0,
                         .Grade = row.Grade,
                         .SortOrder = row.SortNum,
                         .IsGet = isHeld,
                         .isUseLimitTime = row.UseLimitTime != 0,
                         .EndUseTime = isHeld ? kind.endOfUse(row) : DateTime()});
    }

    const uint32_t first = filter.currentFirst ? kind.current() : 0;
    const DateTime now = UILogic::serverTime();
    // False sorts before true, so the flags are phrased as what goes last, and ~ turns the
    // unsigned numbers round: 7 comes before 5. If first is 0 the leading key is true for each
    // card and decides nothing. The time is read once, so that all comparisons agree on which
    // cards are over.
    std::ranges::sort(cards, {}, [&](const CardData& card) {
        return std::tuple(first == 0 || card.Tid != first, card.isOver(now), filter.heldFirst && !card.IsGet,
                          ~card.SortOrder, ~card.Grade, ~card.Tid);
    });
    return cards;
}

}  // namespace

std::vector<CardData> GetCardDatas(const CardKind& kind, const CardFilter& filter) {
    return listed(kind, filter, [](const CardRow&) { return true; });
}

std::vector<CardData> GetComposeCardDatas(const CardKind& kind, const CardFilter& filter) {
    return listed(kind, filter,
                  [&](const CardRow& row) { return row.UseLimitTime == 0 && kind.mix(row.Grade); });
}

uint32_t SettingMaxGrade(const CardKind& kind) {
    uint32_t highest = 0;
    for (const CardRow& card : kind.cards()) highest = std::max(highest, card.Grade);
    return highest;
}

}  // namespace halvard
