#pragma once

// Which runes can be enchanted and mixed, and what a step costs.

#include <optional>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/items/Price.h"
#include "client/net/protocol/forward/items.h"
#include "engine/core/Rec.h"

namespace halvard {

struct RuneStepPrice {
    Price first, second;  // without an item there is nothing to pay
    bool isHeld() const { return first.isHeld() && second.isHeld(); }
};
// In these bonus hours, or else in the present ones; nothing at a level from which no step leads.
std::optional<RuneStepPrice> enchantPriceOf(const RuneInfo& rune, const std::vector<uint32_t>& bonusHours);
std::optional<RuneStepPrice> enchantPriceOf(const RuneInfo& rune);
bool isAtTopLevel(const RuneInfo& rune);

// The first rule by which a rune can be the main one of a mix; none if it cannot.
Row<SoulLowData::SoulMixInfo> mixRuleOf(const RuneInfo& main);
bool fitsAsSub(const SoulLowData::SoulMixInfo& rule, const RuneInfo& sub);
bool isFreeToMix(const RuneInfo& rune);  // owned, unlocked and in no preset

// For the list beside each tab; a set or slot of 0 is all of them.
using Runes = std::vector<Rec<RuneInfo>>;
Runes runesToEnchant(uint32_t set, uint32_t slot);  // the worn ones first
// With a main rune those that fit it; else those that can be one come first.
Runes runesToMix(uint32_t set, uint32_t slot, const Rec<RuneInfo>& main);

}  // namespace halvard
