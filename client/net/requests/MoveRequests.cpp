/*
 * Each body only passes its own name to NOT_BUILT and leaves its arguments unread. SetMoveTarget
 * then returns false, the header's answer for a character that cannot move now.
 */
#include "client/net/requests/MoveRequests.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool MClient::SetMoveTarget(Vec3, bool /*isNpcMove*/) {
    NOT_BUILT("MClient.SetMoveTarget");
    return false;
}

void MClient::SetJoystickMoveTarget(bool, Vec3, OnReply<ResjoystickMove>) {
    NOT_BUILT("MClient.SetJoystickMoveTarget");
}

void MClient::NextMovePosition(const Unit&, bool) {
    NOT_BUILT("MClient.NextMovePosition");
}

void MClient::GetUnitSyncData(const std::vector<uint32_t>&) {
    NOT_BUILT("MClient.GetUnitSyncData");
}

void MClient::CheckValidCharacter(std::vector<uint32_t>) {
    NOT_BUILT("MClient.CheckValidCharacter");
}

}  // namespace halvard
