/*
 * Keeps the renderers and materials of a unit's present body and changes how they are drawn.
 * take() fills both lists, the flashes, dissolves, shadows and arena colours work on them, and
 * restore() undoes these changes and empties the lists, so it has to run before the next take().
 * The rim flash and the dissolve are routines with one handle each; starting one stops its
 * predecessor. m_IsVisible, set by the culling group, decides whether the model is shown and
 * whether a flash or dissolve may begin.
 */
#include "client/world/units/UnitLook.h"

#include "client/assets/GlobalGameParameterSettings.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/assets/ResourceMgr.h"
#include "client/base/HexColor.h"
#include "client/base/Logger.h"
#include "client/base/Strings.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/effects/RenderingUtils.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/scenery/LightSettings.h"
#include "client/world/units/Unit.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// This is both the asset's name and the prefix by which ActiveFuriousEffect finds the material
// again to remove it.
constexpr std::string_view FuriousMaterialName = "effect_boss_furious01";
// The order matters: originColorList is saved in it, and ResetBattleMonsterColor writes the
// colours back by index.
constexpr std::string_view arenaColors[] = {"_BaseColor", "_EmissionColor", "_MaskSkinColor",
                                            "_MaskPartsColor"};

struct RimSet {
    Color color;
    float startPower, endPower, startIntensity, endIntensity, duration;
};

RimSet rimSetOf(RimLight kind) {
    const auto& s = GlobalGameParameterSettings::instance();
    // The rows stand in the order of the RimLight enum, which is the index: Polymorph is 2 and
    // picks the third row. A new kind needs its row at the same place.
    const RimSet sets[] = {{s.HitRimLightColor, s.HitRimStartPower, s.HitRimEndPower, s.HitRimStartIntensity,
                            s.HitRimEndIntensity, s.HitRimDuration},
                           {s.CriticalRimLightColor, s.CriticalRimStartPower, s.CriticalRimEndPower,
                            s.CriticalRimStartIntensity, s.CriticalRimEndIntensity, s.CriticalRimDuration},
                           {s.PolymorphRimLightColor, s.PolymorphRimStartPower, s.PolymorphRimEndPower,
                            s.PolymorphRimStartIntensity, s.PolymorphRimEndIntensity, s.PolymorphRimDuration},
                           {s.HPRimLightColor, s.HPRimStartPower, s.HPRimEndPower, s.HPRimStartIntensity,
                            s.HPRimEndIntensity, s.HPRimDuration}};
    return sets[size_t(kind)];
}

// How much of a duration has passed; all of one that is 0.
float progressSince(double start, float duration) {
    // With a duration of 0.5, 0.2 seconds after the start give 0.4. The 1 for a duration of 0
    // avoids a division by zero and lets the loops end before their first step.
    return duration > 0 ? float(Time::now() - start) / duration : 1;
}

}  // namespace

void UnitLook::take(std::vector<Ref<Renderer>> renderers) {
    renderers_ = std::move(renderers);
    for (const auto& renderer : renderers_) {
        renderer->motionVectors = renderer->occlusionCulling = false;
        // Materials are added to the list, not put in place of the old ones, so whatever restore()
        // has not cleared would still be changed along with the new.
        for (const auto& material : renderer->materials())
            if (material) materials_.push_back(material);
    }
    // This needs the materials collected above, since it recolours the last of them.
    SetBattleMonsterColor();
    // A body that is changed while the unit is out of view has to start hidden as well.
    show(m_IsVisible);
}

void UnitLook::restore() {
    std::erase_if(renderers_, std::logical_not());
    std::erase_if(materials_, std::logical_not());
    // Both routines are stopped before their effects are switched off, or they could write to the
    // materials again on a later frame.
    StopDissolve();
    unit_.stop(rimLight_);
    // A stopped flash does not reach its own last lines, so the rim lighting is switched off here.
    RenderingUtils::ActiveRimLighting(materials_, false);
    ActiveFuriousEffect(false);
    ResetBattleMonsterColor();
    // m_IsVisible is left as it is: the old renderers go back shown, while the next take() still
    // follows the real visibility.
    show(true);
    for (const auto& renderer : renderers_) renderer->castsShadows = true;
    renderers_.clear();
    materials_.clear();
}

