/*
 * Turns a piece or a jewel at one level into a record of limits, scrolls and prices from the
 * tables, and judges how a step has ended. EnchantLevel::of finds the thing in the store and goes
 * on to ofPiece or ofJewel; useOf and priceWith then answer from the filled fields alone. The
 * level for an EnchantOutcome has to be taken before the step, since the outcome looks the thing
 * up again to see what became of it.
 */
#include "client/game/rules/enchant/EnchantRules.h"

#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/items/EquipmentRules.h"

namespace halvard {

constexpr uint32_t firstShownLevel = 4;  // of relics and jewels

// Without a table row isKnown stays false and maxLevel 0, so isAtMaximum holds. Without a step for
// this level the limits are kept, but the scroll types stay 0 and no scroll fits.
EnchantLevel EnchantLevel::ofPiece(uint32_t tid, uint32_t level) {
    using enum UILogic::EquipmentGroup;
    EnchantLevel it{.tid = tid, .level = level};
    const auto piece = LowDataMgr::GetEquipInfo(tid);
    if (!piece) return it;
    const auto group = UILogic::GetEquipmentType(piece->ItemType);
    it.isKnown = true;
    it.maxLevel = piece->MaxEnchantGrade;
    it.safeLevel = piece->SafetyEnchantGrade;
    it.isRelic = group == Relic || group == HolyRelic;
    it.showLevel = it.isRelic ? firstShownLevel : it.safeLevel;
    const auto step = LowDataMgr::GetEquipEnchantInfoByEquipTid(tid, level);
    if (!step) return it;
    it.normalScroll = step->NormalScrollItemType;
    it.blessedScroll = step->BlessedScrollItemType;
    it.curseScroll = step->CurseScrollType;
    it.price = {step->CostItemID, step->CostItemCount};
    it.cursePrice = {step->CurseEnchantCostItemID, step->CurseEnchantCostItemCount};
    it.remains = {step->DestructionItemID, step->DestructionIItemCount};
    if (piece->GachaIncluded == 1 && step->SellPriceItem == GlobalValue::G_GOLDITEM_TID)
        it.salePrice = {step->SellPriceItem, step->SellPriceItemCount};
    return it;
}

EnchantLevel EnchantLevel::ofJewel(uint32_t tid, uint32_t level) {
    EnchantLevel it{.tid = tid, .level = level, .isJewel = true};
    const auto row = LowDataMgr::GetJewelInfoInfo(tid);
    if (!row) return it;
    it.isKnown = true;
    it.maxLevel = row->MaxEnchantGrade;
    it.showLevel = firstShownLevel;
    // The level is the index into JewelEnchant: with 5 entries, levels 0 to 4 have a step and
    // level 5 has none.
    const auto step = it.level < uint32_t(row->JewelEnchant.Count())
                          ? LowDataMgr::GetJewelEnchantInfo(row->JewelEnchant.GetUint(int32_t(it.level)))
                          : nullptr;
    if (!step) return it;
    it.normalScroll = step->EnchantScrollItemType;
    it.price = {step->EnchantCostItemID, step->EnchantCostItemCount};
    it.remains = {step->EnchantFailedGetMileageItemID, step->EnchantFailedGetMileageItemCount};
    return it;
}

EnchantLevel EnchantLevel::of(const ItemKey& owned) {
    const ItemObject thing = owned.find();
    if (const auto piece = recordIn<EquipmentInfo>(thing)) return of(*piece);
    if (const auto jewel = recordIn<JewelInfo>(thing)) return of(*jewel);
    return {};
}

ScrollUse EnchantLevel::useOf(uint32_t scrollType) const {
    // A scroll that the step lacks is 0 too, so without this check type 0 would match it and count
    // as Raises.
    if (scrollType == 0) return ScrollUse::None;
    if (scrollType == normalScroll || scrollType == blessedScroll) return ScrollUse::Raises;
    return scrollType == curseScroll ? ScrollUse::Lowers : ScrollUse::None;
}

// The result refers to a field of this object or to the static free price, so it must not be kept
// longer than the object. Jewels cost the same whatever the scroll.
const Price& EnchantLevel::priceWith(uint32_t scrollType) const {
    static const Price free;
    const ScrollUse use = useOf(scrollType);
    if (isJewel || use == ScrollUse::Raises) return price;
    return use == ScrollUse::Lowers ? cursePrice : free;
}

uint32_t scrollTypeOf(uint32_t itemTid) {
    const auto row = itemTid ? LowDataMgr::GetItemInfo(itemTid) : nullptr;
    return row ? row->ItemType : 0;
}

EnchantOutcome::EnchantOutcome(const EnchantLevel& before, const ItemKey& thing) : before(before) {
    const ItemObject found = thing.find();
    const auto piece = recordIn<EquipmentInfo>(found);
    const auto jewel = recordIn<JewelInfo>(found);
    // A thing that is no longer in the store counts as lost, as does one whose StateType is not 0.
    // The level then stays 0.
    isLost = !(piece && piece->StateType == 0) && !(jewel && jewel->StateType == 0);
    if (!isLost) level = piece ? *piece->Enchant : *jewel->EnchantGrade;
}

// With showLevel 6, a raise from 5 to 6 is not notable, one from 6 to 7 is, and so is a failure at
// 6. Relics go by the level before the step in either case.
bool EnchantOutcome::isNotable() const {
    return before.isRelic || !isRaised() ? before.isShown() : level > before.showLevel;
}

}  // namespace halvard
