// The badges of the inventory: what could be worn or learned, what is new, and runes that are not appraised.

#include <algorithm>
#include <map>
#include <set>

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"

namespace halvard {
namespace {

// Rune slots serve as sub tabs as they are, from 0 to this. The sub tabs of the general inventory,
// up to Jewels with 4, fit in the same range.
constexpr uint32_t kLastRuneSlot = 6;
constexpr uint32_t kEquipmentTab = InventoryFilter::Equipment, kConsumablesTab = InventoryFilter::Consumables,
                   kMaterialsTab = InventoryFilter::Materials;

// A rule that marks some things of one kind, and with them their tabs and the inventory's button.
class ThingBadges : public RedDotEventBase {
public:
    // Whatever a rule marks also lights the inventory's button and one of its two halves, runes or
    // general. UpdateBindingList in show switches these together.
    void Init() override {
        const bool ofRunes = point_ == HUD_INVENTORY_ITEM_RUNE;
        BindingList = {{HUD_INVENTORY}, {ofRunes ? HUD_INVENTORY_RUNE : HUD_INVENTORY_GENERAL}};
    }

protected:
    using Things = std::map<uint64_t, uint32_t>;  // the Gsn or Tid, and its sub tab

    explicit ThingBadges(ERedDotPoints point) : point_(point) {}

    // Only what changes is told, so that looking again at hundreds of things wakes no slot.
    void show(Things things, bool tellsSlots = true) {
        // The new set is stored while the old one is kept for comparison. With 5 and 7 marked
        // before and 7 and 9 now, 5 goes off, 9 goes on and 7 is left alone.
        const Things before = std::exchange(marked_, things);
        for (const auto& [id, tab] : before)
            if (!things.contains(id)) mark(id, false, tellsSlots);
        std::set<uint32_t> tabs;
        for (const auto& [id, tab] : things) {
            if (!before.contains(id)) mark(id, true, tellsSlots);
            // Sub tab 0 lists all things, so it lights along with the thing's own tab. Without
            // marksTabOfAll_ the same tab is inserted twice, which a set ignores.
            tabs.insert({marksTabOfAll_ ? 0 : tab, tab});
        }
        const auto tabPoint =
            point_ == HUD_INVENTORY_ITEM_RUNE ? HUD_INVENTORY_RUNE_TAB : HUD_INVENTORY_GENERAL_TAB;
        // Runs over every tab and not just the marked ones, so that a tab which has lost its last
        // thing goes dark.
        for (uint32_t tab = 0; tab <= kLastRuneSlot; ++tab)
            RedDotManager::UpdateRedDotPoint(EventType, tabPoint, tab, tabs.contains(tab));
        UpdateBindingList(!things.empty());
    }

    const ERedDotPoints point_;
    Things marked_;
    bool marksTabOfAll_ = true;

private:
    // The id is a Tid at the item point, hence the narrowing to 32 bits, and a Gsn at the other
    // two. The badge is set before the event fires, so a slot that redraws at once can already
    // read it.
    void mark(uint64_t id, bool isOn, bool tellsSlots) const {
        RedDotManager::UpdateRedDotPoint(EventType, point_, id, isOn);
        if (!tellsSlots) return;
        if (point_ == HUD_INVENTORY_ITEM_ITEM) return fire(ItemDataUpdateEvent, uint32_t(id));
        fire(point_ == HUD_INVENTORY_ITEM_RUNE ? RuneDataUpdateEvent : EquipmentDataUpdateEvent, id);
    }
};

// Marks what it finds each time that it looks.
struct FoundThings : ThingBadges {
    using ThingBadges::ThingBadges;
    // Gives the complete set that deserves a badge now. show works out the difference, so an
    // implementation need not remember what it found last time.
    virtual Things find() const = 0;

    void InitAction() override { show(find()); }
    // Neither the point nor the id is looked at: any call leads to a full search.
    void UpdateAction(ERedDotPoints, uint64_t) override { show(find()); }
    void AddAction(ERedDotPoints, uint64_t) override { show(find()); }
};

// The best by grade and enchant level for each slot; of equals the first.
class BestForSlots {
public:
    // Grade counts before enchant level, as pairs compare by their first member first: grade 4
    // with enchant 0 beats grade 3 with enchant 9. The strict comparison is what keeps the first
    // of two equals.
    void offer(uint32_t slot, uint64_t gsn, uint32_t grade, uint32_t enchant) {
        const Candidate fresh{{grade, enchant}, gsn};
        Candidate& best = best_.try_emplace(slot, fresh).first->second;
        if (best.worth < fresh.worth) best = fresh;
    }
    // Turns the winners around, from slot to Gsn into Gsn to sub tab, as show wants them. tabOf
    // gets the slot.
    std::map<uint64_t, uint32_t> things(auto tabOf) const {
        std::map<uint64_t, uint32_t> things;
        for (const auto& [slot, best] : best_) things[best.gsn] = tabOf(slot);
        return things;
    }

private:
    struct Candidate {
        std::pair<uint32_t, uint32_t> worth;
        uint64_t gsn;
    };
    std::map<uint32_t, Candidate> best_;
};

// Marks for each slot the best carried piece that the character could wear and that is not in the
// current preset.
struct RedDotEvent_EquipWear : FoundThings {
    RedDotEvent_EquipWear() : FoundThings(HUD_INVENTORY_ITEM_EQUIP) {}

