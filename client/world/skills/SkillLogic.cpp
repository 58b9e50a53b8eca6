/*
 * Decides whether the main character may use a skill and sends the request. IsUseSkill first runs
 * the checks that presses and automatic play share, then adds those for automatic play according
 * to the skill's ActiveSkillSlotAutoUse. ServerUseSkill can run it before sending, fills the
 * request from GetSearchSkillTarget and notes the use in PlayerController's skillUses. A press
 * leaves a pause there, which isHeldBack reads so that automatic play keeps off the same skill for
 * a moment.
 */
#include "client/world/skills/SkillLogic.h"

#include "client/data/ConfigLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/skills.h"
#include "client/services/Toasts.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/Hindrances.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/skills/BuffController.h"
#include "client/world/skills/SearchSkillTargetlLogic.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard::SkillLogic {
namespace {

using Skill = SkillLowData::SkillInfoInfo;

enum class AutoUse { Never, Always, WhileBuffIsMissing };

bool canAffordAndReach(Unit& hero, const Skill& skill, bool isAutoUse) {
    constexpr uint32_t lacksItemText = 19000459, lacksMpText = 19000487, tooFarText = 19000483;
    // Always gives false, so a check can return it directly; the toast is kept for presses.
    const auto refuse = [&](uint32_t text) {
        if (!isAutoUse) refuseWith(text);
        return false;
    };
    const auto& points = hero.MyUnitInfo->CurrentHpinfo;
    if (skill.NeedItem && InventoryStore::instance()->GetItemCount(skill.NeedItem) < skill.NeedItemCount)
        return refuse(lacksItemText);
    // Unknown points count as too little MP, but a skill with a NeedMp of 0 passes without them.
    if (skill.NeedMp && (!points || *points->CurrentMp < int64_t(skill.NeedMp))) return refuse(lacksMpText);
    if (skill.NeedTarget != 1) return true;
    // Automatic play needs a target to attack, while a press is content with any selected unit.
    // Lacking one is refused here without a toast.
    if (!(isAutoUse ? hero.targets.IsAttackTargetUnit() : hero.targets.IsTargetUnit())) return false;
    // A TargetRange of 800 is a reach of 8.
    return hero.targets.CheckSkillRange(float(skill.TargetRange) * 0.01f) || refuse(tooFarText);
}

// Whoever a wall hides is left out of the request.
bool canBeHealed(uint32_t suid) {
    const auto unit = CharacterMgr::instance()->GetUnit(suid);
    const auto points = unit ? unit->MyUnitInfo->CurrentHpinfo : nullptr;
    // Somebody at full health does not count, or automatic play would spend healing on nobody in
    // need.
    return points && points->CurrentHp < points->CurrentMaxHp && !PlayerController::CheckWall(unit);
}

// A skill without a target waits for a foe in reach or, unless it is aimed at foes, for somebody to heal.
// What strikes around the hero reaches no further than its own radius.
bool isOfUse(const Unit& hero, const Skill& skill) {
    using enum eSkillAbilityApplyTargetType;
    // Starts from the hero's attack range and grows to the largest radius among the abilities.
    float reach = hero.AttackTargetRange, aroundHero = 0;
    bool isForFriends = true, isAimed = false;
    for (uint32_t id : skill.SkillAbilityID.ids())
        if (const auto ability = LowDataMgr::GetSkillAbilityInfo(id)) {
            const auto aim = eSkillAbilityApplyTargetType(ability->ApplyTarget);
            const float radius = float(ability->Radius) * 0.01f;
            reach = std::max(reach, radius);
            if (aim == eEnemy_Range) aroundHero = std::max(aroundHero, radius);
            isAimed |= aim == eEnemy || ability->TargetSearchPoint == 1;
            // One ability aimed at foes is enough to rule out the search for somebody to heal.
            isForFriends &= aim != eEnemy && aim != eEnemy_Range && aim != eEnemy_Attacker;
        }
    // With an attack range of 10 and a single eEnemy_Range ability of radius 400, the reach drops
    // to 4, so the skill is not wasted on a foe 9 away. Had any ability been aimed at a target, it
    // would stay 10.
    if (aroundHero > 0 && !isAimed) reach = aroundHero;
    const auto isNear = [&](const Ref<Unit>& unit) {
        // Both sides are squared, which saves a root for each unit.
        return unit && unit->Usable() && hero.GetSqrDistanceBetweenUnit(*unit) <= reach * reach;
    };
    // The attack target counts whatever it is, while among the other enemies those that are
    // isHolything are left out. The search for friends runs last, only if no foe is near.
    return isNear(hero.targets.AttackTargetUnit()) ||
           std::ranges::any_of(CharacterMgr::instance()->InstantiatedEnemies(),
                               [&](const auto& unit) { return isNear(unit) && !unit->isHolything(); }) ||
           (isForFriends &&
            std::ranges::any_of(SearchSkillTargetlLogic::GetSearchSkillTarget(skill.TID), canBeHealed));
}

// Whether automatic play may spend MP now.
bool hasMpToSpare(const Unit& hero) {
    const auto foe = hero.targets.AttackTargetUnit();
    if (get(Setting::MPPotionAutoUseOnOff) ||
        (get(Setting::MPPotionPvpSkillUse) == 1 && foe && foe->isPlayer()))
        return true;
    const auto& points = hero.MyUnitInfo->CurrentHpinfo;
    if (!points) return false;
    const int64_t most = *points->CurrentMaxMp, left = std::min<int64_t>(*points->CurrentMp, most);
    // The share left must be above the setting: of 1000 MP at a setting of 30, 301 passes and 300
    // does not. Cutting the current MP to its maximum keeps a surplus from passing at a setting of
    // 100.
    return left * 100 > most * get(Setting::MPPotionAutoUseValue);
}

// True during the pause that ServerUseSkill notes after a press; a skill without an entry is free.
bool isHeldBack(uint32_t skill) {
    const auto& uses = PlayerController::instance()->skillUses;
    const auto last = uses.find(skill);
    return last != uses.end() && last->second.pauseEnd > Time::now();
}

// The buff must be missing, MP must be to spare unless MPPotionBuffSkillUse waives that, and a
// hero long idle is buffed only if QuickSlotAutoBuff is on.
bool wantsBuff(const Unit& hero, const Skill& skill) {
    return IsBuffCheck(skill.SkillAbilityID) &&
           (hasMpToSpare(hero) || get(Setting::MPPotionBuffSkillUse) == 1) &&
           (get(Setting::QuickSlotAutoBuff) || !CharacterMgr::instance()->isLongTimeMainPlyerIDLE());
}

}  // namespace

