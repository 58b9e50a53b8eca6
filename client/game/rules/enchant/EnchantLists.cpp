/*
 * Builds the lists from which the enchanting screens let the player choose. Three helpers walk the
 * inventory, for equipment, stacks and jewels, and each public function gives them its own
 * condition. Choices narrow each other in both directions: a scroll limits the pieces through
 * suits(), and a piece limits the scrolls through EnchantLevel::useOf. Lists with equipment or
 * jewels are put in the default inventory order at the end, while lists of stacks alone, skill
 * books aside, keep the order of the store.
 */
#include "client/game/rules/enchant/EnchantLists.h"

#include <algorithm>

#include "client/base/Logger.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/enchant/AwakenRules.h"
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/rules/items/ItemOrders.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"

namespace halvard::EnchantLists {
namespace {

// The enum value is the position of a bit, not a mask: a use numbered 3 tests the bit worth 8.
bool isBarred(const auto& row, eLimitedUse use) {
    return row.LimitedUseType >> uint32_t(use) & 1;
}

// The condition gets the record and its table row. Pieces outside the inventory or without a row
// never reach it, so it may use both unchecked.
void addPieces(Things& things, auto isListed) {
    for (const auto& piece : InventoryStore::instance()->EquipmentInfos) {
        const auto row = isInInventory(*piece) ? LowDataMgr::GetEquipInfo(piece->Tid) : nullptr;
        if (row && isListed(*piece, *row)) things.emplace_back(piece);
    }
}

void addStacks(Things& things, auto isListed) {
    for (const auto& stack : InventoryStore::instance()->ItemInfos) {
        // A stack can remain in the store with a count of 0; it must not be offered.
        if (stack->Cnt == 0) continue;
        const auto row = LowDataMgr::GetItemInfo(stack->Tid);
        if (!row) Logger::MessageFormat("not found ItemInfo. : {0}", *stack->Tid);
        if (row && isListed(*stack, *row)) things.emplace_back(stack);
    }
}

// A scroll suits a jewel of any level, if it suits the first.
void addJewels(Things& things, uint32_t scrollType) {
    // Unlike the other two helpers this one takes no condition: lock, barred use and
    // isRestoreEquip are tested here for both callers. A scroll type of 0 admits every jewel that
    // passes these.
    for (const auto& jewel : InventoryStore::instance()->JewelInfos) {
        const bool isFree = isInInventory(*jewel) && jewel->LockType == 0;
        const auto row = isFree ? LowDataMgr::GetJewelInfoInfo(uint32_t(jewel->Tid)) : nullptr;
        if (!row || isBarred(*row, eLimitedUse::Enchant) || UILogic::isRestoreEquip(jewel->EquipmentGsn))
            continue;
        if (scrollType == 0 || EnchantLevel::ofJewel(row->TID, 0).normalScroll == scrollType)
            things.emplace_back(jewel);
    }
}

// A raising scroll needs room above, a lowering one a level above +0. So at the maximum a piece
// still suits a scroll that lowers, and at +0 only one that raises. Type 0 means that no scroll
// was chosen.
bool suits(const EnchantLevel& now, uint32_t scrollType) {
    if (scrollType == 0) return true;
    const ScrollUse use = now.useOf(scrollType);
    return use == ScrollUse::Raises ? !now.isAtMaximum() : use == ScrollUse::Lowers && now.level > 0;
}

Things sorted(Things things) {
    DefaultInvenSort::sort(things);
    return things;
}

}  // namespace

Things pieces(uint32_t scrollTid) {
    const uint32_t type = scrollTypeOf(scrollTid);
    Things things;
    addPieces(things, [=](const EquipmentInfo& piece, const auto& row) {
        return piece.LockType == 0 && !isBarred(row, eLimitedUse::Enchant) &&
               suits(EnchantLevel::of(piece), type);
    });
    addJewels(things, type);
    return sorted(std::move(things));
}

// Without a piece, all scrolls for single enchanting are listed; with one, those that do anything
// to it, be it raising or lowering.
Things scrolls(const ItemKey& piece) {
    const auto now = EnchantLevel::of(piece);
    Things things;
    addStacks(things, [&](const ItemInfo& stack, const auto& row) {
        return stack.LockType == 0 && !isBarred(row, eLimitedUse::Enchant) &&
               UILogic::IsEquipmentSingleEnchantType(row.ItemType) &&
               (!piece || now.useOf(row.ItemType) != ScrollUse::None);
    });
    return things;
}

// The first choice settles the kind of the rest. A chosen jewel leaves out equipment, a chosen
// piece leaves out jewels and keeps to its own equipment group, and with nothing chosen both kinds
// are listed.
Things piecesForMany(uint32_t scrollTid, const ItemKey& chosen) {
    using enum eItemType;
    const uint32_t type = scrollTypeOf(scrollTid);
    const auto first = LowMainObject(chosen.find()).LowEquipInfo();
    const auto group = UILogic::GetEquipmentType(first ? first->ItemType : 0);
    Things things;
    if (chosen.kind != eItemType_Jewel)
        addPieces(things, [&](const EquipmentInfo& piece, const auto& row) {
            const auto now = EnchantLevel::of(piece);
            return piece.LockType == 0 && !isBarred(row, eLimitedUse::Enchant) && suits(now, type) &&
                   (type == 0 || now.useOf(type) == ScrollUse::Raises) &&
                   (!first || UILogic::GetEquipmentType(row.ItemType) == group);
        });
    if (chosen.kind != eItemType_Equipment) addJewels(things, type);
    return sorted(std::move(things));
}

Things scrollsForMany(const ItemKey& chosen) {
    const auto now = EnchantLevel::of(chosen);
    Things things;
    // A piece at its maximum can take no scroll, so the list ends empty before the stacks are
    // walked.
    if (chosen && now.isAtMaximum()) return things;
    addStacks(things, [&](const ItemInfo& stack, const auto& row) {
        return stack.LockType == 0 && !isBarred(row, eLimitedUse::Enchant) &&
               UILogic::IsEquipmentMultiEnchantType(row.ItemType) &&
               (now.normalScroll == 0 || now.useOf(row.ItemType) == ScrollUse::Raises);
    });
    return things;
}

Things weapons() {
    Things things;
    addPieces(things, [](const EquipmentInfo& piece, const auto& row) {
        return piece.LockType == 0 && eItemKind(row.CategoryKind) == eItemKind::Weapon;
    });
    return sorted(std::move(things));
}

Things attributeStones() {
    Things things;
    addStacks(things, [](const ItemInfo& stack, const auto& row) {
        return stack.LockType == 0 && hasTrait(row.ItemType, ItemTrait::AttributeStone);
    });
    return things;
}

// Uses the same test as the cost, so whatever is listed has one. Locked pieces are included,
// because awakenCostOf does not look at the lock.
Things awakenable(bool isOptionChange) {
    Things things;
    addPieces(things, [=](const EquipmentInfo& piece, const auto&) {
        return awakenCostOf(piece, isOptionChange).has_value();
    });
    return sorted(std::move(things));
}

// Equipment and skill books share one list, which is sorted once both are in.
Things mixable() {
    using enum eItemKind;
    Things things;
    addPieces(things, [](const EquipmentInfo& piece, const auto& row) {
        const auto kind = eItemKind(row.CategoryKind);
        return piece.LockType == 0 && !isBarred(row, eLimitedUse::MixItems) &&
               (kind == Weapon || kind == Armor || kind == Accessory);
    });
    addStacks(things, [](const ItemInfo&, const auto& row) {
        return eItemKind(row.CategoryKind) == SkillBook && !isBarred(row, eLimitedUse::MixItems);
    });
    return sorted(std::move(things));
}

// placed holds the copies already put in, by item. A stack stays on offer until all are used: with
// 3 copies and 2 placed it is still listed, with 3 placed it is gone. A grade of -1 takes all
// grades up to the highest that can be mixed.
Things skillBooks(int32_t grade, const std::map<uint32_t, uint64_t>& placed) {
    constexpr uint8_t highestMixed = uint8_t(eGrade::Hero);
    Things things;
    addStacks(things, [&](const ItemInfo& stack, const auto& row) {
        const auto chosen = placed.find(stack.Tid);
        return eItemKind(row.CategoryKind) == eItemKind::SkillBook && row.ItemGrade <= highestMixed &&
               stack.LockType == 0 && !isBarred(row, eLimitedUse::MixBooks) &&
               (chosen == placed.end() || chosen->second < stack.Cnt) &&
               (grade == -1 || row.ItemGrade == grade);
    });
    // Highest grade first; the stable sort keeps books of equal grade in the order of the store,
    // so they do not jump when the list is built again.
    std::ranges::stable_sort(things, std::greater(),
                             [](const ItemObject& thing) { return LowMainObject(thing).ItemGrade(); });
    return things;
}

}  // namespace halvard::EnchantLists
