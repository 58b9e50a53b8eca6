#pragma once

// Where equipment and jewels are improved. Each tab is an EquipmentEnchant_Base; the bag beside them lists
// what the shown one can use.

#include "client/game/rules/enchant/EnchantLists.h"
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

    Ref<UIToggleTab> CenterTabGroup, TabGroup;
    std::vector<Ref<EquipmentEnchant_Base>> SubMenuBase;  // by eMainMenuType
    Ref<ItemGrid> Slots;
    Ref<SceneObject> CloseButton, InfomationButton, EnchantOptionInfoButton;
    Ref<EnchantOptionList> EnchantOptionInfoList;
    FIELDS(EquipmentEnchantPanel, CenterTabGroup, TabGroup, SubMenuBase, Slots, CloseButton, InfomationButton,
           EnchantOptionInfoButton, EnchantOptionInfoList)

    // For those who have opened it. While a step runs they change nothing but the list.
    void OnChangPanelTab(int32_t tab);
    void SelectScroll(uint32_t itemTid);             // and lists what it can enchant
    void SelectPiece(eItemType kind, uint64_t gsn);  // equipment or a jewel; lists its scrolls
    void OnUpdateInvenTab(eEnchantSubMenu list);

    // For the tabs
    void CreateInven();                          // lists the things anew; those for many stay where they are
    void OnChangInvenTab(eEnchantSubMenu list);  // only if it is another one
    void OnPagingCallBackRefresh();              // only draws them anew
    eEnchantSubMenu CurrentSubMenu() const { return subMenu_; }
    void ShowHelpButtons(bool hasHelp, bool hasOptions);

    void OnSettingMileageItem();  // on the HUD

    // For the tutorial: the slot of a thing that shows, or none. With _Sub it stays in front from now on.
    Ref<SceneObject> GetPagingItemObject(uint32_t tid) const;
    Ref<SceneObject> GetPagingItemObject_Sub(uint32_t tid);
    Ref<SceneObject> GetUpgradeButton() const;

    void Init() override;
    void LateInit() override;
    void Hide() override;
    void Close() override;
    PrevReturnType Prev() override;
    void onEnable() override { OnMainCameraEnable(false); }
    void onDisable() override { OnMainCameraEnable(true); }

private:
    const Ref<EquipmentEnchant_Base>& page() const { return SubMenuBase.at(size_t(tab_)); }
    bool isBusy() const;
    void ShowFirstTab();  // unless one shows
    void ShowTab(eMainMenuType tab);
    void ShowSubTabs();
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
    bool isFirstTabLoadComplete = false;
};

}  // namespace halvard
