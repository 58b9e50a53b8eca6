#pragma once

// The attribute of a weapon: one kind of stone gives or raises it, the other changes it to one of choice.

#include "client/ui/enchant/EquipmentEnchant_Base.h"

namespace halvard {

class EnchantPair;
class Label;

class EquipmentEnchant_Attr : public EquipmentEnchant_Base {
public:
    Ref<EnchantPair> Pair;
    Ref<Label> CurrentAttrLabel, SelectAttrLabel;
    Ref<SceneObject> AimArrow, ListOpenButton, AttrListGroup;  // the others for stones of choice
    std::vector<Ref<SceneObject>> AttrButtons;
    Ref<SceneObject> ResultGroup;
    Ref<Label> ResultLabel, PrevAttrLabel, CurAttrLabel;
    FIELDS(EquipmentEnchant_Attr, Pair, CurrentAttrLabel, SelectAttrLabel, AimArrow, ListOpenButton,
           AttrListGroup, AttrButtons, ResultGroup, ResultLabel, PrevAttrLabel, CurAttrLabel)

    void Init() override;
    void StartEnchant() override;
    void SelectItemUpdate() override;
    EnchantLists::Things Listed(eEnchantSubMenu list) const override;
    InvenObject::eInitState SlotState() const override { return InvenObject::eInitState::Enchant_Attribute; }
    void InvenObjectClk(const InvenObject& slot, eEnchantSubMenu list) override;

    void onWake() override;

private:
    struct Attribute {
        uint32_t type = 0, grade = 0;
    };
    enum class Change { None = 0, Raised = 1, Set = 4, Chosen };

    Attribute now() const;  // of the chosen piece
    Attribute aim() const;  // what the stone would make of it
    void AttrListUpdate();
    void Pick(size_t button);
    Routine Enchant(uint32_t question);
    void SetEnchantResultMsg(Change change, const Attribute& before, const Attribute& aim);

    uint32_t NowAttrType = 0;  // for a stone of choice: the picked one, or else that of the piece
};

}  // namespace halvard
