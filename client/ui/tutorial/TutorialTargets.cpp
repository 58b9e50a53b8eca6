/*
 * Turns a tutorial step into the live object on the screen that it means. findTarget picks a
 * helper by the step's action type; the helpers ask the HUD's parts or the open screens, and some
 * first change a menu, tab or list so that the object can be seen. An object that is not there yet
 * comes back as an empty target, so the caller can ask again, while nullopt is kept for types that
 * the switch does not know. Callers repeat the search while they wait and again at the touch, so
 * each helper has to bear being run many times.
 */
#include "client/ui/tutorial/TutorialTargets.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/rules/items/UseRules.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/presets.h"
#include "client/services/HUDPanel.h"
#include "client/ui/cards/CardGrid.h"
#include "client/ui/cards/CardGroup_Change.h"
#include "client/ui/cards/CardPanels.h"
#include "client/ui/cards/results/CardResultScreen.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/hud/field/HUDPanel_Potion.h"
#include "client/ui/hud/field/HUDPanel_Spell.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/frame/HudBattleButtons.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/making/MakingItemPanel.h"
#include "client/ui/quickslot/UIQuickSlotItemNew.h"
#include "client/ui/quickslot/UIQuickSlotPanelNew.h"
#include "client/ui/skills/UISkillItem.h"
#include "client/ui/skills/UISkillPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/ItemGrid.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

using TutorialStep = TutorialLowData::TutorialInfo;
using Target = Ref<SceneObject>;

// The first of the named things that `find` gives.
template <class Find>
Target firstOf(const TutorialStep& step, Find find) {
    // A Func of 0 names nothing. The ids of FuncArr are tried in their order, and one for which
    // `find` gives null just leads on to the next.
    if (const Target object = step.Func ? find(step.Func) : nullptr) return object;
    for (uint32_t tid : step.FuncArr.ids())
        if (const Target object = find(tid)) return object;
    return nullptr;
}

// Takes a pointer to the member that holds the button, so one template serves all parts of the
// HUD. Null while the part is missing.
template <class Part>
Target partButton(Target Part::*button) {
    const auto part = HUDPanel::part<Part>();
    return part ? (*part).*button : nullptr;
}
// The same for a screen, null while it is not found.
template <class Screen>
Target screenButton(Target Screen::*button) {
    const auto screen = findOne<Screen>();
    return screen ? (*screen).*button : nullptr;
}

Target menuButton(eHudButton button, bool isOpen) {
    const auto menu = HUDPanel::part<HudMenu>();
    if (!menu) return nullptr;
    // Done at every search, so a menu that the player opens or shuts meanwhile is put back.
    menu->setOpen(isOpen);
    return menu->button(button);
}

// To be put on or used, so neither what is worn nor what is for others.
bool isOfUse(const LowMainObject& thing) {
    const auto type = ePresetType::ePresetType_Equipment;
    // Things without equipment data skip the check of the preset; for them the class alone
    // decides.
    return UILogic::ContainsClass(thing.UseClass(), UILogic::myClassFor(thing)) &&
           !(thing.LowEquipInfo() && PresetStore::instance()->EquipCheck(type, thing.GSN()));
}

Target inventoryItem(const TutorialStep& step) {
    const auto bag = findOne<InventoryPanel>();
    // Until the bag has finished its late start there is nothing to search, and the caller tries
    // again.
    if (!bag || !bag->LateInitLode) return nullptr;
    // Only when another tab is open, as the search comes by here again and again.
    if (bag->CurrentMainTabType() != InventoryTab::Normal) bag->ChangeMainTabGroup(InventoryTab::Normal);
    const auto find = [&](uint32_t tid) -> Target {
        // Comes before the loop because the loop relies on the order described there.
        if (!bag->GetSearchItem(tid)) return nullptr;
        for (const auto& slot : bag->shownGrid()->slots())  // those with this id come first
            if (slot->lowMainObject.TID() == tid && isOfUse(slot->lowMainObject)) return slot->object();
        return nullptr;
    };
    // First in the kind of things that is open, so the player's choice stays if the item is in it.
    if (const Target slot = firstOf(step, find)) return slot;
    bag->ChangeSubTabGroup(0);  // it may have shown only a kind of things
    return firstOf(step, find);
}

