#pragma once

// Vectors, rotations and colours. x right, y up, z forward; angles are degrees at every interface.

#include <algorithm>
#include <glm/ext/matrix_float4x4.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/ext/vector_float2.hpp>
#include <glm/ext/vector_float3.hpp>
#include <glm/ext/vector_float4.hpp>

#include "engine/core/Reflect.h"

namespace halvard {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

inline constexpr Quat noRotation{1, 0, 0, 0};

// Turn about z, then x, then y. Read back, each angle is in [0, 360).
Quat fromEuler(Vec3 degrees);
Vec3 toEuler(const Quat& rotation);

// Turns forward (z) towards a direction; no rotation for a zero direction.
Quat lookRotation(Vec3 forward, Vec3 up = {0, 1, 0});

// Equal for all that callers can see: smooth turns and moves run "until equal". == is exact, as GLM has it.
bool nearlyEqual(Vec3 a, Vec3 b);
bool nearlyEqual(const Quat& a, const Quat& b);

// From a (0) to b (1); factors beyond are cut off.
template <class T>
T lerp(const T& a, const T& b, float factor) {
    return a + (b - a) * std::clamp(factor, 0.f, 1.f);
}
Quat slerp(const Quat& a, const Quat& b, float factor);

// To the nearest whole number, halves to the even one: 2.5 is 2. Not-a-number is 0, and what is too large
// for an int becomes the largest one.
int roundToInt(double value);

// At most this far towards the target, never beyond it.
float moveTowards(float from, float target, float step);
Vec3 moveTowards(Vec3 from, Vec3 target, float step);

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    FIELDS(Color, r, g, b, a)
};

inline Color lerp(const Color& a, const Color& b, float factor) {
    return {lerp(a.r, b.r, factor), lerp(a.g, b.g, factor), lerp(a.b, b.b, factor), lerp(a.a, b.a, factor)};
}

// From parts of 0 to 255.
constexpr Color rgb(int r, int g, int b, int a = 255) {
    return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

}  // namespace halvard
