#pragma once

// The stats that rows of the option table grant.

#include <vector>

#include "client/data/StatInfoTextInfo.h"

namespace halvard::UIFormula {

std::vector<StatInfoTextInfo> GetAllEquipOptionData_EquipOptionTid(uint32_t optionTid);

}  // namespace halvard::UIFormula
