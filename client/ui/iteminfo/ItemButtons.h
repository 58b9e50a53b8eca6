#pragma once

// What the player may do with the item that he looks at.

#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/items/UseRules.h"
#include "engine/core/Math.h"

namespace halvard {

// In the order of ButtonList.
enum class ItemButton { TradeMarket, Collection, Compare, Use, Enchant, Decompose, Jewels, Delete };
inline constexpr size_t itemButtonCount = 8;

// The screen over which the information was opened.
enum class eOpenType { Other, StoragePanel, NpcShopPurchasePanel, NpcShopPanel, JewelEquipPanel };

struct ItemSurroundings {
    eOpenType OpenPanelType = eOpenType::Other;
    bool isHudOpenPanel = false;  // the player looks at his own things, and may act on them
    bool isOpenSleepPanel = false, isInTower = false, isEnchantingRunes = false;

    static ItemSurroundings now();  // but for isHudOpenPanel
};

namespace UIItemInfoHelper {

bool isListed(ItemButton button);  // the game has opened its feature at all
bool isOffered(ItemButton button, const LowMainObject& item, const ItemSurroundings& around);

struct ItemUse {
    eActionType action = eActionType::Equip;
    bool isPossible = false;
};
ItemUse OnButtonSettingEquip(const LowMainObject& item);

// What is worn in the place that the item would take; it may be the item itself.
ItemObject wornInPlaceOf(const LowMainObject& item);
// The store's present record of an owned thing, none if that is gone; of anything else, the thing.
ItemObject refetched(const ItemObject& thing);

bool isEquipCheck(const LowMainObject& item);               // worn; a jewel never is
bool isButtonOpenLockTypeCheck(const LowMainObject& item);  // owned and not locked

struct LockItemInfo {
    std::string_view SpriteName;
    Color LockColor{0, 0, 0, 0};
    bool isLockFunction = false;
};
LockItemInfo GetLockItemInfo(const LowMainObject& item);

}  // namespace UIItemInfoHelper
}  // namespace halvard
