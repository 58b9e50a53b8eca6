#pragma once

// How often limited recipes were made.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/making.h"

namespace halvard {

class MakingStore : public Store<MakingStore> {
public:
    Records<MakingItemUnitLimitInfo> MakingItemUnitLimitInfos;
    Records<MakingItemChannelLimitInfo> MakingItemChannelLimitInfos;
    Records<MakingItemWorldLimitInfo> MakingItemWorldLimitInfos;

    // What counts against the limit of a recipe.
    uint32_t GetMakeItemLimitItemCnt(uint32_t inTid) const;
};

}  // namespace halvard
