#pragma once

// The rules of attendance boards: when a day can be claimed, and what it brings.

#include <cstdint>
#include <optional>

#include "client/data/tables/Forward.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/forward/events.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"

namespace halvard::UIAttendanceHelper {

enum class eAttendanceGetType {
    None,
    Active,      // today's claim is open
    Received,    // the next one opens at the next reset
    Expiration,  // there is nothing more to claim or to buy
    Buy
};
// The cycle of a repeating board is full, and the reset after its last claim has passed.
bool beginsAnew(const WorldAttendanceInfo& record, const AttendanceLowData::AttendanceInfo& board);
// The record may be absent, or belong to another board, which is the same.
eAttendanceGetType GetAttendanceGetType(const Rec<WorldAttendanceInfo>& record,
                                        const AttendanceLowData::AttendanceInfo& board);

struct ClassTypeRewardData {
    uint32_t RewardItemID = 0, RewardItemCount = 0;
};
// For a class, or that of the character; none for any other number.
std::optional<ClassTypeRewardData> GetClassTypeRewardInfo(
    Row<AttendanceLowData::AttendanceGroupInfo> day, uint32_t classType = UILogic::GetMyCharacterClassType());

// Complete boards that repeat begin anew once their day has passed.
void OnWorldAttendanceInfoVerification();

void ServerAccountAttendacne(uint32_t Tid, Action<bool> SuccessCB);  // claims a day

}  // namespace halvard::UIAttendanceHelper
