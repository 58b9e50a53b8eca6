/*
 * Collects what the current preset wears in its accessory places, sums the stats of the jewels in
 * those pieces, and tells whether a piece can take another jewel of a group. The preset gives a
 * number for each place, and the inventory turns it into the piece.
 */
#include "client/spare/game/jewels/WornAccessories.h"

#include "client/data/RuneLookups.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/presets.h"

namespace halvard {

std::vector<JewelGroupData> wornAccessories() {
    using enum eEquipSlotType;
    const auto presets = PresetStore::instance();
    std::vector<JewelGroupData> places;
    for (const eEquipSlotType part : {Necklace, Earring, Ring, Barcelet})
        for (uint32_t position = 0; position < positionsOf(part); ++position)
            places.push_back({HelperClass::AccessoryHelper::GetConverterType(uint32_t(part), position),
                              InventoryStore::instance()->GetEquipment(presets->GetEquipPartTypeGsn(
                                  ePresetType::ePresetType_Equipment, uint32_t(part), position))});
    // The order is fixed by part, then by position, and a place without a piece keeps its entry,
    // with an empty EquipInfo.
    return places;
}

UIFormula::StatList jewelStatsOf(const std::vector<JewelGroupData>& accessories) {
    UIFormula::StatList sum;
    for (const auto& place : accessories)
        if (place.EquipInfo) sum.add(UIFormula::jewelStatsOf(*place.EquipInfo));
    return sum;
}

bool isJewelGroupFull(const JewelInfo& jewel, const EquipmentInfo& piece) {
    const auto row = LowDataMgr::GetJewelInfoInfo(uint32_t(jewel.Tid));
    const auto isRival = [&](const auto& socket) {
        // The jewel itself does not count as its own rival, so one that already sits in the piece
        // does not use up its group's limit. A socket whose jewel is not in the inventory does not
        // count either.
        const auto other = socket->EquipJewelGsn == jewel.Gsn
                               ? nullptr
                               : InventoryStore::instance()->GetJewelInfo(socket->EquipJewelGsn);
        const auto otherRow = other ? LowDataMgr::GetJewelInfoInfo(uint32_t(other->Tid)) : nullptr;
        return otherRow && row && otherRow->SameEquipGroup == row->SameEquipGroup;
    };
    // With a limit of 2, two other jewels of the group make it full and one does not. A piece
    // without socket entries, or a jewel without a row, gives false.
    return !piece.listEquipmentJewelInfo.empty() && row &&
           std::ranges::count_if(piece.listEquipmentJewelInfo, isRival) >= row->SameGroupEquipLimitCount;
}

}  // namespace halvard