bool IsUseSkill(uint32_t inSkillId, bool isAutoUse, bool& inIsBuff) {
    // Set first, so that each early return leaves it false. Once the shared checks pass it can be
    // true even if the answer is false, as when the buff is still running.
    inIsBuff = false;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const auto skill = LowDataMgr::GetSkillInfoInfo(inSkillId);
    if (!hero || !skill || !UILogic::isActionPossibleCheck_SkillUse(!isAutoUse, inSkillId) ||
        !UILogic::isSkillUsePossible(inSkillId, !isAutoUse) || (isAutoUse && isHeldBack(inSkillId)))
        return false;
    // No entry means no cool time to wait for.
    const auto* used = GlobalData::instance().CoolTimeData.GetSkillCooltimeData(inSkillId);
    if ((used && used->CoolTimeActive()) || !canAffordAndReach(*hero, *skill, isAutoUse)) return false;

    switch (AutoUse(skill->ActiveSkillSlotAutoUse)) {
        case AutoUse::Never:
            return !isAutoUse;
        case AutoUse::Always:
            // With a NeedTarget of 1, canAffordAndReach has already checked target and range, so
            // isOfUse is left to the other skills.
            return !isAutoUse || (hasMpToSpare(*hero) && (skill->NeedTarget == 1 || isOfUse(*hero, *skill)));
        case AutoUse::WhileBuffIsMissing:
            inIsBuff = true;
            return !isAutoUse || wantsBuff(*hero, *skill);
    }
    // Reached by a slot value outside the three cases, which refuses presses too.
    return false;
}

