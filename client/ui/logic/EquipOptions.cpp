/*
 * Answers for the stats of options and pieces with empty values: each function reports its name
 * through NOT_BUILT, and callers get empty lists, an empty string or an optional without a value.
 */
#include "client/ui/logic/EquipOptions.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

std::vector<StatInfoTextInfo> UIFormula::GetAllEquipOptionData_EquipOptionTid(uint32_t /*optionTid*/) {
    NOT_BUILT("UIFormula.GetAllEquipOptionData_EquipOptionTid");
    return {};
}

std::vector<UIFormula::StatInfoData> UIFormula::GetStatInfoDatas(uint32_t, bool) {
    NOT_BUILT("UIFormula.GetStatInfoDatas");
    return {};
}

std::string UIFormula::GetStatStr(uint32_t, int32_t) {
    NOT_BUILT("UIFormula.GetStatStr");
    return {};
}

std::optional<EquipmentStatTextInfo> UIFormula::GetAllEquipAndJewelOptionData(const Rec<EquipmentInfo>&) {
    NOT_BUILT("UIFormula.GetAllEquipAndJewelOptionData");
    return {};
}

}  // namespace halvard