void UnitLook::update() {
    if (m_CullingGroup) m_CullingGroup->moveSphere(0, {unit_.position(), m_CullingRadius});
    // The shadow is switched only when it disagrees with the unit: active on a dead one, or
    // inactive on a living one.
    if (SimpleShadowObj && SimpleShadowObj->activeSelf() == unit_.isDead())
        SimpleShadowObj->setActive(!unit_.isDead());
}

void UnitLook::SetupCullingGroup() {
    // The main character and units of a monster battle get no group, so their m_IsVisible keeps
    // its initial true.
    if (m_CullingGroup || unit_.IsMain || unit_.CheckMonsterBattle()) return;
    const auto followCamera = CameraManager::instance()->MainCamera();
    const auto camera = followCamera ? followCamera : mainCamera();
    // Nothing has been made yet at this point, so a later call can try again once there is a
    // camera.
    if (!camera) return;
    auto& group = m_CullingGroup.emplace();
    group.camera = camera;
    // The group holds this one sphere, at the index 0 that update() moves along with the unit.
    group.setSpheres({{unit_.position(), m_CullingRadius}});
    group.onChange = bind(&unit_, [this](size_t, bool visible) { show(m_IsVisible = visible); });
}

void UnitLook::show(bool isShown) {
    RenderingUtils::SetActiveRenderers(renderers_, isShown);
    if (const auto& animator = unit_.body.UnitAnimator()) animator->setEnabled(isShown);
    if (const auto& motions = unit_.body.GetTimelineMotionPlayer()) motions->setEnabled(isShown);
}

void UnitLook::StartRimLight(RimLight kind) {
    const bool isDuellist = unit_.Suid == 1 || unit_.Suid == 2;  // of the arena
    if (!m_IsVisible || !unit_.running() || isDuellist) return;
    // The flag is set only while a dissolve is actually running. One that still waits out its
    // delay is not stopped by a flash and begins later.
    if (mIsDissolveEnabled) StopDissolve();
    unit_.stop(rimLight_);
    rimLight_ = unit_.start(UpdateRimLight(kind));
}

Routine UnitLook::UpdateRimLight(RimLight kind) {
    const RimSet rim = rimSetOf(kind);
    RenderingUtils::ActiveRimLighting(materials_, true);
    const double start = Time::now();
    // Power and intensity go in a straight line from start to end. Halfway through the duration t
    // is 0.5 and both are midway.
    for (float t; (t = progressSince(start, rim.duration)) < 1;) {
        RenderingUtils::ApplyRimIntensity(materials_, rim.color, lerp(rim.startPower, rim.endPower, t),
                                          lerp(rim.startIntensity, rim.endIntensity, t));
        co_await nextFrame();
    }
    RenderingUtils::ActiveRimLighting(materials_, false);
    // This comes after the rim lighting is switched off, so that what it sets up is not cleared by
    // the end of the flash.
    unit_.SetupPolymorphRimLight();
}

void UnitLook::StartToAppearWithDissolve() {
    const auto& settings = GlobalGameParameterSettings::instance();
    // The former dissolve is cleared even if the unit is not running and no new one can start.
    StopDissolve();
    if (unit_.running())
        dissolve_ = unit_.start(
            UpdateDissovle(settings.AppearanceDissolveColor, true, settings.AppearanceDissolveDuration, 0));
}

void UnitLook::StartToDisappearWithDissolve(float delayTime) {
    const auto& settings = GlobalGameParameterSettings::instance();
    StopDissolve();
    if (unit_.running())
        dissolve_ = unit_.start(
            UpdateDissovle(settings.DeathDissolveColor, false, settings.DeathDissolveDuration, delayTime));
}

