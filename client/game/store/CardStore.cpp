/*
 * Stores owned cards by Tid and cards still to be settled by Gsn, and announces the changes. An
 * owned card is first looked up to see whether it is new, then merged, then announced. The add
 * event depends only on the card being new; the update event and the badges depend on isCallEvent.
 */
#include "client/game/store/CardStore.h"

#include "client/base/EventListner.h"
#include "client/game/events/CardEvents.h"
#include "client/net/protocol/cards.h"
#include "client/services/Newcomers.h"
#include "client/services/RedDotManager.h"

namespace halvard {
namespace {

void dropSettledCards(auto& cards) {
    std::erase_if(cards, [](const auto& card) { return card->StateType != 0; });
}

}  // namespace

Rec<PolymorphInfo> CardStore::GetPolymorphInfo(uint32_t tid) const {
    return findBy(PolymorphInfos, &PolymorphInfo::Tid, tid);
}

Rec<PetInfo> CardStore::GetPetInfo(uint32_t tid) const {
    return findBy(PetInfos, &PetInfo::Tid, tid);
}

void CardStore::AddPolymorphInfo(const Rec<PolymorphInfo>& card, bool isCallEvent) {
    if (!card) return;
    // This has to be asked before the merge, after which the card would be found in any case.
    const bool isNew = !GetPolymorphInfo(card->Tid);
    if (isNew) OnShowMessagePanelInCurrentPolymorphPoint(*card);
    merge(PolymorphInfos, card, &PolymorphInfo::Tid);
    // It is fired after the merge, so a listener that looks up the Tid finds the card.
    if (isNew) fire(PolymorphAddEvent, card->Tid);
    if (!isCallEvent) return;
    fire(PolymorphUpdateEvent);
    RedDotManager::OnEventUpdatePolymorphCard();
}

void CardStore::AddPetInfo(const Rec<PetInfo>& card, bool isCallEvent) {
    if (!card) return;
    const bool isNew = !GetPetInfo(card->Tid);
    merge(PetInfos, card, &PetInfo::Tid);
    if (isNew) fire(PuppetAddEvent, card->Tid);
    if (!isCallEvent) return;
    fire(PuppetUpdateEvent);
    RedDotManager::OnEventUpdatePetCard();
}

void CardStore::AddPolymorphReadyInfo(const Rec<PolymorphReadyInfo>& card, bool isCallEvent) {
    if (!merge(PolymorphReadyInfos, card, &PolymorphReadyInfo::Gsn)) return;
    // This comes after the merge so that a card arriving with a StateType other than 0 first
    // overwrites its waiting entry, which is then erased.
    dropSettledCards(PolymorphReadyInfos);
    if (isCallEvent) fire(PolymorphUpdateEvent);
}

void CardStore::AddPetReadyInfo(const Rec<PetReadyInfo>& card, bool isCallEvent) {
    if (!replace(PetReadyInfos, card, &PetReadyInfo::Gsn)) return;
    dropSettledCards(PetReadyInfos);
    if (isCallEvent) fire(PuppetUpdateEvent);
}

}  // namespace halvard