    static bool wouldFit(Row<EquipLowData::EquipInfoInfo> row) {
        using namespace UILogic;
        // A missing row becomes slot None, which fails the first test below. The later tests may
        // therefore read the row.
        const auto slot = eEquipSlotType(row ? row->EquipSlotType : 0);
        return slot != eEquipSlotType::None && slot <= eEquipSlotType::HolyRelic &&
               IsEquipCurrentSlot(slot) && ContainsClass(row->UseClass, GetMyCharacterClassType()) &&
               !IsEquipAccessorySameCheck(row->TID, false);
    }
    Things find() const override {
        BestForSlots best;
        // wouldFit depends on nothing but the row, so ten pieces of one Tid cost one check. A
        // piece without a row gets false here, which keeps offer below from reading a null row.
        std::map<uint32_t, bool> fits;  // by Tid
        for (const auto& piece : InventoryStore::instance()->EquipmentInfos) {
            const auto row = LowDataMgr::GetEquipInfo(piece->Tid);
            if (!fits.contains(piece->Tid)) fits[piece->Tid] = wouldFit(row);
            if (fits[piece->Tid] && isInInventory(*piece) && !UILogic::IsEquipCurrentPreset(piece->Gsn))
                best.offer(row->EquipSlotType, piece->Gsn, row->ItemGrade, piece->Enchant);
        }
        return best.things([](uint32_t) { return kEquipmentTab; });
    }
};

// Visits the runes that lie in the inventory and have a table row. The visitor gets both by
// reference and need not check the row.
void eachCarriedRune(auto visit) {
    for (const auto& rune : InventoryStore::instance()->RuneInfos)
        if (const auto row = LowDataMgr::GetSoulInfoInfo(rune->Tid); row && isInInventory(*rune))
            visit(*rune, *row);
}

// Suggests a rune only for a slot that the preset leaves empty; a better rune for a filled slot
// gets no badge. Runes that are not appraised are passed over, as RedDotEvent_CheckRune marks
// those.
struct RedDotEvent_RuneWear : FoundThings {
    RedDotEvent_RuneWear() : FoundThings(HUD_INVENTORY_ITEM_RUNE) {}

    Things find() const override {
        BestForSlots best;
        eachCarriedRune([&, presets = PresetStore::instance()](const RuneInfo& rune, const auto& row) {
            const uint32_t slot = row.SoulEquipSlot;
            if (rune.AppraiseType != 0 && slot <= kLastRuneSlot && presets->GetRunePartTypeGsn(slot) == 0)
                best.offer(slot, rune.Gsn, row.ItemGrade, rune.EnchantGrade);
        });
        // A rune's sub tab is its slot number, so the slot goes through unchanged.
        return best.things(std::identity());
    }
};

// Marks every carried rune with an AppraiseType of 0, not just the best for each slot.
struct RedDotEvent_CheckRune : FoundThings {
    RedDotEvent_CheckRune() : FoundThings(HUD_INVENTORY_ITEM_RUNE) {}

    Things find() const override {
        Things things;
        eachCarriedRune([&](const RuneInfo& rune, const auto& row) {
            if (rune.AppraiseType == 0) things[rune.Gsn] = row.SoulEquipSlot;
        });
        return things;
    }
};

// Books of which the character could learn a skill.
struct RedDotEvent_GetNotSkillLearn : FoundThings {
    RedDotEvent_GetNotSkillLearn() : FoundThings(HUD_INVENTORY_ITEM_ITEM) {}

    // One skill that is not yet granted is enough. A book without skill ids teaches nothing, since
    // any_of is false for an empty range.
    static bool teachesMissingSkill(uint32_t tid) {
        const auto row = LowDataMgr::GetItemInfo(tid);
        return row && eItemKind(row->CategoryKind) == eItemKind::SkillBook &&
               UILogic::ContainsClass(row->UseClass, UILogic::GetMyCharacterClassType()) &&
               std::ranges::any_of(row->CallFunctionID.ids(),
                                   [](uint32_t skill) { return !SkillStore::instance()->isGranted(skill); });
    }
    Things find() const override {
        Things things;
        // Badges of items go by Tid, so several stacks of one book share a single badge. Used up
        // stacks with a count of 0 are left out.
        for (const auto& stack : InventoryStore::instance()->ItemInfos)
            if (stack->Cnt > 0 && teachesMissingSkill(stack->Tid)) things[stack->Tid] = kMaterialsTab;
        return things;
    }
    // Other arrivals cannot add a book to the marks, so they are spared the search through all
    // stacks.
    void AddAction(ERedDotPoints, uint64_t tid) override {
        if (teachesMissingSkill(uint32_t(tid))) show(find());
    }
};

// Marks what arrives, until the player has tapped it or has left its tab.
struct NewThings : ThingBadges {
    using ThingBadges::ThingBadges;
    // Decides at arrival whether and where a thing is marked. The tab is kept in marked_ and not
    // asked for again.
    virtual std::optional<uint32_t> tabOf(uint64_t id) const = 0;  // nothing if it is not worth a badge
    // The ids must be of the same sort as those that AddAction gets, Gsn or Tid, or UpdateAction
    // would drop every mark.
    virtual std::set<uint64_t> carried() const = 0;

