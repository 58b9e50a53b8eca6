#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/items/ItemRecords.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MakingStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/runes.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/making/DecompositionResultPanel.h"

namespace halvard {

static void finishDecomposition(const auto& reply) {
    spend(reply.lisDeleteItemInfo);
    gain(reply.listAddItemInfo);
    UIMgr::Open<DecompositionResultPanel>(PrevReturnType::None, {reply.listAddItemInfo});
}

// Crafting

HANDLER(OnMakingItem, ResMakingItem) {
    for (const auto& result : message->listMakingItemResultInfo) {
        gain(result->RewardItem, result->RewardEquipment, result->RewardRune, result->RewardJewel);
        const auto owned = InventoryStore::instance();
        mark(owned->EquipmentInfos, result->listDeleteEquipment, &EquipmentInfo::StateType,
             PieceState::Crafted);
        mark(owned->RuneInfos, result->listDeleteRuneInfo, &RuneInfo::StateType, PieceState::Crafted);
        mark(owned->JewelInfos, result->listDeleteJewelInfo, &JewelInfo::StateType, PieceState::Crafted);
        spend(result->listUseItem);
    }
    const auto made = MakingStore::instance();
    auto recipe = [](const auto& limit) { return *limit.production_id; };
    auto recipeAndMaker = [](const auto& limit) { return std::pair(*limit.production_id, *limit.unit_gsn); };
    replace(made->MakingItemWorldLimitInfos, message->MakingItemWorldLimitinfo, recipe);
    replace(made->MakingItemChannelLimitInfos, message->MakingItemChannelLimitinfo, recipe);
    replace(made->MakingItemUnitLimitInfos, message->MakingItemUnitLimitinfo, recipeAndMaker);
}

HANDLER(OnGetMakingItemLimitData, ResGetMakingItemLimitData) {
    MakingStore::instance()->MakingItemWorldLimitInfos = message->listMakingItemWorldLimitInfo;
    MakingStore::instance()->MakingItemChannelLimitInfos = message->listMakingItemChannelLimitInfo;
}

// Mixing

HANDLER(OnSkillBookMix, ResSkillBookMix) {
    spend(message->DeleteItemInfo);
    for (const auto& books : message->listAddItemInfo) {
        gain(books);
        fire(SkillBookResultEvent, books);
    }
}

HANDLER(OnItemMix, ResItemMix) {
    spend(message->listDeleteItemInfo);
    const EquipEnchantItemMixInfo roll{message->CurrentKeyValue, message->listReadyEquipment,
                                       message->listReadyItemInfo};
    const bool isBlank = roll.ReadyEquipInfos.empty() && roll.ReadyItemInfos.empty();
    fire(RecvHandlerOnItemMix, isBlank ? nullptr : makeRec<EquipEnchantItemMixInfo>(roll));
}

HANDLER(OnItemMixSelect, ResItemMixSelect) {
    spend(message->listDeleteItemInfo);
    mark(InventoryStore::instance()->EquipmentInfos, message->listDeleteEquipGsn, &EquipmentInfo::StateType,
         PieceState::Transformed);
    gain(message->AddEquipmentInfo, message->AddItemInfo);
    const EquipEnchantItemMixSelectInfo result{message->AddEquipmentInfo, message->AddItemInfo};
    fire(RecvHandlerOnItemMixSelect, makeRec<EquipEnchantItemMixSelectInfo>(result));
}

// Decomposing

HANDLER(OnEquipDecomposition, ResEquipDecomposition) {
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

// Collections

// The reply to a registration names everything but a rune.
static void useUpRuneIn(const ItemCollectionInfo& slot) {
    if (eItemType(*slot.item_type) != eItemType::eItemType_Rune) return;
    const auto rune = InventoryStore::instance()->GetRune(slot.item_gsn);
    if (!rune) return;
    rune->StateType = PieceState::Removed;
    gain(rune);
}

HANDLER(OnAddItemCollection, ResAddItemCollection) {
    gain(message->DeleteEquipmentInfo, message->DeleteJewelInfo);
    spend(message->DeleteItemInfo);
    if (message->AddItemCollectionInfo) useUpRuneIn(*message->AddItemCollectionInfo);
    CollectionStore::instance()->AddItemCollectionInfo(message->AddItemCollectionInfo);
}

HANDLER(OnRemoveItemCollection, ResRemoveItemCollection) {
    NetData::instance()->ItemCollectionStatusDic.clear();  // the server sends it anew
    CollectionStore::instance()->ResetItemCollectionInfos(message->listItemCollectioninfos);
    gain(message->listAddItemInfo);
    spend(message->UseItemInfo);
}

HANDLER(OnEquipAddCollection, ResEquipAddCollection) {
    if (const auto entry = message->AddEquipmentCollectionInfo)
        CollectionStore::instance()->EquipmentCollectionInfos.push_back(entry);
    gain(message->DeleteEquipmentInfo);
}

}  // namespace halvard
