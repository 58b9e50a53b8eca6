#pragma once

// The points of held cards. Each card counts once, however many copies there are; together they reach steps,
// which grant stats.

#include "client/game/rules/cards/CardKind.h"
#include "client/game/rules/stats/StatTexts.h"

namespace halvard {

uint32_t cardPoints(const CardKind& kind);

struct CardPointStep {
    uint32_t number = 0;  // from 1, in the order of the table
    uint32_t min = 0;     // points that reach it
    bool isReached = false;
    std::vector<StatInfoTextInfo> stats;
};
std::vector<CardPointStep> cardPointSteps(const CardKind& kind);

// What they grant together, as the server says. Stats that the character sheet does not know are left out.
std::vector<UIFormula::StatStrings> cardPointStats(const CardKind& kind);

}  // namespace halvard
