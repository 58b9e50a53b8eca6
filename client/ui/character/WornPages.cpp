/*
 * Shows the worn pieces of the preset on three pages that share WornPage and differ in their table
 * of places and their kind of jewels. The index ties it together: slot i in EquipSlots shows
 * places_[i], so tables and layouts must keep the same order and length. Refresh looks up the
 * piece for each place by its number in the preset and then in the inventory. Taps work on what
 * Refresh has put into the slots.
 */
#include "client/ui/character/WornPages.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/presets.h"
#include "client/ui/character/CharacterInfoIconItem.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

using UIContentsDefineSetting::IsOpenContents;
using enum eEquipSlotType;

// Down the left side, then down the right one.
constexpr WornPlace equipment[] = {
    {Helmet, 0, "worn_helmet"}, {Armor, 0, "worn_armor"}, {shirt, 0, "worn_shirt"},
    {Gloves, 0, "worn_gloves"}, {Boots, 0, "worn_boots"}, {Sword, 0, "worn_weapon"},
    {Shield, 0, "worn_shield"}, {Cape, 0, "worn_cape"},   {Belt, 0, "worn_belt"}};
// The position tells places of the same part apart, so the four rings are Ring 0 to Ring 3. The
// part and position together are what Refresh asks the preset for.
constexpr WornPlace accessories[] = {
    {Necklace, 0, "worn_necklace"}, {Earring, 0, "worn_earring"},   {Earring, 1, "worn_earring"},
    {Barcelet, 0, "worn_bracelet"}, {Barcelet, 1, "worn_bracelet"}, {Ring, 0, "worn_ring"},
    {Ring, 1, "worn_ring"},         {Ring, 2, "worn_ring"},         {Ring, 3, "worn_ring"}};
constexpr WornPlace relics[] = {{Relics, 0, "worn_relic"}, {HolyRelic, 0, "worn_holy_relic"}};

// Both tables that use this have nine places: the first five go left and the other four right.
constexpr int leftPlaces = 5;

// The slots are numbered on from first, and they join the same EquipSlots list. With nine places
// the right column is places(4, 5), Slot_5 to Slot_8, which matches entries 5 to 8 of the table.
UiBox places(int count, int first = 0) {
    return hint::column(hint::times(count, hint::part("Slot_{0}").as("EquipSlots").scaled(0.84f), first))
        .gap(6);
}

// The character stands between them.
UiBox sidesWithJewels(int count) {
    using namespace hint;
    return stack({places(leftPlaces).at(Pivot::TopLeft),
                  places(count - leftPlaces, leftPlaces).at(Pivot::TopRight),
                  roundButton("JewelButton", "hud_jewel").at(Pivot::BottomRight, 4)});
}

// Only the two relic parts depend on opened contents; other parts count as open.
bool isOpen(eEquipSlotType part) {
    if (part == Relics) return IsOpenContents(eServerContentsOpenFlag::Relic);
    return part != HolyRelic || IsOpenContents(eServerContentsOpenFlag::HolyRelic);
}

// Jewels for equipment need their own contents opened as well as those for jewels in general.
bool areOpen(eJewelOpenType jewels) {
    return IsOpenContents(eServerContentsOpenFlag::Jewel) &&
           (jewels != eJewelOpenType::Equipment || IsOpenContents(eServerContentsOpenFlag::EquipmentJewel));
}

}  // namespace

COMPONENT(CharacterInfoSubGroup_Equip)
HINTS(CharacterInfoSubGroup_Equip, sidesWithJewels(std::size(equipment)))
COMPONENT(CharacterInfoSubGroup_Accessory)
HINTS(CharacterInfoSubGroup_Accessory, sidesWithJewels(std::size(accessories)))
COMPONENT(CharacterInfoSubGroup_Relics)
HINTS(CharacterInfoSubGroup_Relics, hint::absent({"JewelButton"}),
      hint::stack({places(1).at(Pivot::Left), places(1, 1).at(Pivot::Right)}))

