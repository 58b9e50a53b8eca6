#pragma once

// All that is told of an item, as lines with a title and a text. Nothing here knows a widget.

#include "client/game/rules/items/ItemRecords.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/stats/RuneSets.h"

namespace halvard::UIItemInfoHelper {

using ItemLines = std::vector<ItemLabelInfo>;

// In their order. `compared` is the worn item, or an empty one.
ItemLines linesOf(const LowMainObject& item, const LowMainObject& compared = {});

// Each appends its lines, if the item has any of its kind.
void AddCommonItemLabelInfoList(const LowMainObject& item, ItemLines& lines);  // grade, type, classes
void EquipInfoCheck(const LowMainObject& item, const LowMainObject& compared, ItemLines& lines);
void RuneInfoCheck(const LowMainObject& item, const LowMainObject& compared, ItemLines& lines);
void JewelInfoCheck(const LowMainObject& item, const LowMainObject& compared, ItemLines& lines);
void ItemInfoCheck(const LowMainObject& item, ItemLines& lines);                // count and expiry
void AccessoryJewelCheck(const LowMainObject& item, ItemLines& lines);          // sockets
void AddCommonItemLabelInfoList2(const LowMainObject& item, ItemLines& lines);  // weight to collections

std::string ItemNameLabel(const LowMainObject& item);      // "+3 Sword"
std::string EnchantGradeLabel(const LowMainObject& item);  // "+3"; empty at 0

// The stats of the enchanted thing, each with that of the plain one if that has it: those come first.
struct EnchantedStat {
    const StatInfoTextInfo* base;
    const StatInfoTextInfo& current;
};
std::vector<EnchantedStat> pairStats(const EquipmentStatTextInfo& base, const EquipmentStatTextInfo& current);

// The worn pieces of one set of equipment.
using EquipSetCheck = UIFormula::RuneSetCheck;
std::vector<EquipSetCheck> GetEquipSetCheckInfo();
EquipSetCheck GetEquipSetCheck(uint32_t setId);  // an empty one if nothing of it is worn
inline size_t GetEquipSetCnt(uint32_t setId) {
    return GetEquipSetCheck(setId).CurrentCnt();
}

// Titles that several kinds have.
inline constexpr uint32_t mainOptionText = 10000544, subOptionText = 10000545, optionText = 10000546;

}  // namespace halvard::UIItemInfoHelper
