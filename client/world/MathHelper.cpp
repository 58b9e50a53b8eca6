/*
 * Turns places in the world into screen offsets, answers questions of angle and reach, and writes
 * time spans as text. Both screen conversions take their camera from seeingCamera, so they follow
 * the switch between arena and field. The time functions share daysToSeconds, whose four counts
 * run from days down to seconds. The functions keep no state between calls.
 */
#include "client/world/MathHelper.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "engine/objects/Engine.h"
#include "engine/objects/SceneObject.h"
#include "engine/world/Camera.h"

namespace halvard::MathHelper {
namespace {

constexpr uint64_t secondsPerDay = 86400;

Ref<Camera> seeingCamera() {
    return MonsterBattleMgr::MonsterBattleActive() ? MonsterBattleMgr::MainCamera() : mainCamera();
}

Vec3 screenSize() {
    return Vec3(engine().screenWidth, engine().screenHeight, 0);
}

// Each remainder drops the larger units before the division: 90061 seconds give 1 day, 3661 / 3600
// = 1 hour, 61 / 60 = 1 minute and 1 second.
std::array<uint64_t, 4> daysToSeconds(uint64_t seconds) {
    return {seconds / secondsPerDay, seconds % secondsPerDay / 3600, seconds % 3600 / 60, seconds % 60};
}

}  // namespace

Vec3 WorldToUIViewport(Vec3 place) {
    const auto camera = seeingCamera();
    if (!camera) return offScreen;
    const Vec3 seen = camera->worldToView(place);
    // Subtracting 0.5 moves the zero point to the middle: 0.75 across a screen of 1000 pixels
    // becomes 250. The screen size has 0 as z, so the depth is lost here.
    return seen.z < 0 ? offScreen : (seen - 0.5f) * screenSize();
}

Vec3 WorldToUIPosition(Vec3 place) {
    const auto camera = seeingCamera();
    if (!camera) return offScreen;
    const Vec3 seen = camera->worldToScreen(place);
    // During an arena battle a place behind the camera is still converted instead of becoming
    // offScreen.
    return seen.z < 0 && !MonsterBattleMgr::MonsterBattleActive() ? offScreen : seen - screenSize() / 2.f;
}

Quat GetYRotation(Vec3 destination, const SceneObject& start, float factor) {
    Quat rotation = start.rotation();
    // At the destination itself there is no direction to look in, so the present rotation is kept.
    if (!nearlyEqual(destination, start.position()))
        rotation = slerp(rotation, lookRotation(destination - start.position()), factor);
    return fromEuler({0, toEuler(rotation).y, 0});
}

bool InAngle(Vec3 casterDirection, Vec3 casterPosition, Vec3 targetPosition, float coneDegrees) {
    const Vec3 offset = targetPosition - casterPosition;
    const float lengths = glm::length(casterDirection) * glm::length(offset);
    // Without a direction or an offset the cosine is 0, which counts as 90 degrees to the side.
    const float cosine = lengths > 0 ? glm::dot(casterDirection, offset) / lengths : 0;
    // Half the cone lies on either side, so 60 allows 30 degrees each way. Rounding can push the
    // cosine just past 1, where acos has no result, hence the clamp.
    return coneDegrees == 360 || glm::degrees(std::acos(std::clamp(cosine, -1.f, 1.f))) <= coneDegrees / 2;
}

bool IsInRange(Vec3 offset, float attackRange, float ownRadius, float targetRadius) {
    // With a range of 2 and radii of 0.5 and 1, the centres may be 3.5 apart.
    return attackRange >= glm::length(offset) - (ownRadius + targetRadius);
}

bool TargetHeightCheck(Vec3 own, Vec3 target) {
    return std::abs(own.y - target.y) <= 10;
}

std::string TimeToString(uint64_t seconds, bool hideMinutes, bool hideSeconds, const TimeWords& words) {
    const auto counts = daysToSeconds(seconds);
    const bool isHidden[] = {false, false, hideMinutes, hideSeconds};
    std::string text;
    for (size_t unit = 0; unit < counts.size(); ++unit) {
        // A span of 0 still gets its seconds written, as "0초", unless seconds are hidden; then the
        // text is empty.
        const bool isLastChance = text.empty() && unit + 1 == counts.size();
        if (isHidden[unit] || (counts[unit] == 0 && !isLastChance)) continue;
        text += (text.empty() ? "" : " ") + std::to_string(counts[unit]) + std::string(words[unit]);
    }
    return text;
}

std::string Date_Day(uint64_t seconds) {
    constexpr const char* words[] = {"Day", "Hour", "Min", "Sec"};
    const auto counts = daysToSeconds(seconds);
    for (size_t unit = 0; unit < counts.size(); ++unit)
        if (counts[unit] != 0) return std::to_string(counts[unit]) + words[unit];
    return "";
}

std::string Date_Hour(uint64_t seconds) {
    // 90000 seconds leave 3600 after the whole day, hence "1Hour"; exactly two days leave nothing
    // and give an empty text.
    return Date_Day(seconds % secondsPerDay);
}

std::string GetStringFormat(std::string text, std::string_view values) {
    for (size_t index = 0, begin = 0; begin <= values.size(); ++index) {
        const auto value = values.substr(begin, values.find(',', begin) - begin);
        const std::string mark = "{" + std::to_string(index) + "}";
        // The search goes on behind the inserted value, so a value that contains its own mark
        // cannot loop forever.
        for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.size())
            text.replace(at, mark.size(), value);
        // The last value has no comma after it; its begin then lands past the end and stops the
        // loop.
        begin += value.size() + 1;
    }
    return text;
}

}  // namespace halvard::MathHelper
