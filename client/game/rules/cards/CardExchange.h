#pragma once

// The terms on which a new card can be exchanged for another of its grade.

#include <optional>

#include "client/game/rules/cards/CardKind.h"

namespace halvard {

struct ExchangeTerms {
    uint32_t CostItemID = 0, cost = 0;  // of the next exchange
    uint32_t left = 0;                  // exchanges
    DateTime end;                       // of the time for them

    TimeSpan timeLeft() const;  // negative once it is over
    bool isOpen() const { return left != 0 && timeLeft().ticks > 0; }
    bool isAffordable() const;
};
// Nothing for a grade that cannot be exchanged.
std::optional<ExchangeTerms> exchangeTerms(const CardKind& kind, const PendingCard& card);

// The cards that an exchange of this one can bring, in the order of the table.
std::vector<uint32_t> exchangeResults(const CardKind& kind, uint32_t cardTid);

// By its Gsn; nothing once it is settled.
std::optional<PendingCard> pendingCard(const CardKind& kind, uint32_t gsn);

// Puts it to the character's cards. Notices that have waited for that show then, and `kept` is called.
void keepCard(const CardKind& kind, uint32_t gsn, Action<> kept = {});

}  // namespace halvard
