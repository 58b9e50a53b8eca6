#pragma once

// The stats that rows of the option table grant.

#include <optional>
#include <string>
#include <vector>

#include "client/data/ItemRecords.h"

namespace halvard::UIFormula {

std::vector<StatInfoTextInfo> GetAllEquipOptionData_EquipOptionTid(uint32_t optionTid);
// Of an owned piece with its jewels; nothing for none.
std::optional<EquipmentStatTextInfo> GetAllEquipAndJewelOptionData(const Rec<EquipmentInfo>& piece);

struct StatInfoData {
    uint32_t StatType = 0;
    int32_t Value = 0;
};
// Summed by type; with isEquip also what awakening adds.
std::vector<StatInfoData> GetStatInfoDatas(uint32_t optionTid, bool isEquip);
std::string GetStatStr(uint32_t StatType, int32_t Value);  // "Name : value"

}  // namespace halvard::UIFormula
