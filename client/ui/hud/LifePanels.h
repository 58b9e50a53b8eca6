#pragma once

// What opens at a new level of the main character.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// The character as it was before.
struct LevelUpItemInfo {
    int32_t PrevMaxHP = 0, PrevMaxMP = 0;
    uint64_t PrevExp = 0;
    uint32_t PrevStatPoint = 0;
};

// Arguments: the LevelUpItemInfo and the Rec<NotiLevelUp>.
class LevelUpPanel : public UIBasePanel {};

}  // namespace halvard