// With five slots to a panel, a Func of 27 is page 2, place 7: the second panel (7 / 5 = 1) and
// its slot 2 (7 % 5).
Ref<UIQuickSlotItemNew> quickSlotOf(const TutorialStep& step) {
    constexpr auto perPanel = uint32_t(UIQuickSlotPanelNew::SlotCnt), perPage = 2 * perPanel;
    const uint32_t place = step.Func % perPage;
    const auto panel = HUDPanel::Tutorial_QuickSlotPanel(int32_t(place / perPanel));
    return panel ? panel->TutorialGetSlot(int32_t(step.Func / perPage), int32_t(place % perPanel)) : nullptr;
}

Ref<UIQuestItem_HUD> questEntry(const TutorialStep& step) {
    const auto quests = HUDPanel::part<UIQuestAndParyPanel>();
    if (!quests) return nullptr;
    // The list shares its panel with other tabs, so the quests are chosen before the entry is
    // looked up.
    quests->OnEventToggleTab(UIQuestAndParyPanel::QuestTab);
    return quests->GetQuestItemHud(step.Func);
}

Target learnedSkill(const TutorialStep& step) {
    const auto screen = findOne<UISkillPanel>();
    return firstOf(step, [&](uint32_t tid) {
        // Only there for the call; the answer that counts is what IsSkillLearn returns.
        uint32_t learned = 0;
        const auto item = screen ? screen->GetSkillItem(tid) : nullptr;
        return item && SkillStore::instance()->IsSkillLearn(tid, learned) ? item->object() : nullptr;
    });
}

// For the potion and spell parts alike: opens the list if it is shut, then looks for the row of
// the first id that has one.
template <class Slot>
Target slotChoice(const TutorialStep& step) {
    const auto slot = HUDPanel::part<Slot>();
    if (!slot) return nullptr;
    if (!slot->OpenGroup->activeSelf()) slot->setOpen(true);
    return firstOf(step, [&](uint32_t tid) { return slot->rowOf(tid); });
}

// Nobody is to be led into a risk.
bool canBeEnchanted(const InvenObject& slot) {
    const auto piece = slot.lowMainObject.LowEquipInfo();
    // What is no equipment passes at once. A piece has to suit the player's class and be at a
    // level where enchanting is not risky.
    return !piece || (UILogic::ContainsClass(piece->UseClass, UILogic::GetMyClassType2()) &&
                      !EnchantLevel::of(slot.key()).isRisky());
}

Target enchantItem(const TutorialStep& step) {
    const auto screen = findOne<EquipmentEnchantPanel>();
    return firstOf(step, [&](uint32_t tid) -> Target {
        if (!screen || !screen->GetPagingItemObject_Sub(tid)) return nullptr;
        // Several pieces can have the same id but different levels, so the first that passes is
        // taken, not simply the first.
        for (const auto& slot : screen->Slots->slots())
            if (slot->lowMainObject.TID() == tid && canBeEnchanted(*slot)) return slot->object();
        return nullptr;
    });
}

Target recipe(const TutorialStep& step) {
    const auto screen = findOne<MakingItemPanel>();
    return firstOf(step, [&](uint32_t tid) { return screen ? screen->GetMakingItemObject(tid) : nullptr; });
}

// Of the front screen that has one.
Target confirmButton() {
    // The button goes by the name of its object, so this serves whichever running screen has a
    // ConfirmButton.
    for (const auto& screen : UIMgr::ShowingPanels())
        if (screen && screen->running())
            if (const auto button = UIMgr::FindElement(screen->object(), "ConfirmButton")) return button;
    return nullptr;
}

// The Change tab of a card panel, for polymorphs and puppets alike. Null while the panel is not
// found.
template <class Panel>
Ref<CardGroup_Change> cardsOf() {
    const auto panel = findOne<Panel>();
    return panel ? cast<CardGroup_Change>(panel->GroupArr.at(size_t(CardPanel::eTab::Change))) : nullptr;
}
template <class Panel>
Target card(const TutorialStep& step) {
    const auto cards = cardsOf<Panel>();
    return firstOf(step, [&](uint32_t tid) {
        const CardData* held = cards ? cards->Cards->find(tid) : nullptr;
        // The list may know cards that the player has not got; these are passed over for the next
        // id.
        return held && held->IsGet ? cards->GetCardItem(tid) : nullptr;
    });
}
template <class Panel>
Target cardButton() {
    const auto cards = cardsOf<Panel>();
    return cards ? cards->GetUseButton() : nullptr;
}

}  // namespace

