#include "practice/server/features/Steering.h"

#include <glm/geometric.hpp>

#include "client/net/protocol/movement.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Operator.h"

namespace halvard::practice {

// Those whose keys are held, and the way that they are sent.
struct Steered {
    std::map<Character*, Vec3> ways;
};

bool isLedPast(Character& me, Vec3 reported) {
    constexpr float kLag = 1;
    return me.server.extra<Steered>().ways.contains(&me) && glm::distance(me.position, reported) < kLag;
}

ON_STAGE_REQUEST(ReqjoystickMove) {
    if (!isOperator(me.account)) return me.refuse();
    auto& ways = me.server.extra<Steered>().ways;
    const Vec3 look(*request.Look_X, 0, *request.Look_Z);
    const float length = glm::length(look);
    if (request.MoveActive && length > 0 && std::isfinite(length))
        ways[&me] = look / length;
    else if (ways.erase(&me) && me.state == UnitState_Move)
        me.state = UnitState_Idle;
    me.send(ResjoystickMove());
}

ON(loggedOut, letGoOfKeys, Character& me) {
    me.server.extra<Steered>().ways.erase(&me);
}

ON(ticked, leadSteered, Server& server, float seconds) {
    for (const auto& [me, way] : server.extra<Steered>().ways) {
        if (!me->stage || !me->alive() || me->state == UnitState_Skill) continue;
        me->state = UnitState_Move;
        me->stepTowards(me->position + way * 100.f, me->moveSpeed, seconds);
        me->send(NotiGetMyServerPos{
            .Suid = me->suid, .X = me->position.x, .Y = me->position.y, .Z = me->position.z});
    }
}

}  // namespace halvard::practice
