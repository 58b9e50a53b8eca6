#pragma once

// Skill books of one grade, mixed group by group into new ones.

#include "client/game/rules/enchant/SkillBookGroups.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"

namespace halvard {

class PlaceGlow;
class ScrollView;
class Toggle;
class UISimpleList;

class EquipmentEnchantSkillBookItem : public Component {
public:
    std::vector<Ref<InvenObject>> InvenObjectList;
    std::vector<Ref<PlaceGlow>> EffectLines;  // of the filled slots
    Ref<SceneObject> EffectFinal;             // while the group is full
    FIELDS(EquipmentEnchantSkillBookItem, InvenObjectList, EffectLines, EffectFinal)

    void Show(const SkillBookGroups& groups, size_t index);
};

class EquipmentEnchant_SkillBook : public EquipmentEnchant_Base {
public:
    Ref<SceneObject> AutoSelectButton;
    Ref<Toggle> RegistCheckBox;  // the automatic choice takes only bound books
    Ref<ScrollView> SkillBookGrid;
    Ref<UISimpleList> SkillBookItems;
    FIELDS(EquipmentEnchant_SkillBook, AutoSelectButton, RegistCheckBox, SkillBookGrid, SkillBookItems)

    void Init() override;
    void StartEnchant() override;
    void SelectItemUpdate() override;
    EnchantLists::Things Listed(eEnchantSubMenu) const override {
        return EnchantLists::skillBooks(groups_.grade, groups_.counts());
    }
    void SelectCheck(InvenObject& slot) const override;
    void InvenObjectClk(const InvenObject& slot, eEnchantSubMenu) override;

    void onWake() override;

private:
    void OnAutoSelectButton();
    void TapPlace(size_t place);
    void Refresh();
    void ScrollToLastBook();
    Routine StartSkillBookMix(uint32_t question);

    SkillBookGroups groups_;
};

}  // namespace halvard
