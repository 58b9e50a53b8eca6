#pragma once

// The stats that rows of the option table grant: to equipment, jewels, cards and collections.

#include <optional>

#include "client/game/rules/items/ItemRecords.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/net/protocol/forward/stats.h"

namespace halvard {

namespace UIFormula {

// Summed by type; with isEquip also what awakening adds. Empty without a row.
StatList statsOf(Row<EquipLowData::EquipOptionInfo> option, bool isEquip = false);
StatList GetStatInfoDatas(uint32_t optionTid, bool isEquip = false);
StatList GetStatInfoDatas(const std::vector<uint32_t>& optionTids);

Row<EquipLowData::EquipOptionInfo> jewelOptionOf(uint64_t jewelTid, uint32_t enchant);
StatList jewelStatsOf(const EquipmentInfo& piece);  // of all that are set in it

// Of any equipment at an enchant level; armour lists its defences first. Empty without its rows.
EquipmentStatTextInfo GetAllEquipOptionData(uint32_t equipTid, uint32_t enchant);
// Of an owned piece with its awakening and its jewels; nothing for none.
std::optional<EquipmentStatTextInfo> GetAllEquipAndJewelOptionData(const Rec<EquipmentInfo>& piece);
std::optional<EquipmentStatTextInfo> GetAllJewelOptinData(uint64_t jewelTid, uint32_t enchant);
std::vector<StatInfoTextInfo> GetAllEquipOptionData_EquipOptionTid(uint32_t optionTid);

}  // namespace UIFormula

namespace UILogic {

// The stats that make a piece what it is; UnitStat_None stands for the attack of a weapon.
eUnitStat GetEquipMainOptionType(uint32_t itemType);
eUnitStat GetEquipMainOptionType2(uint32_t itemType);

// A line for each entry of the row, not summed. Those below 0 only with isMinusValue.
std::vector<EquipOptionData> GetStatValueStr(uint32_t optionTid, bool hasStatName, bool isMinusValue);
std::vector<EquipOptionData> GetAwakenStatValueStr(uint32_t equipTid, uint32_t enchant, bool hasStatName,
                                                   bool isMinusValue);
inline constexpr auto& GetEquipSetStatValueStr = GetAwakenStatValueStr;
void SetStatValueStr(std::vector<EquipOptionData>& lines, uint32_t type, double value, bool hasStatName,
                     bool isMinusOption);

}  // namespace UILogic
}  // namespace halvard
