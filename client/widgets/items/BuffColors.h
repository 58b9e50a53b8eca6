#pragma once

// The frame of a buff tells whether it helps or harms.

#include "client/data/UIConstants.h"

namespace halvard {

enum class eBuffColorType { Buff, DeBuff };

namespace UILogic {

constexpr Color GetBuffBgFrameColor(eBuffColorType type) {
    using namespace UIConstants;
    if (type == eBuffColorType::Buff) return BuffBgFrameUIColorBuff;
    return type == eBuffColorType::DeBuff ? BuffBgFrameUIColorDeBuff : BuffBgFrameUIColorDefault;
}

// By the ActionType of its row.
constexpr Color GetBuffActionColor(uint32_t actionType) {
    constexpr uint32_t harmful = 0x4400;
    return GetBuffBgFrameColor(actionType & harmful ? eBuffColorType::DeBuff : eBuffColorType::Buff);
}

}  // namespace UILogic
}  // namespace halvard
