#pragma once

// Polymorph and puppet cards of a character. These functions tell the client nothing: the feature's reply
// carries their record, or the next login.

#include "client/data/tables/Forward.h"
#include "client/game/rules/cards/CardKind.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/forward/inventory.h"
#include "client/net/protocol/presets.h"
#include "practice/server/Server.h"

namespace halvard::practice {

// The records of each kind. Functions that serve both take one of these as `Cards`.
struct PolymorphCards {
    using Card = PolymorphInfo;
    using Pending = PolymorphReadyInfo;
    static constexpr auto type = UILogic::eCardType::Polymorph;
    static constexpr auto held = &ResCharacterLogin::listPolymorphInfo;
    static constexpr auto pending = &ResCharacterLogin::listPolymorphReadyInfo;
    static constexpr auto presets = &PresetInfoGroup::PolymorphPresetInfos;
};
struct PuppetCards {
    using Card = PetInfo;
    using Pending = PetReadyInfo;
    static constexpr auto type = UILogic::eCardType::Puppet;
    static constexpr auto held = &ResCharacterLogin::listsPetInfo;
    static constexpr auto pending = &ResCharacterLogin::listPetReadyInfo;
    static constexpr auto presets = &PresetInfoGroup::PetPresetInfos;
};

template <class Cards>
CardRow rowOf(uint32_t tid) {
    return CardKind::of(Cards::type).card(tid);
}

// One more of it, or the first.
template <class Cards>
Rec<typename Cards::Card> gainCard(Character& me, uint32_t tid, uint32_t count = 1) {
    auto& held = me.saved.*Cards::held;
    auto card = findBy(held, &Cards::Card::Tid, tid);
    if (!card) {
        card = held.emplace_back(makeRec<typename Cards::Card>());
        card->Tid = tid;
    }
    card->Cnt = card->Cnt + count;
    card->LastUpdateDT = Server::date();
    return card;
}

// A card that waits until it is kept or exchanged.
template <class Cards>
Rec<typename Cards::Pending> offerCard(Character& me, uint32_t tid) {
    const auto card = (me.saved.*Cards::pending).emplace_back(makeRec<typename Cards::Pending>());
    card->Gsn = me.server.newSerial();
    card->Tid = tid;
    card->StandByDT = Server::date();
    return card;
}

// Of the grade, by chance.
template <class Cards>
uint32_t drawCard(Character& me, uint32_t grade) {
    std::vector<uint32_t> candidates;
    for (const CardRow& card : CardKind::of(Cards::type).cards())
        if (card.Grade == grade && card.UseLimitTime == 0) candidates.push_back(card.Tid);
    return candidates.empty() ? 0 : candidates[size_t(me.server.roll(0, int32_t(candidates.size()) - 1))];
}

// What the current preset has of the kind; 0 for none.
uint32_t wornCard(Character& me, const Records<PresetInfo>& presets);

// Types of the items that bring cards.
inline constexpr uint32_t kPolymorphPack = 35100, kPuppetPack = 35200, kLentPolymorph = 30801,
                          kLentPuppet = 30601;
// The card that a pack names or up to four others, of which those of the higher grades wait to be kept or
// exchanged; or the card that an item lends. Other items bring none.
void openCardPack(Character& me, const ItemLowData::ItemInfoInfo& pack, ResUseItem& reply);

}  // namespace halvard::practice
