#include "client/net/requests/CardRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/cards.h"

namespace halvard {

void MClient::PolymorphGet(uint32_t Gsn, OnReply<ResPolymorphGet> callback) {
    ReqPolymorphGet request;
    request.Gsn = Gsn;
    ask(request, callback);
}

void MClient::PolymorphChange(uint32_t Gsn, OnReply<ResPolymorphChange> callback) {
    ReqPolymorphChange request;
    request.Gsn = Gsn;
    ask(request, callback);
}

void MClient::PolymorphMix(const Records<TidGroupInfo>& Tids, OnReply<ResPolymorphMix> callback) {
    ReqPolymorphMix request;
    request.TidGroups = Tids;
    ask(request, callback);
}

void MClient::PolymorphSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPolymorphSommon> callback) {
    ReqPolymorphSommon request;
    request.Tid = Tid;
    request.PresetIdx = PresetIdx;
    ask(request, callback);
}

void MClient::PolymorpFree(OnReply<ResPolymorpFree> callback) {
    ReqPolymorpFree request;
    request.Tid = 0;
    ask(request, callback);
}

void MClient::PolymorphSoulEquip(uint32_t Tid, OnReply<ResPolymorphSoulEquip> callback) {
    ReqPolymorphSoulEquip request;
    request.PolymorphTid = Tid;
    ask(request, callback);
}

void MClient::PolymorphSoulUnEquip(uint32_t SoulSlot, OnReply<ResPolymorphSoulUnEquip> callback) {
    ReqPolymorphSoulUnEquip request;
    request.SoulSlot = SoulSlot;
    ask(request, callback);
}

void MClient::PetGet(uint32_t Gsn, OnReply<ResPetGet> callback) {
    ReqPetGet request;
    request.Gsn = Gsn;
    ask(request, callback);
}

void MClient::PetChange(uint32_t Gsn, OnReply<ResPetChange> callback) {
    ReqPetChange request;
    request.Gsn = Gsn;
    ask(request, callback);
}

void MClient::PetMix(const Records<TidGroupInfo>& Tids, OnReply<ResPetMix> callback) {
    ReqPetMix request;
    request.TidGroups = Tids;
    ask(request, callback);
}

void MClient::PetSommon(uint32_t Tid, uint32_t PresetIdx, OnReply<ResPetSommon> callback) {
    ReqPetSommon request;
    request.Tid = Tid;
    request.PresetIdx = PresetIdx;
    ask(request, callback);
}

void MClient::PetFree(OnReply<ResPetFree> callback) {
    ReqPetFree request;
    request.Tid = 0;
    ask(request, callback);
}

void MClient::PetSoulEquip(uint32_t Tid, OnReply<ResPetSoulEquip> callback) {
    ReqPetSoulEquip request;
    request.PetTid = Tid;
    ask(request, callback);
}

void MClient::PetSoulUnEquip(uint32_t SoulSlot, OnReply<ResPetSoulUnEquip> callback) {
    ReqPetSoulUnEquip request;
    request.SoulSlot = SoulSlot;
    ask(request, callback);
}

}  // namespace halvard
