// The badges of the enchanting screen: what the character can pay to improve with what it holds now.

#include <algorithm>
#include <map>

#include "client/data/ItemLookups.h"
#include "client/data/tables/AttributeLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/enchant/AwakenRules.h"
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/MarkingRule.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"

namespace halvard {
namespace {

// The badge points of the tabs are no indices of tabs.
constexpr uint64_t equipmentTab = 0, attributeTab = 1, skillBookTab = 4, awakeningTab = 6;

// Common ground of the rules below. A rule names its tab here and overrides UpdateAction, which
// works out its whole state anew; AddAction and RemoveAction merely decide whether a change of the
// inventory is worth that work.
class EnchantBadge : public MarkingRule {
public:
    // Assigns the whole list, so a rule with a further button must call this first and append
    // afterwards.
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_ENCHANT}, {HUD_MENU_ENCHANT_TAB, tab_}}; }

protected:
    explicit EnchantBadge(uint64_t tab) : tab_(tab) {}

    // While the content is locked, the rules return before they show anything, and their marks
    // stay as they were.
    static bool isOpen() { return UILogic::IsContentsOpenLevelCheck(eHudButton::EquipmentUpgradeButton); }
    // The count must be met by one item alone: two kinds with 1 each do not make 2.
    static bool holdsAny(Rows<ItemLowData::ItemInfoInfo> items, uint64_t count) {
        return std::ranges::any_of(items, [=](auto item) { return Price{item->TID, count}.isHeld(); });
    }
    static uint64_t wornAt(uint32_t slot) {
        return PresetStore::instance()->GetEquipPartTypeGsn(ePresetType::ePresetType_Equipment, slot, 0);
    }
    // A gsn of 0 means an empty slot and is not looked up. A piece that is not in the inventory
    // counts as none, so callers need just one null check.
    static Rec<EquipmentInfo> carriedPiece(uint64_t gsn) {
        const auto piece = gsn ? InventoryStore::instance()->GetEquipment(gsn) : nullptr;
        return piece && isInInventory(*piece) ? piece : nullptr;
    }

private:
    const uint64_t tab_;
};

// Worn weapons and armour that a scroll can raise without risk.
struct RedDotEvent_EnchantEquip : EnchantBadge {
    RedDotEvent_EnchantEquip() : EnchantBadge(equipmentTab) {}

    // A normalScroll of 0 means that no scroll fits; it is tested before it serves as an item
    // type. The price and the scroll must both be held, and one scroll of the type is enough.
    static bool canBeRaised(const EquipmentInfo& piece) {
        const auto now = EnchantLevel::of(piece);
        return piece.LockType == 0 && !now.isRisky() && now.normalScroll != 0 && now.price.isHeld() &&
               holdsAny(LowDataMgr::GetItemInfoInfoByType(now.normalScroll), 1);
    }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!isOpen()) return;
        Marks marks;
        // Walks the slots by number, so every slot from Sword to Cape in the enum takes part; a
        // new one put between them would too.
        for (uint32_t slot = uint32_t(eEquipSlotType::Sword); slot <= uint32_t(eEquipSlotType::Cape); ++slot)
            if (const auto piece = carriedPiece(wornAt(slot)); piece && canBeRaised(*piece))
                marks.emplace(HUD_ENCHANT_NOMAL_EQUIP, piece->Gsn);
        // The set replaces the idea of single updates: a piece that no longer qualifies is simply
        // absent from it, and an empty set is passed on as well.
        show(std::move(marks));
    }
    void AddAction(ERedDotPoints, uint64_t item) override {
        // Any other item leaves the marks alone, so a new scroll that should wake this badge has
        // to be added here.
        constexpr uint64_t scrolls[] = {303310011, 303310012, 303320011, 303320012,
                                        303350011, 303350012, 303360011, 303360012};
        if (std::ranges::count(scrolls, item)) UpdateAction(NONE, 0);
    }
};

