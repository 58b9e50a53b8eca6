/*
 * Moves a unit to another place in the running scene and hides the jump behind effects, a film and
 * the loading of scenery. TeleportReady abandons a teleport under way and starts
 * TeleportReadyUpdate, which stops play, moves the unit and reports to the server, whose consent
 * leads to arrive. Hidden controls, loading and film have a flag each, cleared by the method that
 * undoes them. So the routine and abandon can both call these methods without undoing anything
 * twice.
 */
#include "client/world/units/UnitTeleport.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/Hud.h"
#include "client/services/SoundMgr.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/targets/UITargetSearchPanel.h"
#include "client/ui/start/Movies.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/MathHelper.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/PostEffects.h"

namespace halvard {
namespace {

// Start and stop must use the same name, as the sound is stopped by it.
constexpr std::string_view filmSound = "Direct_Teleport_02";

void enablePostProcessing(bool on) {
    if (const auto layer = CameraManager::instance()->PostProcessLayerForMainCamera()) layer->setEnabled(on);
}

void flash(Unit& unit, std::string_view sound) {
    unit.effects.SpawnEffect("Effect_Return", LinkPoint::Root, 1);
    SoundMgr::PlayTableSound(sound, eSoundLayer::InGame);
}

}  // namespace

// Acts only if there is a hero, auto play is on and the area he stands in is a village, so arrive
// can call it after any teleport.
void endAutoPlayInVillage() {
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    const auto data = NetData::instance();
    if (!hero || !data->AutoGameMode()) return;
    const auto area = LowDataMgr::GetStageAreaInfo(data->MainUserInfo->LastStageId, hero->position());
    if (area && eAreaKind(area->AreaKind) == eAreaKind::Village) stopAutoPlay();
}

void UnitTeleport::StartToTeleport() {
    const auto effect = EffectMgr::instance()->Instantiate("Effect_Regional_Movement_Start", Vec3(0), 1,
                                                           UIMgr::UICamera()->object());
    if (effect) ObjectPoolManager::Instance().Free(effect, 1.5f);
}

void UnitTeleport::TeleportCameraFadeIn() {
    UIMgr::PlayTeleportMovie();
    SoundMgr::PlayTableSound(filmSound, eSoundLayer::InGame, true);
}

void UnitTeleport::TeleportCameraFadeOut() {
    UIMgr::StopTeleportMovie();
    SoundMgr::StopSound(filmSound, eSoundLayer::InGame);
}

// CameraRadius is used as the rotation of the rig, whatever its name. A value of 0 or an unknown
// point leaves the camera as it is.
void UnitTeleport::turnCameraTo(uint32_t TeleportPointTid) {
    const auto point = LowDataMgr::GetTeleportPointInfo(TeleportPointTid);
    const auto rig = CameraManager::instance()->FollowRig;
    if (point && point->CameraRadius != 0 && rig) rig->Rotation = float(point->CameraRadius);
}

void UnitTeleport::TeleportReady(uint32_t TeleportPointTid, Vec3 TargetPos) {
    // A unit that is not running is left alone, and so is any teleport it had begun.
    if (!unit_.running()) return;
    abandon();
    mTeleportAsync = unit_.start(TeleportReadyUpdate(TeleportPointTid, TargetPos));
}

void UnitTeleport::abandon() {
    // Done even if no routine runs, because the server's answer may still be due after the routine
    // has ended. Serials start at 1, so 0 matches none.
    serial_ = 0;
    if (!std::exchange(isRunning_, false) || engine().quitting()) return;
    // The routine is stopped before its effects are undone, so it cannot go on and hide things
    // again.
    unit_.stop(mTeleportAsync);
    endLoading();
    endFilm();
    showControls();
    NetData::instance()->SetTouchLockTime(false);
}

Routine UnitTeleport::TeleportReadyUpdate(uint32_t TeleportPointTid, Vec3 TargetPos) {
    // Shared by all units, so no two teleports get the same serial.
    static uint64_t teleports = 0;
    serial_ = ++teleports;
    isRunning_ = true;
    leavePlay(TargetPos);
    hideControls();
    const auto scenery = SceneEnvironmentManager::staticRef();
    // Requested for the camera's place at the target before the effects begin, so loading uses the
    // time they take.
    const auto loading =
        scenery ? scenery->RequestFirstLoading(scenery->CalculateCameraPosition(TargetPos)) : nullptr;
    isLoading_ = bool(loading);
    co_await seconds(0.2f);

    flash(unit_, "Effect_Teleport_In");
    co_await seconds(0.6f);
    StartToTeleport();
    UIPanelCloser::OnStartTeleport(true);
    co_await seconds(0.5f);
    // The scenery has had 0.2, 0.6 and 0.5 seconds by now. If it is done within these 1.3 seconds
    // there is no film, and the wait after the jump is 0.5 instead of 1.3.
    showsFilm_ = loading && !loading->done();
    if (showsFilm_) TeleportCameraFadeIn();
    co_await seconds(0.4f);

    // Only the model is put out of sight while the unit itself goes to the target. showControls
    // sets the model back to the unit's origin.
    if (const auto& model = unit_.body.Model()) model->setLocalPosition(MathHelper::offScreen);
    unit_.movement.SetUpdatePos(TargetPos);
    unit_.FollowCamera();
    co_await seconds(0.1f);
    turnCameraTo(TeleportPointTid);
    if (loading) {
        // Stays off while the new scenery loads. endLoading turns it on again, also when the
        // teleport is abandoned.
        enablePostProcessing(false);
        co_await loading;
        endLoading();
    }
    if (showsFilm_) StartToTeleport();
    co_await seconds(showsFilm_ ? 1.3f : 0.5f);

    endFilm();
    flash(unit_, "Effect_Teleport_Out");
    co_await seconds(0.5f);
    showControls();
    // The serial is captured by value and compared with the current one. If teleport 7 is answered
    // while 8 is under way, 7 is not 8 and the answer is ignored.
    MClient::LoadingComplete(bind(&unit_, [this, serial = serial_](bool hasArrived) {
        if (hasArrived && serial == serial_) arrive();
    }));
    co_await seconds(1);

    // Name and touch come back a second after the report, whether or not the server has answered.
    if (unit_.IsMain) unit_.marks.SetShowNaming(true);
    NetData::instance()->SetTouchLockTime(false);
    isRunning_ = false;
}

void UnitTeleport::leavePlay(Vec3 TargetPos) {
    unit_.isActive = false;  // before it stops, which would tell the server of its old place and ways
    unit_.ChangeState(UnitState::Idle);
    // The stored position is written as well, and its record is made first if the unit has none
    // yet.
    auto& place = unit_.MyUnitInfo->Positioninfo;
    if (!place) place = makeRec<PositionInfo>();
    place->x = TargetPos.x;
    place->y = TargetPos.y;
    place->z = TargetPos.z;
    unit_.movement.ClearPath();
    unit_.heroWalk.CurrentPos = TargetPos;
    NetData::instance()->SetTouchLockTime(true);
    if (const auto targets = findOne<UITargetSearchPanel>()) targets->AllDisableItem();
    PlayerController::instance()->ResetTarget(true);
    PlayerController::instance()->ReadyMoveTargetPos = Vec3(0);
}

// Remembers where the joystick was but not the HUD, which showControls puts back at zero. Without
// a joystick panel joystick_ is null and is skipped there too.
void UnitTeleport::hideControls() {
    hidesControls_ = true;
    if (const auto hud = UIMgr::HUDPanel()) hud->setLocalPosition(MathHelper::offScreen);
    const auto joystick = findOne<JoyStickPanel>();
    joystick_ = joystick ? joystick->object() : nullptr;
    if (!joystick_) return;
    joystickPlace_ = joystick_->localPosition();
    joystick_->setLocalPosition(MathHelper::offScreen);
}

void UnitTeleport::showControls() {
    // Does nothing unless hideControls came before, so a second call cannot move anything.
    if (!std::exchange(hidesControls_, false)) return;
    if (const auto& model = unit_.body.Model()) model->setLocalPosition(Vec3(0));
    if (const auto hud = UIMgr::HUDPanel()) hud->setLocalPosition(Vec3(0));
    if (joystick_) joystick_->setLocalPosition(joystickPlace_);
    UIPanelCloser::OnStartTeleport(false);
}

void UnitTeleport::endLoading() {
    if (!std::exchange(isLoading_, false)) return;
    const auto& scenery = SceneEnvironmentManager::staticRef();
    if (scenery && scenery->running()) scenery->DoneFirstLoading();  // else it goes with its stage
    enablePostProcessing(true);
}

void UnitTeleport::endFilm() {
    if (std::exchange(showsFilm_, false)) TeleportCameraFadeOut();
}

// Undoes the isActive of leavePlay, so until the server agrees the unit stays out of play.
void UnitTeleport::arrive() {
    unit_.isActive = true;
    unit_.ChangeState(UnitState::Idle);
    // Holds off the search for enemies for half a second after arrival.
    unit_.EnemySearchDelay = Time::now() + 0.5;
    unit_.movement.ClearPath();
    if (unit_.IsMain) {
        turnCameraTo(std::exchange(NetData::instance()->TeleportPointTid, 0));
        unit_.ChangeBuffs();
    }
    endAutoPlayInVillage();
    PlayerController::instance()->ResetTarget(true);
}

}  // namespace halvard
