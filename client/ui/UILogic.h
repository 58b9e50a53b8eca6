#pragma once

// Rules and requests that screens share.

#include "client/app/Singletons.h"
#include "client/data/tables/Forward.h"
#include "client/net/protocol/presets.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

class UILogic : public Singleton<UILogic> {
public:
    // Whether it is worn in any preset.
    bool IsContainsPresetEquip(ePresetType, uint64_t) {
        NOT_BUILT("UILogic.IsContainsPresetEquip");
        return false;
    }

    // Whether the last day of using an item has passed.
    bool isExpiredEndDate(Row<ItemLowData::ItemInfoInfo>) {
        NOT_BUILT("UILogic.isExpiredEndDate");
        return false;
    }
};

}  // namespace halvard
