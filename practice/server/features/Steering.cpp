#include "practice/server/features/Steering.h"

#include <glm/geometric.hpp>

#include "client/net/protocol/movement.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Operator.h"

namespace halvard::practice {

// One whose keys are held.
struct Steered {
    Vec3 way{0};
    Vec3 seen{0};  // where its client has last reported it
    Vec3 led{0};   // where it was walked to

    // A teleport is nothing that its client has yet to catch up with.
    void noticeTeleport(const Character& me) {
        if (me.position != led) seen = me.position;
    }
};

struct AllSteered {
    std::map<Character*, Steered> characters;
    double nextNews = 0;
};

bool seeSteered(Character& me, Vec3 reported) {
    auto& steered = me.server.extra<AllSteered>().characters;
    const auto found = steered.find(&me);
    if (found != steered.end()) found->second.seen = reported;
    return found != steered.end();
}

ON_STAGE_REQUEST(ReqjoystickMove) {
    if (!isOperator(me.account)) return me.refuse();
    auto& steered = me.server.extra<AllSteered>().characters;
    const Vec3 look(*request.Look_X, 0, *request.Look_Z);
    const float length = glm::length(look);
    if (request.MoveActive && length > 0 && std::isfinite(length)) {
        steered.try_emplace(&me, Steered{.seen = me.position, .led = me.position}).first->second.way =
            look / length;
    } else if (auto last = steered.extract(&me)) {
        last.mapped().noticeTeleport(me);
        me.position = last.mapped().seen;
        if (me.state == UnitState_Move) me.state = UnitState_Idle;
    }
    me.send(ResjoystickMove());
}

ON(loggedOut, letGoOfKeys, Character& me) {
    me.server.extra<AllSteered>().characters.erase(&me);
}

// Its client knows where no way leads on: there it waits for the character to turn.
ON(ticked, leadSteered, Server& server, float seconds) {
    constexpr double kPause = 0.015;   // about a frame
    constexpr float kPatience = 0.6f;  // seconds of walking
    auto& all = server.extra<AllSteered>();
    const bool isTime = server.time() >= all.nextNews;
    if (isTime) all.nextNews = server.time() + kPause;
    for (auto& [me, steered] : all.characters) {
        if (!me->stage || !me->alive() || me->state == UnitState_Skill) continue;
        me->state = UnitState_Move;
        steered.noticeTeleport(*me);
        if (glm::distance(me->position, steered.seen) > me->moveSpeed / 100 * kPatience)
            me->position = steered.seen;
        me->stepTowards(me->position + steered.way * 100.f, me->moveSpeed, seconds);
        const Vec3 place = steered.led = me->position;
        if (isTime) me->send(NotiGetMyServerPos{.Suid = me->suid, .X = place.x, .Y = place.y, .Z = place.z});
    }
}

}  // namespace halvard::practice
