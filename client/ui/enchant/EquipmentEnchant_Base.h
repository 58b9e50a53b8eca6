#pragma once

// A tab of the enchanting screen. What is chosen there lasts until the tab is chosen again.

#include "client/game/rules/enchant/EnchantLists.h"
#include "client/game/rules/items/Price.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"

namespace halvard {

class EquipmentEnchantPanel;

enum class eEnchantSubMenu { Equip, Item, SkillBook, AccessoryEquip };

class EquipmentEnchant_Base : public Component {
public:
    Ref<SceneObject> UpgradeButton;
    Ref<UIMoneyIcon> NeedMoney;
    FIELDS(EquipmentEnchant_Base, UpgradeButton, NeedMoney)

    bool EventActive = false;  // a step runs: the screen takes no other choice, and does not close
    ItemKey SelectInvenPiece;
    uint32_t SelectInvenItemTid = 0;

    // Its tab was chosen; nothing else is any more.
    virtual void Init();
    virtual void StartEnchant() {}
    virtual void SelectItemUpdate() {}  // shows the choice; the screen calls it before it lists things

    // For the side list
    virtual EnchantLists::Things Listed(eEnchantSubMenu) const { return {}; }
    virtual InvenObject::eInitState SlotState() const { return InvenObject::eInitState::Enchant_Normal; }
    virtual void SelectCheck(InvenObject&) const;  // marks what is chosen
    virtual void InvenObjectClk(const InvenObject&, eEnchantSubMenu) {}

protected:
    Ref<EquipmentEnchantPanel> host() const;
    void OnEnableUpgradeButton(bool isReady) const;  // it only looks so
    void OnSettingNeedMoneyLabel(const Price& price) const;
    // Takes a choice back, or shows where to make it.
    void TapPlace(bool isChosen, eEnchantSubMenu list, Action<> takeBack);
};

// The other end of each page: what it costs, and the button.
UiBox enchantFooter(uint32_t buttonText);

// The accessory tab. Accessories are enchanted like all other equipment.
class EquipmentEnchant_Accessory : public EquipmentEnchant_Base {};

}  // namespace halvard
