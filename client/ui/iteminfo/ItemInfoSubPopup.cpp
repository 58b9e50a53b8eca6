/*
 * Runs an information popup for a worn item. Compare hands the item to OnInitCompare, which shows
 * it or, if it is empty, hides the popup, and then calls changed(). The close button, the arrows
 * and a successful UseItem go through Compare as well. lowMainObject is the shared state: the
 * buttons read it when they are clicked, and wornBeside starts from it to find the next piece of
 * the same slot type.
 */
#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/presets.h"
#include "client/services/Toasts.h"
#include "client/ui/iteminfo/ItemInfoBody.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemNames.h"
#include "client/widgets/items/ItemPicture.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

static std::string slotCaptionOf(const LowMainObject& worn) {
    constexpr uint32_t wornText = 10000559, runeSlotText = 10000560, socketText = 10000561;
    if (const auto piece = worn.LowEquipInfo())
        return UILogic::GetEquipmentSlotTypeName(piece->EquipSlotType) + " " + GetLocale(wornText);
    if (const auto rune = worn.LowSoulInfo()) return GetLocale(runeSlotText, rune->SoulEquipSlot);
    // What is neither equipment nor rune is captioned as a jewel, by the entry with its gsn in the
    // holder's list. Sockets count from 0 and captions from 1, so an EquipSlot of 2 reads 3;
    // without a holder or an entry the number is 1.
    const auto holder = worn.NetJewelInfo
                            ? InventoryStore::instance()->GetEquipment(worn.NetJewelInfo->EquipmentGsn)
                            : nullptr;
    const auto socket =
        holder ? findBy(holder->listEquipmentJewelInfo, &EquipmentJewelInfo::EquipJewelGsn, worn.GSN())
               : nullptr;
    return GetLocale(socketText, socket ? socket->EquipSlot + 1 : 1);
}

// None if nothing else is worn in a slot of its type.
static Rec<EquipmentInfo> wornBeside(const LowMainObject& worn, bool isReverse) {
    if (!worn.NetEquipmentInfo || !worn.LowEquipInfo()) return nullptr;
    const uint32_t slot = worn.LowEquipInfo()->EquipSlotType;
    const auto gsnAt = [slot](uint32_t position) {
        return PresetStore::instance()->GetEquipPartTypeGsn(ePresetType::ePresetType_Equipment, slot,
                                                            position);
    };
    // Finds the position of the piece within its slot type. Where a type has two, a piece in the
    // second gives 1, and one found in neither gives 2, the count itself.
    uint32_t position = 0;
    while (position < positionsOf(eEquipSlotType(slot)) && gsnAt(position) != worn.GSN()) ++position;
    return InventoryStore::instance()->GetEquipment(
        UILogic::GetEquipmentNextSlotGsn(position, slot, isReverse));
}

void ItemInfoSubPopup::onWake() {
    using namespace UIItemInfoHelper;
    OwnerButtons->object()->setActive(false);
    EquipInfo->setActive(true);
    // An empty object closes the popup by the same path as a change of item.
    onClick(CloseButton, "UI_CloseBtn", bind(this, [this] { Compare({}); }));
    onClick(PrevSlot, bind(this, [this] { OnClickNextEquipSlot(true); }));
    onClick(NextSlot, bind(this, [this] { OnClickNextEquipSlot(false); }));
    onClick(button(ItemButton::TradeMarket),
            bind(this, [this] { searchTradeMarket(lowMainObject.ItemName(), false); }));
    onClick(button(ItemButton::Collection),
            bind(this, [this] { searchCollections(lowMainObject.ItemName()); }));
    onClick(button(ItemButton::Use), bind(this, [this] { OnEquipRelease(); }));
}

void ItemInfoSubPopup::OnInitCompare(const ItemObject& worn) {
    lowMainObject.Add(worn);
    object()->setActive(!lowMainObject.IsEmpty());
    if (lowMainObject.IsEmpty()) return;
    Show(lowMainObject, {}, {.isHudOpenPanel = true});
    OnActiveSettingGroups(false);
    MainItemGroup->object()->get<TouchArea>()->setEnabled(false);
    SlotLabel->setText(slotCaptionOf(lowMainObject));
    // The arrows appear together: one look forward tells whether there is another piece to step
    // to.
    for (const auto& arrow : {PrevSlot, NextSlot}) arrow->setActive(bool(wornBeside(lowMainObject, false)));
}

void ItemInfoSubPopup::Compare(const ItemObject& worn) {
    OnInitCompare(worn);
    changed();
}

void ItemInfoSubPopup::OnClickNextEquipSlot(bool isReverse) {
    if (const auto piece = wornBeside(lowMainObject, isReverse)) Compare(piece);
}

void ItemInfoSubPopup::OnEquipRelease(Action<> followUp) {
    constexpr uint32_t notWornText = 19000533, goneText = 19000534;
    // The shown record may be out of date, so the item is fetched again before its state is
    // judged. An empty result and an item that isn't worn get different texts.
    const LowMainObject worn(UIItemInfoHelper::refetched(lowMainObject.MainObject()));
    if (!worn.EquipCheck()) return refuseWith(worn.IsEmpty() ? goneText : notWornText);
    // A jewel goes to the socket panel if that is open, and to UseItem otherwise.
    const auto sockets = worn.NetJewelInfo ? findOne<JewelEquipPopupPanel>() : nullptr;
    if (sockets) return sockets->ExcuteUnEquipJewel(worn.NetJewelInfo);
    UILogic::UseItem(eActionType::UnEquip, worn.MainObject(), bind(this, [this, followUp](bool isDone) {
                         if (!isDone) return;
                         // The popup is emptied first, so followUp runs with the item already gone
                         // from it. After a failure neither happens.
                         Compare({});
                         followUp();
                     }));
}

}  // namespace halvard
