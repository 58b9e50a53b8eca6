#pragma once

// Limits of buying and crafting, and whose deeds count against them.

#include "client/base/Saturating.h"
#include "client/game/store/MyAccount.h"
#include "client/game/store/NetData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/characters.h"

namespace halvard {

// The BuyLimitType of a product, the MakeLimitType of a recipe. Only recipes have the last two.
enum class LimitType : uint32_t { None, Account, Channel, Character, WholeChannel, World };

// The count of a product or recipe in a list with one entry for each character that has bought or made it.
template <class T>
uint32_t countAgainstLimit(const Records<T>& entries, LimitType type, auto T::*idField, uint32_t id,
                           auto T::*countField) {
    const auto me = NetData::instance()->MainUserInfo;
    const uint32_t channel = UILogic::GetMyAccountUnitChannelID();
    uint32_t sum = 0;
    for (const auto& entry : entries) {
        if ((*entry).*idField != id) continue;
        const uint32_t count = (*entry).*countField;
        if (type == LimitType::Character && entry->unit_gsn == me->Cuid) return count;
        if ((type == LimitType::Account && entry->account_gsn == me->Auid) ||
            (type == LimitType::Channel && entry->channel_id == channel))
            sum = saturatingAdd(sum, count);
    }
    return sum;
}

}  // namespace halvard