CharacterInfoSubGroup_Equip::CharacterInfoSubGroup_Equip() : WornPage(equipment, eJewelOpenType::Equipment) {}
CharacterInfoSubGroup_Accessory::CharacterInfoSubGroup_Accessory()
    : WornPage(accessories, eJewelOpenType::Accessory) {}
// This page has no jewel button, so its None is not used to open anything.
CharacterInfoSubGroup_Relics::CharacterInfoSubGroup_Relics() : WornPage(relics, eJewelOpenType::None) {}

void WornPage::onWake() {
    for (size_t i = 0; i < EquipSlots.size(); ++i) {
        const auto& slot = EquipSlots[i];
        showSprite(slot->EmptySprite, places_[i].sign);
        // The capture copies the Ref, so the handler does not depend on the loop's reference.
        onClick(slot->object(), "click", bind(this, [this, slot] { TapSlot(slot); }));
    }
    if (JewelButton) onClick(JewelButton, "UI_ConfirmBtn", bind<&WornPage::OpenJewels>(this));
    onEvent<&WornPage::Refresh>(this, EquipmentDataUpdateEvent, JewelDataUpdateEvent, PresetUpdateEvent);
}

void WornPage::onEnable() {
    // Asked again at each showing, so a place whose contents were opened meanwhile appears the
    // next time. An earlier choice does not outlast the page being hidden.
    for (size_t i = 0; i < EquipSlots.size(); ++i)
        EquipSlots[i]->object()->setActive(isOpen(places_[i].part));
    if (JewelButton) JewelButton->setActive(areOpen(jewels_));
    Select(nullptr);
}

void WornPage::Refresh() {
    for (size_t i = 0; i < EquipSlots.size(); ++i) {
        // A number of 0 means that the place is empty. A piece that the inventory does not find is
        // shown as empty too.
        const uint64_t gsn = PresetStore::instance()->GetEquipPartTypeGsn(
            ePresetType::ePresetType_Equipment, uint32_t(places_[i].part), places_[i].position);
        const auto piece = gsn ? InventoryStore::instance()->GetEquipment(gsn) : nullptr;
        EquipSlots[i]->Init(piece ? ItemObject(piece) : ItemObject());
    }
    // A chosen place that has become empty is forgotten; otherwise a piece put there later would
    // come off at its first tap.
    if (SelectSlotItem && isNothing(SelectSlotItem->MainObject)) SelectSlotItem = nullptr;
}

// Keeps at most one slot chosen: the earlier one is unmarked before the new one is marked. A null
// slot just clears the choice.
void WornPage::Select(const Ref<CharacterInfoIconItem>& slot) {
    if (SelectSlotItem) SelectSlotItem->SetSelect(false);
    SelectSlotItem = slot;
    if (slot) slot->SetSelect(true, true);
}

// The order of the checks matters: an empty place opens the inventory and is never chosen, a piece
// not yet chosen becomes the choice, and just the tap on the chosen one goes on to take it off.
void WornPage::TapSlot(const Ref<CharacterInfoIconItem>& slot) {
    if (isNothing(slot->MainObject)) return InventoryPanel::OpenAt(InventoryTab::Normal);
    if (slot != SelectSlotItem) return Select(slot);
    // Cleared before the request, so a further tap chooses the piece again and does not ask a
    // second time. The item popup is closed when the reply says that the piece is off.
    Select(nullptr);
    UILogic::UseItem(eActionType::UnEquip, slot->MainObject, [](bool isOff) {
        if (isOff) UIPanelCloser::Close<ItemInfoPopup>();
    });
}

void WornPage::OpenJewels() {
    // A popup that already shows this page's kind of jewels is left alone. One for the other kind
    // is closed first, so that two do not stand open together.
    if (const auto open = findOne<JewelEquipPopupPanel>()) {
        if (open->OpenType == jewels_) return;
        open->Close();
    }
    UIMgr::Open<JewelEquipPopupPanel>({jewels_});
}

}  // namespace halvard
