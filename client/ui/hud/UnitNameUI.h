#pragma once

// The name plate of a unit.

#include "engine/core/Component.h"

namespace halvard {

class UnitNameUI : public Component {
public:
    uint32_t nSuid = 0;  // of the unit that has it now
    bool isScanTarget = false;

    void UpdateName();
    void AddScanNumText(bool isActive, int32_t number);
    void OpenQuestPanel();  // the NPC's talk, or else its function
};

}  // namespace halvard
