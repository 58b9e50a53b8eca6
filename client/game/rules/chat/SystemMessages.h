#pragma once

// Lines in the chat that tell what the player has obtained.

#include <cstdint>
#include <string>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard::UILogic {

void ShowSystemGradeMessage(int32_t grade, const std::string& name, const std::string& typeName);
void ShowSystemGradeItemMessage(Row<ItemLowData::ItemInfoInfo> item, uint64_t count);
// The colour as six hex digits.
void ShowSystemChatUIColorMessage(const std::string& color, const std::string& name, uint64_t count);

}  // namespace halvard::UILogic
