#pragma once

// The souls of cards. Each card has one, which fits one of five slots; while it is worn it grants its stats.
// The slots belong to the character's preset.

#include "client/game/rules/cards/CardKind.h"

namespace halvard {

inline constexpr uint32_t kSoulSlots = 5;  // numbered from 1

struct CardSoul {
    uint32_t card = 0;  // its id; 0 for none
    CardSoulRow soul;
    bool isHeld = false, isWorn = false;

    explicit operator bool() const { return bool(soul); }
};

// The souls of a slot: those that the character has first, then the worn one, higher grades, and the order of
// the table.
std::vector<CardSoul> soulsOf(const CardKind& kind, uint32_t slot);

uint32_t wornCard(const CardKind& kind, uint32_t slot);  // whose soul is in it; 0 for none
CardSoul wornSoul(const CardKind& kind, uint32_t slot);

// The server tells what souls grant only while the preset wears some; call it when the last may have gone.
void forgetBonusesWithoutSouls();

}  // namespace halvard
