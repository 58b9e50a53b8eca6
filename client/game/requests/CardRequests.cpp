/*
 * Sends the requests for polymorph cards and, in the same order and shape, for pet cards, so a
 * change to one half usually has a twin in the other. Each call builds one message and leaves the
 * answer to the callback; no card data is read or changed here. The definitions are qualified with
 * MClient, so one that no longer matches the header fails to compile.
 */
#include "client/game/requests/CardRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/cards.h"

namespace halvard {

void MClient::PolymorphGet(uint32_t Gsn, OnReply<ResPolymorphGet> callback) {
    ask(ReqPolymorphGet{.Gsn = Gsn}, callback);
}

// Gsn has the same meaning for Get and Change, but it is not the Tid that the summon and soul
// calls take; both are uint32_t, so a mix-up compiles.
void MClient::PolymorphChange(uint32_t Gsn, OnReply<ResPolymorphChange> callback) {
    ask(ReqPolymorphChange{.Gsn = Gsn}, callback);
}

void MClient::PolymorphMix(const Records<TidGroupInfo>& Tids, OnReply<ResPolymorphMix> callback) {
    ask(ReqPolymorphMix{.TidGroups = Tids}, callback);
}

void MClient::PolymorphSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPolymorphSommon> callback) {
    ask(ReqPolymorphSommon{.Tid = Tid, .PresetIdx = PresetIdx}, callback);
}

// The caller cannot name a card: Tid is 0 on each call, as in PetFree.
void MClient::PolymorpFree(OnReply<ResPolymorpFree> callback) {
    ask(ReqPolymorpFree{.Tid = 0}, callback);
}

void MClient::PolymorphSoulEquip(uint32_t Tid, OnReply<ResPolymorphSoulEquip> callback) {
    ask(ReqPolymorphSoulEquip{.PolymorphTid = Tid}, callback);
}

// Equipping names the card, unequipping names the slot, so the caller must know which slot the
// soul sits in.
void MClient::PolymorphSoulUnEquip(uint32_t SoulSlot, OnReply<ResPolymorphSoulUnEquip> callback) {
    ask(ReqPolymorphSoulUnEquip{.SoulSlot = SoulSlot}, callback);
}

void MClient::PetGet(uint32_t Gsn, OnReply<ResPetGet> callback) {
    ask(ReqPetGet{.Gsn = Gsn}, callback);
}

void MClient::PetChange(uint32_t Gsn, OnReply<ResPetChange> callback) {
    ask(ReqPetChange{.Gsn = Gsn}, callback);
}

void MClient::PetMix(const Records<TidGroupInfo>& Tids, OnReply<ResPetMix> callback) {
    ask(ReqPetMix{.TidGroups = Tids}, callback);
}

void MClient::PetSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPetSommon> callback) {
    ask(ReqPetSommon{.Tid = Tid, .PresetIdx = PresetIdx}, callback);
}

void MClient::PetFree(OnReply<ResPetFree> callback) {
    ask(ReqPetFree{.Tid = 0}, callback);
}

void MClient::PetSoulEquip(uint32_t Tid, OnReply<ResPetSoulEquip> callback) {
    ask(ReqPetSoulEquip{.PetTid = Tid}, callback);
}

void MClient::PetSoulUnEquip(uint32_t SoulSlot, OnReply<ResPetSoulUnEquip> callback) {
    ask(ReqPetSoulUnEquip{.SoulSlot = SoulSlot}, callback);
}

}  // namespace halvard
