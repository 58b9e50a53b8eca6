// New polymorph and puppet cards that can be exchanged, the souls of cards, and what souls, points and
// collections grant.

#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/cards/CardExchange.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/status.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Cards.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using UIFormula::StatList;

template <class Cards>
const CardKind& kindOf() {
    // Asks the client's own card tables, so offers, points and collections here follow the same
    // rows that the client shows.
    return CardKind::of(Cards::type);
}

// Exchange

template <class Cards, class Reply>
void keepOffered(Character& me, uint32_t gsn, Rec<typename Cards::Card> Reply::*kept,
                 Rec<typename Cards::Pending> Reply::*settled) {
    // Taken by reference, because the erase below has to change the saved list itself.
    auto& offered = me.saved.*Cards::pending;
    const auto card = findBy(offered, &Cards::Pending::Gsn, gsn);
    if (!card) return me.refuse();
    // The record is still read and sent after it has left the list, so `card` has to be a handle
    // of its own and not a reference into the list.
    std::erase(offered, card);
    card->StateType = 1;
    Reply reply;
    // gainCard raises the count of a held card or starts a new record. The reply carries both that
    // record and the settled offer, so the client can update its two lists together.
    reply.*kept = gainCard<Cards>(me, card->Tid);
    reply.*settled = card;
    me.send(reply);
    // A card that is held for the first time can add points or complete a collection, so the stats
    // are worked out again.
    me.refreshStats();
}

// Turns a waiting card into another one in place. Its Gsn stays the same, so the player can go on
// to exchange it again or keep it under the same serial.
template <class Cards, class Reply>
void exchangeOffered(Character& me, uint32_t gsn, Rec<typename Cards::Pending> Reply::*changed) {
    const auto card = findBy(me.saved.*Cards::pending, &Cards::Pending::Gsn, gsn);
    const auto terms = card ? exchangeTerms(kindOf<Cards>(), {card->Gsn, card->Tid, card->Cnt,
                                                              UILogic::GetDate(card->StandByDT)})
                            : std::nullopt;
    // These checks come before the payment, so a refusal costs nothing. An end equal to the
    // present date still passes; only an earlier one is refused.
    if (!terms || terms->left == 0 || terms->end < UILogic::GetDate(Server::date())) return me.refuse();
    // A free exchange skips spend altogether. This is the last point that can refuse, and nothing
    // about the card has changed yet.
    if (terms->cost != 0 && !me.spend(terms->CostItemID, terms->cost)) return me.refuse(NetError::NotItemCnt);

    auto results = exchangeResults(kindOf<Cards>(), card->Tid);
    // Takes out the present card so that an exchange brings a different one: of A and B, a waiting
    // A leaves only B. A single result is kept, since the roll below needs something to pick from.
    if (results.size() > 1) std::erase(results, *card->Tid);
    card->Tid = results[size_t(me.server.roll(0, int32_t(results.size()) - 1))];
    // The raised count goes into exchangeTerms next time and so bears on the cost and the
    // exchanges left. StandByDT stays as it is, so exchanging does not restart the waiting time.
    card->Cnt = card->Cnt + 1;
    Reply reply;
    reply.UseItemId = terms->CostItemID, reply.UseItemCount = terms->cost;
    reply.*changed = card;
    me.send(reply);
}

// Souls

template <class Cards>
Records<PresetInfo>& soulPlaces(Character& me) {
    // Returned by reference into the saved presets, because putSoul writes through it.
    PresetInfoGroup& presets = presetsOf(me);
    return Cards::type == UILogic::eCardType::Puppet ? presets.PetSoulPresetInfos
                                                     : presets.PolymorphSoulPresetInfos;
}

// Serves both putting on and taking off: a card of 0 empties the slot. Only the current preset
// changes, and the reply carries just that one place.
template <class Cards, class Reply>
void putSoul(Character& me, uint32_t slot, uint32_t card) {
    const auto place = presetPlace(soulPlaces<Cards>(me), me.saved.CurrentPresetIdx, slot);
    place->Gsn = card;
    Reply reply;
    reply.listPresetInfo.push_back(place);
    me.send(reply);
    me.refreshStats();
}

// The slot comes from the row of the soul and not from the request, so a soul can only go where
// its table puts it. A card with a count of 0 is refused like one that was never held.
template <class Cards, class Reply>
void wearSoul(Character& me, uint32_t tid) {
    const auto card = findBy(me.saved.*Cards::held, &Cards::Card::Tid, tid);
    const CardSoulRow soul = kindOf<Cards>().soul(rowOf<Cards>(tid).Soul);
    if (!card || card->Cnt == 0 || !soul) return me.refuse();
    putSoul<Cards, Reply>(me, soul.Slot, tid);
}

// What they grant

template <class Cards>
StatList soulStats(Character& me) {
    StatList stats;
    // Gsn holds the Tid of the card here, not a serial, which is why it can go straight into
    // rowOf. Places of other presets and emptied ones grant nothing.
    for (const auto& place : soulPlaces<Cards>(me))
        if (place->PresetIdx == me.saved.CurrentPresetIdx && place->Gsn != 0)
            stats.add(UIFormula::GetStatInfoDatas(
                kindOf<Cards>().soul(rowOf<Cards>(uint32_t(place->Gsn)).Soul).Option));
    return stats;
}