void TutorialTarget::touch() const {
    // Without a `use` this clicks the object, so callers check first that it is there.
    use ? use() : raiseClick(object);
}

std::optional<TutorialTarget> findTarget(const TutorialStep& step) {
    using enum eTutorialType;
    switch (eTutorialType(step.Actiontype)) {
        case AttackButton:
            return {{partButton(&HudBattleButtons::AttackButton)}};
        case AutoButton: {
            const auto button = partButton(&HudBattleButtons::AutoButton);
            // Kept in the target and run later, so it holds the button by value. It looks at the
            // mode only when run: a tap while automatic play is on must not switch it off.
            const auto switchOn = [button] {
                if (!NetData::instance()->AutoGameMode()) raiseClick(button);
            };
            return {{button, nullptr, switchOn}};
        }
        case InventoryButton:
            // With the menu shut, unlike MenuEntry, which needs it open.
            return {{menuButton(eHudButton::InventoryButton, false)}};
        case InventoryItem:
            return {{inventoryItem(step)}};
        case QuickSlot:
        case QuickSlotAuto: {
            const auto slot = quickSlotOf(step);
            // Empty rather than nullopt, which would make the panel close the whole tutorial over
            // a slot that may still appear.
            if (!slot) return TutorialTarget();
            if (eTutorialType(step.Actiontype) == QuickSlot) return {{slot->object()}};
            // Both types light the same slot; this one calls Tutorial_AutoSetting where the other
            // clicks.
            return {{slot->object(), nullptr, bind<&UIQuickSlotItemNew::Tutorial_AutoSetting>(slot.get())}};
        }
        case QuestEntry: {
            const auto entry = questEntry(step);
            if (!entry) return TutorialTarget();
            // The light is centered on the child, but its size comes from ClickObject, which also
            // gets the click.
            return {{entry->ClickObject, entry->ClickObject->child("TutorialPosition")}};
        }
        case QuestTeleport: {
            const auto entry = questEntry(step);
            return {{entry ? entry->TeleportButton : nullptr}};
        }
        case SkillButton:
            return {{menuButton(eHudButton::SkillButtonDefault, false)}};
        case Skill:
            return {{learnedSkill(step)}};
        case ConfirmButton:
            return {{confirmButton()}};
        case MenuOpenButton:
            return {{HUDPanel::Tutorial_MenuOpenButton()}};
        case MenuEntry:
            return {{menuButton(eHudButton(step.Func), true)}};
        case Potion:
            return {{slotChoice<HUDPanel_Potion>(step)}};
        case Bullet:
            return {{slotChoice<HUDPanel_Spell>(step)}};
        case EquippedWeapon: {
            const auto bag = findOne<InventoryPanel>();
            // Asked only once the bag has finished its late start, as for its items.
            return {{bag && bag->LateInitLode ? bag->GetEquipWeapon() : nullptr}};
        }
        case InventoryCloseButton:
            return {{screenButton(&InventoryPanel::CloseButton)}};
        case SkillCloseButton:
            return {{screenButton(&UISkillPanel::CloseButton)}};
        case EnchantItem:
            return {{enchantItem(step)}};
        case EnchantButton: {
            const auto screen = findOne<EquipmentEnchantPanel>();
            return {{screen ? screen->GetUpgradeButton() : nullptr}};
        }
        case Recipe:
            return {{recipe(step)}};
        case MakingButton:
            return {{screenButton(&MakingItemPanel::MakingButton)}};
        case PolymorphCard:
            return {{card<UIPolymorphPanel>(step)}};
        case PolymorphButton:
            return {{cardButton<UIPolymorphPanel>()}};
        case PuppetCard:
            return {{card<UIPuppetPanel>(step)}};
        case PuppetButton:
            return {{cardButton<UIPuppetPanel>()}};
        case CardRevealButton:
            return {{screenButton(&CardResultScreen::AllOpenButton)}};
        case CardCloseButton:
            return {{screenButton(&CardResultScreen::CloseButton)}};
    }
    // Reached by numbers without a case, such as 10, which lies between Skill and ConfirmButton.
    return std::nullopt;
}

}  // namespace halvard
