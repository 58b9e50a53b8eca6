#include "client/net/requests/MoveRequests.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool MClient::SetMoveTarget(Vec3, bool /*isNpcMove*/) {
    NOT_BUILT("MClient.SetMoveTarget");
    return false;
}

}  // namespace halvard
