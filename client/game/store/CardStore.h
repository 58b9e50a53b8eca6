#pragma once

// Polymorph and pet cards: those that the character owns, and new ones that the player may still change.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/cards.h"

namespace halvard {

class CardStore : public Store<CardStore> {
public:
    Records<PolymorphInfo> PolymorphInfos;  // with the count 0 a card is known but not held
    Records<PetInfo> PetInfos;
    Records<PolymorphReadyInfo> PolymorphReadyInfos;
    Records<PetReadyInfo> PetReadyInfos;

    Rec<PolymorphInfo> GetPolymorphInfo(uint32_t tid) const;
    Rec<PetInfo> GetPetInfo(uint32_t tid) const;

    // With isCallEvent, as for the last card of a list, they fire "PolymorphUpdateEvent" or
    // "PuppetUpdateEvent" and the badges look again.
    void AddPolymorphInfo(const Rec<PolymorphInfo>& card, bool isCallEvent);
    void AddPetInfo(const Rec<PetInfo>& card, bool isCallEvent);
    // A card that is settled leaves its list.
    void AddPolymorphReadyInfo(const Rec<PolymorphReadyInfo>& card, bool isCallEvent);
    void AddPetReadyInfo(const Rec<PetReadyInfo>& card, bool isCallEvent);
};

}  // namespace halvard
