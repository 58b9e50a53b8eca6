/*
 * Answers what the character wears, in the current preset or in any, from the preset store. Where
 * the piece itself matters, its Gsn leads to the inventory and from there to the equipment table.
 * The checks change neither store; the one visible effect is the notice when an accessory is
 * refused.
 */
#include "client/game/rules/character/PresetRules.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"
#include "client/services/Toasts.h"

namespace halvard {

static uint64_t wornAt(uint32_t slot, uint32_t position) {
    return PresetStore::instance()->GetEquipPartTypeGsn(ePresetType::ePresetType_Equipment, slot, position);
}

static uint32_t accessoriesWornOf(uint32_t group) {
    uint32_t count = 0;
    for (const auto& [slot, positions] : PresetStore::instance()->current().EquipmentPresetDic) {
        if (slot != uint32_t(eEquipSlotType::Necklace) && !UILogic::isEquipMultySlot(slot)) continue;
        for (const auto& [position, gsn] : positions) {
            const auto piece = InventoryStore::instance()->GetEquipment(gsn);
            const auto row = piece ? LowDataMgr::GetEquipInfo(piece->Tid) : nullptr;
            // Adds 1 for a match. A position whose piece or row is not found adds nothing.
            count += row && row->ItemGroup == group;
        }
    }
    return count;
}

bool UILogic::IsEquipAllEmpty() {
    const auto presets = PresetStore::instance();
    // Asks whether the current preset exists at all: one that exists but wears nothing still gives
    // false.
    return !presets->PresetMainInfoDic.contains(presets->CurrentPresetIdx);
}

bool UILogic::IsRuneAllEmpty() {
    return IsEquipAllEmpty();  // a preset comes with both
}

bool UILogic::IsEquipCurrentPreset(uint64_t inGsn) {
    return PresetStore::instance()->EquipCheck(ePresetType::ePresetType_Equipment, inGsn);
}

bool UILogic::isEquipMultySlot(uint32_t SlotType) {
    // Depends on the order of the enum: each slot type from the first to the second, both
    // included, counts as having several positions.
    return SlotType >= uint32_t(eEquipSlotType::Earring) && SlotType <= uint32_t(eEquipSlotType::Barcelet);
}

// True as soon as one position of the slot is free; false if all are taken or the slot has none.
bool UILogic::IsEquipCurrentSlot(eEquipSlotType inSlot) {
    for (uint32_t position = 0; position < positionsOf(inSlot); ++position)
        if (wornAt(uint32_t(inSlot), position) == 0) return true;
    return false;
}

uint64_t UILogic::GetEquipmentNextSlotGsn(uint32_t CurSlot, uint32_t SlotType, bool isReverse) {
    const uint32_t count = positionsOf(eEquipSlotType(SlotType));
    // Visits each other position once, nearest first, and wraps round. From position 1 of 4 it
    // goes 2, 3, 0, or in reverse 0, 3, 2. Adding count - step instead of subtracting step keeps
    // the unsigned sum from going below zero. CurSlot itself is not tried, so 0 also comes back if
    // only that one is worn.
    for (uint32_t step = 1; step < count; ++step)
        if (auto gsn = wornAt(SlotType, (CurSlot + (isReverse ? count - step : step)) % count)) return gsn;
    return 0;
}

// True means that one more would be too many: with a limit of 2, two worn pieces of the group give
// true and one gives false. Unknown ids, other kinds of items and a missing preset pass as false.
bool UILogic::IsEquipAccessorySameCheck(uint32_t inTid, bool isNotice) {
    constexpr uint32_t tooManyAlike = 19000453;
    const auto row = LowDataMgr::GetEquipInfo(inTid);
    if (!row || eItemKind(row->CategoryKind) != eItemKind::Accessory || IsEquipAllEmpty()) return false;
    if (accessoriesWornOf(row->ItemGroup) < row->SameGroupAccessoryEquipLimitCount) return false;
    if (isNotice) refuseWith(tooManyAlike);
    return true;
}

bool UILogic::IsEquipAllPreset(uint64_t inGsn) {
    return std::ranges::any_of(PresetStore::instance()->PresetMainInfoDic, [&](const auto& preset) {
        return preset.second.wears(ePresetType::ePresetType_Equipment, inGsn);
    });
}

UILogic::PresetIndexList UILogic::EquipPresetIndexCheck(ePresetType type, uint64_t EquipGsn) {
    const auto isOwned = [&] {  // few things are in a preset, so this is asked last
        const auto inventory = InventoryStore::instance();
        return (type == ePresetType::ePresetType_Equipment && inventory->GetEquipment(EquipGsn)) ||
               (type == ePresetType::ePresetType_Rune && inventory->GetRune(EquipGsn));
    };
    PresetIndexList holders;
    // Each entry holds its own index or -1: for a piece worn only in preset 1, entry 1 is 1 and
    // the others are -1. Types other than equipment and runes are never owned here, so they give
    // -1 throughout.
    for (uint32_t i = 0; i < holders.size(); ++i)
        holders[i] = PresetStore::instance()->preset(i).wears(type, EquipGsn) && isOwned() ? int32_t(i) : -1;
    return holders;
}

bool UILogic::isPresetArrCheck(const PresetIndexList& arr) {
    // One index that is not -1 is enough, and preset 0 counts too, hence the comparison with 0.
    return std::ranges::max(arr) >= 0;
}

bool UILogic::IsContainsPresetEquip(ePresetType type, uint64_t EquipGsn) {
    return isPresetArrCheck(EquipPresetIndexCheck(type, EquipGsn));
}

}  // namespace halvard
