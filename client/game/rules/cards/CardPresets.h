#pragma once

// The card of a kind in each preset of the character.

#include "client/game/rules/cards/CardKind.h"

namespace halvard {

inline constexpr uint32_t cardPresetCount = 3;

uint32_t cardInPreset(const CardKind& kind, uint32_t preset);  // 0 for none

struct PresetChoice {
    uint32_t preset = 0, card = 0;
};
// For all empty presets, the best usable cards first. With fewer cards than presets the best one serves
// several times; none without any card.
std::vector<PresetChoice> cardsForEmptyPresets(const CardKind& kind);

}  // namespace halvard
