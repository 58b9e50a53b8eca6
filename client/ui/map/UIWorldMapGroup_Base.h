#pragma once

#include <cstdint>

#include "engine/objects/Component.h"

namespace halvard {

// One of the maps between which the world map changes.
class UIWorldMapGroup_Base : public Component {
public:
    virtual void LateInit() {}  // at each opening
    // Shows the map of a stage: at an area, at the character, or as a whole.
    virtual void ChangeTab(uint32_t /*stage*/, uint32_t /*area; 0 for none*/, bool /*isAtPlayer*/) {}
    virtual void IconUpdate() {}  // somebody else has moved
};

}  // namespace halvard
