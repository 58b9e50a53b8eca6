/*
 * Decides which pieces of the inventory can go into a recipe, and counts them. The test for each
 * kind of piece adds its own conditions to the common ones of isFreePiece; the lists filter the
 * inventory through that test, and the piece counts are the sizes of those lists. Stackable items
 * are counted apart, with the storage included.
 */
#include "client/game/rules/making/Materials.h"

#include "client/base/Saturating.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"

namespace halvard {
namespace {

// The null test comes first, so callers can read more fields of the piece behind this test and an
// &&.
bool isFreePiece(const auto& piece, uint32_t tid) {
    return piece && piece->Tid == tid && piece->LockType == 0 && isInInventory(*piece);
}

template <class T>
Records<T> materialsAmong(const Records<T>& pieces, auto serves, uint32_t tid, uint32_t enchant) {
    Records<T> materials;
    // The order of the inventory is kept, and RecipePlan.cpp falls back on it between pieces of
    // equal grade.
    for (const auto& piece : pieces)
        if (serves(piece, tid, enchant)) materials.push_back(piece);
    return materials;
}

}  // namespace

// The level must match exactly: a piece at 5 does not serve where 4 is asked.
bool isGetMakeItemPossible_Equip(const Rec<EquipmentInfo>& piece, uint32_t Tid, uint32_t Enchant) {
    return isFreePiece(piece, Tid) && piece->Enchant == Enchant && !UILogic::IsEquipmentJewelEquiped(piece) &&
           !UILogic::IsContainsPresetEquip(ePresetType::ePresetType_Equipment, piece->Gsn);
}

bool isGetMakeItemPossible_Rune(const Rec<RuneInfo>& rune, uint32_t Tid, uint32_t Enchant) {
    return isFreePiece(rune, Tid) && rune->EnchantGrade == Enchant &&
           !UILogic::IsContainsPresetEquip(ePresetType::ePresetType_Rune, rune->Gsn);
}

bool isGetMakeItemPossible_Jewel(const Rec<JewelInfo>& jewel, uint32_t Tid, uint32_t Enchant) {
    return isFreePiece(jewel, Tid) && jewel->EnchantGrade == Enchant && !UILogic::IsJewelEquiped(jewel);
}

Records<EquipmentInfo> GetMakeItemNetEquipmentInfos(uint32_t Tid, uint32_t Enchant) {
    return materialsAmong(InventoryStore::instance()->EquipmentInfos, isGetMakeItemPossible_Equip, Tid,
                          Enchant);
}

Records<RuneInfo> GetMakeItemNetRuneInfos(uint32_t Tid, uint32_t Enchant) {
    return materialsAmong(InventoryStore::instance()->RuneInfos, isGetMakeItemPossible_Rune, Tid, Enchant);
}

Records<JewelInfo> GetMakeItemNetJewelInfos(uint32_t Tid, uint32_t Enchant) {
    return materialsAmong(InventoryStore::instance()->JewelInfos, isGetMakeItemPossible_Jewel, Tid, Enchant);
}

uint32_t GetMakeItemEquipmentCnt(uint32_t Tid, uint32_t Enchant) {
    return uint32_t(GetMakeItemNetEquipmentInfos(Tid, Enchant).size());
}

uint32_t GetMakeItemRuneCnt(uint32_t Tid, uint32_t Enchant) {
    return uint32_t(GetMakeItemNetRuneInfos(Tid, Enchant).size());
}

uint32_t GetMakeItemJewelCnt(uint32_t Tid, uint32_t Enchant) {
    return uint32_t(GetMakeItemNetJewelInfos(Tid, Enchant).size());
}

uint64_t GetMakeItemItemCnt(uint32_t Tid) {
    const auto stack = InventoryStore::instance()->GetItem(Tid);
    // A locked stack counts as none, yet the storage still counts: 30 carried and locked with 20
    // stored make 20, unlocked they make 50.
    const uint64_t carried = stack && stack->LockType == 0 ? *stack->Cnt : 0;
    return saturatingAdd(carried, StorageStore::instance()->GetStorageItemCnt(Tid));
}

}  // namespace halvard
