#pragma once

// The event that gives a reward on each of some days to whoever has paid once.

#include <cstdint>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/events.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class eRewardConfirmType { Get, Complete, Lock };

struct FirstPaymentDays {
    explicit FirstPaymentDays(uint32_t attendance);

    Rec<WorldAttendanceInfo> record;  // none before the first claim
    uint32_t claimed = 0;
    bool canClaim = false;

    eRewardConfirmType stateOf(uint32_t day) const;  // the first is 1
};

// What is in the box of a day for the character's class, rows of products.
std::vector<Row<ShopLowData::ProductListInfo>> firstPaymentRewards(
    Row<AttendanceLowData::AttendanceGroupInfo> day);

}  // namespace halvard
