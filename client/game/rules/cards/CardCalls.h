/*
 * Declares the requests to summon cards and change their souls, which CardKind.cpp also stores as
 * function pointers.
 */
#pragma once

// Requests of the card screens.

#include <cstdint>

#include "engine/objects/Action.h"

namespace halvard::UILogic {

// The default callback works for direct calls only; through a pointer in CardKind it must be
// passed.
void ServerPolymorphSommon(uint32_t Tid, uint32_t PresetIdx, Action<bool> callback = {});
void OnServerPolymorphSoulEquip(uint32_t Tid, Action<bool> callback = {});
void OnServerPolymorphSoulUnEquip(uint32_t slot, Action<bool> callback = {});

void ServerPetSommon(uint32_t Tid, uint32_t PresetIdx, Action<bool> callback = {});
void OnServerPetSoulEquip(uint32_t Tid, Action<bool> callback = {});
void OnServerPetSoulUnEquip(uint32_t slot, Action<bool> callback = {});

}  // namespace halvard::UILogic
