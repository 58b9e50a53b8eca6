// The life of a unit, from its record to its return to the pool.

#include "client/world/units/Unit.h"

#include "client/assets/AssetManagementAssistant.h"
#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/base/TransformHelper.h"
#include "client/data/CardLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/LowDataMgr.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/UnitStore.h"
#include "client/net/protocol/relics.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Enemy.h"

namespace halvard {
namespace {

// The tag under which later files its calls and Clear cancels them, so that a delayed call does
// not reach the next life of a pooled unit.
constexpr const char* callsOfOneLife = "life";

// In place, for a part may be in the middle of the call that ends its unit's life.
template <class... Parts>
void renew(Unit& unit, Parts&... parts) {
    ((std::destroy_at(&parts), std::construct_at(&parts, unit)), ...);
}

}  // namespace

// Both must hold: more players than the limit, and the quality setting at 0. With a limit of 20,
// the twentieth player changes nothing and the twenty-first makes it true.
bool Unit::NotPlayerModelLoad() {
    return std::ssize(CharacterMgr::instance()->InstantiatedPlayers()) > LowDataMgr::CreateDummyModelCnt &&
           chosen(Setting::QualityBtn5) == 0;
}

void Unit::Init(const Rec<UnitInfo>& record, bool isMain) {
    // A pooled unit may still hold its last life. Clear also resets the UnitLife values, so
    // whatever is set below has to come after it.
    Clear();
    MyUnitInfo = record;
    Suid = record->Suid;
    TeamID = record->TeamId;
    IsMain = isMain;
    isNotDying = isEnemy() && LowDataMgr::GetHolyThingInfoInfoByMonsterCid(record->Cid);
    LatestTimeToReceivePacket = Time::now();
    UnitStore::instance()->GetSyncDataReadyLists.erase(Suid);

    object()->setName(formatText("{0}_{1}_{2}",
                                 isPlayer()  ? "Pc"
                                 : isEnemy() ? "Enemy"
                                             : "Npc",
                                 Suid, *record->Cid));
    object()->layer = layer;
    if (const auto& place = record->Positioninfo) {
        // MyUnitInfo is already the new record here, and serverPosition reads it.
        movement.placeOnGround(serverPosition());
        object()->setEuler({*place->rot_x, *place->rot_y, *place->rot_z});
    } else {
        Logger::Error("[Unit::InitData] MyUnitInfo.Positioninfo is null");
        TransformHelper::InitializeLocalTransform(*object());
    }

    // The state machine is set up before the models are asked for, because LoadingComplete asks
    // for the state and appear may change it.
    Init_FSM();
    if (!isNpc()) buffController = std::make_shared<BuffController>(*this);
    // Loads the first models. False keeps the effect of a transformation from showing when the
    // unit merely appears.
    Polymorph(false);
    pet.CheckAndSummonPet();
}

// The parts first give back what they hold and are made anew at the end. A release moved below
// renew would find an empty part and leave the old things behind.
void Unit::Clear() {
    InitDone = isActive = false;
    teleport.abandon();
    endStates();
    if (buffController) buffController->AllDestroy();
    effects.release();
    marks.release();
    pet.DestroyPet();
    body.ReleaseModel();
    movement.enableAgent(false);
    if (serverPositionMarker) destroy(serverPositionMarker);
    stopAll();
    cancel(callsOfOneLife);

    // Assigns the UnitLife base alone. Record, Suid, team and UnitType stay until the next Init,
    // or for good in the case of UnitType.
    static_cast<UnitLife&>(*this) = {};
    // Destroyed and built at the same addresses, so a part that is still in the call chain of this
    // Clear must not count on its old values afterwards.
    renew(*this, body, look, animation, movement, heroWalk, targets, effects, marks, sounds, pet, teleport);
}

void Unit::later(float seconds, std::function<void()> call) {
    after(seconds, callsOfOneLife, std::move(call));
}

Vec3 Unit::serverPosition() const {
    // A record without a position gives the place where the unit stands.
    return MyUnitInfo->Positioninfo ? ConvertPositionInfoToVector3(*MyUnitInfo->Positioninfo) : position();
}

// Compare it with a squared range: a way of (3, 0, 4) gives 25, not 5.
float Unit::GetSqrDistanceBetweenUnit(const Unit& other) const {
    const Vec3 way = other.position() - position();
    return glm::dot(way, way);
}

eClassType Unit::ClassType() const {
    // A polymorph id without a row counts as no polymorph, and the class of the character is used.
    const auto form = LowDataMgr::GetPolymorphInfoInfo(uint32_t(MyUnitInfo->PolymorphTid));
    return form ? eClassType(form->ClassType) : OrgClassType();
}

eClassType Unit::OrgClassType() const {
    const auto character = LowDataMgr::GetCharacterInfo(MyUnitInfo->Cid);
    return character ? eClassType(character->ClassType) : eClassType::None;
}

eAnimName Unit::GetAttackAniName() const {
    // The combo counts from 0: 0 plays the first blow, 1 the second and 2 the third. Other values
    // play the first again.
    return CurCombo == 1   ? eAnimName::Attack_01_02
           : CurCombo == 2 ? eAnimName::Attack_01_03
                           : eAnimName::Attack_01_01;
}

void Unit::Polymorph(bool active) {
    // The flag waits until ActiveDoneUpdate, when the new model is there to carry the effect.
    mNeedPolymorphEffect = active;
    body.load([this] {
        body.ReleaseModel();
        // Goes before the weapons, because it chooses the row from which requestWeapons reads.
        RequestToInstantiateModel();
        requestWeapons();
    });
}

void Unit::RequestToInstantiateWeapon() {
    body.load([this] {
        // Only the weapons go; the body and what hangs on it stay.
        body.ReleaseWeapon();
        requestWeapons();
    });
}

void Unit::requestForm(float percent, JsonCustomData colliderSize) {
    constexpr float smallest = 30;
    if (!_ResourcesInfo) return;
    animation.MyUnitAniListInfo = LowDataMgr::GetUnitAniListInfo(_ResourcesInfo->UnitAniListID);
    if (showsAsDummy()) return body.requestDummy();
    // The size is in percent, and one below 30 counts as full size: 25 gives 1, 30 gives 0.3 and
    // 150 gives 1.5.
    body.requestBody(AssetManagementAssistant::GetAssetBundleNameForMonster(_ResourcesInfo->Prefabs),
                     _ResourcesInfo->Prefabs, percent < smallest ? 1 : percent / 100, colliderSize);
}

void Unit::requestWeapons() {
    const auto row = _ResourcesInfo;
    if (!row)
        return Logger::ErrorFormat("[Unit::RequestToInstantiateWeapon] UnitResourceInfo is NULL(Cid:{0})",
                                   *MyUnitInfo->Cid);
    if (showsAsDummy()) return;
    body.requestWeapon(UnitBody::MainWeapon, row->MainWeapon, row->MainWeapinEquipType, row->MainWeaponScale);
    body.requestWeapon(UnitBody::SubWeapon, row->SubWeapon, row->SubWeapinEquipType, row->SubWeaponScale);
}

// Runs for the first models of a life and again after each later load, such as a polymorph.
// hasAppeared_ tells the two apart: only the first load moves the unit to the server's position.
void Unit::LoadingComplete() {
    InitDone = true;
    // Needed before PlayAnim. If BattleIdle were still on record as playing, the call could be
    // refused and the new model would not start it.
    animation.forgetCurrent();
    animation.PlayAnim(isDead() ? eAnimName::Die_1 : eAnimName::BattleIdle);
    look.followShadowSetting();
    if (hasAppeared_ && !isActive) return;  // a teleport places it
    if (!hasAppeared_) movement.SetUpdatePos(serverPosition());
    // On a later load only players go through this again; monsters and NPCs do it once in a life.
    if (isPlayer() || !hasAppeared_) ActiveDoneUpdate();
}

void Unit::ActiveDoneUpdate() {
    // The exchange lets appear run once in a life; the flag falls back with the other UnitLife
    // values in Clear.
    if (!std::exchange(hasAppeared_, true)) appear();
    isActive = true;
    EnemySearchDelay = 0;
    LatestTimeToReceivePacket = Time::now();
    if (IsMain) endAutoPlayInVillage();
    ChangeBuffs();
    look.SetupCullingGroup();
    if (showsAsDummy()) return;
    SetupPolymorphRimLight();
    if (std::exchange(mNeedPolymorphEffect, false)) {
        effects.SpawnEffect("Effect_Com_Transform", LinkPoint::Root, 2);
        look.StartRimLight(RimLight::Polymorph);
    }
}

// It goes on with the fight in which the server has it, and lies if it has fallen there.
void Unit::appear() {
    if (isEnemy()) look.StartToAppearWithDissolve();
    // Puts the unit into Idle, so it has to come before the server's state is entered below.
    StaticState(false);
    movement.TargetPos = position();
    const auto state = UnitState(*MyUnitInfo->CurrentState);
    if (state == UnitState::Attack)
        if (const auto target = UnitStore::instance()->TargetSuidDic.extract(Suid))
            targets.TargetUnitSuid = target.mapped();
    const bool hasFallen = state == UnitState::Dying || state == UnitState::Dead;
    // Forced, since the unit was only just put into Idle. Other states of the server, such as
    // Move, are not taken over and leave it in Idle.
    if (!isDead() && (state == UnitState::Attack || state == UnitState::MoveToAttack || hasFallen))
        ChangeState(state, true);
    marks.ShowNameUI();
    marks.OnRefreshQuestMonsterCheck();
}

void Unit::FollowCamera() {
    const auto rig = CameraManager::instance()->FollowRig;
    if (!rig) return;
    rig->JumpTo(position(), true);
    rig->Follow(object(), true);
}

void Unit::OnEventHolythingDestroy(const Rec<NotiGuildHolyThingDestroy>& notice) {
    constexpr uint32_t collapse = 800000002;
    constexpr float ruinSeconds = 10;
    // The notice reaches every enemy that listens, so each compares the Cid with its own.
    if (!isHolything() || *notice->Cid != *MyUnitInfo->Cid) return;
    // Effect and falling pieces share the same 10 seconds. The effect shows even if the model has
    // not come.
    effects.SpawnEffect(LowDataMgr::GetEffectLowData(collapse), ruinSeconds);
    if (!body.Model()) return;
    for (const auto& piece : body.Model()->allInChildren<HolythingChild>(true))
        piece->OnHolythingDemolition(ruinSeconds);
}

void Unit::onWake() {
    if (!isEnemy()) return;
    onEvent<&Unit::OnQuestMonsterCheck>(this, halvard::OnQuestMonsterCheck);
    onEvent<&Unit::OnEventHolythingDestroy>(this, halvard::OnEventHolythingDestroy);
}

void Unit::onFrame() {
    const auto& points = MyUnitInfo->CurrentHpinfo;
    // The record says 0 points but no death was played, so the unit is removed. The hero and holy
    // things are left out.
    if (InitDone && !IsMain && !isNotDying && points && points->CurrentHp == 0 && !isDead()) {
        // Keeps the next frames from asking for the deletion again.
        InitDone = false;
        // Returns at once, because the deletion may have ended this life and renewed the parts
        // used below.
        return CharacterMgr::instance()->DeleteUnit(Suid, false);
    }
    movement.turn();
    if (Usable()) {
        pet.SummonMoveUpdate();
        // The hero is moved by heroWalk alone; running both would move it twice in a frame.
        if (IsMain)
            heroWalk.update();
        else
            movement.update();
        sounds.update();
    }
    look.update();
}

void Unit::onDisable() {
    teleport.abandon();
    // Another unit going away must not stop an effect that belongs to the hero's camera.
    if (!IsMain) return;
    if (const auto camera = findOne<CameraManager>()) camera->StopDofEffect();
}

void Unit::onDestroy() {
    // Lets go of what look holds now, and leaves a fresh part in its place for the unit's own
    // destructor.
    renew(*this, look);
}

}  // namespace halvard
