#pragma once

// What the lists of item and of card collections have in common: their filters, and the bonuses that they
// tell.

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "client/game/rules/stats/StatTexts.h"

namespace halvard {

enum class eCompleteType { All, NoComplete, Complete, Max };

// Which collections the player wants to see.
struct CollectionFilter {
    eCompleteType completion = eCompleteType::All;
    uint32_t stat = 0;                  // that they grant; 0 for any
    std::vector<uint32_t> searchedFor;  // what a search has found; none without a search

    bool fits(bool isComplete) const {
        return completion == eCompleteType::All || isComplete == (completion == eCompleteType::Complete);
    }
    // By search and stat.
    bool fits(const auto& collection) const {
        return isFound(collection.TID) && grants(collection.RewardOption);
    }

private:
    bool isFound(uint32_t collection) const {
        return searchedFor.empty() || std::ranges::count(searchedFor, collection) > 0;
    }
    bool grants(uint32_t option) const;
};

// How far the player has come with all collections of a kind.
struct CollectionTotals {
    uint32_t complete = 0, collections = 0;
    uint32_t registered = 0, slots = 0;
    UIFormula::StatList bonuses;
    bool tellsAllBonuses = false;  // also those that other lists of collections leave out
};

namespace UILogic {

// The stats that lists of collections tell, in their order; or all, which begin with the others.
std::vector<uint32_t> listedCollectionStats(bool all = false);

// What a collection grants, in one line: bright once it is complete.
std::string collectionBonusText(uint32_t option, bool isComplete);

}  // namespace UILogic
}  // namespace halvard
