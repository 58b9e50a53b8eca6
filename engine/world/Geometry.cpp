/*
 * Builds rays, boxes and frustums and tests them against each other. A Ray stores its direction at
 * length 1 together with the inverse, which Box::hitBy() multiplies by to get distances. A Frustum
 * keeps six planes that face inward, and sees() rejects what lies wholly behind one of them.
 */
#include "engine/world/Geometry.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <limits>

namespace halvard {

// A zero direction is kept, since normalizing it would give NaN.
Ray::Ray(Vec3 origin, Vec3 towards)
    : origin_(origin),
      direction_(towards == Vec3(0) ? towards : glm::normalize(towards)),
      inverse_(1.f / direction_) {}

void Box::include(Vec3 point) {
    min = glm::min(min, point);
    max = glm::max(max, point);
}

void Box::include(const Box& other) {
    include(other.min);
    include(other.max);
}

bool Box::overlaps(const Box& other) const {
    return glm::all(glm::lessThanEqual(min, other.max)) && glm::all(glm::lessThanEqual(other.min, max));
}

Vec3 Box::closest(Vec3 point) const {
    return glm::clamp(point, min, max);
}

Box Box::transformed(const Mat4& matrix) const {
    // Half sizes (2, 1, 1) reach (1, 2, 1) after a quarter turn about z.
    Vec3 middle = matrix * Vec4(center(), 1), half = size() * 0.5f, reach(0);
    for (int i = 0; i < 3; ++i) reach += glm::abs(Vec3(matrix[i])) * half[i];
    return {middle - reach, middle + reach};
}

// Keeps the stretch of the ray that lies between both planes of each axis. Starting at x = -3
// along x, a box from -1 to 1 gives 2 to 4, so the result is 2. For a box behind the start leave
// is negative, below enter.
std::optional<float> Box::hitBy(const Ray& ray) const {
    float enter = 0, leave = std::numeric_limits<float>::infinity();
    for (int i = 0; i < 3; ++i) {
        if (ray.direction_[i] == 0) {
            if (ray.origin_[i] < min[i] || ray.origin_[i] > max[i]) return std::nullopt;
            continue;
        }
        float a = (min[i] - ray.origin_[i]) * ray.inverse_[i];
        float b = (max[i] - ray.origin_[i]) * ray.inverse_[i];
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
    }
    if (enter > leave) return std::nullopt;
    return enter;
}

float Plane::distance(Vec3 point) const {
    return glm::dot(normal, point) + offset;
}

Frustum::Frustum(const Mat4& viewAndProjection) {
    const Vec4 depth = glm::row(viewAndProjection, 3);
    for (int i = 0; i < 6; ++i) {
        Vec4 side = glm::row(viewAndProjection, i / 2);
        Vec4 plane = i % 2 ? depth - side : depth + side;
        // Normals of length 1 make distance() a true length, which the radius test needs.
        plane /= glm::length(Vec3(plane));
        planes[size_t(i)] = {Vec3(plane), plane.w};
    }
}

bool Frustum::sees(const Box& box) const {
    for (const Plane& plane : planes) {
        // This is the corner farthest along the normal; if it lies behind the plane, so does the
        // whole box.
        Vec3 foremost = glm::mix(box.min, box.max, glm::greaterThan(plane.normal, Vec3(0)));
        if (plane.distance(foremost) < 0) return false;
    }
    return true;
}

bool Frustum::sees(Vec3 center, float radius) const {
    for (const Plane& plane : planes)
        if (plane.distance(center) < -radius) return false;
    return true;
}

}  // namespace halvard
