/*
 * Uses the stat's type itself as the id of its name; type 0 has a text of its own.
 */
#pragma once

// Stats as texts.

#include "client/data/Locale.h"

namespace halvard::UIFormula {

inline std::string GetStatName(uint32_t StatType) {
    constexpr uint32_t all = 10003759;
    return LowDataMgr::GetLocale(StatType ? StatType : all);
}

}  // namespace halvard::UIFormula
