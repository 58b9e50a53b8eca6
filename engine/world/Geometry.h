#pragma once

// Rays, boxes and view frustums, and how they meet.

#include <array>
#include <optional>

#include "engine/core/Math.h"

namespace halvard {

class Ray {
public:
    Ray(Vec3 origin, Vec3 towards);  // a direction of any length

    Vec3 origin() const { return origin_; }
    Vec3 direction() const { return direction_; }  // of length 1
    Vec3 at(float distance) const { return origin_ + direction_ * distance; }

private:
    friend struct Box;
    Vec3 origin_, direction_, inverse_;  // 1 / direction
};

// With sides along the axes.
struct Box {
    Vec3 min{0}, max{0};
    FIELDS(Box, min, max)

    static Box around(Vec3 center, Vec3 size) { return {center - size * 0.5f, center + size * 0.5f}; }
    Vec3 center() const { return (min + max) * 0.5f; }
    Vec3 size() const { return max - min; }

    void include(Vec3 point);
    void include(const Box& other);
    bool contains(Vec3 point) const { return closest(point) == point; }
    bool contains(const Box& other) const { return contains(other.min) && contains(other.max); }
    bool overlaps(const Box& other) const;
    Vec3 closest(Vec3 point) const;
    Box transformed(const Mat4& matrix) const;  // the box around this one after a turn

    // Where the ray enters; 0 if it starts inside.
    std::optional<float> hitBy(const Ray& ray) const;
};

struct Plane {
    Vec3 normal{0, 1, 0};
    float offset = 0;
    float distance(Vec3 point) const;  // negative behind it
};

// What a camera sees: the space before all of these.
struct Frustum {
    std::array<Plane, 6> planes;  // left, right, bottom, top, near, far

    explicit Frustum(const Mat4& viewAndProjection);
    bool sees(const Box& box) const;  // also a box that only reaches before all planes without being in view
    bool sees(Vec3 center, float radius) const;
};

}  // namespace halvard
