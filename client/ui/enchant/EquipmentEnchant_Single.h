/*
 * Declares the page for a single enchant step, whose overrides handle choosing, display and start,
 * while the step itself runs as a private routine.
 */
#pragma once

// One piece or jewel, one scroll, one level.

#include "client/game/rules/enchant/EnchantRules.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"

namespace halvard {

class EnchantPair;
class EnchantStatView;
class Label;

class EquipmentEnchant_Single : public EquipmentEnchant_Base {
public:
    Ref<EnchantPair> Pair;
    Ref<Label> SafetyInfoLabel, PrevEnchantLabel, NowEnchantLabel;
    Ref<SceneObject> StatusInfo;  // the two levels
    Ref<EnchantStatView> StatusLabelGroup;
    FIELDS(EquipmentEnchant_Single, Pair, SafetyInfoLabel, PrevEnchantLabel, NowEnchantLabel, StatusInfo,
           StatusLabelGroup)

    void Init() override;
    void StartEnchant() override;
    void SelectItemUpdate() override;
    EnchantLists::Things Listed(eEnchantSubMenu list) const override;
    void InvenObjectClk(const InvenObject& slot, eEnchantSubMenu list) override;

    void onWake() override;

private:
    // Both get the level that SelectItemUpdate has read, so that warning, preview and price agree.
    void SafeEnchantMsgUpdate(const EnchantLevel& now);
    void OnStatusLabelSetting(const EnchantLevel& now);
    // The question is a locale id, with 0 for a step that needs no consent.
    Routine Enchant(uint32_t question);
};

}  // namespace halvard