Routine UnitLook::UpdateDissovle(Color color, bool appears, float duration, float delay) {
    if (delay > 0) co_await seconds(delay);
    // Visibility is asked after the delay, because the unit may have left the view meanwhile. The
    // routine then ends without having touched a material.
    if (!m_IsVisible) co_return;
    mIsDissolveEnabled = true;
    RenderingUtils::SetupDissolve(materials_, color);
    RenderingUtils::ActiveDissolve(materials_, true, !appears);
    const double start = Time::now();
    for (float t; (t = progressSince(start, duration)) < 1;) {
        // Strength 1 is fully dissolved and 0 is whole. After a quarter of the duration an
        // appearing unit is at 0.75, a disappearing one at 0.25.
        RenderingUtils::ApplyDissolveStrength(materials_, appears ? 1 - t : t);
        co_await nextFrame();
    }
    mIsDissolveEnabled = false;
    // The loop ends without applying the last value. An appearing unit has the dissolve switched
    // off, while a vanished one is set to exactly 1 and keeps it, so that no remnant stays in
    // sight.
    if (appears)
        RenderingUtils::ActiveDissolve(materials_, false, true);
    else
        RenderingUtils::ApplyDissolveStrength(materials_, 1);
}

void UnitLook::StopDissolve() {
    unit_.stop(dissolve_);
    // A stopped routine cannot reset the flag itself.
    mIsDissolveEnabled = false;
    RenderingUtils::ActiveDissolve(materials_, false, true);
}

void UnitLook::UpdateSonarPulse(double startTime) {
    const auto& s = GlobalGameParameterSettings::instance();
    const auto age = float(Time::now() - startTime);
    // Once the wave is older than its duration the keyword goes off and the parameters are no
    // longer written. Both are global to the shaders, not held by one unit.
    if (age > s.SonarPulseDuration) return shaderGlobals().setKeyword("_SONAR_SPHERICAL", false);
    shaderGlobals().set("_SonarWaveParams",
                        Vec4(s.SonarPulseAmplitude, s.SonarPulseExponent, age, s.SonarPulseSpeed));
}

void UnitLook::ActiveFuriousEffect(bool isActive) {
    // It stays empty when the effect is switched off, so the same loop below serves for adding and
    // removing.
    Ref<Material> furious;
    if (isActive) {
        furious = cast<Material>(UniversalAssetManager::Instance().GetAsset(
            EffectMgr::EFFECT_ASSETBUNDLE_NAME, FuriousMaterialName, ".mat"));
        if (!furious)
            return Logger::Warning(
                "[Unit::ActivateFuriousEffect] The material for boss furious is not found.");
        // The name is set because the removal below goes by it.
        furious->setName(std::string(FuriousMaterialName));
    }
    for (const auto& renderer : renderers_) {
        if (!renderer || renderer->kind() != Renderer::Kind::SkinnedMesh) continue;
        auto materials = renderer->sharedMaterials();
        // Earlier copies are taken out first, so switching the effect on twice still leaves one
        // per renderer.
        std::erase_if(materials,
                      [](const auto& one) { return one && one->name().starts_with(FuriousMaterialName); });
        if (furious) materials.push_back(furious);
        renderer->setMaterials(std::move(materials));
    }
}

eUnitShadowCastType UnitLook::shadowOfSettings() {
    constexpr int32_t best = 3;
    // Settings of 0 to 2 give the simple shadow, 3 and above the real one.
    return get(Setting::QualityBtn4) < best ? eUnitShadowCastType::CastSimpleShadow
                                            : eUnitShadowCastType::CastRealTimeShadow;
}

void UnitLook::SetUnitShadowCastingMode(const Ref<SceneObject>& target, bool casts) {
    if (!target) return;
    for (const auto& renderer : target->allInChildren<MeshRenderer>(true)) renderer->castsShadows = casts;
}

