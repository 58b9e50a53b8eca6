#pragma once

// Lookups of the words masked in chat.

#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

// The words that begin with a character.
Rows<ChattingLowData::ChatFilterInfo> ChatFilterInfoDic(char32_t first);

}  // namespace halvard::LowDataMgr
