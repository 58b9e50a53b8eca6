#pragma once

// The window with all about one item. The popup has one, and the worn item beside it another. Its owner says
// what the buttons do.

#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/ui/iteminfo/ItemButtons.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Grid;
class ItemInfoPopupItem;
class ItemInfoPopupJewelInfo;
class ItemPicture;
class Label;
class ScrollView;
class Sprite;
class UIMoneyIcon;

class ItemInfoBody : public Component {
public:
    static constexpr Vec2 size{476, 700};

    Ref<ItemPicture> MainItemGroup;
    Ref<Sprite> LockSprite;
    Ref<SceneObject> EquipSprite, CloseButton;
    Ref<Label> ItemNameLabel, EnchantLabel, SafetyEnchantLabel;
    Ref<SceneObject> StorageGroup, DeathGroup, TradeMarketGroup, SafetyEnchantGroup, SellLabel, NotSellLabel;
    Ref<UIMoneyIcon> SellPrice;
    Ref<ScrollView> InfoLabelScrollView;
    std::vector<Ref<ItemInfoPopupItem>> ItemInfoPopupItemList;
    std::vector<Ref<SceneObject>> ButtonList;
    Ref<Grid> OwnerButtons;                          // of the popup; in their place the worn item has
    Ref<SceneObject> EquipInfo, PrevSlot, NextSlot;  // the name of its slot
    Ref<Label> SlotLabel;
    Ref<ItemInfoPopupJewelInfo> JewelGroup;
    Ref<SceneObject> SkillInfo;
    Ref<Label> SkillNameLabel, SkillContentsLabel;
    FIELDS(ItemInfoBody, MainItemGroup, LockSprite, EquipSprite, CloseButton, ItemNameLabel, EnchantLabel,
           SafetyEnchantLabel, StorageGroup, DeathGroup, TradeMarketGroup, SafetyEnchantGroup, SellLabel,
           NotSellLabel, SellPrice, InfoLabelScrollView, ItemInfoPopupItemList, ButtonList, OwnerButtons,
           EquipInfo, PrevSlot, NextSlot, SlotLabel, JewelGroup, SkillInfo, SkillNameLabel,
           SkillContentsLabel)

    LowMainObject lowMainObject;

    // Leaves nothing of what it showed before.
    void Show(const LowMainObject& item, const LowMainObject& compared, const ItemSurroundings& around);
    const Ref<SceneObject>& button(ItemButton which) const { return ButtonList[size_t(which)]; }

    void OnShowjewelStatInfo();  // and hides that of any other
    void OnCloseJewelGroup();

protected:
    void OnActiveSettingGroups(bool lockDimsMarket);

private:
    void ShowPicture();
    void OnItemCostCheck();
    void ShowButtons(const ItemSurroundings& around);
    void Follow(const ItemLabelInfo& line);
    void ShowSkill(uint32_t skillTid);
};

// The worn item that the shown one is compared with.
class ItemInfoSubPopup : public ItemInfoBody {
public:
    Action<> changed;  // it shows another item, or none

    void OnInitCompare(const ItemObject& worn);  // hides it for none
    void OnClickNextEquipSlot(bool isReverse);
    // Takes the item off. After a success the comparison ends, and the follow-up runs.
    void OnEquipRelease(Action<> followUp = {});

    void onWake() override;

private:
    void Compare(const ItemObject& worn);
};

namespace UIItemInfoHelper {

void OnEnableButton(const Ref<SceneObject>& button, bool isUsable);

}  // namespace UIItemInfoHelper
}  // namespace halvard
