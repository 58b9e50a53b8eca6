/*
 * Works out which day of the first payment board the character can claim, and what that day's box
 * holds. The constructor takes a snapshot of the attendance record, and stateOf answers for single
 * days from that alone, so a new object is needed after a claim.
 */
#include "client/game/rules/events/FirstPayment.h"

#include <algorithm>

#include "client/data/EventLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/events.h"

namespace halvard {

FirstPaymentDays::FirstPaymentDays(uint32_t attendance) {
    using enum UIAttendanceHelper::eAttendanceGetType;
    const auto board = LowDataMgr::GetAttendanceInfo(attendance);
    // Leaves no record, 0 claimed and no open claim, by which stateOf locks each day from 1 on.
    if (!board || !UIEventHelper::isBuyFirstCashItem()) return;
    const uint64_t me = NetData::instance()->MainUserInfo->Cuid;
    const auto& records = EventStore::instance()->WorldAttendanceInfos;
    const auto mine = std::ranges::find_if(
        records, [&](const auto& one) { return one->attendance_id == attendance && one->unit_gsn == me; });
    if (mine != records.end()) record = *mine;
    const auto state = UIAttendanceHelper::GetAttendanceGetType(record, *board);
    claimed = record ? *record->attendance_cnt : 0;
    // Without a record the claim is open, whatever the state says.
    canClaim = !record || (state != Received && state != Expiration);
}

// With 2 days claimed, days 1 and 2 are complete and day 4 is locked. Day 3 can be got if the
// claim is open, and is locked otherwise.
eRewardConfirmType FirstPaymentDays::stateOf(uint32_t day) const {
    using enum eRewardConfirmType;
    if (day <= claimed) return Complete;
    if (day > claimed + 1) return Lock;
    if (canClaim) return Get;
    return record && claimed == 0 ? Complete : Lock;  // the count of a whole round has begun anew
}

std::vector<Row<ShopLowData::ProductListInfo>> firstPaymentRewards(
    Row<AttendanceLowData::AttendanceGroupInfo> day) {
    std::vector<Row<ShopLowData::ProductListInfo>> things;
    const auto reward = UIAttendanceHelper::GetClassTypeRewardInfo(day);
    const auto box = reward ? LowDataMgr::GetItemInfo(reward->RewardItemID) : nullptr;
    // The item's CallFunctionID lists product ids. Ids without a product row are skipped, and a
    // day without a reward or box gives an empty list.
    for (uint32_t id : box ? box->CallFunctionID.ids() : std::vector<uint32_t>())
        if (const auto thing = LowDataMgr::GetProductListInfo(id)) things.push_back(thing);
    return things;
}

}  // namespace halvard
