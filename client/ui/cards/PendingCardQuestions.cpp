/*
 * Asks the player before a new card is kept or exchanged. Keeping is carried out here after the
 * answer, while an exchange is left to the caller's `confirmed`.
 */
#include "client/ui/cards/PendingCardQuestions.h"

#include "client/data/Locale.h"
#include "client/game/rules/cards/CardExchange.h"
#include "client/services/Popups.h"
#include "client/widgets/popups/UIPopupQuestion.h"

namespace halvard {

void askToKeep(const CardKind& kind, uint32_t gsn, Action<> kept) {
    constexpr uint32_t question = 10003737;
    // `kind` is captured by reference and must outlive the question, while `gsn` and `kept` are
    // copied.
    askPlayer(GetLocale(question), [&kind, gsn, kept] { keepCard(kind, gsn, kept); });
}

void askToExchange(const CardKind& kind, uint32_t gsn, Action<> confirmed) {
    constexpr uint32_t question = 10003738;
    constexpr float pause = 0.5f;  // before the show begins
    const auto card = pendingCard(kind, gsn);
    const auto terms = card ? exchangeTerms(kind, *card) : std::nullopt;
    // Covers a card that is no longer pending and one without terms.
    if (!terms || !terms->isAffordable()) return;
    if (const auto popup = UIMgr::ShowPopupPanel("", GetLocale(question), confirmed, [] {}))
        popup->SetDelay(pause);
}

}  // namespace halvard
