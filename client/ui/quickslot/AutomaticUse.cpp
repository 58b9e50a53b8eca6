/*
 * Picks at most one item and one skill to use now. Each slot's record becomes a SlotContent, is
 * dropped if it is neither held nor automatic, and then has to pass isItemDue() or
 * SkillLogic::IsUseSkill(). Whatever passes is offered to a BestSlot, which keeps the best ranked
 * candidate. Nothing is used or changed here: the caller gets the choice and acts on it.
 */
#include "client/ui/quickslot/AutomaticUse.h"

#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/time/CoolTimeGlobalData.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/dungeons.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/ui/quickslot/SlotContent.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/world/skills/SkillLogic.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

using SlotItem = ItemLowData::ItemInfoInfo;

enum class ItemAutoUse { Never, Always, WhileBuffIsMissing, WhileBagHasRoom, WhenDungeonTimeIsShort };

// The condition is a pair, dungeon id and seconds. Fewer than two numbers, or a dungeon without a
// record, means not short.
bool isDungeonTimeShort(const JsonCustomData& dungeonAndSeconds) {
    if (dungeonAndSeconds.Count() < 2) return false;
    const uint32_t dungeon = dungeonAndSeconds.GetUint(0);
    const auto store = DungeonStore::instance();
    const auto time = findBy(store->UnitDungeonInfos, &UnitDungeonInfo::dungeon_id, dungeon);
    if (!time) return false;
    const uint32_t stored = time->charge_duration_sec + time->free_duration_sec;
    // The running remainder counts if there is one, otherwise the stored charged and free time
    // together. With 600 charged, 1200 free and a limit of 3600, 1800 < 3600 makes the item due;
    // exactly 3600 would not.
    return store->IsRemainUnitDungeonInfo(dungeon).value_or(stored) < dungeonAndSeconds.GetUint(1);
}

bool IsItemWeightCheck(const SlotItem& box) {
    const JsonCustomData& mostPercent = box.QuickSlotAutoUseCondition;
    // An empty condition means no use at all. With a limit of 80, a bag at 80 percent still passes
    // and one at 81 does not; there must also be room for both kinds of content.
    return mostPercent.Count() > 0 && UILogic::InventoryWeightPercent() <= int64_t(mostPercent.GetUint(0)) &&
           UILogic::hasRoomFor(box.InventoryCountCheck, box.RuneInventoryCountCheck);
}

bool meetsCondition(const SlotItem& item) {
    switch (ItemAutoUse(item.QuickSlotAutoUse)) {
        case ItemAutoUse::WhileBuffIsMissing:
            // With the setting on, idleness does not matter. With it off, the item waits while the
            // player counts as idle for long.
            return (get(Setting::QuickSlotAutoBuff) ||
                    !CharacterMgr::instance()->isLongTimeMainPlyerIDLE()) &&
                   SkillLogic::IsBuffCheck(item.CallFunctionID);
        case ItemAutoUse::WhileBagHasRoom:
            return IsItemWeightCheck(item);
        case ItemAutoUse::WhenDungeonTimeIsShort:
            return isDungeonTimeShort(item.QuickSlotAutoUseCondition);
        // Never ends up here too, but only from a held slot or the potion slot, since isWantedIn()
        // turns it away elsewhere.
        default:
            return true;
    }
}

bool isLow(float fill) {
    // The setting is a percentage and the fill a fraction: at 50, a fill of 0.49 is low and 0.5 is
    // not. Health and mana share this one limit.
    return fill < float(get(Setting::HPPotionAutoUseValue)) / 100;
}

bool isHealingPotion(uint32_t tid) {
    const auto potions = LowDataMgr::GetConfigInfo("PotionSlotSetting");
    // If the config entry is missing the loop does not run, and no item counts as a healing
    // potion.
    for (int32_t i = 0; potions && i < potions->ConfigArrangementValue.Count(); ++i)
        if (potions->ConfigArrangementValue.GetUint(i) == tid) return true;
    return false;
}

