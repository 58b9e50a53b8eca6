/*
 * Carries out an action on something the character owns. UseItem bundles the thing, the callback
 * and the automatic flag into an ItemAction, and perform picks the step for the action type; the
 * step then goes by the kind of record that the thing holds. A step refuses with false, sends a
 * request that takes the callback along, or opens a screen and leaves the callback uncalled. After
 * a refusal UseItem itself calls the callback with false, so a step must not do so.
 */
#include "client/ui/itemuse/ItemActions.h"

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/jewels/SocketRules.h"
#include "client/game/rules/runes/RuneCalls.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/PresetStore.h"
#include "client/services/Hud.h"
#include "client/services/RedDotManager.h"
#include "client/services/SoundMgr.h"
#include "client/ui/arena/UIFightPopup.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/itemuse/ItemUseCalls.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/making/DecompositionPanels.h"
#include "client/ui/quests/UIMIssionItemSeletPopup.h"
#include "client/ui/teleport/UIMemoryPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/hero/Hindrances.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard::UILogic {
namespace {

// One action on one thing. Each step gives false for a refusal.
struct ItemAction {
    ItemObject thing;
    Action<bool> callback;
    bool isAutomatic;

    // The two functions update badges; only the one for the kind being worn is used.
    bool wear(void (*pieceWorn)(), void (*runeWorn)()) const;
    bool takeOff() const;
    bool appraise() const;
    bool use() const;
    bool useElsewhere() const;

