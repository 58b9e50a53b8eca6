// What CharacterMgr does for the main character.

#include "client/game/requests/StageRequests.h"
#include "client/game/store/NetData.h"
#include "client/game/store/UnitStore.h"
#include "client/services/Leaving.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/skills/SkillLogic.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

// A load outside a reconnect changes nothing here.
void CharacterMgr::OnLodingComplete() {
    if (!UILogic::IsReconnectTrying()) return;
    if (UILogic::IsAutoGameMode) {
        MClient::SetAutoPlay(true);
        // This also makes the place where the hero stands now the centre of the automatic play, so
        // the hero should exist by then.
        NetData::instance()->SetAutoGameMode(true);
        endAutoPlayInVillage();  // where the login may have led
    }
    UILogic::StopAutoReconnect();
}

void CharacterMgr::MainPlayerActive(bool active) {
    if (!MainPlayer) return;
    MainPlayer->StaticState(!active);
    MainPlayer->isActive = active;
}

void CharacterMgr::MainPlayerChangeState(UnitState state) {
    if (MainPlayer) MainPlayer->ChangeState(state);
}

// The test keeps an attack, a walk or a death from being cut short to Idle.
void CharacterMgr::MainPlayerCancelCasting() {
    if (IsMainPlayerCasting()) MClient::ChangeState(UnitState::Idle);
}

bool CharacterMgr::IsMainPlayerCasting() const {
    return MainPlayer && MainPlayer->CurrentState() == UnitState::Casting;
}

// The state is asked first, since the casting type in the store says nothing about whether a cast
// is still going on.
bool CharacterMgr::IsMainPlayerCastingQuestTeleport() const {
    return IsMainPlayerCasting() && UnitStore::instance()->CurrentPlayerCastingData.CurrentCastingType ==
                                        eCastingType::eCastingType_QuestTeleport;
}

bool CharacterMgr::IsMainPlayerDead() const {
    return MainPlayer && MainPlayer->isDead();
}

// An idle hero with an isMainPlyerIdleCount of 0 or 1 counts as long idle at once. From 2 on, the
// time since EnterIdleTime must exceed the limit of SkillLogic.
bool CharacterMgr::isLongTimeMainPlyerIDLE() const {
    if (!MainPlayer || MainPlayer->CurrentState() != UnitState::Idle) return false;
    return MainPlayer->isMainPlyerIdleCount < 2 ||
           Time::now() - MainPlayer->EnterIdleTime > SkillLogic::GetBehaviorStopStateTransitionTime();
}

void CharacterMgr::ResetAutoPlayModeIdleTime() {
    if (MainPlayer) MainPlayer->AutoPlayModeIdleTime = 0;
}

// The place is set before the camera is called, because FollowCamera jumps to where the unit
// stands at that moment.
void CharacterMgr::AddMainPlayerReconnectOption(Vec3 SetUpdatePos) {
    if (!MainPlayer) return;
    MainPlayer->movement.SetUpdatePos(SetUpdatePos);
    MainPlayer->FollowCamera();
}

// False if no hero came out of CreateMainPlayer; target and camera are then left alone.
bool CharacterMgr::RestoreMainPlayer() {
    CreateMainPlayer();
    if (!MainPlayer) return false;
    PlayerController::instance()->ResetTarget(true);
    MainPlayer->FollowCamera();
    return true;
}

// Turning it off sets the centre back to zero. Turning it on without a hero changes the flag and
// leaves the old centre. Where the centre is set, the hero's idle time starts again too.
void NetData::SetAutoGameMode(bool value) {
    autoGameMode_ = value;
    if (!value) return SetAutoStartCenterPos(Vec3(0));
    if (const auto player = CharacterMgr::instance()->MainPlayer)
        SetAutoStartCenterPos(player->object()->position());
}

void NetData::SetAutoStartCenterPos(Vec3 position) {
    CharacterMgr::instance()->ResetAutoPlayModeIdleTime();
    autoStartCenterPos_ = position;
}

void NetData::SetSelectQuestTargetType(eQuestNextStateType value) {
    questTargetType_ = value;
    // A new goal tells that the last quest teleport was broken off.
    if (value != eQuestNextStateType::None) QuestTeleport = false;
    // Only a talk with an NPC ends the automatic play. Other goals leave it running, and so does
    // None.
    if (value != eQuestNextStateType::NpcTalk || !autoGameMode_) return;
    MClient::SetAutoPlay(false);
    SetAutoGameMode(false);
}

}  // namespace halvard
