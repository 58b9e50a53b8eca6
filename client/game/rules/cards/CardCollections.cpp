/*
 * Joins the collection rows of a card kind with the cards that the character holds, and sums up
 * the result. Both queries go through collectionsOf and differ only in the rows they pass; each
 * call reads the held cards afresh.
 */
#include "client/game/rules/cards/CardCollections.h"

#include <algorithm>
#include <unordered_set>

namespace halvard {

uint32_t CardCollection::heldCount() const {
    return uint32_t(std::ranges::count(isHeld, true));
}

static std::vector<CardCollection> collectionsOf(const CardKind& kind,
                                                 const std::vector<CardCollectionRow>& rows) {
    std::unordered_set<uint32_t> held;
    for (const HeldCard& card : kind.held()) held.insert(card.Tid);

    std::vector<CardCollection> collections;
    for (const CardCollectionRow& row : rows) {
        // The two lists run in parallel: isHeld gets one entry for each id in cards, in the same
        // order.
        auto& collection = collections.emplace_back(CardCollection{row, row.Cards.ids(), {}});
        for (uint32_t card : collection.cards) collection.isHeld.push_back(held.contains(card));
    }
    return collections;
}

std::vector<CardCollection> cardCollections(const CardKind& kind) {
    return collectionsOf(kind, kind.collections());
}

std::vector<CardCollection> collectionsWith(const CardKind& kind, uint32_t card) {
    return collectionsOf(kind, kind.collectionsWith(card));
}

CollectionTotals totalsOf(const CardKind& kind, const std::vector<CardCollection>& collections) {
    CollectionTotals totals{.tellsAllBonuses = true};
    for (const CardCollection& collection : collections) {
        ++totals.collections;
        totals.complete += collection.isComplete();
        totals.slots += uint32_t(collection.cards.size());
        totals.registered += collection.heldCount();
    }
    // The bonuses come from the kind as a whole, not from the collections passed in. Fractions are
    // cut off, so 2.9 counts as 2.
    for (const auto& [stat, value] : kind.collectionStats()) totals.bonuses.add(stat, int32_t(value));
    return totals;
}

}  // namespace halvard