bool IsUseSkill(uint32_t inSkillId, bool isAutoUse) {
    bool isBuff;
    return IsUseSkill(inSkillId, isAutoUse, isBuff);
}

bool ServerUseSkill(uint32_t inSkilId, uint32_t inTargetSuid, bool inIsAuto, uint32_t inSlotId,
                    bool inIsUseCheck, Action<> inAction) {
    // The wall is checked even if the caller skips the other checks.
    if ((inIsUseCheck && !IsUseSkill(inSkilId, inIsAuto)) || !IsCheckWall(inSkilId, inTargetSuid))
        return false;
    constexpr double untilAnswered = 1;  // or automatic play would take the answer for its own
    const auto controller = PlayerController::instance();
    auto& use = controller->skillUses[inSkilId];
    if (inIsAuto) {
        controller->keepWalk();
        use.automaticSlot = inSlotId;
    } else {
        // Replaces the whole entry, so nothing of an earlier automatic use stays with a press.
        use = {{}, Time::now() + untilAnswered};
    }
    const auto goal = [] {
        const auto& hero = CharacterMgr::instance()->MainPlayer;
        return hero ? hero->movement.TargetPos : Vec3(0);
    };
    // The destination is noted when the request goes out. If it differs once the server accepts,
    // the hero was sent elsewhere in between and that walk is kept; a refusal neither touches the
    // walk nor calls inAction.
    const auto answered = [inAction, goal, before = goal()](const Outcome<ResUseSkill>& use) {
        if (!use || use->SkillErrorCode != 0u) return;
        if (goal() != before) PlayerController::instance()->keepWalk();  // ordered after the skill
        inAction();
    };
    MClient::UseSkill(inSkilId, SearchSkillTargetlLogic::GetSearchSkillTarget(inSkilId), inIsAuto, inSlotId,
                      answered);
    return true;
}

// A Suid of 0 means no target and passes. With a target the skill must be known, and walls matter
// only if it needs one.
bool IsCheckWall(uint32_t inSkillId, uint32_t inTargetSuid) {
    if (!inTargetSuid) return true;
    const auto skill = LowDataMgr::GetSkillInfoInfo(inSkillId);
    return skill && (!skill->NeedTarget ||
                     !PlayerController::CheckWall(CharacterMgr::instance()->GetUnit(inTargetSuid)));
}

bool IsBuffCheck(const JsonCustomData& abilities) {
    constexpr uint32_t grantsBuffs = 10002;
    const auto ids = abilities.ids();
    if (ids.empty()) return false;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // With no buffs to compare against, the answer is yes before the rows of the abilities are
    // read.
    if (!hero || !hero->buffController || hero->buffController->Buffs.empty()) return true;
    std::vector<uint32_t> buffs;
    for (uint32_t id : ids)
        if (const auto ability = LowDataMgr::GetSkillAbilityInfo(id);
            ability && ability->AbilityType == grantsBuffs)
            std::ranges::copy(ability->AbilityValue.ids(), std::back_inserter(buffs));
    // GetIsBuffGroupActive also counts higher levels, so a stronger buff of the same group holds
    // the skill back, and one active group out of several is enough.
    return !buffs.empty() && !hero->buffController->GetIsBuffGroupActive(buffs);
}

int32_t GetBehaviorStopStateTransitionTime() {
    return int32_t(LowDataMgr::GetConfigValue("BehaviorStopStateTransitionTime"));
}

}  // namespace halvard::SkillLogic
