/*
 * Gathers a unit's body, face, hair and weapons from the object pool and turns them into one
 * visible figure. load runs a batch of requests; OnModelIsInstantiated files each answer in its
 * slot of held_ and keeps it out of sight. Once no slot is waiting, DoneToInstantiateModel places
 * the body first, since the other parts hang on its model and link points, then hands the
 * renderers to the unit's look and reports LoadingComplete. The release methods go the other way
 * and must detach everything before the models return to the pool.
 */
#include "client/world/units/UnitBody.h"

#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/base/Strings.h"
#include "client/base/TransformHelper.h"
#include "client/game/rules/settings/Settings.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/effects/RenderingUtils.h"
#include "client/world/motion/MotionManager.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/units/Enemy.h"
#include "engine/world/Animator.h"
#include "engine/world/Collider.h"
#include "engine/world/Renderer.h"

namespace halvard {

// An object that the pool still tracks has to go back through Free; destroying it here would leave
// the pool with a dead entry.
void giveBack(const Ref<SceneObject>& object) {
    if (!object) return;
    auto& pool = ObjectPoolManager::Instance();
    if (pool.IsPooling(object))
        pool.Free(object);
    else
        destroyNow(object);
}

void setLayerOfTree(SceneObject& root, int layer) {
    root.eachInTree([layer](SceneObject& object) { object.layer = layer; });
}

// No name in FindTransform maps to Root, so its link stays null and asking for Root gives the
// unit's own object.
Ref<SceneObject> UnitBody::linkOrRoot(LinkPoint wanted) const {
    return link(wanted) ? link(wanted) : unit_.object();
}

// Falls back twice: the hit point, then the middle, then through linkOrRoot the unit's object when
// the model has neither.
Ref<SceneObject> UnitBody::GetProjectileTarget() const {
    return linkOrRoot(link(LinkPoint::Hit) ? LinkPoint::Hit : LinkPoint::Middle);
}

// A slot waits as long as its request number is not 0.
bool UnitBody::IsModelLoading() const {
    return std::ranges::any_of(held_, &Held::request);
}

int32_t UnitBody::GetQualityLevel() const {
    return unit_.IsMain || unit_.isBoss() ? 0 : AssetManagementAssistant::GetModelQualityLevel();
}

LoadingRequestPriorityLevel UnitBody::GetLoadingPriorityLevel() const {
    using enum LoadingRequestPriorityLevel;
    return unit_.IsMain ? HIGHEST : unit_.isBoss() ? HIGHER : unit_.isNpc() ? HIGH : MIDDLE;
}

std::string UnitBody::withDetail(std::string_view prefab) const {
    return AssetManagementAssistant::GetAssetName(prefab, int32_t(unit_.UnitType),
                                                  unit_.IsMain || unit_.isBoss());
}

// Answers may come while requests() still runs. Without isAsking_ the first of them would find no
// other slot waiting and finish the batch early, so the check is made once more at the end, for
// the case that everything came at once.
void UnitBody::load(const std::function<void()>& requests) {
    isAsking_ = true;  // the pool hands over at once what it has
    requests();
    isAsking_ = false;
    DoneToInstantiateModel();
}

// Scale and collider size are only stored here; placeBody and InitializeCollider read them when
// the batch is complete.
void UnitBody::requestBody(std::string_view bundle, std::string_view prefab, float scale,
                           JsonCustomData colliderSize) {
    held_[Body].scale = scale;
    colliderSize_ = colliderSize;
    request(Body, bundle, withDetail(prefab));
}

void UnitBody::requestDummy() {
    isDummy_ = true;
    requestBody("monsters/d_types", "Mc_Dummy_001", 1, {});
}

void UnitBody::requestPart(Slot slot, std::string_view prefab) {
    request(slot, AssetManagementAssistant::PC_ASSETBUNDLE_NAME, withDetail(prefab));
}

// The hand and the scale wait in the slot until AttachWeapon; a percent of 120 becomes a scale of
// 1.2.
void UnitBody::requestWeapon(Slot slot, std::string_view name, uint32_t equipType, float percent) {
    if (name.empty() || name == "None" || equipType == 0) return;
    held_[slot].equipType = equipType;
    held_[slot].scale = percent / 100;
    request(slot, AssetManagementAssistant::GetAssetBundleNameForWeapon(name), name);
}

void UnitBody::request(Slot slot, std::string_view bundle, std::string_view asset) {
    static uint64_t requests = 0;
    // The number must be in the slot before the pool is asked, because the answer can arrive
    // inside that call. Counting starts at 1, which keeps 0 free for "waits for nothing".
    const uint64_t number = held_[slot].request = ++requests;
    const auto deliver = [this, slot, number](const std::string& from, const std::string& name,
                                              const std::string&, const Ref<SceneObject>& model) {
        OnModelIsInstantiated(slot, number, from, name, model);
    };
    // A refused request clears its number so that the batch does not wait for it. If all are
    // refused, hasNews_ stays false and LoadingComplete is not called.
    if (ObjectPoolManager::Instance().AllocateAsync(bind(&unit_, deliver), bundle, asset, {},
                                                    GetLoadingPriorityLevel()))
        hasNews_ = true;
    else
        held_[slot].request = 0;
}

void UnitBody::OnModelIsInstantiated(Slot slot, uint64_t request, const std::string& bundle,
                                     const std::string& asset, const Ref<SceneObject>& model) {
    constexpr Vec3 outOfSight{99999};
    Held& held = held_[slot];
    // If request 8 replaced request 7 in this slot, answer 7 no longer matches and its model goes
    // back. The same happens after a release, which resets the number to 0.
    if (held.request != request || !unit_.alive()) return giveBack(model);
    held.request = 0;
    held.object = model;
    if (model) {
        model->setParent(unit_.object(), false);
        // Far away until place() moves it, so that no half-built figure shows while other parts
        // are still loading.
        model->setLocalPosition(outOfSight);
        setLayerOfTree(*model, Unit::layer);
        if (!unit_.CheckMonsterBattle()) RenderingUtils::ChangeShaderQuality(*model, GetQualityLevel());
        for (const auto& renderer : model->allInChildren<MeshRenderer>(true))
            held.renderers.push_back(renderer);
    } else {
        // A failed model is only logged; its slot no longer waits, and the rest of the batch can
        // still finish.
        Logger::ErrorFormat("[Unit::OnModelIsInstantiated] Failed to instantiate model({0}, {1}, {2})",
                            bundle, asset, unit_.object()->name());
    }
    DoneToInstantiateModel();
}

void UnitBody::DoneToInstantiateModel() {
    // The exchange stands last so that hasNews_ is used up only when the batch really ends; any
    // further call then stops here.
    if (isAsking_ || IsModelLoading() || !std::exchange(hasNews_, false)) return;
    unit_.look.restore();
    // Body comes first: it sets model_, to which face and hair are glued, and links_, on which the
    // weapons hang. Without a body the other parts stay unplaced.
    if (held_[Body].object)
        for (const Slot slot : {Body, Face, Hair, MainWeapon, SubWeapon}) place(slot);
    showModels();
    unit_.LoadingComplete();
}

void UnitBody::place(Slot slot) {
    Held& held = held_[slot];
    // Parts that already stand are skipped, so a batch of weapons alone leaves the body untouched.
    // Only release() clears isPlaced, so a slot must be released before a new model can be placed
    // in it.
    if (!held.object || std::exchange(held.isPlaced, true)) return;
    if (slot == MainWeapon || slot == SubWeapon) return AttachWeapon(held);
    TransformHelper::InitializeLocalTransform(*held.object);
    if (slot == Body)
        placeBody();
    else
        glued_[slot - Face].glue(*model_, *held.object);
}

// model_ must be set first, as the steps below read it. The effects are rehung once the links of
// the new model are known.
void UnitBody::placeBody() {
    model_ = held_[Body].object;
    model_->setLocalScale(Vec3(held_[Body].scale));
    FindTransform();
    InitializeAnimator();
    InitializeCollider();
    unit_.effects.rehang();
    if (unit_.isHolything())
        for (const auto& piece : model_->allInChildren<HolythingChild>(true)) piece->OnUnitInit();
}

void UnitBody::FindTransform() {
    constexpr std::pair<std::string_view, LinkPoint> names[] = {
        {"link_middle", LinkPoint::Middle},     {"link_top", LinkPoint::Top},
        {"link_lefthand", LinkPoint::LeftHand}, {"link_righthand", LinkPoint::RightHand},
        {"link_bullet", LinkPoint::Bullet},     {"link_bottom", LinkPoint::Bottom},
        {"link_hit", LinkPoint::Hit},           {"link_forearm", LinkPoint::Forearm},
        {"link_foream", LinkPoint::Forearm}};
    // The whole tree is searched; if two objects bear the same name, the later one wins. Points
    // that the model lacks stay null.
    model_->eachInTree([&](SceneObject& point) {
        for (const auto& [name, found] : names)
            if (equalIgnoringCase(point.name(), name)) links_[size_t(found)] = &point;
    });
}

void UnitBody::InitializeAnimator() {
    animator_ = model_->get<Animator>();
    // Without an animator motions_ stays null too, so users of either must check; the model is
    // shown all the same.
    if (!animator_)
        return Logger::ErrorFormat("[Unit::InitializeAnimator] Animator is null({0})", model_->name());
    animator_->culling = alwaysAnimates ? Animator::Culling::AlwaysAnimate : Animator::Culling::OnlyVisible;
    animator_->stabilizeFeet = true;
    motions_ = model_->getOrAdd<TimelineMotionPlayer>();
    if (!unit_.IsMain) return;
    auto& motions = MotionManager::Instance();
    // Clearing first leaves the main unit's present model as the only one on the list, not one it
    // wore before.
    motions.ClearPermition();
    motions.AddPermition(model_);
    motions.IsPermissionEnable = get(Setting::QualityBtn6) == 1;
}

void UnitBody::InitializeCollider() {
    // With sizes 1,2,1 the centre lies at height 1, so the box stands on the ground; the culling
    // radius becomes 1.6 and the main unit's camera looks at height 0.9. With fewer than three
    // numbers there is no collider.
    const auto edges = StringExtension::Split<float>(colliderSize_.ToString(), ',');
    if (edges.size() < 3) return;
    const Vec3 size{edges[0], edges[1], edges[2]};
    // The collider sits on the unit's object, not on the model. It outlives a change of model, and
    // is switched on again here after ReleaseModel switched it off.
    collider_ = unit_.object()->getOrAdd<BoxCollider>();
    collider_->setEnabled(true);
    collider_->setSize(size);
    collider_->setCenter({0, size.y / 2, 0});
    unit_.look.m_CullingRadius = size.y * 0.8f;
    if (!unit_.IsMain) return;
    if (const auto rig = CameraManager::instance()->FollowRig) rig->LookAtOffset.y = size.y * 0.45f;
}

void UnitBody::AttachWeapon(const Held& weapon) {
    constexpr LinkPoint byType[] = {LinkPoint::Root, LinkPoint::RightHand, LinkPoint::LeftHand,
                                    LinkPoint::Forearm};
    const Ref<SceneObject> point =
        weapon.equipType < std::size(byType) ? link(byType[weapon.equipType]) : nullptr;
    // A type above 3, or a body without that point, ends here, and the weapon stays out of sight
    // where it was put on arrival.
    if (!point)
        return Logger::ErrorFormat("[Unit::AttachWeapon] LinkPoint is null(EquipType:{0}) Type {1} , Cid {2}",
                                   weapon.equipType, int(unit_.UnitType), *unit_.MyUnitInfo->Cid);
    TransformHelper::Attach(point, weapon.object);
    weapon.object->setLocalScale(Vec3(weapon.scale));
}

void UnitBody::showModels() {
    std::vector<Ref<Renderer>> renderers;
    // The body is the last: the arena colours its last material.
    for (const Slot slot : {MainWeapon, SubWeapon, Face, Hair, Body})
        if (const Held& held = held_[slot]; held.isPlaced)
            renderers.insert(renderers.end(), held.renderers.begin(), held.renderers.end());
    unit_.look.take(std::move(renderers));
}

void UnitBody::release(Slot slot) {
    // The slot is reset as a whole before the object goes, which also drops a request still under
    // way. An empty slot is fine.
    giveBack(std::exchange(held_[slot], {}).object);
}

void UnitBody::ReleaseWeapon() {
    // The look is restored before the weapons leave, and showModels then gives it only the
    // renderers of what is still placed.
    unit_.look.restore();
    release(MainWeapon);
    release(SubWeapon);
    showModels();
    unit_.look.followShadowSetting();
}

void UnitBody::ReleaseModel() {
    if (motions_) motions_->StopMotion();
    unit_.look.restore();
    unit_.look.dropShadow();
    // Links are cleared before rehang, so the effects no longer find points on a body that is
    // about to leave.
    links_ = {};
    unit_.effects.rehang();
    for (GluedPart& part : glued_) part.takeOff();
    // The model may be reused from the pool, and a changed speed would go along with it.
    if (animator_) animator_->speed = 1;
    if (collider_) collider_->setEnabled(false);
    // The body goes last, because the other parts hang on it and would otherwise leave in its
    // tree.
    for (const Slot slot : {MainWeapon, SubWeapon, Face, Hair, Body}) release(slot);
    model_ = nullptr;
    animator_ = nullptr;
    motions_ = nullptr;
    collider_ = nullptr;
    isDummy_ = false;
}

}  // namespace halvard
