/*
 * Turns a hit into what is seen and heard on the unit that it strikes. Initialize looks the unit
 * up once, and OnHit relies on it. OnHit first drops hits that show nothing, then lets a monster
 * react, and last completes its own copy of the hit with a place and an audio source before the
 * hit attaches its effect.
 */
#include "client/world/hits/EnemyHitProcessor.h"

#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/world/skills/SkillLogic.h"
#include "client/world/sound/SimultaneousOutputAudioManager.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// The victims of these show their hits when the server tells of them.
bool isBlowAroundCaster(const CollisionHit& hit) {
    // One matching ability is enough for the whole skill. Projectiles are excluded first, so their
    // hits show on arrival even if the skill has such an ability.
    const auto skill = LowDataMgr::GetSkillInfoInfo(hit.mid);
    if (!skill || hit.attackType == CollisionHit::AttackType::PROJECTILE) return false;
    return std::ranges::any_of(skill->SkillAbilityID.ids(), [](uint32_t id) {
        const auto ability = LowDataMgr::GetSkillAbilityInfo(id);
        return ability && ability->TargetSearchPoint != 1 &&
               SkillLogic::IsAreaSkillAbility(ability->ApplyTarget);
    });
}

}  // namespace

COMPONENT(EnemyHitProcessor)

void EnemyHitProcessor::Initialize() {
    CollisionHitCallback::Initialize();
    mTargetUnit = object()->get<Unit>();
    if (!mTargetUnit)
        Logger::Error(
            "[CustomMsg] [EnemyHitProcessor::Initialize] Unit component is not found from Target object.");
}

Ref<SceneObject> EnemyHitProcessor::pointAt(HitEffectLocation location) const {
    // Indexed by HitEffectLocation, so the order must follow that enum. BOTTOM and GROUND share
    // the root.
    constexpr LinkPoint links[] = {LinkPoint::Top, LinkPoint::Middle, LinkPoint::Root, LinkPoint::Root,
                                   LinkPoint::Hit};
    return mTargetUnit->body.linkOrRoot(links[size_t(location)]);
}

void EnemyHitProcessor::OnHit(CollisionHit hit) {
    constexpr int mostChildren = 10;
    const auto attacker = cast<Unit>(hit.attacker);
    // The unit must be tested before pointAt, which uses it without a check.
    if (hit.isMiss || !hit.hitEffect || !mTargetUnit || !mTargetUnit->look.IsVisible() || !attacker ||
        !attacker->Usable() || isBlowAroundCaster(hit))
        return;
    Unit& victim = *mTargetUnit;
    // Comes before the limit on children, so a monster reacts even when its effect is left out.
    if (!victim.isPlayer()) victim.ProcessDamage(attacker, hit.isCritical, hit.mid, hit.primitivePayload);

    hit.targetTM = pointAt(hit.hitEffect->EffectLocation);
    // Ten children still allow another effect, eleven do not.
    if (hit.targetTM->childCount() > mostChildren) return;
    hit.targetAudioSource =
        DirectorRuntimeHelper::AddAudioSource(victim.body.Model() ? *victim.body.Model() : *object());
    if (attacker->IsMain) DirectorRuntimeHelper::Set2dAudioSetting(*hit.targetAudioSource);
    // Forced when the main unit attacks or is struck, so a full pool does not hide those hits.
    hit.AttachHitEffect(CollisionScope, hit.targetTM->position(), attacker->IsMain || victim.IsMain);
}

}  // namespace halvard
