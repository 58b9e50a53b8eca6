// Hits, magic bullets and buffs, as a unit takes and shows them.

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/net/protocol/stats.h"
#include "client/services/SettingPanelFunction.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/motion/TimelineMotionUtility.h"
#include "client/world/skills/BuffController.h"
#include "client/world/skills/SkillLogic.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "client/world/units/UnitEvents.h"

namespace halvard {
namespace {

// Only the first row of the group counts; an empty group gives null.
Row<MagicBulletLowData::MagicBulletInfo> bulletOf(uint32_t group) {
    for (const auto row : LowDataMgr::GetMagicBulletInfoList(group)) return row;
    return nullptr;
}

// The equipped tid is itself compared with the bullet type, so the two share their numbers. Units
// other than players carry none.
bool carries(const Unit& unit, eMagicBulletType bullet) {
    return unit.isPlayer() && eMagicBulletType(unit.EquipMagicBulletTid()) == bullet;
}

// The effect appears on the victim, but the bullet is marked as used on the attacker, and only
// while that one is in its Attack state.
void UseAttackMagicBullet(Unit& victim, Unit& attacker) {
    if (attacker.CurrentState() != UnitState::Attack || !carries(attacker, eMagicBulletType::ATTACK)) return;
    const auto bullet = bulletOf(attacker.EquipMagicBulletTid());
    if (!bullet)
        return Logger::ErrorFormat("[Unit::UseAttackMagicBullet] MagicBullet table is not found({0})",
                                   attacker.EquipMagicBulletTid());
    victim.effects.DisplayMagicBulletEffect(bullet->TargetHitEffect, false);
    attacker.IsMagicBulletUsed = true;
    SoundMgr::PlayTableSound("Direct_SoulHit_01", eSoundLayer::InGame);
}

// Some buffs answer an evaded hit, or a hit of one kind.
void showReactionOfBuffs(Unit& victim, Unit& attacker, bool isMiss) {
    // Damage types 1 to 3 look for functions 100004 to 100006, so a bow's type 2 looks for 100005.
    // A miss looks for 100002 whatever the type.
    constexpr uint32_t onEvading = 100002, onHitOfType = 100003;
    const int32_t type = attacker.GetAttackDamageType();
    if (!isMiss && (type < 1 || type > 3)) return;
    const auto buff = victim.GetBuffWithBuffFunction(isMiss ? onEvading : onHitOfType + uint32_t(type));
    if (!buff) return;
    // The victim holds the buff and so gets the caster's effect; the attacker gets the target's.
    victim.effects.SpawnEffect(LowDataMgr::GetEffectLowData(buff->CasterConditionEffectID), 2.5f);
    attacker.effects.SpawnEffect(LowDataMgr::GetEffectLowData(buff->TargetConditionEffectID), 2.5f);
}

// Returns true only if an effect was really spawned, and TakeDamage shows the rest of the hit only
// then.
bool showAreaHit(Unit& victim, uint32_t abilityTid) {
    const auto ability = LowDataMgr::GetSkillAbilityInfo(abilityTid);
    return ability && ability->HitEffectID && SkillLogic::IsAreaSkillAbility(ability->ApplyTarget) &&
           victim.effects.SpawnEffect(LowDataMgr::GetEffectLowData(ability->HitEffectID), 1.5f);
}

// Of the two in the arena, the one who is worse off.
bool isLosingDuel(const Unit& fighter) {
    if (fighter.Suid != 1 && fighter.Suid != 2) return false;
    // The fighters have Suid 1 and 2, so 3 minus one gives the other.
    const auto rival = CharacterMgr::instance()->GetUnit(3 - fighter.Suid);
    if (!rival) return false;
    const auto &own = fighter.MyUnitInfo->CurrentHpinfo, &other = rival->MyUnitInfo->CurrentHpinfo;
    // Compares the shares of health by cross-multiplying, in 64 bits so that the products fit. 300
    // of 1000 against 200 of 500 gives 150000 < 200000: 30% loses to 40%. At equal shares neither
    // is losing.
    return own && other &&
           int64_t(own->CurrentHp) * other->CurrentMaxHp < int64_t(other->CurrentHp) * own->CurrentMaxHp;
}

// Keeps a flinch from cutting off something more important: players flinch only when idle, the
// others never during a skill. Bosses do not flinch, and a unit that is neither player, npc nor
// monster does so only while losing its duel.
bool flinches(const Unit& unit) {
    const UnitState state = unit.CurrentState();
    if (unit.isPlayer()) return state == UnitState::Idle;
    if (state == UnitState::Skill) return false;
    if (unit.isNpc()) return !unit.movement.CheckRunableState();
    return unit.animation.CurrentAni() != eAnimName::Run &&
           (unit.monster ? !unit.isBoss() : isLosingDuel(unit));
}

// By the turn from the attacker's front to the victim's, and the direction of the blow.
eAnimName flinchFor(float angle, int32_t direction) {
    constexpr auto Up = eAnimName::Damage_Up, Left = eAnimName::Damage_Left, Right = eAnimName::Damage_Right,
                   Down = eAnimName::Damage_Down;
    // Rows are quarters of the turn, columns the directions 1 to 5. An angle of 90 with direction
    // 2 reads row 1, column 1: Damage_Up.
    constexpr eAnimName byQuarter[4][5] = {{Down, Left, Right, Down, Up},
                                           {Left, Up, Down, Left, Left},
                                           {Up, Right, Left, Up, Down},
                                           {Right, Down, Up, Right, Right}};
    // The front quarter wraps around 0: below 45 and above 315 both give 0, while exactly 45 gives
    // 1 and exactly 315 gives 3.
    const int quarter = angle < 45 ? 0 : angle <= 135 ? 1 : angle <= 225 ? 2 : angle <= 315 ? 3 : 0;
    return direction >= 1 && direction <= 5 ? byQuarter[quarter][direction - 1] : Up;
}

void flinch(Unit& victim, const Ref<Unit>& attacker, int32_t direction) {
    if (!flinches(victim)) return;
    // Players have one flinch for all sides, so they need neither attacker nor direction; the
    // others need both.
    if (victim.isPlayer()) return victim.animation.PlayAnim(eAnimName::Damage_Up, 0);
    if (!direction || !attacker) return;
    const float angle = GetAngleBetweenTwoVectors(attacker->object()->forward(), victim.object()->forward());
    victim.animation.PlayAnim(flinchFor(angle, direction), 0);
}

// For a boss buffController must exist; both callers return early without one.
void showFury(Unit& unit) {
    if (unit.isBoss()) unit.look.ActiveFuriousEffect(unit.buffController->HasFuriousBuff());
}

}  // namespace

// Only a polymorphed unit without a main weapon is refused.
bool Unit::CheckAttackable(bool isShowMsg) const {
    constexpr uint32_t needsAWeapon = 19000458;
    if (MyUnitInfo->PolymorphTid == 0 || MyUnitInfo->MainEquipTid != 0) return true;
    if (isShowMsg) refuseWith(needsAWeapon);
    return false;
}

// The number also picks the buff in showReactionOfBuffs, where 0 finds no answer to a hit.
int32_t Unit::GetAttackDamageType() const {
    if (!isPlayer()) return monster ? monster->AttackType : 0;
    const auto weapon = LowDataMgr::GetEquipInfo(MyUnitInfo->MainEquipTid);
    switch (eWeaponType(weapon ? weapon->ItemType : 0)) {
        case eWeaponType::LongSword:
        case eWeaponType::GreatSword:
            return 1;
        case eWeaponType::Bow:
            return 2;
        case eWeaponType::Staff:
            return 3;
    }
    return 0;
}

// Health, alarms and death come first and need no attacker; all that follows does. With an ability
// the hit is shown only if its area effect spawned, otherwise only on players who were not missed.
void Unit::TakeDamage(const Ref<Unit>& Attacker, uint32_t _CurrentHp, uint32_t _Damage, bool isCri,
                      bool isMiss, uint32_t SkillInfoTid, uint32_t AbilityTid) {
    if (IsMain && Attacker && Attacker != this && Attacker->isPlayer()) {
        if (get(Setting::SavePowerModeAutoRelease) == 0) fire(SleepModeBattleActive);
        SettingPanelFunction::DamageAlarmNotice();
    }
    auto& points = MyUnitInfo->CurrentHpinfo;
    if (!points) points = makeRec<CurrentHpInfo>();
    // Health is kept signed, so larger values are capped before they are compared and stored.
    const int32_t left = int32_t(std::min<uint32_t>(_CurrentHp, INT32_MAX));
    // exchange returns the old health: going from 500 to 420 hurts, while a heal or an unchanged
    // value does not.
    const bool isHurt = left < std::exchange(points->CurrentHp, left);
    if (IsMain && isHurt) SettingPanelFunction::HPAlarmNotice();
    if (_CurrentHp == 0) ChangeState(UnitState::Dying);
    if (!Attacker || !Attacker->Usable()) return;

    targets.addAttacker(Attacker->Suid);
    showReactionOfBuffs(*this, *Attacker, isMiss);
    marks.showDamage(_Damage, isCri, isMiss);
    if (isMiss) TimelineMotionUtility::missWithAttack(Attacker, *this);
    // Monsters show ordinary hits when the attacker's motion strikes them.
    if (AbilityTid ? showAreaHit(*this, AbilityTid) : isPlayer() && !isMiss)
        ProcessDamage(Attacker, isCri, SkillInfoTid, 1);
}

void Unit::ProcessDamage(const Ref<Unit>& attacker, bool isCri, uint32_t skillTid, int32_t attackDirection) {
    if (isDead() || !look.IsVisible()) return;
    // The skill checked here is the one the attacker is using now; skillTid serves only the blood
    // effect. Hits of a skill that needs no target show nothing.
    const auto skill = attacker ? LowDataMgr::GetSkillInfoInfo(attacker->UseSkillTid) : nullptr;
    if (skill && skill->NeedTarget == 0) return;

    look.StartRimLight(isCri ? RimLight::Critical : RimLight::Hit);
    effects.DisplayBloodEffect(skillTid);
    if (attacker) UseAttackMagicBullet(*this, *attacker);
    flinch(*this, attacker, attackDirection);
    sounds.PlayDamageAudio();
    // Only the main unit's own hits reach the camera, and a setting of 0 is what lets it shake.
    if (attacker && attacker->IsMain && get(Setting::CameraShake) == 0)
        CameraManager::instance()->Shake({0, 1, 0}, isCri ? 1 : 0);
}

void Unit::SetEquipMagicBulletTid(uint32_t tid) {
    // Setting the same bullet again shows nothing, and taking it off with 0 is stored without an
    // effect.
    if (std::exchange(mEquipMagicBulletTid, tid) != tid && tid != 0) ReloadMagicBullet();
}

void Unit::UseDefenseMagicBullet() {
    if (!carries(*this, eMagicBulletType::DEFENSE)) return;
    const auto bullet = bulletOf(mEquipMagicBulletTid);
    if (!bullet)
        return Logger::ErrorFormat("[Unit::UseDefenseMagicBullet] MagicBullet table is not found({0})",
                                   mEquipMagicBulletTid);
    effects.DisplayMagicBulletEffect(bullet->CasterHitEffect, false);
    IsMagicBulletUsed = true;
    // The tid is read again after 0.4 seconds, so a bullet changed meanwhile shows its own effect.
    later(0.4f, [this] { ReloadMagicBullet(); });
}

void Unit::ReloadMagicBullet() {
    if (const auto bullet = bulletOf(mEquipMagicBulletTid))
        effects.DisplayMagicBulletEffect(bullet->UseEffect, true);
}

void Unit::SetBuff(const Rec<BuffInfo>& buff) {
    if (!buffController || !buff) return;
    // A buff without ActiveType has ended. It leaves the pending list, or ChangeBuffs would apply
    // it again later, and the controller is still told.
    if (!buff->ActiveType)
        std::erase_if(MyUnitInfo->listBuffInfo,
                      [&](const auto& known) { return known->BuffBuid == buff->BuffBuid; });
    buffController->SetBuff(buff);
    showFury(*this);
}

void Unit::ChangeBuffs() {
    if (!buffController) return;
    // The list is emptied as it is taken, so each buff is applied once. Without a controller the
    // return above leaves it intact for a later call.
    for (const auto& buff : std::exchange(MyUnitInfo->listBuffInfo, {})) buffController->SetBuff(buff);
    if (IsMain) fire(BuffUpdateEvent);
    showFury(*this);
}

// Null if there is no controller or no such buff.
Row<SkillLowData::BuffInfo> Unit::GetBuffWithBuffFunction(uint32_t function) const {
    const Buff* buff = buffController ? buffController->GetBuffByBuffFunction(function) : nullptr;
    return buff ? buff->m_BuffTableInfo : nullptr;
}

}  // namespace halvard
