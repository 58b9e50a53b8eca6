#include "client/ui/logic/EquipOptions.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

std::vector<StatInfoTextInfo> UIFormula::GetAllEquipOptionData_EquipOptionTid(uint32_t /*optionTid*/) {
    NOT_BUILT("UIFormula.GetAllEquipOptionData_EquipOptionTid");
    return {};
}

}  // namespace halvard
