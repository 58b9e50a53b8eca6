#pragma once

// Where the main character goes, and the units around it.

#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/movement.h"
#include "client/net/protocol/forward/units.h"
#include "engine/core/Math.h"
#include "engine/core/Reflect.h"

namespace halvard {

class Unit;

// What becomes of an order to walk. During a skill the place is kept for later.
enum class WalkOrder { Begun, KeptForLater, NotInPlay, AwaitsStart, Hindered, StageLoads, NoWay };
NAMES(WalkOrder, Begun, KeptForLater, NotInPlay, AwaitsStart, Hindered, StageLoads, NoWay)

namespace MClient {

Rec<PositionInfo> Vector3ToPositionInfo(Vec3 position, float angle);

// Every walk of the main character begins here, also without a connection. The log tells why one does not.
WalkOrder SetMoveTarget(Vec3 pos, bool isNpcMove);
void SetMoveTargetNpcPlayer(Vec3 pos, uint32_t inNpcTid);
bool isAtQuestTarget();  // so near that a walk there ends
void SetJoystickMoveTarget(bool Active, Vec3 TargetLook, OnReply<ResjoystickMove> callback = {});

// Reports where it is and where it is going, unless that place was reported last or the stage still loads.
void NextMovePosition(Vec3 pos, Vec3 targetPos);
// With NextAddPos, where it will be some frames from now.
void NextMovePosition(const Unit& unit, bool NextAddPos);

void GetUnitSyncData(const std::vector<uint32_t>& suids);
void CheckValidCharacter(std::vector<uint32_t> suids);  // the fighters of the arena are left out
void GetTargetUnitInfo(uint64_t Suid);
void RequestMonsterPositionError(uint32_t suid);

}  // namespace MClient
}  // namespace halvard
