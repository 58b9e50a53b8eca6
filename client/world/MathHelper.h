#pragma once

// Small geometry of the field, and spans of time as short texts.

#include <array>
#include <string>

#include "engine/core/Math.h"

namespace halvard {

class SceneObject;

namespace MathHelper {

// Pixels from the middle of the screen, as the camera of the field or the arena sees a place.
inline constexpr Vec3 offScreen{9999};  // behind the camera, or without one
Vec3 WorldToUIViewport(Vec3 place);
Vec3 WorldToUIPosition(Vec3 place);  // with its depth as z

// The object's rotation, this part of the way towards looking at a place; around the vertical only.
Quat GetYRotation(Vec3 destination, const SceneObject& start, float factor);

bool InAngle(Vec3 casterDirection, Vec3 casterPosition, Vec3 targetPosition, float coneDegrees);
bool IsInRange(Vec3 offset, float attackRange, float ownRadius, float targetRadius);  // from edge to edge
bool TargetHeightCheck(Vec3 own, Vec3 target);

// All units that are not 0: "1일 5분".
using TimeWords = std::array<std::string_view, 4>;  // day, hour, minute, second
std::string TimeToString(uint64_t seconds, bool hideMinutes, bool hideSeconds,
                         const TimeWords& words = {"일", "시간", "분", "초"});
// Only the largest: "5Hour"; empty for 0.
std::string Date_Day(uint64_t seconds);
std::string Date_Hour(uint64_t seconds);  // whole days are dropped

// Fills {0}, {1} and so on with values that commas separate.
std::string GetStringFormat(std::string text, std::string_view values);

}  // namespace MathHelper
}  // namespace halvard
