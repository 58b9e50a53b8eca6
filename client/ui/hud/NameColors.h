#pragma once

// Colours of name plates, of the list of targets, and of prices.

#include "engine/core/Math.h"

namespace halvard::UILogic {

inline constexpr Color NPCNameUIColor = rgb(214, 255, 169);
inline constexpr Color MonsterNameUIColor = rgb(255, 210, 0);
inline constexpr Color MonsterAttackNameColor = rgb(230, 44, 19);
inline constexpr float MonsterNamePingPongTime = 0.26f;  // seconds from one of the two to the other
inline constexpr Color MonsterNameUIWingColor = rgb(255, 46, 46);
inline constexpr Color MonsterBossNameUIWingColor = rgb(254, 62, 49);
inline constexpr Color PlayerNameUIWingColor = rgb(255, 231, 100);

inline constexpr Color TargetSearchMonsterColor = rgb(255, 210, 0);
inline constexpr Color TargetSearchMonsterBossColor = rgb(254, 70, 56);
inline constexpr Color TargetSearchHolythingColor = rgb(25, 170, 90);

inline constexpr Color HaveNoCostColor = rgb(255, 0, 0);  // more than the player has

}  // namespace halvard::UILogic
