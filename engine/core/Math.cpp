/*
 * Converts between angles and rotations and supplies tolerant comparison, rounding and stepping,
 * with the edge cases handled here instead of by callers.
 */
#include "engine/core/Math.h"

#include <climits>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtx/euler_angles.hpp>

namespace halvard {

Quat fromEuler(Vec3 degrees) {
    Vec3 angles = glm::radians(degrees);
    // The matrix is Y * X * Z, and the rightmost factor acts first, hence z, then x, then y.
    return glm::quat_cast(glm::eulerAngleYXZ(angles.y, angles.x, angles.z));
}

Vec3 toEuler(const Quat& rotation) {
    Vec3 angles;
    glm::extractEulerAngleYXZ(glm::mat4_cast(rotation), angles.y, angles.x, angles.z);
    angles = glm::degrees(angles);
    // Brings -90 to 270. A tiny negative such as -1e-9 rounds to exactly 360 when 360 is added, so
    // the second check makes it 0.
    for (int i = 0; i < 3; ++i) {
        if (angles[i] < 0) angles[i] += 360;
        if (angles[i] >= 360) angles[i] = 0;
    }
    return angles;
}

Quat lookRotation(Vec3 forward, Vec3 up) {
    float length = glm::length(forward);
    if (length < 1e-6f) return noRotation;
    forward /= length;
    // An up along forward leaves the roll undefined, so another axis steps in: looking straight up
    // uses z.
    if (std::abs(glm::dot(forward, up)) > 0.99999f)
        up = std::abs(forward.z) < 0.9f ? Vec3(0, 0, 1) : Vec3(1, 0, 0);
    return glm::quatLookAtLH(forward, up);
}

bool nearlyEqual(Vec3 a, Vec3 b) {
    return glm::distance(a, b) < 0.00001f;
}
bool nearlyEqual(const Quat& a, const Quat& b) {
    // q and -q are the same rotation, so the sign of the dot product is ignored.
    return std::abs(glm::dot(a, b)) > 0.999999f;
}

Quat slerp(const Quat& a, const Quat& b, float factor) {
    return glm::slerp(a, b, std::clamp(factor, 0.f, 1.f));
}

int roundToInt(double value) {
    // Clamped before the cast, because converting an out-of-range double to int is undefined.
    return std::isnan(value) ? 0 : int(std::clamp<double>(std::nearbyint(value), INT_MIN, INT_MAX));
}

float moveTowards(float from, float target, float step) {
    if (std::abs(target - from) <= step) return target;
    return target > from ? from + step : from - step;
}

Vec3 moveTowards(Vec3 from, Vec3 target, float step) {
    float distance = glm::distance(from, target);
    return distance == 0 || distance <= step ? target : from + (target - from) * (step / distance);
}

}  // namespace halvard
