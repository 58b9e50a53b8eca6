/*
 * Declares matching sets of calls for polymorph and pet cards, each ending in a callback for its
 * own answer type. Unlike in the arena's header the callback has no default, so a caller that
 * ignores the answer must still pass {}. Requests of one kind should not overlap, since only the
 * later would be answered; earlierAnswer waits for the first.
 */
#pragma once

// Polymorph and pet cards. Get keeps a new card, Change tries for another, Free extracts spare ones.

#include "client/game/connection/OnReply.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/cards.h"

namespace halvard::MClient {

void PolymorphGet(uint32_t Gsn, OnReply<ResPolymorphGet> callback);
void PolymorphChange(uint32_t Gsn, OnReply<ResPolymorphChange> callback);
void PolymorphMix(const Records<TidGroupInfo>& Tids, OnReply<ResPolymorphMix> callback);
// Takes the Tid of a kind of card and a preset index, which is passed on without a range check.
void PolymorphSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPolymorphSommon> callback);
void PolymorpFree(OnReply<ResPolymorpFree> callback);
void PolymorphSoulEquip(uint32_t Tid, OnReply<ResPolymorphSoulEquip> callback);
void PolymorphSoulUnEquip(uint32_t SoulSlot, OnReply<ResPolymorphSoulUnEquip> callback);

void PetGet(uint32_t Gsn, OnReply<ResPetGet> callback);
void PetChange(uint32_t Gsn, OnReply<ResPetChange> callback);
void PetMix(const Records<TidGroupInfo>& Tids, OnReply<ResPetMix> callback);
void PetSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPetSommon> callback);
void PetFree(OnReply<ResPetFree> callback);
void PetSoulEquip(uint32_t Tid, OnReply<ResPetSoulEquip> callback);
void PetSoulUnEquip(uint32_t SoulSlot, OnReply<ResPetSoulUnEquip> callback);

}  // namespace halvard::MClient
