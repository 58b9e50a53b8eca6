#pragma once

// Collections of cards. Whoever holds their cards has completed them, which grants stats.

#include "client/game/rules/cards/CardKind.h"
#include "client/game/rules/collections/CollectionLists.h"

namespace halvard {

struct CardCollection {
    CardCollectionRow row;
    std::vector<uint32_t> cards;  // their ids, in the order in which they are shown
    std::vector<bool> isHeld;     // of each of them

    uint32_t heldCount() const;
    bool hasAll() const { return heldCount() == cards.size(); }
    // Some take fewer cards than they list.
    bool isComplete() const { return row.CollectionCount != 0 && heldCount() >= row.CollectionCount; }
};

// In the order of the table.
std::vector<CardCollection> cardCollections(const CardKind& kind);
std::vector<CardCollection> collectionsWith(const CardKind& kind, uint32_t card);

CollectionTotals totalsOf(const CardKind& kind, const std::vector<CardCollection>& collections);

}  // namespace halvard
