/*
 * Runs the popup about one item: it chooses a place among the open screens, shows the item, and
 * carries out what its buttons ask. MainObject is the thing to show; OnRefreshItemInfoPopup turns
 * it into what MainInfo displays, and the buttons then act on that displayed item. Changes to the
 * thing or to the comparison end in that same refresh, which also closes the popup when the thing
 * has no row. Replies that arrive later compare an ItemKey or look for the popup anew, since by
 * then it may be closed or show something else.
 */
#include "client/ui/iteminfo/ItemInfoPopup.h"

#include "client/data/tables/EquipLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/time/Dates.h"
#include "client/services/Details.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/iteminfo/ItemDeletion.h"
#include "client/ui/iteminfo/ItemInfoBody.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Panel.h"

namespace halvard {
namespace {

using namespace UIItemInfoHelper;
using Position = eItemPopupPosition;

// The place is filed under the number of its position, which is how PositionSetting looks it up.
UiBox popupPlace(Position position) {
    return hint::stack("Place_" + std::to_string(int(position)))
        .size(ItemInfoBody::size.x, ItemInfoBody::size.y)
        .as("PopupPositionList", int(position));
}

// Where the item's window and the worn one beside it go. isOwn tells that the item counts as the
// player's own here, and PositionSetting passes it on to the buttons.
struct Placement {
    Position body, worn;
    bool isOwn = false;
};

// The first case that matches decides, so the order is one of priority: an own slot comes before
// any open panel, and UIItemPopupPanel before shop and inventory.
Placement placementAmong(const ItemSurroundings& around, bool isFromOwnSlot, bool isComparing) {
    using enum eItemPopupPosition;
    // A single window goes to Panel, and a pair goes side by side. The worn item gets its place
    // even while it is hidden.
    const Placement alone{isComparing ? PanelCompareB : Panel, PanelCompareA};
    if (isFromOwnSlot) return {InventoryWith, Inventory, true};
    if (findOne<UIItemPopupPanel>()) return alone;
    const eOpenType over = around.OpenPanelType;
    if (over == eOpenType::NpcShopPurchasePanel && !isComparing) return {JewelEquip, CharacterInfo};
    if (const auto inventory = findOne<InventoryPanel>()) {
        // Everything but Other and JewelEquipPanel counts as trading. Even then, on the Normal
        // tab, the item is placed as one from the inventory, and is the player's own unless the
        // inventory is linked.
        const bool isTrading = over != eOpenType::Other && over != eOpenType::JewelEquipPanel;
        if (!isTrading || inventory->CurrentMainTabType() == InventoryTab::Normal)
            return {InventoryWith, Inventory, !inventory->isLinked()};
        // The two places are swapped compared with the case above, and the item does not count as
        // the player's own.
        return {Inventory, InventoryWith};
    }
    return over == eOpenType::JewelEquipPanel ? Placement{JewelEquip, CharacterInfo, true} : alone;
}

// Screens that do not follow the store by themselves.
void refreshItemLists() {
    if (const auto runes = findOne<RuneEnchantPopupPanel>()) runes->OnCallCurrentPagingCallBack();
    if (const auto sockets = findOne<JewelEquipPopupPanel>()) sockets->Refresh();
}

// With the socket panel open the jewel goes in or out there at once. Otherwise the sockets are
// opened for it, and the action plays no part.
void useJewel(const Rec<JewelInfo>& jewel, eActionType action) {
    if (const auto sockets = findOne<JewelEquipPopupPanel>())
        return action == eActionType::UnEquip ? sockets->ExcuteUnEquipJewel(jewel)
                                              : sockets->ExcuteEquipJewel(jewel);
    openSockets(LowMainObject(jewel));
}

}  // namespace

// Panel and Center share one object, which is filed under both numbers. Each position that
// placementAmong returns needs a place here.
SCREEN(ItemInfoPopup, "Popup/ItemInfoPopup")
HINTS(ItemInfoPopup, shade("BlockObjects").tint({0.02f, 0.03f, 0.05f, 0.5f}),
      anchored("Anchor_R", Pivot::Right,
               {row({popupPlace(Position::InventoryWith), popupPlace(Position::Inventory)}).gap(14)})
          .pad(10),
      anchored("Anchor_L", Pivot::Left,
               {row({popupPlace(Position::JewelEquip), popupPlace(Position::CharacterInfo)})})
          .pad(10),
      row({popupPlace(Position::PanelCompareA), popupPlace(Position::PanelCompareB)}).at(Pivot::Center),
      popupPlace(Position::Panel).as("PopupPositionList", int(Position::Center)).at(Pivot::Center),
      part("SubPopupInfo").at(Pivot::Center).hidden(), part("MainInfo").at(Pivot::Center))

void ShowDetails(ItemObject thing, bool isFromOwnSlot) {
    // With the jewel panel open, its own info panel and the other listed screens give way before
    // the popup opens.
    if (const auto jewels = findOne<JewelEquipPopupPanel>()) {
        jewels->CloseInfoPanel();
        UIPanelCloser::Leave(
            {"-CharacterInfoPanel", "CitizenShipPanel", "PopupBuffPanel", "PopupBuffDetailPanel"});
    }
    UIMgr::Open<ItemInfoPopup>({thing, isFromOwnSlot});
}

void CloseDetails() {
    UIPanelCloser::Close<ItemInfoPopup>();
}

void ItemInfoPopup::Init() {
    for (const auto& closer : {MainInfo->CloseButton, BlockObjects})
        onClick(closer, eUISoundCommon::Close, bind<&ItemInfoPopup::Close>(this));
    // Wired once for the life of the popup. The handlers ask for the item at the moment of the
    // tap, so they need no renewal when another is shown.
    for (size_t place = 0; place < itemButtonCount; ++place)
        onClick(MainInfo->ButtonList[place], eUISoundCommon::Confirm,
                bind(this, [this, place] { OnButton(ItemButton(place)); }));
    onClick(MainInfo->MainItemGroup->object(), bind<&ItemInfoPopup::ToggleLock>(this));
    SubPopupInfo->changed = bind<&ItemInfoPopup::OnRefreshItemInfoPopup>(this);
    onEvent<&ItemInfoPopup::OnPieceUpdate>(this, EquipmentDataUpdateEvent, RuneDataUpdateEvent);
}

void ItemInfoPopup::LateInit() {
    UIBasePanel::LateInit();
    if (parameters.empty()) OnItemRefresh();  // the player has come back to it
}

// Results lie above all pages, and their things have details, too.
void ItemInfoPopup::Opened(const Arguments& asked) {
    const auto below = UIMgr::GetFirstUI(this);
    const auto panel = below ? below->object()->get<Panel>() : nullptr;
    // Takes the depth of the screen below, but never less than 0: 40 stays 40, -5 becomes 0, and
    // with no screen below it is 0 too.
    object()->get<Panel>()->depth = panel ? std::max(panel->depth, 0) : 0;
    isCenterPosition = asked.isMainPosition;
    OnAddInfo(asked.item);
}

const LowMainObject& ItemInfoPopup::item() const {
    // This is what the player sees, not MainObject, which may already be newer until the next
    // refresh. The reference follows the window, so copy what must outlast a refresh.
    return MainInfo->lowMainObject;
}

bool ItemInfoPopup::isComparePanelOpen() const {
    return SubPopupInfo->object()->activeSelf();
}

void ItemInfoPopup::OnAddInfo(const ItemObject& item) {
    // Set before the comparison ends, because OnInitCompare already refreshes from it.
    MainObject = item;
    OnInitCompare({});
}

void ItemInfoPopup::OnInitCompare(const ItemObject& worn) {
    // The worn item comes first: the refresh asks whether its window is open to choose the places,
    // and compares the lines with its item.
    SubPopupInfo->OnInitCompare(worn);
    OnRefreshItemInfoPopup();
}

void ItemInfoPopup::OnItemRefresh() {
    MainObject = refetched(MainObject);
    OnRefreshItemInfoPopup();
}

// It may be worn from a quick slot.
void ItemInfoPopup::OnPieceUpdate(uint64_t gsn) {
    if (gsn == item().GSN()) OnItemRefresh();
}

void ItemInfoPopup::OnRefreshItemInfoPopup() {
    const LowMainObject shown(MainObject);
    // A thing that is gone has no row. The popup closes before anything is moved or painted for
    // it.
    if (!shown.hasRow()) return Close();
    // Has to run before the shade and the window, as both depend on the isHudOpenPanel that it
    // sets.
    const ItemSurroundings around = PositionSetting();
    // The shade closes the popup at a tap. For an own item and beside the shop it is left out, so
    // that the screens behind stay usable.
    BlockObjects->setActive(!around.isHudOpenPanel &&
                            around.OpenPanelType != eOpenType::NpcShopPurchasePanel);
    MainInfo->Show(shown, SubPopupInfo->lowMainObject, around);
    RedDotManager::OnEventInvenObjectClick(shown.CurrentData.CurrentItemType, shown.TID(), shown.GSN());
}

ItemSurroundings ItemInfoPopup::PositionSetting() {
    auto around = ItemSurroundings::now();
    const Placement placement = placementAmong(around, isCenterPosition, isComparePanelOpen());
    const auto put = [&](const Ref<SceneObject>& window, Position position) {
        window->setParent(PopupPositionList[size_t(position)], false);
        window->setLocalPosition(Vec3(0));
    };
    put(MainInfo->object(), placement.body);
    put(SubPopupInfo->object(), placement.worn);
    // Replaces the value from ItemSurroundings::now: from here on the flag says whether the item
    // counts as the player's own in the chosen place.
    around.isHudOpenPanel = placement.isOwn;
    return around;
}

void ItemInfoPopup::OnButton(ItemButton button) {
    const LowMainObject chosen = item();  // the screens that open may close this one
    // The popup gives way only if the other screen did open; after a refusal it stays.
    const auto handOver = [&](bool (*open)(const LowMainObject&)) {
        if (open(chosen)) Close();
    };
    switch (button) {
        case ItemButton::TradeMarket:
            return searchTradeMarket(chosen.ItemName(), true);
        case ItemButton::Collection:
            return searchCollections(chosen.ItemName());
        case ItemButton::Compare:
            return Compare();
        case ItemButton::Use:
            return Use();
        case ItemButton::Enchant:
            return handOver(openEnchanting);
        case ItemButton::Decompose:
            return handOver(openDecomposing);
        case ItemButton::Jewels:
            return handOver(openSockets);
        case ItemButton::Delete:
            return Delete();
    }
}

void ItemInfoPopup::Compare() {
    constexpr uint32_t nothingWornText = 19000528;
    const ItemObject worn = wornInPlaceOf(item());
    // With nothing worn in that slot there is nothing to compare, and the view stays as it is.
    if (isNothing(worn)) return refuseWith(nothingWornText);
    OnInitCompare(worn);
}

void ItemInfoPopup::Use() {
    const eActionType action = OnButtonSettingEquip(item()).action;
    // Jewels go their own way through the sockets and never reach the code for equipment below.
    if (item().NetJewelInfo) return useJewel(item().NetJewelInfo, action);
    // Keeps the thing itself, since this may run only after the worn piece is off, and the popup
    // may have changed by then.
    const Action<> use = bind(this, [this, thing = item().MainObject()] { OnActionUseItem(thing); });
    // Where several can be worn, the one that the player compares makes room.
    const auto piece = item().LowEquipInfo();
    // This needs a Change, an open comparison and a slot type of which several can be worn. The
    // use is then the follow-up of taking the piece off, and does not run if that fails.
    if (action == eActionType::Change && isComparePanelOpen() && piece &&
        UILogic::isEquipMultySlot(piece->EquipSlotType))
        return SubPopupInfo->OnEquipRelease(use);
    use();
}

void ItemInfoPopup::OnActionUseItem(const ItemObject& thing) {
    // Worked out again and not taken from Use: once the compared piece is off, the action may no
    // longer be Change.
    const eActionType action = OnButtonSettingEquip(LowMainObject(thing)).action;
    UILogic::UseItem(action, thing, bind(this, [this, action, key = ItemKey::of(thing)](bool isDone) {
                         // After a failure, or if the popup shows another thing by now, the reply
                         // must not touch it.
                         if (!isDone || key != ItemKey::of(item())) return;
                         // An appraised thing stays open and is looked up again by its key to show
                         // its new state; after other actions the popup closes.
                         action == eActionType::Appraise ? OnAddInfo(key.find()) : Close();
                     }));
}

void ItemInfoPopup::Delete() {
    // Taken before the comparison ends, because that refreshes the popup and with it the item that
    // is shown.
    const ItemKey key = ItemKey::of(item());
    OnInitCompare({});
    // The answer may come when this popup is long gone, so the callback holds only the key. It
    // looks for an open popup and closes it only if it still shows the deleted thing.
    askToDelete(key.find(), [key] {
        refreshItemLists();
        if (const auto popup = findOne<ItemInfoPopup>(); popup && ItemKey::of(popup->item()) == key)
            popup->Close();
    });
}

void ItemInfoPopup::ToggleLock() {
    constexpr uint32_t unlockedText = 19000580, lockedText = 19000581;
    constexpr double pause = 2;
    if (!GetLockItemInfo(item()).isLockFunction) return;
    // A second tap within two seconds is refused: after one at 10:00:00, a tap at 10:00:01 has to
    // wait, and one at 10:00:02 goes through.
    if (UILogic::serverTime() < LockDelayTime + TimeSpan::fromSeconds(pause))
        return refuseWith(texts::waitAMoment);
    // Noted before the request is sent, so the pause also follows a request that fails.
    LockDelayTime = UILogic::serverTime();
    // Only the state Open leads to locking; any other is taken as locked and leads to unlocking.
    const bool locks = item().LockType() == eLockType::Open;
    SoundMgr::PlayTableSound(locks ? "UI_LockBtnon" : "UI_LockBtnoff", eSoundLayer::All);
    UILogic::OnItemLock(locks, item().CurrentData.CurrentItemType, item().GSN(), item().TID(),
                        [locks](bool isDone) {
                            if (!isDone) return;
                            UIMgr::ShowToastErrorMessagePanel(GetLocale(locks ? lockedText : unlockedText));
                            // The popup is looked up anew, since it may have been closed before
                            // the reply. The lists are refreshed whether it is open or not.
                            if (const auto popup = findOne<ItemInfoPopup>()) popup->OnItemRefresh();
                            if (const auto inventory = findOne<InventoryPanel>())
                                inventory->RefreshCurrentUIPaging();
                            refreshItemLists();
                        });
}

}  // namespace halvard
