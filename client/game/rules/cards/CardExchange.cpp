/*
 * Works out what exchanging a new card costs, how many exchanges are left and until when, and
 * settles the card once the player keeps it. The rule depends on the kind and the card's grade;
 * the pending card adds the exchanges already made and the time since when it waits.
 */
#include "client/game/rules/cards/CardExchange.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/CardLookups.h"
#include "client/data/GachaLookups.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/GetCardChangeLowData.h"
#include "client/game/events/MessageEvents.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"

namespace halvard {

static Row<GetCardChangeLowData::GetCardChangeInfo> exchangeRule(const CardKind& kind, uint32_t cardTid) {
    const CardRow card = kind.card(cardTid);
    return card ? LowDataMgr::GetCardChangeInfoList(kind.exchangeType, card.Grade) : nullptr;
}

TimeSpan ExchangeTerms::timeLeft() const {
    return end - UILogic::serverTime();
}

bool ExchangeTerms::isAffordable() const {
    return InventoryStore::instance()->GetItemCount(CostItemID) >= cost;
}

std::optional<ExchangeTerms> exchangeTerms(const CardKind& kind, const PendingCard& card) {
    const auto rule = exchangeRule(kind, card.Tid);
    if (!rule) return {};
    const auto prices = rule->CostItemCount.ids();
    // The exchanges made so far are the index of the next price. With prices 10, 20, 30, a
    // ChangeCount of 3 and a Cnt of 1, the next costs 20 and 2 are left. Past the end of the list
    // the cost is 0, and left stops at 0 instead of wrapping around.
    return ExchangeTerms{.CostItemID = rule->CostItemID,
                         .cost = card.Cnt < prices.size() ? prices[card.Cnt] : 0,
                         .left = rule->ChangeCount > card.Cnt ? rule->ChangeCount - card.Cnt : 0,
                         .end = card.StandBy + TimeSpan::fromSeconds(rule->LifeTime)};
}

std::vector<uint32_t> exchangeResults(const CardKind& kind, uint32_t cardTid) {
    std::vector<uint32_t> cards;
    const auto rule = exchangeRule(kind, cardTid);
    const auto group = rule ? LowDataMgr::GetResultDropGroupInfos(rule->DropGroup).front() : nullptr;
    if (group)
        for (const auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
            cards.push_back(result->RewardID);
    return cards;
}

std::optional<PendingCard> pendingCard(const CardKind& kind, uint32_t gsn) {
    const auto pending = kind.pending();
    const auto found = std::ranges::find(pending, gsn, &PendingCard::Gsn);
    // Returns a copy, as the list is a temporary of this call.
    return found == pending.end() ? std::nullopt : std::optional(*found);
}

void keepCard(const CardKind& kind, uint32_t gsn, Action<> kept) {
    // The kind is held by reference until the answer comes, so it must outlive the request, as
    // those from CardKind::of do.
    kind.keep(gsn, [&kind, kept](bool isKept) {
        // After a refusal the card stays pending and the caller is not told.
        if (!isKept) return;
        fire(GlobalMessageUpdate, kind.kept);
        kept();
    });
}

}  // namespace halvard
