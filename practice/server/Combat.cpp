/*
 * Decides who may be struck, how hard, and what follows. foeOf finds a permitted target, hunt
 * brings a unit into reach, and strike or hurt make the hit. Both end in land, which takes the
 * health, records the hit for the stage and deals with death: mourn for a player, reward and bury
 * for a monster. The units must be in a stage, and monsters must have a row in the table.
 */
#include "practice/server/Combat.h"

#include "client/data/StageLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/death.h"
#include "practice/server/Feature.h"
#include "practice/server/features/BonusHours.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/Party.h"

namespace halvard::practice {
namespace {

void reward(Character& killer, const Unit& monster) {
    constexpr uint32_t kGoldenHours = 19001;
    const auto row = MonsterLowData::MonsterInfoList.find(monster.tid);
    NotiMonsterDrop drop;
    drop.PlayerSuid = killer.suid;
    drop.MonsterSuid = monster.suid;
    drop.ullAddExp = drop.ullDefaultAddExp = row->Exp;
    // One, plus one for each such hour that is running: a roll of 10 becomes 20 with one of them
    // and 30 with two.
    const auto times = 1 + std::ranges::count(runningBonusHours(killer.server), kGoldenHours);
    if (const auto money = row->FlorinDropCount.ids(); !money.empty())
        drop.listItemInfo = {killer.gain(kMoney, killer.server.roll(money.front(), money.back()) * times)};
    // Hooks may change the drop before it is sent. gainExp takes the experience from the drop
    // afterwards, so such a change counts.
    Hooks::looting(killer, monster, drop);
    killer.send(drop);
    killer.tellWeight();
    killer.gainExp(drop.ullAddExp);
    Hooks::killed(killer, monster);
}

void bury(const Creature& monster) {
    constexpr double kLying = 4;  // seconds
    Stage& stage = *monster.stage;
    // Only the suid is kept, since the body may already be gone when the time is over; find then
    // gives none.
    stage.server.after(kLying, [&stage, suid = monster.suid] {
        if (Unit* body = stage.find(suid)) stage.remove(*body);
    });
    if (!monster.returns) return;
    // The timer holds a copy of the monster, because the body may be removed before it runs. The
    // new one appears at its home and not where it died.
    stage.server.after(MonsterLowData::MonsterInfoList.find(monster.tid)->RespawnTime,
                       [&stage, dead = monster] {
                           Creature& next = stage.spawn(dead.type, dead.tid, dead.home);
                           next.roaming = dead.roaming;
                           // Without this it would come back just once.
                           next.returns = true;
                       });
}

void mourn(Character& dead, const Unit& killer) {
    NotiDeathPenalty notice;
    notice.MainUserInfo = dead.saved.Userinfo;
    MeKillTargetInfo& kill = *(notice.MeKillTargetinfo = makeRec<MeKillTargetInfo>());
    kill.Suid = dead.suid;
    kill.Cuid = dead.cuid();
    kill.NickName = dead.name;
    kill.AttackerUnitType = uint32_t(killer.type);
    kill.AttackerTid = killer.tid;
    kill.AttackerSuid = killer.suid;
    kill.AttackerNickName = killer.name;
    Hooks::dying(dead, notice);
    dead.send(notice);
    dead.tellWeight();
}

bool neverDies(const Unit& unit) {
    return unit.type == eUnitType::Enemy && MonsterLowData::MonsterInfoList.find(unit.tid)->NotDeath;
}

// Relics are, from the guild that holds them, and after each change from everybody.
bool isSafeFrom(const Unit& attacker, const Unit& unit) {
    // Must come first: a player whose GuildGsn is 0 would otherwise match each unit without a
    // holder.
    if (unit.holder == 0) return false;
    const bool isOwn = attacker.type == eUnitType::Player &&
                       static_cast<const Character&>(attacker).user().GuildGsn == unit.holder;
    return isOwn || Server::date() < unit.invincibleUntil;
}

void land(Unit& attacker, Unit& victim, const Rec<TakeDamageInfo>& hit) {
    // Health stops at 0: a hit of 45 on 30 leaves 0, while the hit still reports 45.
    victim.hp = std::max(victim.hp - int32_t(hit->Damage), 0);
    // Runs before the health is read again below. If the hook gives health back, the unit goes on
    // living; if not, it dies like others.
    if (!victim.alive() && neverDies(victim)) Hooks::overcome(attacker, victim);
    hit->CasterSuid = attacker.suid;
    hit->TargetSuid = victim.suid;
    hit->TargetCurrentHp = victim.hp;
    Stage& stage = *victim.stage;
    stage.happenings.listTakeDamageInfo.push_back(hit);
    if (attacker.type == eUnitType::Player && victim.type == eUnitType::Player && !isSafe(stage))
        Hooks::struckByPlayer(static_cast<Character&>(victim), static_cast<Character&>(attacker),
                              int32_t(hit->Damage));
    // The first to hit becomes the target, and later attackers do not draw it away.
    if (victim.type == eUnitType::Enemy && !victim.target) victim.target = attacker.suid;
    if (!victim.alive()) victim.state = UnitState_Dying, victim.target = 0;

    // The hit itself tells of health and death.
    const SyncEntries entries = victim.entries();
    // Noted as already shown, so that the next synchronisation need not repeat what the hit has
    // told.
    victim.shown[eUnitSyncFlagType_CurrentHp] = entries.at(eUnitSyncFlagType_CurrentHp);
    if (victim.alive()) return;
    victim.shown[eUnitSyncFlagType_CurrentState] = entries.at(eUnitSyncFlagType_CurrentState);
    stage.synchronise();  // before what follows from it

    if (victim.type == eUnitType::Player) return mourn(static_cast<Character&>(victim), attacker);
    // Without a player as the attacker there is no reward, but the body is still removed and the
    // return arranged.
    if (attacker.type == eUnitType::Player) reward(static_cast<Character&>(attacker), victim);
    bury(static_cast<Creature&>(victim));
}

}  // namespace

bool isSafe(const Stage& stage) {
    constexpr uint8_t open = 0;
    const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(stage.tid);
    // A stage without an area row counts as safe.
    return !area || area->AreaType != open;
}

static bool areMates(const Unit& attacker, Unit& other) {
    if (attacker.type != eUnitType::Player || other.type != eUnitType::Player) return false;
    const auto isIn = [&](const std::vector<Character*>& group) {
        return std::ranges::any_of(group, [&](const Character* one) { return one == &attacker; });
    };
    auto& victim = static_cast<Character&>(other);
    return isIn(partyOf(victim)) || isIn(raidersWith(victim, false));
}

Unit* foeOf(const Unit& attacker, uint32_t suid) {
    Unit* other = attacker.stage ? attacker.stage->find(suid) : nullptr;
    if (!other || !other->alive() || other == &attacker || isSafeFrom(attacker, *other) ||
        areMates(attacker, *other))
        return nullptr;
    // Players may strike enemies, and each other outside safe stages; all others may strike
    // players only. Two enemies are no foes.
    const bool isFoe = attacker.type != other->type
                           ? attacker.type == eUnitType::Player ? other->type == eUnitType::Enemy
                                                                : other->type == eUnitType::Player
                           : other->type == eUnitType::Player && !isSafe(*attacker.stage);
    return isFoe ? other : nullptr;
}

void hunt(Unit& hunter, const Unit& prey, float seconds) {
    // With a reach of 2.2 an attack begins within 1.98 and goes on up to 2.86. The gap keeps a
    // hunter at the edge from switching between moving and attacking in each step.
    const float closeEnough = hunter.reach * (hunter.state == UnitState_Attack ? 1.3f : 0.9f);
    hunter.target = prey.suid;
    hunter.state = hunter.reaches(prey, closeEnough) ? UnitState_Attack : UnitState_Move;
    if (hunter.state == UnitState_Move) hunter.stepTowards(prey.position, hunter.moveSpeed, seconds);
}

void strike(Unit& attacker, Unit& victim, float strength, uint32_t skill, uint32_t ability) {
    constexpr int32_t kMisses = 5, kCritical = 10;  // in a hundred
    Server& server = victim.stage->server;
    // A single roll decides both: 1 to 5 misses, unless a skill is used, and 91 to 100 is
    // critical, so a hit cannot be both. An attack of 100 gives a force from 80 to 100.
    const int32_t luck = server.roll(1, 100), force = server.roll(attacker.attack * 4 / 5, attacker.attack);
    const auto hit = makeRec<TakeDamageInfo>();
    hit->IsMiss = !skill && luck <= kMisses;
    hit->IsCri = luck > 100 - kCritical;
    // Force 90 at strength 1.5 is 135, doubled to 270 if critical; a defence of 20 is taken off
    // after the doubling and leaves 250. At least 1 remains. A miss goes through land as well, so
    // a monster turns on whoever missed it.
    if (!hit->IsMiss)
        hit->Damage = std::max(int32_t(float(force) * strength) * (hit->IsCri ? 2 : 1) - victim.defence, 1);
    hit->SkillInfoTid = skill ? skill : attacker.weaponSkill;
    hit->AbilityTid = ability;
    land(attacker, victim, hit);
}

// The damage is taken as given, without luck or defence, but has the same consequences as a
// strike, death included.
void hurt(Unit& attacker, Unit& victim, int32_t damage) {
    const auto hit = makeRec<TakeDamageInfo>();
    hit->Damage = damage;
    land(attacker, victim, hit);
}

}  // namespace halvard::practice