// The worn weapon, if it can get an attribute or a higher grade of its own.
struct RedDotEvent_EnchantAttribute : EnchantBadge {
    RedDotEvent_EnchantAttribute() : EnchantBadge(attributeTab) {}

    static constexpr uint32_t AttributeItemType = 30401;

    // ElementGrade selects the row of the next step. Rows with a cost are counted to find the end:
    // if ten rows have one, grades 0 to 9 can go on and grade 10 cannot. Both the price of the
    // step and enough stones are needed.
    static bool canBeRaised(const EquipmentInfo& weapon) {
        const auto step = LowDataMgr::GetAttributeEnchantInfo(weapon.ElementGrade);
        const auto grades = AttributeLowData::AttributeEnchantInfoInfoList.rows();
        const auto priced = std::ranges::count_if(grades, [](auto row) { return row->CostCount != 0; });
        if (!step || int64_t(weapon.ElementGrade) >= priced || step->UseSameAttributeEnchant == 1 ||
            !Price{step->CostItemID, step->CostCount}.isHeld())
            return false;
        return std::ranges::any_of(LowDataMgr::GetItemInfoInfoByType(AttributeItemType), [&](auto stone) {
            // A weapon without an attribute, ElementId 0, takes any stone; otherwise the stone
            // must have the attribute that the weapon already has. The needed number must come
            // from one kind of stone.
            return (weapon.ElementId == 0 || weapon.ElementId == stone->AttributeType) &&
                   Price{stone->TID, step->MaterialItemCount}.isHeld();
        });
    }
    void UpdateAction(ERedDotPoints, uint64_t gsn) override {
        const uint64_t worn = wornAt(uint32_t(eEquipSlotType::Sword));
        // A gsn of 0 asks for a fresh look at whatever is worn. Another gsn matters only if it is
        // the worn weapon, so changes to other pieces cost nothing.
        if (!isOpen() || (gsn != 0 && gsn != worn)) return;
        const auto weapon = carriedPiece(worn);
        Marks marks;
        if (weapon && canBeRaised(*weapon)) marks.emplace(HUD_ENCHANT_ATTRIBUTE_EQUIP, worn);
        show(std::move(marks));
    }
    void AddAction(ERedDotPoints, uint64_t item) override {
        if (scrollTypeOf(uint32_t(item)) == AttributeItemType) UpdateAction(NONE, 0);
    }
};

// Carried equipment that can be awakened, or changed once it is.
class AwakeningBadge : public EnchantBadge {
public:
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!isOpen()) return;
        Marks marks;
        // Without a single unit of the material no piece can qualify, unless a level asks for 0,
        // so the walk over all equipment is skipped. The empty set is still shown, which clears
        // earlier marks.
        if (Price{material_, 1}.isHeld())
            for (const auto& piece : InventoryStore::instance()->EquipmentInfos)
                if (canBeDone(*piece)) marks.emplace(point_, piece->Gsn);
        show(std::move(marks));
    }
    void AddAction(ERedDotPoints, uint64_t item) override {
        if (item == material_) UpdateAction(NONE, 0);
    }
    // Losing a piece matters only if it bears a mark now; otherwise the result cannot change.
    void RemoveAction(ERedDotPoints, uint64_t gsn) override {
        if (shows(point_, gsn)) UpdateAction(NONE, 0);
    }

protected:
    AwakeningBadge(ERedDotPoints point, uint32_t material)
        : EnchantBadge(awakeningTab), point_(point), material_(material) {}

private:
    bool canBeDone(const EquipmentInfo& piece) const {
        const auto cost = awakenCostOf(piece, point_ == HUD_ENCHANT_OPTION_CHANGE);
        // The first level decides, as the badge needs just one chance to be affordable. The test
        // for an empty list must come before levels[0]. isFreeToAwaken comes last and drops pieces
        // that are locked, worn or hold jewels.
        return cost && !cost->levels.empty() && Price{material_, cost->levels[0].materials}.isHeld() &&
               isFreeToAwaken(piece);
    }

    // Serves twice: as the point under which pieces are marked, and as the switch between
    // awakening and changing in canBeDone.
    const ERedDotPoints point_;
    const uint32_t material_;
};

