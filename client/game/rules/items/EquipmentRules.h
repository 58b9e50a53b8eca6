#pragma once

// What the tables and the stores say of a piece of equipment.

#include <cstdint>
#include <string>

#include "client/data/Codes.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard::UILogic {

enum class EquipmentGroup { None, Weapon, Armor, Accessory, Relic, HolyRelic };
EquipmentGroup GetEquipmentType(uint32_t itemType);

std::string GetClassTypeStr(eClassType classtype);  // "Paladin/Archer"

// The row of an enchant level. Only weapons, armour and accessories have any.
Row<EquipLowData::EquipEnchantInfo> enchantStepOf(Row<EquipLowData::EquipInfoInfo> piece, uint32_t Enchant);
uint32_t GetItemMixItemPoint(Row<EquipLowData::EquipInfoInfo> lowEquipInfo, uint32_t Enchant);

bool isRestoreEquip(uint64_t gsn);  // it was lost at a death and can be bought back

}  // namespace halvard::UILogic

namespace halvard::LowDataMgr {

// By a piece that the player owns, at its present level
Row<EquipLowData::EquipEnchantInfo> GetEquipEnchantInfo_EquipGsn(uint64_t Gsn);
Row<EquipLowData::EquipOptionInfo> GetEquipOptionInfoByGsn(uint64_t inGsn);

}  // namespace halvard::LowDataMgr
