#pragma once

// The options of equipment as coloured lines: each as it is without enchanting, then what enchanting adds.

#include <optional>
#include <string>

#include "client/game/rules/items/ItemRecords.h"

namespace halvard::UIFormula {

// Empty without its rows.
std::string GetMainEquipOptionStr(uint32_t equipTid, uint32_t enchant);
std::string GetSubEquipOptionStr(uint32_t equipTid, uint32_t enchant);
inline std::string GetMianEquipOptionStr(const EquipmentInfo& piece) {
    return GetMainEquipOptionStr(piece.Tid, piece.Enchant);
}
inline std::string GetSubEquipOptionStr(const EquipmentInfo& piece) {
    return GetSubEquipOptionStr(piece.Tid, piece.Enchant);
}

// What has grown since the previous record; without one, all that there is.
std::string GetCompareEquipOptionInfo(const std::optional<EquipmentStatTextInfo>& previous,
                                      const EquipmentStatTextInfo& current);

// What an item is kept from, by its LimitedUseType.
std::string GetLimitUseTypeText(uint32_t limitedUse);
std::string GetLimitUseTypeTextItemInfoPopup(uint32_t limitedUse);

}  // namespace halvard::UIFormula