// The main character keeps the shadow of its model. Where the sun casts none, all have the round one.
void UnitLook::followShadowSetting() {
    using enum eUnitShadowCastType;
    RenderingUtils::receiveShadows(materials_);
    // At settings 1 and 2 the main character has a real shadow where others get the round one. At
    // 0 it is treated like the others.
    const bool isOfModel = unit_.IsMain && get(Setting::QualityBtn4) != 0;
    const auto type = isOfModel ? CastRealTimeShadow : shadowOfSettings();
    OnEnableUnitShadow(LightSettings::hasSunShadows() ? type : CastSimpleShadow);
}

void UnitLook::OnEnableUnitShadow(eUnitShadowCastType type) {
    // The old round shadow goes first, so repeated calls do not pile them up.
    dropShadow();
    const bool isSimple = type == eUnitShadowCastType::CastSimpleShadow;
    const auto& feet = unit_.body.link(LinkPoint::Bottom);
    if (const auto blob = isSimple && feet ? ResourceMgr::Load("ShadowObject/ShadowObject") : nullptr) {
        const Vec3 box = unit_.body.collider() ? unit_.body.collider()->size() : Vec3(1);
        // The shadow becomes a child of the feet and takes on their scale, so the width is divided
        // by it: 2 under a link scaled 0.5 gives a local 4, which is 2 again in the world.
        const float width = (box.x > box.y ? box.x : box.z) / feet->scale().x;
        SimpleShadowObj = ObjectPoolManager::Instantiate(blob);
        SimpleShadowObj->setParent(feet, false);
        SimpleShadowObj->setLocalPosition({0, 0, 0.1f});
        SimpleShadowObj->setLocalScale({width, 0.02f, width});
    }
    // This holds even if no round shadow could be made for want of a link or asset.
    for (const auto& renderer : renderers_) renderer->castsShadows = !isSimple;
}

void UnitLook::dropShadow() {
    if (SimpleShadowObj) destroyNow(SimpleShadowObj);
}

void UnitLook::SetBattleMonsterColor() {
    if (!isReservedSuid(unit_.Suid) || materials_.empty()) return;
    const auto race = ArenaStore::instance()->CurrentMonsterWarRaceInfo;
    if (!race) return;
    const uint32_t cid = unit_.MyUnitInfo->Cid;
    // A Cid that matches neither monster gives 0, which means no row and no recolouring.
    const uint32_t colorId = race->monster_id_1 == cid   ? *race->monster_color_1
                             : race->monster_id_2 == cid ? *race->monster_color_2
                                                         : 0;
    const auto row = colorId ? LowDataMgr::GetBattleMonsterMaterialInfo(colorId) : nullptr;
    if (!row) return;

    // Only the last material is recoloured, and ResetBattleMonsterColor writes to the last one
    // too, so the list must not grow in between.
    Material& material = *materials_.back();
    // The colours are saved before the first one is changed.
    for (const auto name : arenaColors) originColorList.push_back(material.get<Color>(name));
    // Twice the material's own emission is used unless the row gives exactly four numbers. Of
    // those the fourth is an exponent of two: "255,128,0,1" becomes about (1, 0.5, 0) times 2,
    // which is (2, 1, 0).
    Vec4 emission = material.get<Vec4>("_EmissionColor") * 2.f;
    if (const auto rgbi = StringExtension::Split<float>(row->EmissionRGBI.ToString(), ','); rgbi.size() == 4)
        emission = Vec4(rgbi[0], rgbi[1], rgbi[2], 0) / 255.f * std::exp2(rgbi[3]);
    material.set("_EmissionColor", Color{emission.x, emission.y, emission.z, emission.w});
    for (const auto& [name, hex] :
         {std::pair("_BaseColor", row->BaseHex), std::pair("_MaskSkinColor", row->SkinHex),
          std::pair("_MaskPartsColor", row->PartsHex)})
        if (const auto color = colorOfHex(hex)) material.set(name, *color);
}

void UnitLook::ResetBattleMonsterColor() {
    // Taking the list away makes a second call do nothing, as does a call when no colours were
    // saved.
    const auto colors = std::exchange(originColorList, {});
    for (size_t i = 0; i < colors.size() && !materials_.empty(); ++i)
        materials_.back()->set(arenaColors[i], colors[i]);
}

}  // namespace halvard
