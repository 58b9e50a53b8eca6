#include "client/game/rules/items/UseRules.h"

#include "client/data/StatInfoTextInfo.h"

namespace halvard {

bool UILogic::EquipPhysicalDefenseCompare(const StatInfoTextInfo& x, const StatInfoTextInfo& y) {
    constexpr uint32_t physical = 37, magic = 38;
    const auto rank = [](uint32_t stat) { return stat == physical ? 0 : stat == magic ? 1 : 2; };
    return rank(x.StatType) < rank(y.StatType);
}

}  // namespace halvard
