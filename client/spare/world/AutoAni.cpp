/*
 * Sends a model on short walks in an endless loop. In each round MoveUpdate picks a heading,
 * CalculatePath fills movePath and resets movePathIndex, and MoveToPath runs once a frame until
 * that index is past the last corner. MoveToPath sets the agent's velocity and the model's
 * rotation, but leaves the position to the agent.
 */
#include "client/spare/world/AutoAni.h"

#include <glm/geometric.hpp>

#include "client/world/MathHelper.h"
#include "client/world/units/UnitMovement.h"
#include "engine/objects/Time.h"
#include "engine/services/Random.h"
#include "engine/world/Animator.h"
#include "engine/world/Navigation.h"

namespace halvard {

COMPONENT(AutoAni)

void AutoAni::onWake() {
    navAgent = object()->add<NavAgent>();
    navAgent->speed = 1;
    navAgent->acceleration = 100;
    navAgent->radius = 0.1f;
    start(MoveUpdate());
}

Routine AutoAni::MoveUpdate() {
    constexpr float farthestGround = 100, leg = 10;
    for (;;) {
        if (const auto ground =
                nearestGround(object()->position(), farthestGround, UnitMovement::walkableAreas))
            object()->setPosition(*ground);
        co_await seconds(float(randomInt(0, 3)));

        // The turn must come first, since the target lies straight ahead of the new heading.
        object()->setLocalRotation(fromEuler({0, float(randomInt(0, 180)), 0}));
        CalculatePath(object()->position() + object()->rotation() * Vec3(0, 0, leg));
        play("Walk");
        while (MoveToPath()) co_await nextFrame();
        // MoveToPath leaves its last velocity behind when the path ends, so it is cleared before
        // the model idles.
        navAgent->velocity = Vec3(0);
        play("Idle_01");
        co_await seconds(2);
    }
}

void AutoAni::play(std::string_view state) {
    if (const auto animator = object()->get<Animator>()) animator->crossFade(state, 0.1f);
}

// Its corners keep away from walls and from each other.
void AutoAni::CalculatePath(Vec3 target) {
    constexpr int plainGround = 1;
    const float distance = glm::distance(object()->position(), target);
    navAgent->path(nearestGround(target, distance, UnitMovement::walkableAreas).value_or(target), movePath);
    // Point 0 is the start. A path of fewer than two points makes MoveToPath return false at once.
    movePathIndex = 1;
    for (size_t i = 1; i + 1 < movePath.size(); ++i)
        if (const auto edge = nearestGroundEdge(movePath[i], plainGround); edge && edge->distance < 1)
            movePath[i] += edge->normal;
    // A corner less than about 1.41 from the one before is laid upon it, and MoveToPath then
    // passes both together. This can shift the last point too.
    for (size_t i = 1; i + 1 < movePath.size(); ++i)
        if (glm::distance(movePath[i], movePath[i + 1]) < std::sqrt(2.f)) movePath[i + 1] = movePath[i];
}

bool AutoAni::MoveToPath() {
    if (movePathIndex >= movePath.size()) return false;
    const Vec3 place = object()->position(), corner = movePath[movePathIndex];
    // Normalizing a zero vector would give no valid direction.
    navAgent->velocity = nearlyEqual(place, corner) ? Vec3(0) : glm::normalize(corner - place) * MoveSpeed;
    object()->setRotation(MathHelper::GetYRotation(corner, *object(), Time::frame() * 10));
    const float step = MoveSpeed * Time::frame();
    // One step can pass several corners. At speed 3 and a frame of 0.02 seconds, those within 0.06
    // count as reached.
    while (movePathIndex < movePath.size() && glm::distance(place, movePath[movePathIndex]) <= step)
        ++movePathIndex;
    return true;
}

}  // namespace halvard