    bool refuse(ItemRefusal why) const { return refuseItem(why, !isAutomatic); }
    // The callback, then what follows a success, then the badges.
    Action<bool> followedBy(Action<> onSuccess, Action<> badges = {}) const {
        // The callback is copied by name because a plain [=] would capture this, and the
        // ItemAction is a temporary that may be gone when the reply comes. The badges are updated
        // after a failure too. Either action may be empty, so this relies on an empty Action
        // accepting a call.
        return [=, callback = callback](bool isDone) {
            callback(isDone);
            if (isDone) onSuccess();
            badges();
        };
    }
};

// Checks class first, then room in the slot. Its refusals are told even when the use is automatic.
bool mayWear(const EquipLowData::EquipInfoInfo& piece) {
    const auto player = CharacterMgr::instance()->MainPlayer;
    const bool isWeapon = eItemKind(piece.CategoryKind) == eItemKind::Weapon;
    // UseClass is a set of bits: 6 admits the class values 2 and 4. Weapons are checked against
    // ClassType, everything else against OrgClassType. Without a player the piece is refused as
    // well.
    if (!player || !(uint32_t(isWeapon ? player->ClassType() : player->OrgClassType()) & piece.UseClass))
        return refuseItem(ItemRefusal::OtherClass, true);
    const uint32_t slot = piece.EquipSlotType;
    // Only slots that take several pieces can be full here; any other passes at once.
    const bool hasPlace = !isEquipMultySlot(slot) || IsEquipCurrentSlot(eEquipSlotType(slot)) ||
                          PresetStore::instance()->GetEquipmentTartTypeGsn(slot, piece.ItemGroup) != 0;
    return hasPlace || refuseItem(ItemRefusal::SlotFull, true);
}

// Into which pieces it goes, if the game has opened that.
eJewelOpenType openTypeOf(const Rec<JewelInfo>& jewel) {
    // A null jewel ends as None, so callers may pass the result of recordIn without first asking
    // whether the thing is a jewel.
    const auto row = jewel ? LowMainObject(jewel).LowJewelInfo() : nullptr;
    const auto type = row ? GetJewelOpenType(row->ApplyEqupType) : eJewelOpenType::None;
    return isOpenPossibleJewelOpenType(type) ? type : eJewelOpenType::None;
}

// False here doesn't mean a refusal yet: perform goes on to wear.
bool openJewelScreen(const Rec<JewelInfo>& jewel) {
    const auto pieces = openTypeOf(jewel);
    if (pieces == eJewelOpenType::None) return false;
    UIMgr::Open<JewelEquipPopupPanel>({pieces});
    return true;
}

bool openJewelScreenAtHolder(const Rec<JewelInfo>& jewel) {
    // The type is tested first because it is None for a null jewel, which keeps EquipmentGsn from
    // being read through null.
    const auto holder = openTypeOf(jewel) != eJewelOpenType::None
                            ? InventoryStore::instance()->GetEquipment(jewel->EquipmentGsn)
                            : nullptr;
    if (!holder) return false;
    UIMgr::Open<JewelEquipPopupPanel>({jewelOpenTypeOf(*holder), holder});
    return true;
}

// True means that the request was sent, not that the thing is worn; the callback learns that.
// Runes go to the server without a check here, while pieces must pass mayWear.
bool ItemAction::wear(void (*pieceWorn)(), void (*runeWorn)()) const {
    if (const auto rune = recordIn<RuneInfo>(thing)) {
        ServerRuneEquip(rune->Gsn, followedBy([] { SoundMgr::OnPlayRuneInfoSound(true); }, runeWorn));
        return true;
    }
    const auto piece = recordIn<EquipmentInfo>(thing);
    const auto row = piece ? LowDataMgr::GetEquipInfo(piece->Tid) : nullptr;
    // Without a row the thing is neither a rune nor a known piece; a jewel that could not open its
    // screen also ends here.
    if (!row || !mayWear(*row)) return false;
    ServerEquipment(piece->Gsn,
                    followedBy([row] { SoundMgr::OnPlayEquipmentInfoSound(true, row); }, pieceWorn));
    return true;
}

bool ItemAction::takeOff() const {
    if (const auto piece = recordIn<EquipmentInfo>(thing)) {
        // Pieces pass the bare callback, so no sound or event is added here as it is for runes.
        EquipmentServerUnEquipment(piece->Gsn, callback);
        return true;
    }
    const auto rune = recordIn<RuneInfo>(thing);
    if (!rune) return openJewelScreenAtHolder(recordIn<JewelInfo>(thing));
    // The rune is captured because its Gsn is needed again once the reply is there.
    ServerUnRuneEquip(rune->Gsn, followedBy([rune] {
                          SoundMgr::OnPlayRuneInfoSound(false);
                          fire(UnRuneEquipUpdate, rune->Gsn);
                      }));
    return true;
}

bool ItemAction::appraise() const {
    const auto rune = recordIn<RuneInfo>(thing);
    if (rune) ServerRuneAppraise(rune->Gsn, followedBy({}, RedDotManager::OnEventRuneAppraise));
    return bool(rune);
}

// Uses a stack or a unique item. The checks run from the record to the table row to the rules for
// use, and only then may a screen open or a request go out.
bool ItemAction::use() const {
    constexpr uint32_t fightText = 19000455;
    const auto stack = recordIn<ItemInfo>(thing);
    const auto unique = recordIn<UniqueItemInfo>(thing);
    if (!stack && !unique) return refuse(ItemRefusal::Unknown);
    if (stack && stack->Cnt == 0) return refuse(ItemRefusal::NoneLeft);
    if (unique && unique->state_type != 0) return refuse(ItemRefusal::NotUsable);
    const auto item = LowDataMgr::GetItemInfo(stack ? stack->Tid : unique->item_id);
    // An item that the table doesn't know is refused without a message.
    if (!item || !isItemUsePossible(item->TID, !isAutomatic)) return false;

    // The player has yet to choose, so nothing is sent and the callback isn't called.
    if (hasTrait(item, ItemTrait::ChoiceBox)) {
        SoundMgr::OnPlayItemInfoSound(item);
        UIMgr::Open<UIMIssionItemSeletPopup>({item->TID});
        UIPanelCloser::Hide<ItemInfoPopup>();
        return true;
    }
    if (hasTrait(item, ItemTrait::SavedPlaces)) {
        if (!hasLevelFor(eHudButton::MemoryButton, !isAutomatic)) return false;
        UIMgr::Open<UIMemoryPanel>();
        UIPanelCloser::Hide<InventoryPanel>();
        return true;
    }
    // Doesn't return: the popup opens and the request below is sent too.
    if (hasTrait(item, ItemTrait::FightTicket)) UIMgr::Open<UIFightPopup>({GetLocale(fightText)});
    // A stack is named by its item id alone, with 0 as Gsn; a unique item also needs its own Gsn.
    ServerUseItem({.ItemId = item->TID, .ItemGsn = unique ? *unique->unique_item_gsn : 0}, callback);
    return true;
}

// For things that work through another screen. No request is sent from here, so the callback is
// only called on a refusal.
bool ItemAction::useElsewhere() const {
    const auto stack = recordIn<ItemInfo>(thing);
    // Stays null for anything but a stack. The tests below count on hasTrait giving false for
    // null, since a scroll's lock is read through stack.
    const auto item = stack ? LowDataMgr::GetItemInfo(stack->Tid) : nullptr;
    if (item && !isActionPossibleCheck_ItemUse(!isAutomatic, item->TID)) return false;
    if (hasTrait(item, ItemTrait::Decomposer)) {
        UIPanelCloser::OnCloseHudFrontSimplePanels();
        if (auto screen = UIMgr::Open<DecompositionPanel_New>({0u})) screen->SelectItemUpdate();
        return true;
    }
    const bool isScroll = hasTrait(item, ItemTrait::Scroll);
    if (!isScroll && !hasTrait(item, ItemTrait::AttributeStone)) return refuse(ItemRefusal::NotUsable);

    if (!hasLevelFor(eHudButton::EquipmentUpgradeButton, !isAutomatic)) return false;
    if (isScroll && stack->LockType != 0) return refuse(ItemRefusal::Locked);
    // A scroll goes along as the chosen thing; an attribute stone only selects the menu.
    if (isScroll)
        UIMgr::Open<EquipmentEnchantPanel>({.chosen = ItemKey::of(thing)});
    else
        UIMgr::Open<EquipmentEnchantPanel>({EquipmentEnchantPanel::eMainMenuType::Attr});
    if (auto inventory = UIMgr::GetUI<InventoryPanel>()) inventory->Close();
    return true;
}

bool perform(eActionType type, const ItemAction& action) {
    using namespace RedDotManager;
    switch (type) {
        case eActionType::Equip:
            // Jewels come first because wear knows only runes and pieces.
            return openJewelScreen(recordIn<JewelInfo>(action.thing)) ||
                   action.wear(OnEventEquip, OnEventRuneEquip);
        case eActionType::Change:
            return action.wear(OnEventEquipChange, OnEventRuneChange);
        case eActionType::UnEquip:
            return action.takeOff();
        case eActionType::Use:
            return action.use();
        case eActionType::Appraise:
            return action.appraise();
        case eActionType::Not:
            return action.useElsewhere();
    }
    // Reached only by a value without a case above; it counts as a refusal.
    Logger::ErrorFormat("UILogic.UseItem():CurType: {0}", type);
    return false;
}

}  // namespace

bool UseItem(eActionType CurrentActionType, const ItemObject& MainObject, Action<bool> CB, bool AutoUse) {
    // The values follow the order of ItemAction's fields.
    const bool isAccepted = perform(CurrentActionType, {MainObject, CB, AutoUse});
    if (!isAccepted) CB(false);
    return isAccepted;
}

}  // namespace halvard::UILogic