// Whoever is well wastes no potion, wherever it lies.
bool isWantedIn(uint32_t slot, const SlotItem& item) {
    constexpr uint32_t manaPotions = 301020010;
    const bool isHurt = isLow(UILogic::CharacterHpFillAmount());
    // The potion slot follows its own setting, where 0 means on, and returns before the item's
    // QuickSlotAutoUse is looked at.
    if (slot == UIQuickSlotMgr::HpPotionSlotIndex) return get(Setting::HPPotionAutoUseOnOff) == 0 && isHurt;
    if (ItemAutoUse(item.QuickSlotAutoUse) == ItemAutoUse::Never) return false;
    // Mana potions go by mana alone, so this has to come before the health rule.
    if (item.ItemGroup == manaPotions) return isLow(UILogic::CharacterMpFillAmount());
    // Only healing potions wait for low health; other items are wanted at any health.
    return isHurt || !isHealingPotion(item.TID);
}

bool isItemDue(uint32_t slot, const ItemKey& key, bool isHeld, const QuickSlotState& state) {
    // Anything that is not a stack gets null here and is therefore never due.
    const auto stack = key.isStack() ? InventoryStore::instance()->GetItem(key.number) : nullptr;
    const bool isPotionSlot = slot == UIQuickSlotMgr::HpPotionSlotIndex;
    // A locked stack is not used up automatically. Holding the slot overrides the lock, and the
    // potion slot ignores it.
    if (!stack || stack->Cnt == 0u || (stack->LockType == 1u && !isHeld && !isPotionSlot)) return false;
    const auto item = LowDataMgr::GetItemInfo(stack->Tid);
    // An item sharing the cool time group the server is already using is skipped in every slot. An
    // empty drunkGroup equals no group.
    if (!item || hasTrait(item, ItemTrait::GachaBox) || state.drunkGroup == item->CoolTimeGroup) return false;
    // Holding a slot overrides the auto setting and the health check, but not in the potion slot,
    // which must still be wanted by its own rule.
    const bool isWanted = (isHeld && !isPotionSlot) || isWantedIn(slot, *item);
    const CoolTimeData* used = UILogic::coolTimeOf(item);
    return isWanted && !(used && used->CoolTimeActive()) && UILogic::isItemUsePossible(item->TID, false) &&
           meetsCondition(*item);
}

// Keeps the candidate with the smallest rank. The flags are negated because false sorts before
// true: held slot 7 ranks (false, true, 7) and beats urgent slot 2 with (true, false, 2). Among
// equals the lower slot number wins.
struct BestSlot {
    std::optional<QuickSlotData> chosen;
    std::tuple<bool, bool, uint32_t> rank;

    void offer(QuickSlotData candidate, bool isHeld, bool isUrgent) {
        const std::tuple itsRank(!isHeld, !isUrgent, candidate.SlotIndex);
        // The first candidate is taken without comparing, since the default rank (false, false, 0)
        // would beat nearly all real ones.
        if (!chosen || itsRank < rank) chosen = candidate, rank = itsRank;
    }
};

}  // namespace

AutomaticUse chooseAutomaticUse(const Records<QuickSlotInfo>& slots, const QuickSlotState& state) {
    BestSlot item, skill;
    for (const auto& slot : slots) {
        const SlotContent content = SlotContent::of(*slot);
        const QuickSlotData candidate{slot->Slot, uint32_t(content.gsn)};
        const bool isHeld = state.heldSlot == candidate.SlotIndex;
        // A held slot need not be automatic, but it is left out while drunkGroup is set, because
        // the server then uses it. Other slots count only if automatic.
        if (!content || (isHeld ? state.drunkGroup.has_value() : !*slot->AutoType)) continue;
        // Starts as false for each slot, so that one buff does not lend its urgency to the next
        // skill.
        bool isBuff = false;
        if (content.isItem() && !state.itemsLocked && isItemDue(slot->Slot, content.key(), isHeld, state))
            item.offer(candidate, isHeld, candidate.SlotIndex == UIQuickSlotMgr::HpPotionSlotIndex);
        if (content.isSkill() && !state.skillsLocked &&
            SkillLogic::IsUseSkill(candidate.Tid, !isHeld, isBuff))
            skill.offer(candidate, isHeld, isBuff);
    }
    // Item and skill are chosen independently, and either may be empty.
    return {item.chosen, skill.chosen};
}

}  // namespace halvard
