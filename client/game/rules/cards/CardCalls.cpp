/*
 * Hands the card screens' requests for polymorphs and pets on to MClient, with the caller's
 * callback wrapped by replyTo to receive the outcome as a bool.
 */
#include "client/game/rules/cards/CardCalls.h"

#include "client/game/requests/CardRequests.h"
#include "client/game/requests/ServerCall.h"

namespace halvard {

void UILogic::ServerPolymorphSommon(uint32_t Tid, uint32_t PresetIdx, Action<bool> callback) {
    MClient::PolymorphSommon(Tid, PresetIdx, replyTo(callback));
}

void UILogic::OnServerPolymorphSoulEquip(uint32_t Tid, Action<bool> callback) {
    MClient::PolymorphSoulEquip(Tid, replyTo(callback));
}

// Names the slot to be emptied, whereas putting a soul on names the card and leaves the slot out.
void UILogic::OnServerPolymorphSoulUnEquip(uint32_t slot, Action<bool> callback) {
    MClient::PolymorphSoulUnEquip(slot, replyTo(callback));
}

void UILogic::ServerPetSommon(uint32_t Tid, uint32_t PresetIdx, Action<bool> callback) {
    MClient::PetSommon(Tid, PresetIdx, replyTo(callback));
}

void UILogic::OnServerPetSoulEquip(uint32_t Tid, Action<bool> callback) {
    MClient::PetSoulEquip(Tid, replyTo(callback));
}

void UILogic::OnServerPetSoulUnEquip(uint32_t slot, Action<bool> callback) {
    MClient::PetSoulUnEquip(slot, replyTo(callback));
}

}  // namespace halvard
