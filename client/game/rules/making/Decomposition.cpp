/*
 * Picks the equipment and runes that may be decomposed, prices a choice of equipment and totals
 * what comes out. The lists are filtered from the inventory; in meltingPrices each chosen piece
 * then finds its price in the table row of its enchant level. Prices and proceeds are merged by
 * item in the same way, through add.
 */
#include "client/game/rules/making/Decomposition.h"

#include <algorithm>

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/presets.h"

namespace halvard {
namespace {

template <class T>
bool isLoose(const Rec<T>& thing, ePresetType preset) {
    return thing && isInInventory(*thing) && thing->LockType == 0 &&
           !UILogic::IsContainsPresetEquip(preset, thing->Gsn);
}

// Beyond its last level a piece costs as much as there.
Row<EquipLowData::EquipEnchantInfo> stepOf(const LowMainObject& piece) {
    const auto row = piece.LowEquipInfo();
    // An empty option list has no last level: Count() - 1 would wrap round to a huge index.
    if (!row || row->EquipEnchantOption.Count() == 0) return nullptr;
    const auto last = uint32_t(row->EquipEnchantOption.Count()) - 1;
    // With 5 options the last index is 4, so a piece at level 7 is priced at 4.
    const auto level = int32_t(std::min(piece.EnchantGrade(), last));
    return LowDataMgr::GetEquipEnchantInfo(row->EquipEnchantOption.GetUint(level));
}

// Items stay in the order in which they first appear, and a sum that grows too large stops at the
// greatest number instead of wrapping.
void add(std::vector<Price>& sums, Price price) {
    const auto listed = std::ranges::find(sums, price.item, &Price::item);
    if (listed == sums.end())
        sums.push_back(price);
    else
        listed->count = saturatingAdd(listed->count, price.count);
}

}  // namespace

std::vector<ItemObject> decomposableEquipment() {
    std::vector<ItemObject> pieces;
    for (const auto& piece : InventoryStore::instance()->EquipmentInfos) {
        if (!isLoose(piece, ePresetType::ePresetType_Equipment)) continue;
        const LowMainObject thing(piece);
        if (thing.hasRow() && eItemKind(thing.CategoryKind()) != eItemKind::Accessory &&
            !thing.isLimitUseType(eLimitedUse::Decompose))
            pieces.push_back(piece);
    }
    return pieces;
}

std::vector<ItemObject> decomposableRunes() {
    std::vector<ItemObject> runes;
    for (const auto& rune : InventoryStore::instance()->RuneInfos)
        if (isLoose(rune, ePresetType::ePresetType_Rune)) runes.push_back(rune);
    return runes;
}

std::vector<Price> meltingPrices(const ItemChoice& equipment) {
    std::vector<Price> prices;
    for (const auto& entry : equipment.entries()) {
        const auto step = stepOf(LowMainObject(entry.MainObject));
        // A piece without a step or a melting item adds no price.
        if (step && step->MeltingCostItem) add(prices, {step->MeltingCostItem, step->MeltingCostItemCount});
    }
    return prices;
}

std::vector<Price> sumsOf(const Records<ItemInfo>& items) {
    std::vector<Price> sums;
    for (const auto& item : items) add(sums, {item->Tid, item->Cnt});
    return sums;
}

}  // namespace halvard
