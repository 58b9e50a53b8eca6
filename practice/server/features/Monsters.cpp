// Monsters wander about their home, chase who strikes or nears them, and give up when led too far.

#include "client/data/Codes.h"
#include "client/data/tables/MonsterLowData.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

// Decides on each tick of a stage what its living enemies do. preyOf picks whom a monster goes
// for; with prey it hunts, without it roam leads it home or lets it stroll. The target,
// destination and state kept on the monster carry this from tick to tick.
Unit* preyOf(const Creature& monster, const MonsterLowData::MonsterInfo& row) {
    constexpr uint32_t kAttacksOnSight = 2;
    Unit* prey = foeOf(monster, monster.target);
    if (!prey && row.CognitionType == kAttacksOnSight)
        for (Character* character : monster.stage->characters())
            if (character->alive() && monster.reaches(*character, float(row.SightRange) / 100))
                prey = character;
    // Measured from the monster's home to the prey, not to the monster.
    return prey && glm::distance(prey->position, monster.home) <= float(row.ChaseRange) / 100 ? prey
                                                                                              : nullptr;
}

void roam(Creature& monster, float seconds) {
    Server& server = monster.stage->server;
    // A target still set here has just been given up. Clearing it makes the healing happen once.
    if (monster.target) {
        monster.target = 0;
        monster.hp = monster.maxHp;
        monster.destination = monster.home;
        monster.state = UnitState_Move;
    } else if (monster.state == UnitState_Idle) {
        // A monster without a roaming radius stays put.
        if (monster.roaming == 0 || server.time() < monster.nextStroll) return;
        monster.destination = server.placeNear(monster.home, monster.roaming);
        monster.state = UnitState_Wander;
    }
    const float speed = monster.state == UnitState_Wander ? monster.walkSpeed : monster.moveSpeed;
    // Keeps its state and destination until it arrives.
    if (!monster.stepTowards(monster.destination, speed, seconds)) return;
    monster.state = UnitState_Idle;
    monster.nextStroll = server.time() + server.roll(3, 9);
}

}  // namespace

ON(stageTicked, moveMonsters, Stage& stage, float seconds) {
    for (Unit* unit : stage.units()) {
        if (unit->type != eUnitType::Enemy || !unit->alive()) continue;
        auto& monster = static_cast<Creature&>(*unit);
        const auto row = MonsterLowData::MonsterInfoList.find(monster.tid);
        if (row->NotDeath) continue;  // a relic
        const bool isFurious =
            eMonsterGrade(row->MonsterGrade) >= eMonsterGrade::FieldBoss && monster.hp < monster.maxHp / 2;
        // Set afresh from the row, so the bonus never adds up and ends with healing.
        monster.attackSpeed = float(row->AttackSpeed) * (isFurious ? 1.5f : 1);
        if (const Unit* prey = preyOf(monster, *row))
            hunt(monster, *prey, seconds);
        else
            roam(monster, seconds);
    }
}

}  // namespace halvard::practice
