#pragma once

// The stats that rows of the option table grant.

#include <string>
#include <vector>

#include "client/data/StatInfoTextInfo.h"

namespace halvard::UIFormula {

std::vector<StatInfoTextInfo> GetAllEquipOptionData_EquipOptionTid(uint32_t optionTid);

struct StatInfoData {
    uint32_t StatType = 0;
    int32_t Value = 0;
};
// Summed by type; with isEquip also what awakening adds.
std::vector<StatInfoData> GetStatInfoDatas(uint32_t optionTid, bool isEquip);
std::string GetStatStr(uint32_t StatType, int32_t Value);  // "Name : value"

}  // namespace halvard::UIFormula
