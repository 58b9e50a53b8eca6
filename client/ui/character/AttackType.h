#pragma once

// How the main character fights: by its class, its weapon and the shape that it has taken.

#include <cstdint>
#include <string_view>

namespace halvard {

enum class AttackType : uint8_t { None, Melee, Ranged, Magic };

namespace UILogic {

AttackType GetMyCharacterClassAttackType();
std::string_view GetMyCharacterClassAttackIcon();        // empty for none
int32_t GetMyCharacterClassAttackStat(AttackType type);  // its greatest attack of this type

}  // namespace UILogic
}  // namespace halvard
