/*
 * Works out how much of a recipe's limit is used up. The recipe's MakeLimitType picks the list to
 * read: the world's, the channels' or the one kept per character, which countAgainstLimit adds up.
 */
#include "client/game/store/MakingStore.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/store/Limits.h"
#include "client/net/protocol/making.h"

namespace halvard {

uint32_t MakingStore::GetMakeItemLimitItemCnt(uint32_t inTid) const {
    const auto recipe = LowDataMgr::GetMakeItemInfoInfo(inTid);
    // An unknown recipe counts as unlimited: with None no entry matches in countAgainstLimit, and
    // the result is 0.
    const auto type = recipe ? LimitType(recipe->MakeLimitType) : LimitType::None;
    if (type == LimitType::World) {
        const auto made = findBy(MakingItemWorldLimitInfos, &MakingItemWorldLimitInfo::production_id, inTid);
        return made ? *made->production_cnt : 0;
    }
    if (type == LimitType::WholeChannel) {
        const uint32_t channel = UILogic::GetMyAccountUnitChannelID();
        uint32_t sum = 0;
        // Entries of other channels are skipped; the sum saturates, so it cannot wrap round to a
        // small count.
        for (const auto& made : MakingItemChannelLimitInfos)
            if (made->production_id == inTid && made->channel_id == channel)
                sum = saturatingAdd(sum, *made->production_cnt);
        return sum;
    }
    return countAgainstLimit(MakingItemUnitLimitInfos, type, &MakingItemUnitLimitInfo::production_id, inTid,
                             &MakingItemUnitLimitInfo::production_cnt);
}

}  // namespace halvard