template <class Cards>
bool holds(const Character& me, uint32_t tid) {
    // A record with a count of 0 does not count as held, just as in pointStats.
    const auto card = findBy(me.saved.*Cards::held, &Cards::Card::Tid, tid);
    return card && card->Cnt != 0;
}

template <class Cards>
StatList pointStats(const Character& me) {
    uint32_t points = 0;
    // Each held card gives its points once, however many copies there are. Extra copies change
    // nothing here.
    for (const auto& card : me.saved.*Cards::held)
        if (card->Cnt != 0) points += rowOf<Cards>(card->Tid).Points;
    StatList stats;
    // Steps add up rather than replace each other: with Min values of 10, 20 and 30, a total of 25
    // grants the first two.
    for (const CardPointRow& step : kindOf<Cards>().points())
        if (points >= step.Min) stats.add(UIFormula::GetStatInfoDatas(step.Option));
    return stats;
}

template <class Cards>
StatList collectionStats(const Character& me) {
    StatList stats;
    const auto isHeld = [&](uint32_t tid) { return holds<Cards>(me, tid); };
    // CollectionCount may be lower than the number of cards listed: if it is 2 and three are
    // listed, two held ones are enough. The cast keeps the comparison signed, as count_if returns
    // a signed number.
    for (const CardCollectionRow& collection : kindOf<Cards>().collections())
        if (std::ranges::count_if(collection.Cards.ids(), isHeld) >= ptrdiff_t(collection.CollectionCount))
            stats.add(UIFormula::GetStatInfoDatas(collection.RewardOption));
    return stats;
}

// Appends to the list and leaves what is already in it.
void tell(Records<StatValueInfo>& told, const StatList& stats) {
    for (const auto& stat : stats) {
        const auto info = told.emplace_back(makeRec<StatValueInfo>());
        info->StatType = stat.StatType, info->StatValue = float(stat.Value);
    }
}

}  // namespace

ON_REQUEST(ReqPolymorphGet) {
    keepOffered<PolymorphCards>(me, request.Gsn, &ResPolymorphGet::AddPolymorphinfo,
                                &ResPolymorphGet::RemovePolymorphReadyinfo);
}
ON_REQUEST(ReqPetGet) {
    keepOffered<PuppetCards>(me, request.Gsn, &ResPetGet::AddPetinfo, &ResPetGet::RemovePetReadyinfo);
}

ON_REQUEST(ReqPolymorphChange) {
    exchangeOffered<PolymorphCards>(me, request.Gsn, &ResPolymorphChange::ChangePolymorphReadyinfo);
}
ON_REQUEST(ReqPetChange) {
    exchangeOffered<PuppetCards>(me, request.Gsn, &ResPetChange::ChangePetReadyinfo);
}

ON_REQUEST(ReqPolymorphSoulEquip) {
    wearSoul<PolymorphCards, ResPolymorphSoulEquip>(me, request.PolymorphTid);
}
ON_REQUEST(ReqPetSoulEquip) {
    wearSoul<PuppetCards, ResPetSoulEquip>(me, request.PetTid);
}

ON_REQUEST(ReqPolymorphSoulUnEquip) {
    putSoul<PolymorphCards, ResPolymorphSoulUnEquip>(me, request.SoulSlot, 0);
}
ON_REQUEST(ReqPetSoulUnEquip) {
    putSoul<PuppetCards, ResPetSoulUnEquip>(me, request.SoulSlot, 0);
}

// Adds onto the values that are already there, so what other hooks grant is kept. The six lists
// live until the loop ends, which lets it go through them by reference.
ON(stats, addCardBonuses, Character& me, Stats& stats) {
    for (const StatList& bonuses :
         {soulStats<PolymorphCards>(me), pointStats<PolymorphCards>(me), collectionStats<PolymorphCards>(me),
          soulStats<PuppetCards>(me), pointStats<PuppetCards>(me), collectionStats<PuppetCards>(me)})
        for (const auto& bonus : bonuses) stats[eUnitStat(bonus.StatType)] += float(bonus.Value);
}

// Tells souls and points apart by kind. Collection bonuses are not listed here and enter the stats
// only through addCardBonuses.
ON(tellingStats, tellCardBonuses, Character& me, NotiChangeStatus& notice) {
    tell(notice.PolymorphSoulStatInfo, soulStats<PolymorphCards>(me));
    tell(notice.PetSoulStatInfo, soulStats<PuppetCards>(me));
    tell(notice.PolymorphPointStatInfo, pointStats<PolymorphCards>(me));
    tell(notice.PetPointStatInfo, pointStats<PuppetCards>(me));
}

// Cards of the lower grades go from a pack straight among the held ones, where they can change
// points and collections.
ON(itemUsed, countNewCards, Character& me, const ItemLowData::ItemInfoInfo& item) {
    if (item.ItemType == kPolymorphPack || item.ItemType == kPuppetPack) me.refreshStats();
}

ON(gifts, offerCards, Character& me) {
    // Three offers of each kind, all of grades that bringCard would make wait as well.
    for (uint32_t grade : {3, 4, 3}) {
        offerCard<PolymorphCards>(me, drawCard<PolymorphCards>(me, grade));
        offerCard<PuppetCards>(me, drawCard<PuppetCards>(me, grade));
    }
}

}  // namespace halvard::practice
