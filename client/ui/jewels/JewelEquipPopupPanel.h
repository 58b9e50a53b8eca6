#pragma once

// Sets jewels into the sockets of one piece and takes them out, beside the character's screen.

#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InvenObject;
class ItemGrid;
class JewelEquipPopupJewelSlot;
class Label;
class Sprite;
class UIToggleTab;
struct JewelMove;

class JewelEquipPopupPanel : public UIBasePanel {
public:
    enum class eTabType { Equip, Jewel };

    struct Arguments {
        eJewelOpenType pieces = eJewelOpenType::Accessory;
        Rec<EquipmentInfo> chosen = {};
    };

    Ref<UIToggleTab> ToggleTab;
    Ref<ItemGrid> Slots;
    Ref<InvenObject> EquipSlot;
    Ref<Sprite> KindSprite;
    Ref<Label> EquipNameLabel, EmptyLabel, InfoLabel;
    std::vector<Ref<JewelEquipPopupJewelSlot>> JewelSlots;
    Ref<SceneObject> TweenObject, CloseButton, InfoButton, InfoPanel, CloseInfoButton;
    Ref<SceneObject> AutoEquipButton, AllUnEquipButton, UpgradeJewelButton, UpgradeEquipButton;
    FIELDS(JewelEquipPopupPanel, ToggleTab, Slots, EquipSlot, KindSprite, EquipNameLabel, EmptyLabel,
           InfoLabel, JewelSlots, TweenObject, CloseButton, InfoButton, InfoPanel, CloseInfoButton,
           AutoEquipButton, AllUnEquipButton, UpgradeJewelButton, UpgradeEquipButton)

    eJewelOpenType OpenType = eJewelOpenType::Accessory;  // which pieces it shows

    void SetEquipItemInfo(const Rec<EquipmentInfo>& piece);
    bool IsSelectedEquipment() const { return bool(chosen_); }
    uint64_t GetEquipedSlotJewelGsn(uint32_t SameEquipGroup) const;  // in that piece; 0 for none
    // In place of one of its group.
    void ExcuteEquipJewel(const Rec<JewelInfo>& jewel);
    void ExcuteUnEquipJewel(const Rec<JewelInfo>& jewel);
    void Refresh();
    void CloseInfoPanel();

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);  // in place of what would lie over it
    void Close() override;

private:
    Rec<EquipmentInfo> chosenPiece() const;  // none if it is gone
    uint32_t text(uint32_t ofEquipment, uint32_t ofAccessories) const;
    void ShowPieces();
    void CreateInvenItem();
    void RefreshEquipUI();
    void ShowTab(eTabType tab);

    void FillSlot(size_t index, InvenObject& slot);
    void TapSlot(InvenObject& slot);
    void OneClickObject(const InvenObject& slot);
    void DoubleClickObject(const LowMainObject& thing);
    void OnClickCurrentEquip();

    void Move(std::vector<JewelMove> moves, bool isSet);
    void OnClickAutoEquip();
    void OnClickAllUnEquip();
    void OnClickUpgradeJewel();
    void OnClickUpgradeEquipment();
    void OnClickOpenInfoPanel();

    ItemKey chosen_;  // the piece whose sockets show
    ItemKey marked_;  // in the list: the next tap there acts
    eTabType tab_ = eTabType::Equip;
    std::vector<ItemObject> things_;
    int32_t unlocked_ = 0;
};

}  // namespace halvard
