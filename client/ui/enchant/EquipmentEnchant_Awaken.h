/*
 * Declares the tab that awakens one piece of equipment and, in its other mode, changes the options
 * of pieces already awakened. The mode flag, the cost of the chosen piece and the chosen level are
 * its state between calls, and the side list is drawn from the same flag that the mode buttons
 * switch.
 */
#pragma once

// Awakens a piece, at the chance that the player pays for, and changes the options of awakened ones.

#include "client/game/rules/enchant/AwakenRules.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"

namespace halvard {

class AwakenDropListPanel;
class EnchantPair;
class Label;

class EquipmentEnchant_Awaken : public EquipmentEnchant_Base {
public:
    Ref<EnchantPair> Pair;
    Ref<Label> laTitle, laBtnUpgrade, laBtnOption, laCostCnt, laRate, laNoneInfo;
    Ref<SceneObject> ModeButton, ModeBadge, objEditCntGroup, objBtnMinus, objBtnPlus, objBtnReset, objBtnMax,
        objBtnDropList;
    Ref<AwakenDropListPanel> pnDropList;
    FIELDS(EquipmentEnchant_Awaken, Pair, laTitle, laBtnUpgrade, laBtnOption, laCostCnt, laRate, laNoneInfo,
           ModeButton, ModeBadge, objEditCntGroup, objBtnMinus, objBtnPlus, objBtnReset, objBtnMax,
           objBtnDropList, pnDropList)

    void Init() override;
    void StartEnchant() override;
    void SelectItemUpdate() override;
    EnchantLists::Things Listed(eEnchantSubMenu) const override {
        // The submenu is ignored: both the mode and nothing else decide what is listed, so after a
        // change of mode the list must be built again.
        return EnchantLists::awakenable(isAwakenOptionChange);
    }
    InvenObject::eInitState SlotState() const override;
    void InvenObjectClk(const InvenObject& slot, eEnchantSubMenu) override;

    void onWake() override;

private:
    struct Refusals {
        uint32_t noPiece, noMaterial, tooFew;
    };
    Refusals refusals() const;
    void SetMode(bool isOptionChange);
    void SetLevel(size_t level);
    void ShowCosts();
    Price materials() const;  // for the chosen level
    Routine Enchant();

    bool isAwakenOptionChange = false;
    // Empty while there is no cost to go by, so test it before reading.
    std::optional<AwakenCost> cost_;  // of the chosen piece
    size_t level_ = 0;                // the chosen chance
};

}  // namespace halvard
