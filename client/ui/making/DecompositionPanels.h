#pragma once

// Decomposing equipment and runes.

#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/items/Price.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class ChosenThings;
class InvenObject;
class ItemGrid;
class Label;
class UIMoneyIcon;
class UIToggleTab;

// The bag, and beside it what the player has put aside.
class DecompositionScreen : public UIBasePanel {
public:
    Ref<ItemGrid> Slots;
    Ref<ChosenThings> Chosen;
    std::vector<Ref<SceneObject>> ItemGraceCheckBoxList;  // by grade, from 1
    std::vector<Ref<UIMoneyIcon>> Costs;
    Ref<Label> CostLabel;  // in place of those if there is no price
    Ref<SceneObject> StartButton, CloseButtonInven, TweenObject_Main, TweenObject_Inven;
    FIELDS(DecompositionScreen, Slots, Chosen, ItemGraceCheckBoxList, Costs, CostLabel, StartButton,
           CloseButtonInven, TweenObject_Main, TweenObject_Inven)

    void SelectItemUpdate();                               // leaves out what can no longer be decomposed
    virtual void OnItemAddSetting(uint64_t equipmentGsn);  // chooses it

    void Init() override;
    void LateInit() override;
    void onLateFrame() override;

protected:
    struct Wording {
        std::string chosen, nothingChosen, unknown;
    };
    virtual Wording wording() const = 0;
    virtual std::vector<ItemObject> candidates() const = 0;
    virtual std::vector<Price> prices() const = 0;
    virtual bool choosesByGrade() const { return true; }
    virtual void Decompose() = 0;  // what is chosen, and not nothing

    void Reset();
    std::vector<uint64_t> serials() const;
    bool isAnyOfGradeAbove(uint32_t grade) const;
    Action<> whenDone() { return bind<&DecompositionScreen::Reset>(this); }

    ItemChoice choice_;

private:
    void FillSlot(size_t index, InvenObject& slot);
    void TapSlot(InvenObject& slot);
    void Remove(size_t place);
    void AutoSelectUpdate(bool isOn, uint32_t grade);
    void ShowPrices();
    void Begin();
    void Outdate() { isOutdated_ = true; }

    std::vector<ItemObject> things_;
    bool isOutdated_ = false;
};

class DecompositionPanel_New : public DecompositionScreen {
    Wording wording() const override;
    std::vector<ItemObject> candidates() const override;
    std::vector<Price> prices() const override;
    void Decompose() override;
    void OnStartEquipDecomposition();
};

// With a tab for runes, which cost nothing. Nothing in the game uses it yet.
class DecompositionPanel : public DecompositionScreen {
public:
    enum class eMainMenuType { Equip, Rune };

    Ref<UIToggleTab> TabGroup;
    FIELDS(DecompositionPanel, TabGroup)

    void OnItemAddSetting(uint64_t equipmentGsn) override;
    void ShowTab(eMainMenuType tab);

    void Init() override;
    void LateInit() override;
    void onEnable() override;
    void onDisable() override;

private:
    Wording wording() const override;
    std::vector<ItemObject> candidates() const override;
    std::vector<Price> prices() const override;
    bool choosesByGrade() const override { return CurrentMainMenuType == eMainMenuType::Equip; }
    void Decompose() override;
    void OnStartEquipDecomposition();

    eMainMenuType CurrentMainMenuType = eMainMenuType::Equip;
};

}  // namespace halvard
