/*
 * Sends the requests about polymorphs and pets and passes the caller's callback on to ask, which
 * pairs each request with its reply type. A request with one field is made by `with` from a member
 * pointer and a value; one with two fields is filled by hand. The pet half mirrors the polymorph
 * half call for call, with the same field names except for the Tid of the soul calls.
 */
#include "client/net/requests/CardRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/cards.h"

namespace halvard {

void MClient::PolymorphGet(uint32_t Gsn, OnReply<ResPolymorphGet> callback) {
    ask(with(&ReqPolymorphGet::Gsn, Gsn), callback);
}

void MClient::PolymorphChange(uint32_t Gsn, OnReply<ResPolymorphChange> callback) {
    ask(with(&ReqPolymorphChange::Gsn, Gsn), callback);
}

void MClient::PolymorphMix(const Records<TidGroupInfo>& Tids, OnReply<ResPolymorphMix> callback) {
    // The groups go out as given; an empty list is not held back here.
    ask(with(&ReqPolymorphMix::TidGroups, Tids), callback);
}

void MClient::PolymorphSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPolymorphSommon> callback) {
    ReqPolymorphSommon request;
    request.Tid = Tid;
    request.PresetIdx = PresetIdx;
    ask(request, callback);
}

void MClient::PolymorpFree(OnReply<ResPolymorpFree> callback) {
    // The caller names no polymorph, and Tid goes out as 0.
    ask(with(&ReqPolymorpFree::Tid, 0), callback);
}

void MClient::PolymorphSoulEquip(uint32_t Tid, OnReply<ResPolymorphSoulEquip> callback) {
    ask(with(&ReqPolymorphSoulEquip::PolymorphTid, Tid), callback);
}

void MClient::PolymorphSoulUnEquip(uint32_t SoulSlot, OnReply<ResPolymorphSoulUnEquip> callback) {
    // Takes the slot, while PolymorphSoulEquip takes a Tid. Both are uint32_t, so the compiler
    // does not notice a mix-up.
    ask(with(&ReqPolymorphSoulUnEquip::SoulSlot, SoulSlot), callback);
}

void MClient::PetGet(uint32_t Gsn, OnReply<ResPetGet> callback) {
    ask(with(&ReqPetGet::Gsn, Gsn), callback);
}

void MClient::PetChange(uint32_t Gsn, OnReply<ResPetChange> callback) {
    ask(with(&ReqPetChange::Gsn, Gsn), callback);
}

void MClient::PetMix(const Records<TidGroupInfo>& Tids, OnReply<ResPetMix> callback) {
    ask(with(&ReqPetMix::TidGroups, Tids), callback);
}

void MClient::PetSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPetSommon> callback) {
    ReqPetSommon request;
    request.Tid = Tid;
    request.PresetIdx = PresetIdx;
    ask(request, callback);
}

void MClient::PetFree(OnReply<ResPetFree> callback) {
    // As with PolymorpFree, Tid is fixed at 0 and the caller has nothing to choose.
    ask(with(&ReqPetFree::Tid, 0), callback);
}

void MClient::PetSoulEquip(uint32_t Tid, OnReply<ResPetSoulEquip> callback) {
    ask(with(&ReqPetSoulEquip::PetTid, Tid), callback);
}

void MClient::PetSoulUnEquip(uint32_t SoulSlot, OnReply<ResPetSoulUnEquip> callback) {
    ask(with(&ReqPetSoulUnEquip::SoulSlot, SoulSlot), callback);
}

}  // namespace halvard
