#pragma once

// Up to twenty pieces, or as many jewels, with scrolls of one kind.

#include "client/game/rules/enchant/EnchantRules.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"

namespace halvard {

class Label;
class PlaceGlow;

// A place of the choice. After a step it also tells the levels before and after.
class EnchantMultiSlot : public Component {
public:
    Ref<InvenObject> Slot;
    Ref<PlaceGlow> Glow;
    Ref<Label> NextEnchantLabel_Info;
    Ref<SceneObject> SuccessEffect, FailEffect;
    FIELDS(EnchantMultiSlot, Slot, Glow, NextEnchantLabel_Info, SuccessEffect, FailEffect)

    void Show(const ItemKey& thing);
    void ShowOutcome(const EnchantOutcome& outcome);
};

class EquipmentEnchant_Multi : public EquipmentEnchant_Base {
public:
    std::vector<Ref<EnchantMultiSlot>> SelectItemInfos;
    Ref<SceneObject> NeedItemGroup, AutoButton, SetttingButton, MileageInfoGroup;
    Ref<InvenObject> NeedItemInfo;
    Ref<PlaceGlow> ScrollGlow;
    Ref<Label> SafetyInfoLabel, MileageLabel;
    FIELDS(EquipmentEnchant_Multi, SelectItemInfos, NeedItemGroup, AutoButton, SetttingButton,
           MileageInfoGroup, NeedItemInfo, ScrollGlow, SafetyInfoLabel, MileageLabel)

    void Init() override;
    void StartEnchant() override;
    void SelectItemUpdate() override;
    EnchantLists::Things Listed(eEnchantSubMenu list) const override;
    InvenObject::eInitState SlotState() const override { return InvenObject::eInitState::None; }
    void SelectCheck(InvenObject& slot) const override;
    void InvenObjectClk(const InvenObject& slot, eEnchantSubMenu list) override;

    void onWake() override;

private:
    ItemKey first() const { return chosen_.empty() ? ItemKey() : chosen_.front(); }
    void Choose(const ItemKey& thing);
    void SafeEnchantMsgUpdate();
    void OnClickAutoButton();
    Routine Enchant(uint32_t question);
    void ShowOutcomes(const std::vector<ItemKey>& tried, const std::vector<EnchantLevel>& before);
    void OnShowMileagePopup(const std::vector<EnchantOutcome>& outcomes);

    std::vector<ItemKey> chosen_;  // all equipment, or all jewels
    double EnchantCoolTime = 0;    // until then the button does nothing
};

}  // namespace halvard
