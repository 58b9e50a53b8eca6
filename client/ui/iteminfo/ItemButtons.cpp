/*
 * Decides which buttons the item details offer and what the use button would do. A caller takes a
 * snapshot of the open screens with ItemSurroundings::now, completes it, and passes it to
 * isOffered for each button. That function first applies the limits that hold for whole groups of
 * buttons, and then the rule of the single button. The use button and the comparison both build on
 * wornInPlaceOf, which finds the piece that now takes the item's place.
 */
#include "client/ui/iteminfo/ItemButtons.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/StageStore.h"
#include "client/ui/collections/UIItemCollectionPanel.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/shop/npc/NPCPurchaseShopPanel.h"
#include "client/ui/shop/npc/NPCShopPanel.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "client/ui/storage/StoragePanel.h"
#include "client/widgets/items/InvenObject.h"

namespace halvard {

ItemSurroundings ItemSurroundings::now() {
    // The first screen found wins, so the order matters when several are open. isHudOpenPanel
    // stays false here; unless the caller sets it, isOffered refuses every button from Use
    // onwards.
    return {.OpenPanelType = findOne<StoragePanel>()           ? eOpenType::StoragePanel
                             : findOne<NPCPurchaseShopPanel>() ? eOpenType::NpcShopPurchasePanel
                             : findOne<NPCShopPanel>()         ? eOpenType::NpcShopPanel
                             : findOne<JewelEquipPopupPanel>() ? eOpenType::JewelEquipPanel
                                                               : eOpenType::Other,
            .isOpenSleepPanel = bool(findOne<SleepModePanel>()),
            .isInTower = StageStore::instance()->isInfinityTowerPlaying,
            .isEnchantingRunes = bool(findOne<RuneEnchantPopupPanel>())};
}

namespace UIItemInfoHelper {
namespace {

using UIContentsDefineSetting::IsOpenContents;

bool mayCompare(const LowMainObject& item) {
    // A worn piece would be compared with itself. Equipment is not compared while the collection
    // panel is open either, though runes still can be.
    if (item.EquipCheck() || (item.LowEquipInfo() && findOne<UIItemCollectionPanel>())) return false;
    return !isNothing(wornInPlaceOf(item));
}

bool mayEnchant(const LowMainObject& item, const ItemSurroundings& around) {
    const bool isAllowed = !item.isLimitUseType(eLimitedUse::Enchant);
    // A rune must be appraised, and it is not offered again from within its own enchanting popup.
    // Its lock plays no part here.
    if (item.NetRuneInfo)
        return item.NetRuneInfo->AppraiseType != 0 && isAllowed && !around.isEnchantingRunes;
    // A magic bullet is spared the limit on use but not the lock. Equipment or a jewel under that
    // limit is not refused at once; it goes on to the test by item type.
    if (((item.NetEquipmentInfo || item.NetJewelInfo) && isAllowed) || isMagicBullet(item))
        return isButtonOpenLockTypeCheck(item);
    return UILogic::isToolTipEnchantButtonItemType(item.ItemTypeValue());
}

// It can leave the character's hands in this way.
bool mayPartWith(const LowMainObject& item, eLimitedUse way) {
    // The limit to check depends on the way of parting, so one item may be deletable and yet not
    // decomposable. A jewel set in equipment, and equipment that holds jewels, cannot go in either
    // way.
    return isButtonOpenLockTypeCheck(item) && !item.isLimitUseType(way) && !item.isEquipJewel() &&
           !UILogic::IsEquipmentJewelEquiped(item.NetEquipmentInfo);
}

bool mayDecompose(const LowMainObject& item) {
    const auto kind = eItemKind(item.CategoryKind());
    return (kind == eItemKind::Weapon || kind == eItemKind::Armor) &&
           mayPartWith(item, eLimitedUse::Decompose);
}

bool maySetJewels(const LowMainObject& item) {
    // The button serves both sides: a jewel must not be set yet and its kind must be open, while
    // equipment needs an open category and at least one slot.
    if (const auto jewel = item.LowJewelInfo())
        return !item.isEquipJewel() && UILogic::isOpenPossibleJewelOpenType(jewel->ApplyEqupType);
    return UILogic::isOpenPossibleJewelEquipCategoryKind(item.CategoryKind()) &&
           UILogic::GetJewelSlotCount(item.NetEquipmentInfo, true) > 0;
}

}  // namespace

bool isListed(ItemButton button) {
    if (button == ItemButton::Decompose) return IsOpenContents(eServerContentsOpenFlag::UIItemDecomposition);
    // The trade market is not tested here but in isOffered, so its button is listed even while the
    // feature is closed.
    return button != ItemButton::Jewels || IsOpenContents(eServerContentsOpenFlag::Jewel);
}

bool isOffered(ItemButton button, const LowMainObject& item, const ItemSurroundings& around) {
    using enum ItemButton;
    if (!isListed(button) || around.isOpenSleepPanel) return false;
    if (around.isInTower && button != Use && button != Delete) return false;
    // Relies on the order of the enum: TradeMarket, Collection and Compare come before Use and
    // remain for things that are only looked at. A new button's place in the enum decides on which
    // side it falls.
    if (!around.isHudOpenPanel && button >= Use) return false;
    switch (button) {
        case TradeMarket:
            return IsOpenContents(eServerContentsOpenFlag::TradeMarket) &&
                   !item.isLimitUseType(eLimitedUse::Market) && !item.isEquipJewel();
        case Collection:
            return !LowDataMgr::ItemCollectionDic(item.TID()).empty();
        case Compare:
            return mayCompare(item);
        case Use:
            return OnButtonSettingEquip(item).isPossible;
        case Enchant:
            return mayEnchant(item, around);
        case Decompose:
            return mayDecompose(item);
        case Jewels:
            return around.OpenPanelType != eOpenType::JewelEquipPanel && maySetJewels(item);
        case Delete:
            return mayPartWith(item, eLimitedUse::Delete);
    }
    return false;
}

ItemUse OnButtonSettingEquip(const LowMainObject& item) {
    using enum eActionType;
    // Leaves the defaults, an Equip that is not possible.
    if (!item.isNetData() || item.IsEmpty()) return {};
    const eActionType action = UILogic::actionOf(item);
    // The action is given as Use even when the rules name another one; in that case it is merely
    // not possible.
    if (item.NetItemInfo) return {Use, action == Use};
    if (item.NetJewelInfo) {
        const auto sockets = findOne<JewelEquipPopupPanel>();
        // A jewel can only be put in while the jewel panel is open and has equipment selected.
        return {action, sockets && sockets->IsSelectedEquipment()};
    }
    // Equip becomes Change when the place is taken. Runes skip the class test, which the other
    // pieces must pass.
    return {action == Equip && !isNothing(wornInPlaceOf(item)) ? Change : action,
            item.NetRuneInfo || UILogic::ContainsClass(item.UseClass(), UILogic::GetMyCharacterClassType())};
}

ItemObject wornInPlaceOf(const LowMainObject& item) {
    using enum eItemType;
    const auto presets = PresetStore::instance();
    const auto sockets = findOne<JewelEquipPopupPanel>();
    // Stays empty if no case below applies, for instance for an ordinary item or an unappraised
    // rune.
    ItemKey worn;
    if (const auto piece = item.LowEquipInfo())
        worn = {eItemType_Equipment,
                presets->GetEquipmentTartTypeGsn(piece->EquipSlotType, piece->ItemGroup)};
    if (const auto rune = item.LowSoulInfo(); rune && item.NetRuneInfo && item.NetRuneInfo->AppraiseType != 0)
        worn = {eItemType_Rune, presets->GetRunePartTypeGsn(rune->SoulEquipSlot)};
    // The place of a jewel exists only within the equipment selected in the jewel panel, and is
    // found by the jewel's group.
    if (item.NetJewelInfo && item.LowJewelInfo() && sockets && sockets->IsSelectedEquipment())
        worn = {eItemType_Jewel, sockets->GetEquipedSlotJewelGsn(item.LowJewelInfo()->SameEquipGroup)};
    return worn.find();
}

ItemObject refetched(const ItemObject& thing) {
    // The given object may be an older record, so only its key is used for the new search. A thing
    // that is not owned has no record to look for and comes back unchanged.
    return LowMainObject(thing).isNetData() ? ItemKey::of(thing).find() : thing;
}

bool isEquipCheck(const LowMainObject& item) {
    return !item.NetJewelInfo && item.EquipCheck();
}

bool isButtonOpenLockTypeCheck(const LowMainObject& item) {
    // Things without a lock function count as unlocked; demanding Open alone would keep them from
    // being deleted.
    return item.LockType() == eLockType::Open || item.LockType() == eLockType::LockFunctionNotUse;
}

LockItemInfo GetLockItemInfo(const LowMainObject& item) {
    if (item.LockType() == eLockType::Open) return {"icon_lock_open", rgb(187, 187, 187), true};
    if (item.LockType() == eLockType::Lock) return {"icon_lock", rgb(255, 183, 0), true};
    // Any other state, such as LockFunctionNotUse, gets no icon, and isLockFunction stays false.
    return {};
}

}  // namespace UIItemInfoHelper
}  // namespace halvard
