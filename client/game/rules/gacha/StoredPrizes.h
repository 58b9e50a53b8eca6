#pragma once

// Prizes of gachas, which wait in their storage: kinds of things with their counts, and not yet pieces that
// the character owns. They go by the ids of their rows.

#include <optional>

#include "client/data/Locale.h"
#include "client/game/rules/items/ItemSelection.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/gacha.h"

namespace halvard {

std::vector<ItemObject> storedPrizes();  // views, the best of each kind first

class PrizeChoice {
public:
    static constexpr size_t kMostEntries = 20;

    // So many more, up to all there are. False if it would be one entry too many.
    bool add(const ItemObject& prize, uint64_t count);
    void remove(size_t entry) { entries_.erase(entries_.begin() + ptrdiff_t(entry)); }
    void clear() { entries_.clear(); }
    // All that may be sold; and away with whatever has that grade.
    void addGrade(uint32_t grade);
    void removeGrade(uint32_t grade);

    const SelectItemData* find(uint32_t tid) const;  // none if it is not chosen
    bool empty() const { return entries_.empty(); }
    std::vector<ItemObject> things() const;  // views with the chosen counts
    bool hasHighGrade() const;               // selling it is asked twice
    Records<TargetSelectItemInfo> records() const;

private:
    std::vector<SelectItemData> entries_;
};

// Each is the id of its text.
enum class PrizeRefusal : uint32_t {
    NothingToTake = 10004317,
    NothingToSell = 10004313,
    BagFull = texts::bagFull,
    TooHeavy = 19000535,
    NotForSale = 81000001
};
std::optional<PrizeRefusal> refusalToTake(const PrizeChoice& choice);
std::optional<PrizeRefusal> refusalToSell(const PrizeChoice& choice);

}  // namespace halvard
