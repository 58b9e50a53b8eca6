/*
 * Fetches a pet model from a pool, reveals it with a call effect and lets it trail its owner.
 * CheckAndSummonPet clears the present pet and asks for a model; the answer comes through deliver
 * and counts only while its number still equals request_. The model hangs under a root object of
 * its own, and the update in each frame moves only that root. DestroyPet undoes whatever has been
 * reached, so it may be called at any point of a summons.
 */
#include "client/world/units/UnitPet.h"

#include <glm/geometric.hpp>

#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/base/TransformHelper.h"
#include "client/data/CardLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/CardStore.h"
#include "client/net/protocol/cards.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/effects/RenderingUtils.h"
#include "client/world/units/CharacterParts.h"
#include "client/world/units/Unit.h"

namespace halvard {

static bool showsItsPet(const Unit& unit) {
    // Other units depend on settings alone; the main character must also hold at least one card of
    // the pet.
    if (!unit.IsMain) return get(Setting::CharacterBtn7) != 1 && !Unit::NotPlayerModelLoad();
    const auto card = CardStore::instance()->GetPetInfo(uint32_t(unit.MyUnitInfo->PetTid));
    return get(Setting::CharacterBtn6) != 1 && card && card->Cnt > 0;
}

static Vec3 behind(const Unit& unit) {
    return unit.position() - unit.object()->forward();
}

void UnitPet::CheckAndSummonPet() {
    DestroyPet();
    const auto tid = uint32_t(unit_.MyUnitInfo->PetTid);
    const auto pet = tid && showsItsPet(unit_) ? LowDataMgr::GetPetInfo(tid) : nullptr;
    const auto resource =
        pet && pet->UnitResourceID ? LowDataMgr::GetResourcesInfo(pet->UnitResourceID) : nullptr;
    if (!resource) return;

    static uint64_t requests = 0;
    // Numbers start at 1 and are shared by all units, so the 0 that DestroyPet leaves in request_
    // matches no answer.
    request_ = ++requests;
    const auto deliver = [this, number = request_](const std::string& bundle, const std::string& asset,
                                                   const std::string&, const Ref<SceneObject>& model) {
        // An answer to an older request, or for a unit that no longer runs, must hand the model
        // back, as nothing else would hold it.
        if (number != request_ || !unit_.running()) return giveBack(model);
        if (!model)
            return Logger::ErrorFormat("[Unit::OnPetIsInstantiated] Failed to instantiate Pet({0}, {1})",
                                       bundle, asset);
        OnPetIsInstantiated(model);
    };
    ObjectPoolManager::Instance().AllocateAsync(
        bind(&unit_, deliver), AssetManagementAssistant::GetAssetBundleNameForPet(resource->Prefabs),
        unit_.body.withDetail(resource->Prefabs), {}, unit_.body.GetLoadingPriorityLevel());
}

void UnitPet::OnPetIsInstantiated(const Ref<SceneObject>& model) {
    mPetAsset = model;
    mPetRoot = SceneObject::create(unit_.object()->name() + "_Pet");
    mPetRoot->setPosition(behind(unit_));
    // The lift of 0.9 belongs to the model and not to the root, so SummonMoveUpdate can place the
    // root without knowing of it.
    TransformExtension::AttachTo(*model, mPetRoot, {0, 0.9f, 0}, Vec3(1.5f), noRotation);
    setLayerOfTree(*mPetRoot, Unit::layer);
    RenderingUtils::ChangeShaderQuality(*model, unit_.body.GetQualityLevel());
    followShadowSetting();
    appearance_ = unit_.start(appear());
}

void UnitPet::followShadowSetting() {
    if (!mPetAsset) return;
    UnitLook::SetUnitShadowCastingMode(
        mPetAsset, UnitLook::shadowOfSettings() == eUnitShadowCastType::CastRealTimeShadow);
    for (const auto& renderer : mPetAsset->allInChildren<Renderer>(true))
        RenderingUtils::receiveShadows(renderer->materials());
}

// The model stays hidden for 0.9 + 0.4 = 1.3 seconds. The effect starts at 0.9 and is given back
// at 3.9, so it covers the moment of appearing.
Routine UnitPet::appear() {
    show(false);
    co_await seconds(0.9f);
    if (!mPetAsset) co_return;
    const auto middle = CharacterParts::FindTransform(*mPetAsset, "Link_Middle");
    call_ =
        EffectMgr::instance()->Instantiate("Effect_Com_Baby_Call", Vec3(0), 1, middle ? middle : mPetRoot);
    co_await seconds(0.4f);
    show(true);
    co_await seconds(2.6f);
    giveBack(std::exchange(call_, nullptr));
}

void UnitPet::show(bool isShown) {
    if (!mPetAsset) return;
    for (const auto& renderer : mPetAsset->allInChildren<Renderer>(true)) renderer->setEnabled(isShown);
}

void UnitPet::DestroyPet() {
    request_ = 0;
    unit_.stop(appearance_);
    giveBack(std::exchange(call_, nullptr));
    // The routine may have been stopped while the model was hidden; a pooled model must not go
    // back invisible.
    show(true);
    giveBack(std::exchange(mPetAsset, nullptr));
    if (mPetRoot) destroy(std::exchange(mPetRoot, nullptr));
}

void UnitPet::SummonMoveUpdate() {
    constexpr float leash = 5, eagerness = 3.5f;
    if (!mPetRoot || !unit_.isPlayer()) return;
    const Vec3 anchor = behind(unit_), place = mPetRoot->position();
    // Each frame closes a share of the gap: a frame of 0.02 seconds gives 0.02 * 3.5 = 0.07, so a
    // gap of 2 shrinks by 0.14. Beyond 5 units, as after a teleport, the pet jumps to its place at
    // once.
    mPetRoot->setPosition(
        glm::distance(place, anchor) > leash ? anchor : lerp(place, anchor, Time::frame() * eagerness));
    mPetRoot->lookAt(unit_.position());
}

}  // namespace halvard
