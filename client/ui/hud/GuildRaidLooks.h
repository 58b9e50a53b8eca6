#pragma once

// The raid's button on the HUD in its three states, 0 being off, and the name of the raid's leader.

#include "client/data/UIConstants.h"

namespace halvard::UILogic {

constexpr std::string_view GetHudGuildRaidSpriteName(int32_t state) {
    constexpr std::string_view names[] = {"icon_addfireteam_off", "icon_addfireteam", "icon_addfireteam_on"};
    return size_t(state) < std::size(names) ? names[state] : "";
}
constexpr Color GetHudGuildRaidFontColor(int32_t state) {
    return state == 0 ? UIConstants::HudGuildRaidFontUIColor : UIConstants::white;
}
constexpr Color GetAttackLeaderName() {
    return UIConstants::AttackLeaderNameUIColor;
}

}  // namespace halvard::UILogic
