/*
 * Builds the look of a player either from its class, with face, hair and weapons, or from the form
 * of a polymorph. RequestToInstantiateModel makes that choice and leaves it in polymorph_, which
 * requestWeapons and the rim light read afterwards, so the model has to be asked for before the
 * weapons. For the main character, Init also resets what the controller has kept and ties camera,
 * post effects and scenery to the unit.
 */
#include "client/world/units/Player.h"

#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/GlobalGameParameterSettings.h"
#include "client/base/Logger.h"
#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/effects/RenderingUtils.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "engine/world/PostEffects.h"

namespace halvard {

void Player::Init(const Rec<UnitInfo>& record, bool isMain) {
    // This comes first because it sets IsMain, and because the Clear inside it resets the plain
    // values: a magic bullet set earlier would be lost.
    Unit::Init(record, isMain);
    if (!IsMain) return;
    mEquipMagicBulletTid = PresetStore::instance()->current().ManaBullet;
    PlayerController::instance()->ReadyMoveTargetPos = Vec3(0);
    PlayerController::instance()->keptSelection = {};
    takeTheCamera();
}

void Player::Clear() {
    Unit::Clear();
    // The row lies outside UnitLife, so Unit::Clear does not reset it. Without this a pooled
    // player would still count as polymorphed when its next life begins.
    polymorph_ = nullptr;
}

void Player::takeTheCamera() {
    const auto camera = CameraManager::instance();
    if (const auto postProcessing = findOne<PostProcessLayer>()) postProcessing->trigger = object();
    if (const auto& scenery = SceneEnvironmentManager::staticRef()) scenery->MainPC = object();
    // Post effects and scenery have their new object by now, even if there is no rig to follow
    // with.
    if (!camera->FollowRig) return;
    camera->Follow(object(), false);
    // Set before the effect starts, and true only for a hero that stands in Idle outside the
    // automatic game mode.
    camera->IsDofSchedulerActivated =
        CurrentState() == UnitState::Idle && !NetData::instance()->AutoGameMode();
    camera->StartDofEffect();
}

void Player::RequestToInstantiateModel() {
    const UnitInfo& record = *MyUnitInfo;
    polymorph_ = LowDataMgr::GetPolymorphInfoInfo(uint32_t(record.PolymorphTid));
    _ResourcesInfo =
        polymorph_ ? LowDataMgr::GetResourcesInfo(uint32_t(record.PolymorphResourcesTid)) : nullptr;
    // A polymorph needs both its own row and a resource row. If either is missing, the player
    // shows the body of its class.
    if (_ResourcesInfo) {
        ShowBloodEffect = polymorph_->PlmBloodEffect == 1;
        return requestForm(polymorph_->Scale, polymorph_->BoxColliderSize);
    }
    // Also drops a polymorph that has a row but no resources, so that isPolymorph and
    // requestWeapons agree with the body shown.
    polymorph_ = nullptr;
    if (record.PolymorphTid != 0)
        Logger::ErrorFormat("[Player::RequestToInstantiateModel] PolymorphInfoInfo is NULL(Cid:{0})",
                            *record.PolymorphTid);

    const auto character = LowDataMgr::GetPlayerInfo(record.Cid);
    if (!character)
        return Logger::ErrorFormat(
            "[CustomMsg] [Player::RequestToInstantiateModel] CharacterInfo is null(Cid:{0})", *record.Cid);
    ShowBloodEffect = character->BloodEffectUse == 1;
    // With the list of a former form gone, UpdateAnimationList falls back to HandAni even for a
    // weapon type it does not know.
    animation.MyUnitAniListInfo = nullptr;
    if (showsAsDummy()) return body.requestDummy();
    body.requestBody(AssetManagementAssistant::PC_ASSETBUNDLE_NAME, character->Prefabs, 1,
                     character->BoxColliderSize);
    if (const auto face = LowDataMgr::GetCharacterCustomizingInfo(record.FaceId))
        body.requestPart(UnitBody::Face, face->Prefabs);
    if (const auto hair = LowDataMgr::GetCharacterCustomizingInfo(record.HairId))
        body.requestPart(UnitBody::Hair, hair->Prefabs);
}

void Player::requestWeapons() {
    constexpr uint32_t onForearm = 3;
    if (polymorph_) return Unit::requestWeapons();
    animation.UpdateAnimationList();
    const auto character = LowDataMgr::GetPlayerInfo(MyUnitInfo->Cid);
    if (!character || body.isDummyModel()) return;
    const auto weapon = LowDataMgr::GetEquipInfo(MyUnitInfo->MainEquipTid);
    if (weapon)
        body.requestWeapon(UnitBody::MainWeapon, weapon->EquipResource, weapon->EquipSocketType,
                           weapon->EquipScale);
    // A paladin without a main weapon carries no sub weapon; the other classes keep theirs with
    // empty hands.
    if (weapon || character->TID != eCharacterClassType::PALADIN)
        body.requestWeapon(UnitBody::SubWeapon, character->SubWeaponPrefabs, onForearm, 100);
}

void Player::SetupPolymorphRimLight() {
    const auto grade = polymorph_ ? eGrade(polymorph_->Grade) : eGrade::None;
    // Without a polymorph the grade is None, so a player in its own body returns here.
    if (grade < eGrade::Legend) return;
    const auto& materials = look.ModelMaterials();
    const auto& s = GlobalGameParameterSettings::instance();
    RenderingUtils::ActiveRimLighting(materials, true);
    if (grade == eGrade::Legend)
        RenderingUtils::ApplyRimIntensity(materials, s.FiveTierRimLightColor, s.FiveTierRimPower,
                                          s.FiveTierRimIntensity);
    else if (grade == eGrade::Myth)
        RenderingUtils::ApplyRimIntensity(materials, s.SixTierRimLightColor, s.SixTierRimPower,
                                          s.SixTierRimIntensity);
}

eAnimName Player::GetAttackAniName() const {
    // A critical blow goes before the combo: with CurCombo 2 and AttackCri set, the critical
    // animation plays.
    return AttackCri ? eAnimName::Atack_Critical : Unit::GetAttackAniName();
}

void Player::BeginToDie() {
    UnitEffects::showAt("Effect_BuffDeath_Loop", position(), 10);
}

}  // namespace halvard
