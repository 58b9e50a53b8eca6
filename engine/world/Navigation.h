#pragma once

// The ground that units may walk on. A scene brings it as the asset of a NavSurface; it never changes.
// Each piece of ground has an area number from 0 to 15; a mask of areas has bit n for area n.

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/objects/Listed.h"

namespace halvard {

inline constexpr int allAreas = -1;

// The nearest point of the ground, at most this far away in a straight line.
std::optional<Vec3> nearestGround(Vec3 point, float maxDistance, int areas = allAreas);

struct GroundEdge {
    Vec3 point, normal;  // from there to the place that was asked for; zero if they are the same
    float distance;
};
std::optional<GroundEdge> nearestGroundEdge(Vec3 point, int areas = allAreas);

class NavMesh : public Asset {
public:
    // Bytes as bakeNavMesh() gives them; without any there is no ground.
    NavMesh(std::string name, std::string_view bytes);
    ~NavMesh() override;

    struct Ground;
    Ground* ground() const { return ground_.get(); }

private:
    std::unique_ptr<Ground> ground_;
};

class NavSurface : public Listed<NavSurface> {
public:
    Ref<NavMesh> mesh;

    FIELDS(NavSurface, mesh)
};

// Finds ways for its object, which it moves only when told to.
class NavAgent : public Component {
public:
    int areas = allAreas;
    float speed = 3.5f, acceleration = 8, radius = 0.5f;
    bool avoidance = true, braking = true, findsNewPaths = true;

    // The corners of the way: the start on the ground, the turning points, the end. To a target on the ground
    // that cannot be reached it leads as near as possible. False, without corners, if there is no ground
    // within 3 units of the object or of the target, or while the agent is switched off.
    bool path(Vec3 target, std::vector<Vec3>& corners) const;

    void move(Vec3 offset);  // along the ground, not beyond its edges
    Vec3 velocity{0};        // moves it by itself

    void onFrame() override;
    FIELDS(NavAgent, areas, speed, acceleration, radius, avoidance, braking, findsNewPaths)
};

}  // namespace halvard
