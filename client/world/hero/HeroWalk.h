#pragma once

// What the main character adds to its movement: it tells the server where it is, follows whom it attacks, and
// ends its walks itself.

#include <optional>

#include "engine/core/Math.h"

namespace halvard {

class Unit;

class HeroWalk {
public:
    explicit HeroWalk(Unit& hero) : hero_(hero) {}

    Vec3 JoystickLook{0};
    Vec3 CurrentPos{0};  // where it was at most half a second ago

    void SetJoystickMove(bool Active);
    void CallMainPlayerMoveUpdate();  // fires MainPlayerMoveUpdate when it is in another cell of the grid
    bool CalculatePathToTarget();     // the attack target

    void update();  // in each frame in which it is usable

private:
    void MainPlayerAttackCheckUpdate();
    bool followAttackTarget();
    void stand();
    void report();
    bool CheckServerPos() const;

    Unit& hero_;
    std::optional<float> NextMoveTerm;  // seconds until the next report
    double nextWallCheck_ = 0, nextSample_ = 0;
    Vec3 AttackTargetUnitPrevPos{0};
    Vec2 cell_{0};  // of the grid
};

}  // namespace halvard
