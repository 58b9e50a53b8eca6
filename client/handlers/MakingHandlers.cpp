/*
 * Books the results of crafting and of breaking equipment and runes down. Pieces that were used up
 * are marked with the reason instead of being erased here, stacks are spent, and whatever came out
 * is gained. Crafting also refreshes the production limits, which are kept per world, channel and
 * unit.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MakingStore.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/runes.h"
#include "client/services/RedDotManager.h"
#include "client/ui/making/DecompositionResultPanel.h"
#include "client/widgets/frame/UIMgr.h"

namespace halvard {

// The shared end of both decompositions. The callers mark the lost pieces first, so the red dots
// and the result panel come after the inventory is up to date.
static void finishDecomposition(const auto& reply) {
    spend(reply.lisDeleteItemInfo);
    gain(reply.listAddItemInfo);
    RedDotManager::OnEventSellComplete();
    UIMgr::Open<DecompositionResultPanel>({reply.listAddItemInfo});
}

// Crafting

HANDLER(OnMakingItem, ResMakingItem) {
    // One answer can hold several results, each with its own rewards and materials.
    for (const auto& result : message->listMakingItemResultInfo) {
        gain(result->RewardItem, result->RewardEquipment, result->RewardRune, result->RewardJewel);
        const auto owned = InventoryStore::instance();
        mark(owned->EquipmentInfos, result->listDeleteEquipment, &EquipmentInfo::StateType,
             PieceState::Crafted);
        mark(owned->RuneInfos, result->listDeleteRuneInfo, &RuneInfo::StateType, PieceState::Crafted);
        mark(owned->JewelInfos, result->listDeleteJewelInfo, &JewelInfo::StateType, PieceState::Crafted);
        spend(result->listUseItem);
    }
    RedDotManager::OnEventSellComplete();
    const auto made = MakingStore::instance();
    // World and channel limits are matched by recipe alone. A unit's limit needs the maker as
    // well: recipe 5 made by units 1 and 2 has two separate entries, and a key of 5 alone would
    // mix them up.
    auto recipe = [](const auto& limit) { return *limit.production_id; };
    auto recipeAndMaker = [](const auto& limit) { return std::pair(*limit.production_id, *limit.unit_gsn); };
    replace(made->MakingItemWorldLimitInfos, message->MakingItemWorldLimitinfo, recipe);
    replace(made->MakingItemChannelLimitInfos, message->MakingItemChannelLimitinfo, recipe);
    replace(made->MakingItemUnitLimitInfos, message->MakingItemUnitLimitinfo, recipeAndMaker);
}

HANDLER(OnGetMakingItemLimitData, ResGetMakingItemLimitData) {
    // These two lists are replaced whole, where crafting replaces by key. The unit limits are not
    // touched.
    MakingStore::instance()->MakingItemWorldLimitInfos = message->listMakingItemWorldLimitInfo;
    MakingStore::instance()->MakingItemChannelLimitInfos = message->listMakingItemChannelLimitInfo;
}

// Decomposing

HANDLER(OnEquipDecomposition, ResEquipDecomposition) {
    // Marked before the events below, so listeners find the Decomposed state.
    mark(InventoryStore::instance()->EquipmentInfos, message->listDeleteEquipGsn, &EquipmentInfo::StateType,
         PieceState::Decomposed);
    for (uint32_t gsn : message->listDeleteEquipGsn) fire(EquipmentDataUpdateEvent, gsn);
    finishDecomposition(*message);
}

HANDLER(OnRuneDecomposition, ResRuneDecomposition) {
    mark(InventoryStore::instance()->RuneInfos, message->listDeleteRuneGsn, &RuneInfo::StateType,
         PieceState::Decomposed);
    finishDecomposition(*message);
}

}  // namespace halvard
