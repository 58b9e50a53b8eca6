#pragma once

// What the game server has told the client.

#include "client/app/Singletons.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

class NetData : public Immortal<NetData> {
public:
    uint32_t curRegionType = 0;  // the region that the player has chosen

    // What the player owns, by its serial number.
    Rec<EquipmentInfo> GetEquipment(uint64_t) {
        NOT_BUILT("NetData.GetEquipment");
        return {};
    }
    Rec<JewelInfo> GetJewelInfo(uint64_t) {
        NOT_BUILT("NetData.GetJewelInfo");
        return {};
    }
    Rec<RuneInfo> GetRune(uint64_t) {
        NOT_BUILT("NetData.GetRune");
        return {};
    }

    // Whether it is worn in the current preset.
    bool EquipCheck(ePresetType, uint64_t) {
        NOT_BUILT("NetData.EquipCheck");
        return false;
    }
};

}  // namespace halvard
