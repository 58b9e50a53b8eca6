/*
 * Turns orders to walk into a path, a change of state and a message to the server, and sends
 * reports and questions about positions and units. Walks pass through beginWalk(), whose checks
 * run from "is there a character" to "is there a way"; only then is the server told. The place
 * kept during a skill lies in PlayerController, and the place last reported in StageStore.
 */
#include "client/world/hero/MoveRequests.h"

#include <glm/geometric.hpp>

#include "client/base/Logger.h"
#include "client/data/GameDefine.h"
#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/unit_sync.h"
#include "client/services/Hud.h"
#include "client/world/hero/Hindrances.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"

namespace halvard {

static Rec<MovePositionInfo> inThousandths(Vec3 place) {
    auto scaled = [](float value) {
        // The fraction is cut towards zero before the conversion: a scaled 12.9 becomes 12, and
        // -12.9 becomes -12.
        return roundToInt(std::trunc(value * GameDefine::PACKET_FLOAT_TO_INT_VALUE));
    };
    const MovePositionInfo info{.x = scaled(place.x), .y = scaled(place.y), .z = scaled(place.z)};
    return makeRec<MovePositionInfo>(info);
}

Rec<PositionInfo> MClient::Vector3ToPositionInfo(Vec3 position, float angle) {
    const PositionInfo info{.x = position.x, .y = position.y, .z = position.z, .angle = angle};
    return makeRec<PositionInfo>(info);
}

static WalkOrder beginWalk(Vec3 pos, bool isNpcMove) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || !hero->Usable()) return WalkOrder::NotInPlay;
    if (hero->ReadyActive) return WalkOrder::AwaitsStart;
    const bool waits = hero->CurrentState() == UnitState::Skill;
    // Each order that gets this far replaces the kept place. A walk to an NPC keeps none here;
    // SetMoveTargetNpcPlayer() has already put its place into NetData.
    PlayerController::instance()->ReadyMoveTargetPos = waits && !isNpcMove ? pos : Vec3(0);
    if (waits) return WalkOrder::KeptForLater;
    if (isKeptFromWalking(*hero)) {
        // Otherwise the character could go on along the path of an earlier order.
        hero->movement.ClearPath();
        return WalkOrder::Hindered;
    }
    const auto net = NetData::instance();
    if (!net->IsLodingComplete) return WalkOrder::StageLoads;
    // Comes before the message and the change of state, so an order without a way leaves both
    // undone.
    if (!hero->movement.CalculatePath(pos)) return WalkOrder::NoWay;
    // In auto mode the place walked to becomes the new centre, to which PlayerController later
    // walks back.
    if (net->AutoGameMode()) net->SetAutoStartCenterPos(hero->movement.TargetPos);
    if (!isNpcMove) unmarkNpc();
    MClient::send(ReqSetMoveTarget{.infoPosition = inThousandths(pos)});
    hero->ChangeState(UnitState::Move);
    // Marks this as an ordered walk for PlayerController::isOnOrderedWalk(); an attack takes the
    // mark away again.
    PlayerController::instance()->walkCameLast = true;
    PlayerController::instance()->walkOrderTime = Time::now();
    return WalkOrder::Begun;
}

WalkOrder MClient::SetMoveTarget(Vec3 pos, bool isNpcMove) {
    const WalkOrder order = beginWalk(pos, isNpcMove);
    if (order != WalkOrder::Begun)
        Logger::MessageFormat("[SetMoveTarget] No walk to ({0}, {1}, {2}): {3}", pos.x, pos.y, pos.z,
                              nameOf(order));
    return order;
}

void MClient::SetMoveTargetNpcPlayer(Vec3 pos, uint32_t inNpcTid) {
    if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->NpcFunctionDelete();
    const auto net = NetData::instance();
    // Set before the walk begins, since isAtQuestTarget() measures against this place. Passing
    // true below keeps beginWalk() from calling unmarkNpc().
    net->SetSelectQuestTargetType(eQuestNextStateType::ShopNpcMove);
    net->SelectQuestTargetPos = pos;
    net->SelectQuestTargetSubValue = inNpcTid;
    SetMoveTarget(pos, true);
}

bool MClient::isAtQuestTarget() {
    constexpr float near = 10;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // Squares are compared to save the root. A place 6 units off in x and 8 in z is exactly 10
    // away and does not count yet.
    return hero && sqrDistance(hero->position(), NetData::instance()->SelectQuestTargetPos) < near * near;
}

void MClient::SetJoystickMoveTarget(bool Active, Vec3 TargetLook, OnReply<ResjoystickMove> callback) {
    if (Active) unmarkNpc();
    const ReqjoystickMove request{
        .MoveActive = Active, .Look_X = TargetLook.x, .Look_Y = TargetLook.y, .Look_Z = TargetLook.z};
    ask(request, callback);
}

void MClient::NextMovePosition(Vec3 pos, Vec3 targetPos) {
    const auto stage = StageStore::instance();
    // Only the place is compared, so a new goal alone sends nothing while the character stands
    // still.
    if (nearlyEqual(pos, stage->PrevPos) || !NetData::instance()->IsLodingComplete) return;
    const ReqNextMovePosition request{.NowPosition = inThousandths(pos),
                                      .NextPosition = inThousandths(targetPos)};
    // Remembered only when sent, so that a failed report can be tried again from the same place.
    if (send(request)) stage->PrevPos = pos;
}

void MClient::NextMovePosition(const Unit& unit, bool NextAddPos) {
    constexpr float framesAhead = 6, mostAhead = 0.1f;  // others would see it turn back from further ahead
    const Vec3 goal = unit.movement.TargetPos;
    // Frames of 0.01 seconds look 0.06 seconds ahead, which is 0.3 units at speed 5. Frames of
    // 0.05 would give 0.3 seconds, but the limit makes it 0.1, or 0.5 units. At the goal itself
    // nothing is added, as a zero vector has no direction to normalize.
    Vec3 place = unit.position();
    if (NextAddPos && !nearlyEqual(place, goal))
        place += glm::normalize(goal - place) * unit.movement.GetMovementSpeed() *
                 std::min(Time::smoothFrame() * framesAhead, mostAhead);
    NextMovePosition(place, goal);
}

void MClient::GetUnitSyncData(const std::vector<uint32_t>& suids) {
    send(ReqGetUnitSyncData{.StageTid = *NetData::instance()->MainUserInfo->LastStageId,
                            .listSuid = {suids.begin(), suids.end()}});
}

void MClient::CheckValidCharacter(std::vector<uint32_t> suids) {
    // The list is taken by value, so the caller's own stays whole.
    std::erase_if(suids, isReservedSuid);
    send(ReqCheckValidUnit{.listTargetSuid = std::move(suids)});
}

void MClient::GetTargetUnitInfo(uint64_t Suid) {
    send(ReqGetTargetUnitInfo{.Suid = Suid});
}

void MClient::RequestMonsterPositionError(uint32_t suid) {
    if (send(ReqErrorMonsterPosition{.Suid = suid}))
        Logger::ErrorFormat("[RequestMonsterPositionError] notify a monster which is on wrong position({0})",
                            suid);
}

}  // namespace halvard
