/*
 * Declares the calls that take equipment and runes apart, craft an item from chosen materials and
 * fetch the crafting limits. Each hands its typed reply to a callback of the caller.
 */
#pragma once

// Crafting and decomposing.

#include <span>
#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/equipment.h"
#include "client/net/protocol/forward/making.h"
#include "client/net/protocol/forward/runes.h"

namespace halvard {

// What the player has picked for a recipe.
struct MakingMaterials {
    // The four lists share one record type, so the compiler does not notice a selection put into
    // the wrong list.
    Records<MakingItemSelectGsnInfo> ItemList, EquipList, RuneList, JewelList;
    std::vector<uint32_t> MaterialTidList;
};

namespace MClient {

void EquipDecomposition(std::span<const uint64_t> Gsns, OnReply<ResEquipDecomposition> callback);

void MakingItem(uint32_t Tid, uint32_t CreateCnt, const MakingMaterials& materials,
                OnReply<ResMakingItem> callback);
// May be called without a callback, unlike the other calls here.
void GetMakingItemLimitData(OnReply<ResGetMakingItemLimitData> callback = {});

void RuneDecomposition(std::span<const uint64_t> Gsns, OnReply<ResRuneDecomposition> callback);

}  // namespace MClient
}  // namespace halvard
