#pragma once

// For handlers: the units and places that a message names, which may be absent or absurd.

#include <optional>

#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

inline Ref<Unit> liveUnit(uint64_t suid) {
    return CharacterMgr::instance()->GetUnit(suid);
}

inline Ref<Unit> usableUnit(uint64_t suid) {
    const auto unit = liveUnit(suid);
    return unit && unit->Usable() ? unit : nullptr;
}

inline std::optional<Vec3> sanePlace(float x, float y, float z) {
    constexpr float farthest = 1e6f;
    if (std::abs(x) <= farthest && std::abs(y) <= farthest && std::abs(z) <= farthest) return Vec3(x, y, z);
    return {};
}

inline std::optional<Vec3> sanePlace(const Rec<PositionInfo>& position) {
    return position ? sanePlace(position->x, position->y, position->z) : std::nullopt;
}

}  // namespace halvard
