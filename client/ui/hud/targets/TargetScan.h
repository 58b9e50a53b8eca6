#pragma once

// Which units the target search lists. The player chooses them with two rows of filters, which the settings
// screen shows as check boxes and the search asks.

#include <span>
#include <string_view>
#include <vector>

#include "engine/objects/Object.h"

namespace halvard {

class Unit;
struct Scan;

struct ScanFilter {
    std::string_view checkBox;
    uint32_t caption;
    int pass;  // in which the search by priority asks it
    bool (*admits)(const Unit& unit, const Scan& scan);
};

// In the order of the bits of Setting::ScanMonster and Setting::ScanPlayer, the lowest first.
std::span<const ScanFilter> monsterFilters();
std::span<const ScanFilter> playerFilters();

// At most eight, in the order in which the list shows them.
std::vector<Ref<Unit>> scanTargets();

}  // namespace halvard
