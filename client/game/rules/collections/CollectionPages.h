#pragma once

// What the item collection screen lists, counts and resets.

#include <string>
#include <vector>

#include "client/game/rules/collections/CollectionLists.h"
#include "client/game/rules/collections/CollectionRules.h"

namespace halvard::ItemCollections {

inline constexpr uint32_t bookmarks = 999;  // besides the categories, which count from 1

struct Category {
    uint32_t number = 0;  // CategoryNum
    std::string name;
    uint32_t collections = 0, earned = 0;  // of those that are running
};
std::vector<Category> categories(const CollectionProgress& progress);  // by number

// The category where a spare thing is wanted most, or else the first; the bookmarks if there is none.
uint32_t categoryToOpen(const CollectionProgress& progress);

// All of a category, or those with a bookmark; also those whose time is over.
std::vector<CollectionRow> collectionsIn(uint32_t category);
// Those of them that the player wants to see: first what can be filled now, last what is complete.
std::vector<CollectionRow> listed(std::vector<CollectionRow> collections, const CollectionFilter& filter,
                                  const CollectionProgress& progress);
bool canBeReset(uint32_t category);
// Those that a reset would empty.
std::vector<uint32_t> resettable(const std::vector<CollectionRow>& collections,
                                 const CollectionProgress& progress);

CollectionTotals totals(const CollectionProgress& progress);  // over all categories

}  // namespace halvard::ItemCollections
