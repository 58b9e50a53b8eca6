#pragma once

// How often limited recipes were made, and what the character can offer to a recipe.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/items.h"
#include "client/net/protocol/forward/making.h"

namespace halvard {

class MakingStore : public Store<MakingStore> {
public:
    Records<MakingItemUnitLimitInfo> MakingItemUnitLimitInfos;
    Records<MakingItemChannelLimitInfo> MakingItemChannelLimitInfos;
    Records<MakingItemWorldLimitInfo> MakingItemWorldLimitInfos;

    // What counts against the limit of a recipe.
    uint32_t GetMakeItemLimitItemCnt(uint32_t inTid) const;

    // A material is in the inventory and not locked, worn or joined with a jewel or a piece.
    static bool isGetMakeItemPossible_Equip(const Rec<EquipmentInfo>&, uint32_t Tid, uint32_t Enchant);
    static bool isGetMakeItemPossible_Rune(const Rec<RuneInfo>&, uint32_t Tid, uint32_t Enchant);
    static bool isGetMakeItemPossible_Jewel(const Rec<JewelInfo>&, uint32_t Tid, uint32_t Enchant);

    static Records<EquipmentInfo> GetMakeItemNetEquipmentInfos(uint32_t Tid, uint32_t Enchant);
    static Records<RuneInfo> GetMakeItemNetRuneInfos(uint32_t Tid, uint32_t Enchant);
    static Records<JewelInfo> GetMakeItemNetJewelInfos(uint32_t Tid, uint32_t Enchant);

    static uint32_t GetMakeItemEquipmentCnt(uint32_t Tid, uint32_t Enchant);
    static uint32_t GetMakeItemRuneCnt(uint32_t Tid, uint32_t Enchant);
    static uint32_t GetMakeItemJewelCnt(uint32_t Tid, uint32_t Enchant);
    static uint64_t GetMakeItemItemCnt(uint32_t Tid);  // with those in the storage
};

}  // namespace halvard