    static std::set<uint64_t> carriedOf(const auto& pieces) {
        std::set<uint64_t> gsns;
        for (const auto& piece : pieces)
            if (isInInventory(*piece)) gsns.insert(piece->Gsn);
        return gsns;
    }

    // Arrivals at other points are ignored. A thing that is marked already makes emplace fail, so
    // a second arrival of the same id changes nothing. The slots are not told.
    void AddAction(ERedDotPoints point, uint64_t id) override {
        const auto tab = point == point_ ? tabOf(id) : std::nullopt;
        Things things = marked_;
        if (tab && things.emplace(id, *tab).second) show(things, false);
    }
    // Works on a copy, because show compares the new set with marked_ and would find no difference
    // if the mark were erased there first.
    void RemoveAction(ERedDotPoints point, uint64_t id) override {
        Things things = marked_;
        if (point == point_ && things.erase(id)) show(things);
    }
    // Drops the marks of things that have been sold, used or otherwise lost, and never adds one.
    // With nothing marked it returns before it collects what is carried.
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (marked_.empty()) return;
        Things things = marked_;
        // carried() runs once, when the lambda is made, and not for each mark.
        std::erase_if(things, [held = carried()](const auto& thing) { return !held.contains(thing.first); });
        show(things);
    }
    // Clears all marks of the rule at once, its tabs and buttons included, without telling the
    // slots.
    void DisableRedDotPoint() override { show({}, false); }
};

struct RedDotEvent_GetNewEquip : NewThings {
    RedDotEvent_GetNewEquip() : NewThings(HUD_INVENTORY_ITEM_EQUIP) {}

    std::optional<uint32_t> tabOf(uint64_t) const override { return kEquipmentTab; }
    std::set<uint64_t> carried() const override {
        return carriedOf(InventoryStore::instance()->EquipmentInfos);
    }
};

struct RedDotEvent_GetNewItem : NewThings {
    RedDotEvent_GetNewItem() : NewThings(HUD_INVENTORY_ITEM_ITEM) {}

    // Only the item types in this list get a badge, and it shows under Consumables. An item
    // without a row gets none.
    std::optional<uint32_t> tabOf(uint64_t tid) const override {
        constexpr uint32_t cardsAndBoxes[] = {30601, 30801, 35100, 35200, 35300, 35400,
                                              35500, 36100, 36200, 37000, 38000};
        const auto row = LowDataMgr::GetItemInfo(uint32_t(tid));
        return row && std::ranges::count(cardsAndBoxes, row->ItemType) ? std::optional(kConsumablesTab)
                                                                       : std::nullopt;
    }
    // Collects Tids and not Gsns, since a new item is marked by its Tid.
    std::set<uint64_t> carried() const override {
        std::set<uint64_t> tids;
        for (const auto& stack : InventoryStore::instance()->ItemInfos)
            if (stack->Cnt > 0) tids.insert(stack->Tid);
        return tids;
    }
};

struct RedDotEvent_GetNewRune : NewThings {
    // A new rune lights just the tab of its own slot, and tab 0 only if that is its slot.
    RedDotEvent_GetNewRune() : NewThings(HUD_INVENTORY_ITEM_RUNE) { marksTabOfAll_ = false; }

    std::optional<uint32_t> tabOf(uint64_t gsn) const override {
        const auto rune = InventoryStore::instance()->GetRune(gsn);
        // The rune may be gone from the store by now. Then the row stays null and there is no
        // badge.
        const auto row = rune ? LowDataMgr::GetSoulInfoInfo(rune->Tid) : nullptr;
        return row && row->SoulEquipSlot <= kLastRuneSlot ? std::optional<uint32_t>(row->SoulEquipSlot)
                                                          : std::nullopt;
    }
    std::set<uint64_t> carried() const override { return carriedOf(InventoryStore::instance()->RuneInfos); }
};

// Several rules share a point: EQUIP_WEAR and GET_NEW_EQUIP both mark HUD_INVENTORY_ITEM_EQUIP.
// Each update therefore carries the rule's EventType beside the point.
RED_DOT_RULE(RedDotEvent_EquipWear, EQUIP_WEAR)
RED_DOT_RULE(RedDotEvent_RuneWear, RUNE_WEAR)
RED_DOT_RULE(RedDotEvent_CheckRune, CHECK_RUNE)
RED_DOT_RULE(RedDotEvent_GetNotSkillLearn, GET_NOT_SKILL_LEARN)
RED_DOT_RULE(RedDotEvent_GetNewEquip, GET_NEW_EQUIP)
RED_DOT_RULE(RedDotEvent_GetNewItem, GET_NEW_ITEM)
RED_DOT_RULE(RedDotEvent_GetNewRune, GET_NEW_RUNE)

}  // namespace
}  // namespace halvard
