/*
 * Decides whether an item may be used and finds the first reason against it. isItemUsePossible
 * asks refusalOfPlace and then, if that has no objection, refusalOfCharacter; an empty optional
 * means that nothing stands in the way. When several reasons apply, the order of the checks
 * decides which one the player reads. refuseItem shows the reason if wanted and returns false, so
 * callers can return its result directly.
 */
#include "client/ui/itemuse/ItemUseRules.h"

#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/cards/CardKind.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/SkillStore.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/items.h"
#include "client/services/Toasts.h"
#include "client/world/hero/Hindrances.h"
#include "client/world/skills/SkillLogic.h"

namespace halvard::UILogic {
namespace {

bool cellLists(const JsonCustomData& cell, uint32_t id) {
    return std::ranges::count(cell.ids(), id) != 0;
}

// The skill, card or product that using it calls.
uint32_t calledIdOf(Row<ItemLowData::ItemInfoInfo> item) {
    // Only the first id of the cell counts; a missing row or an invalid cell gives 0.
    return item && item->CallFunctionID.IsVaild() ? item->CallFunctionID.GetUint(0) : 0;
}

// True for a product that is an item, is not hidden from the inventory and is already held.
// hasRoomForContents counts no new slot for it.
bool joinsHeldStack(uint32_t productTid) {
    const auto product = LowDataMgr::GetProductListInfo(productTid);
    if (!product || eItemType(product->TableType) != eItemType::eItemType_Item) return false;
    const auto item = LowDataMgr::GetItemInfo(product->ItemID);
    return item && item->InventoryHide == 0 && InventoryStore::instance()->GetItemCount(item->TID) != 0;
}

// Works out the slots that opening the item takes. A package that lists 5 items, 2 of them already
// held, needs 3; if it is the last of its own stack, its slot becomes free and 2 are asked for.
bool hasRoomForContents(Row<ItemLowData::ItemInfoInfo> item) {
    int64_t items = item->InventoryCountCheck, runes = item->RuneInventoryCountCheck;
    if (items == 0 && runes == 0) return true;
    // Only one of the contents is received, so any number above zero becomes 1.
    if (hasTrait(item, ItemTrait::SingleChoice)) {
        items = items != 0;
        runes = runes != 0;
    }
    if (hasTrait(item, ItemTrait::Package))
        items -= std::ranges::count_if(item->CallFunctionID.ids(), joinsHeldStack);
    // Subtracted as 0 or 1. The result can fall below zero: no items but some runes, opened from
    // the last of a stack, asks for -1 items.
    const bool freesItsSlot = InventoryStore::instance()->GetItemCount(item->TID) < 2;
    return hasRoomFor(items - freesItsSlot, runes);
}

bool hasSpentStatPoints() {
    const auto user = NetData::instance()->MainUserInfo;
    // The bitwise or is zero only if all five stats are zero.
    return (user->StrStat | user->DexStat | user->IntStat | user->ConStat | user->WisStat) != 0;
}

// The card that an item lends for a time.
bool isStillLent(UILogic::eCardType type, uint32_t tid) {
    const CardKind& kind = CardKind::of(type);
    const CardRow card = kind.card(tid);
    // A card with a limit of 0 is not lent for a time, so it never blocks the use.
    return card.UseLimitTime != 0 && kind.isUsable(card);
}

bool isUsingSpawnItem(Row<ItemLowData::ItemInfoInfo> iteminfo) {
    using enum UILogic::eCardType;
    const uint32_t card = calledIdOf(iteminfo);
    return (hasTrait(iteminfo, ItemTrait::PetCard) && isStillLent(Puppet, card)) ||
           (hasTrait(iteminfo, ItemTrait::PolymorphCard) && isStillLent(Polymorph, card));
}

std::optional<ItemRefusal> refusalOfPlace(const ItemLowData::ItemInfoInfo& item) {
    using enum ItemRefusal;
    constexpr uint32_t prisonServer = 2;
    const auto user = NetData::instance()->MainUserInfo;
    const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(user->LastStageId);
    if (!area) return Unknown;
    // These two lists hold for everyone; the chaotic ones further down add to them for a negative
    // tendency.
    if (cellLists(area->LimitedUseItemID, item.TID) || cellLists(area->LimitedUseItemType, item.ItemType))
        return NotHere;
    if (StageStore::instance()->isInfinityTowerPlaying && !item.IndieDungeonUseFlag) return NotInTower;
    // A tendency of 0 or more ends the checks here; -1 goes on to the chaotic lists.
    if (user->iTendency >= 0) return {};

    const auto stage = LowDataMgr::GetStageInfoInfo(user->LastStageId);
    if (!stage) return Unknown;
    if (!cellLists(area->ChaoticLimitedUseItemID, item.TID) &&
        !cellLists(area->ChaoticLimitedUseItemType, item.ItemType))
        return {};
    // The prison changes only the message; the item is refused either way.
    return stage->StageType == prisonServer ? NotForChaoticsInPrison : NotForChaotics;
}

// The row must not be null; isItemUsePossible has made sure of that.
std::optional<ItemRefusal> refusalOfCharacter(Row<ItemLowData::ItemInfoInfo> item) {
    using enum ItemRefusal;
    constexpr uint32_t guildMastersOnly = 1 << 8;
    if (!isActionPossibleCheck_ItemUse(false, item->TID)) return Unknown;
    if (item->ConditionBuffItemUseLock && !SkillLogic::IsBuffCheck(item->QuickSlotAutoUseCondition))
        return BuffActive;
    // Stands before the check of the end date, so an expired box with a full bag is refused for
    // lack of room.
    if (!hasRoomForContents(item)) return NoRoom;
    if (!item->UsedByInventory || isExpiredEndDate(item)) return NotUsable;
    if (!ContainsClass(item->UseClass, GetMyCharacterClassType())) return OtherClass;
    if (hasTrait(item, ItemTrait::StatReset) && !hasSpentStatPoints()) return NoStatsSpent;
    if (hasTrait(item, ItemTrait::SkillBook) && SkillStore::instance()->isGranted(calledIdOf(item)))
        return SkillKnown;
    // Tests bit 8, whose value is 256: a type of 260 is for guild masters only, one of 4 is not.
    if (item->LimitedUseType & guildMastersOnly &&
        UIGuildHelper::GetGuildMyPosition() != eGuildPosition::Master)
        return NotGuildMaster;
    if (isUsingSpawnItem(item)) return CardInUse;
    return {};
}

}  // namespace

bool refuseItem(ItemRefusal why, bool isShown, uint32_t level) {
    if (isShown) refuseWith(uint32_t(why), level);
    return false;
}

bool hasLevelFor(eHudButton feature, bool isShown) {
    const uint32_t level = ContentsOpenLevelCheck(feature);
    // Reaching the level is enough: for a level of 30, 30 passes, while 29 is refused and the
    // message is given the 30.
    return CharacterLv() >= level || refuseItem(ItemRefusal::LevelTooLow, isShown, level);
}

bool isItemUsePossible(uint32_t ItemId, bool isShowMgs) {
    const auto item = LowDataMgr::GetItemInfo(ItemId);
    if (!item) return refuseItem(ItemRefusal::Unknown, isShowMgs);
    auto refusal = refusalOfPlace(*item);
    if (!refusal) refusal = refusalOfCharacter(item);
    return !refusal || refuseItem(*refusal, isShowMgs);
}

}  // namespace halvard::UILogic
