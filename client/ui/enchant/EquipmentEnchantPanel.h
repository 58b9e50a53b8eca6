#pragma once

// Where equipment and jewels are improved. Each tab is an EquipmentEnchant_Base; the bag beside them lists
// what the shown one can use.

#include "client/game/rules/enchant/EnchantLists.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class EnchantOptionList;
class EquipmentEnchant_Base;
class InvenObject;
class ItemGrid;
class UIToggleTab;
enum class eEnchantSubMenu;

class EquipmentEnchantPanel : public UIBasePanel {
public:
    enum class eMainMenuType { Normal, Attr, Multi, Accessory, Mix, Awaken, SkillBook };

    struct Arguments {
        eMainMenuType tab = eMainMenuType::Normal;
        ItemKey chosen = {};        // a scroll or a piece; what goes with it is listed
        bool listsScrolls = false;  // also without a piece
    };

    Ref<UIToggleTab> CenterTabGroup, TabGroup;
    std::vector<Ref<EquipmentEnchant_Base>> SubMenuBase;  // by eMainMenuType
    Ref<ItemGrid> Slots;
    Ref<SceneObject> CloseButton, InfomationButton, EnchantOptionInfoButton;
    Ref<EnchantOptionList> EnchantOptionInfoList;
    FIELDS(EquipmentEnchantPanel, CenterTabGroup, TabGroup, SubMenuBase, Slots, CloseButton, InfomationButton,
           EnchantOptionInfoButton, EnchantOptionInfoList)

    void OnChangPanelTab(int32_t tab);           // not while a step runs
    void OnChangInvenTab(eEnchantSubMenu list);  // only if it is another one

    // For the tabs. Whatever changes a choice ends with one of these, which draw the tab, too.
    void CreateInven();                           // lists the things anew; those for many stay where they are
    void OnUpdateInvenTab(eEnchantSubMenu list);  // lists others
    void OnPagingCallBackRefresh();               // lists the same
    eEnchantSubMenu CurrentSubMenu() const { return subMenu_; }
    void ShowHelpButtons(bool hasHelp, bool hasOptions);

    void OnSettingMileageItem();  // on the HUD

    // For the tutorial: the slot of a thing that shows, or none. With _Sub it stays in front from now on.
    Ref<SceneObject> GetPagingItemObject(uint32_t tid) const;
    Ref<SceneObject> GetPagingItemObject_Sub(uint32_t tid);
    Ref<SceneObject> GetUpgradeButton() const;

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);
    void Hide() override;
    void Close() override;
    PrevReturnType Prev() override;
    void onEnable() override;
    void onDisable() override;

private:
    const Ref<EquipmentEnchant_Base>& page() const { return SubMenuBase.at(size_t(tab_)); }
    bool isBusy() const;
    void TurnTo(eMainMenuType tab);
    void Refresh(bool isFromStart);
    void ShowSubTabs();
    void OnBagUpdate();
    void ListThings(bool isFromStart);
    void TapSubTab(int32_t tab);
    void FillSlot(size_t index, InvenObject& slot);
    void TapSlot(InvenObject& slot);
    void OnClickInfomationButton();
    void Leave();

    eMainMenuType tab_ = eMainMenuType::Normal;
    eEnchantSubMenu subMenu_{};
    EnchantLists::Things things_;
    int32_t unlocked_ = 0;
    uint32_t TutorialSelectId = 0;
};

}  // namespace halvard
