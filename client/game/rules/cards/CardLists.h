#pragma once

// The cards that the tabs of the card screens list, and their order.

#include "client/game/rules/cards/CardKind.h"

namespace halvard {

struct CardData {
    uint32_t Tid = 0;
    uint32_t Cnt = 0;  // spare copies: held beyond the first
    uint32_t Grade = 0, SortOrder = 0;
    bool IsGet = false;  // held
    bool isUseLimitTime = false;
    DateTime EndUseTime;  // the year 1 if it is not lent or not held

    bool isOver(DateTime now) const { return isUseLimitTime && now >= EndUseTime; }
};

struct CardFilter {
    uint32_t grade = 0;  // 0: all
    bool isHeld = false;
    // What comes first; then the order of the table, higher grades, and newer cards.
    bool heldFirst = false, currentFirst = false;
};
std::vector<CardData> GetCardDatas(const CardKind& kind, const CardFilter& filter);
// Only those that can be composed: of a grade with a compose row, and not lent.
std::vector<CardData> GetComposeCardDatas(const CardKind& kind, const CardFilter& filter);

uint32_t SettingMaxGrade(const CardKind& kind);  // of all cards that there are

}  // namespace halvard