struct RedDotEvent_EnchantAwaken : AwakeningBadge {
    RedDotEvent_EnchantAwaken() : AwakeningBadge(HUD_ENCHANT_AWAKEN, 202019041) {}
};

struct RedDotEvent_EnchantOptionChange : AwakeningBadge {
    RedDotEvent_EnchantOptionChange() : AwakeningBadge(HUD_ENCHANT_OPTION_CHANGE, 202019051) {}

    void Init() override {
        AwakeningBadge::Init();
        BindingList.push_back({HUD_MENU_ENCHANT_AWAKEN_OPTION_BUTTON});
    }
};

// Enough skill books of a grade for a mix. One copy of a book that the character could learn does not count.
struct RedDotEvent_SkillBookMix : EnchantBadge {
    RedDotEvent_SkillBookMix() : EnchantBadge(skillBookTab) {}

    // Returns the row only if the book has a function ID, which couldBeLearned relies on when it
    // reads the first one.
    static Row<ItemLowData::ItemInfoInfo> mixableBook(uint32_t tid) {
        const auto row = LowDataMgr::GetItemInfo(tid);
        const bool isBook = row && eItemKind(row->CategoryKind) == eItemKind::SkillBook &&
                            !(row->LimitedUseType >> uint32_t(eLimitedUse::MixBooks) & 1);
        return isBook && !row->CallFunctionID.ids().empty() ? row : nullptr;
    }
    // The class must fit and the skill must not be granted yet.
    static bool couldBeLearned(const ItemLowData::ItemInfoInfo& book) {
        return UILogic::ContainsClass(book.UseClass, UILogic::GetMyCharacterClassType()) &&
               !SkillStore::instance()->isGranted(book.CallFunctionID.ids()[0]);
    }
    // Books are summed by grade, since a mix takes books of one grade but not of one title. If a
    // mix needs 4, three copies of a book still to be learned and two of a known one give 2 + 2,
    // which is enough.
    static bool hasEnough() {
        std::map<uint32_t, uint64_t> booksOfGrade;
        for (const auto& stack : InventoryStore::instance()->ItemInfos) {
            const auto book = stack->Cnt > 0 && stack->LockType == 0 ? mixableBook(stack->Tid) : nullptr;
            const auto mix = book ? LowDataMgr::GetSkillBookMixInfo(book->ItemGrade) : nullptr;
            if (!mix) continue;
            uint64_t& books = booksOfGrade[book->ItemGrade];
            // The bool subtracts 1 or 0. Empty stacks were left out above, so the unsigned
            // difference cannot wrap.
            books += stack->Cnt - couldBeLearned(*book);
            if (books >= mix->ConditionItemCount) return true;
        }
        return false;
    }

    void Init() override {
        EnchantBadge::Init();
        BindingList.push_back({HUD_MENU_ENCHANT_SKILLBOOK_REGISTE_BUTTON});
    }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // A mix belongs to no single piece, so the rule sets one state for its whole binding list
        // instead of marks by gsn.
        if (isOpen()) UpdateBindingList(hasEnough());
    }
    void AddAction(ERedDotPoints, uint64_t item) override {
        if (mixableBook(uint32_t(item))) UpdateAction(NONE, 0);
    }
};

RED_DOT_RULE(RedDotEvent_EnchantEquip, ENCHANT_EQUIP)
RED_DOT_RULE(RedDotEvent_EnchantAttribute, ENCHANT_ATTRIBUTE)
RED_DOT_RULE(RedDotEvent_EnchantAwaken, ENCHANT_AWAKEN)
RED_DOT_RULE(RedDotEvent_EnchantOptionChange, ENCHANT_OPTION_CHANGE)
RED_DOT_RULE(RedDotEvent_SkillBookMix, SKILLBOOK_MIX)

}  // namespace
}  // namespace halvard
