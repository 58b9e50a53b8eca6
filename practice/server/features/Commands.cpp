// What testers ask for: health and death, and a broken connection.

#include "client/net/protocol/commands.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

static Unit& nearestMonster(Character& me) {
    Unit* nearest = &me;
    float distance = INFINITY;
    for (Unit* unit : me.stage->units())
        if (unit->type == eUnitType::Enemy && unit->alive() &&
            glm::distance(unit->position, me.position) < distance)
            distance = glm::distance((nearest = unit)->position, me.position);
    return *nearest;
}

// Without health the character falls to the nearest monster.
ON_STAGE_REQUEST(ReqTest_SetHpMp) {
    me.hp = std::clamp<int32_t>(int32_t(request.SetHp), 1, me.maxHp);
    me.mp = std::clamp<int32_t>(int32_t(request.SetMp), 0, me.maxMp);
    if (request.SetHp == 0u) hurt(nearestMonster(me), me, me.hp);
    me.send(ResTest_SetHpMp{.CurrentHp = uint32_t(me.hp), .CurrentMp = uint32_t(me.mp)});
}

ON_REQUEST(ReqTestProtocol) {
    me.client->close();
}

}  // namespace halvard::practice
