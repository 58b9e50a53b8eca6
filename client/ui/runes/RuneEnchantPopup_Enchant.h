/*
 * Declares the enchanting page and one row of its option list. The calls of the base class come
 * from the rune panel, which resets the page with LateInit, fills its list from GetItemLists and
 * sends taps to InvenObjectClk. The private routines do the enchanting, one run at a time, in
 * run_.
 */
#pragma once

// Enchants a rune, once or up to a level, and shows what the next level brings.

#include "client/base/Reply.h"
#include "client/net/protocol/forward/runes.h"
#include "client/ui/runes/RuneEnchantPopup_Base.h"

namespace halvard {

class RunePlace;
class UIMoneyIcon;
class UISimpleList;
struct RuneOptionLine;

class RuneOptionRow : public Component {
public:
    Ref<Label> TitleLabel, NameLabel, ValueLabel, NextLabel;  // a title has the whole row
    FIELDS(RuneOptionRow, TitleLabel, NameLabel, ValueLabel, NextLabel)

    void SetData(const RuneOptionLine& line);
};

class RuneEnchantPopup_Enchant : public RuneEnchantPopup_Base {
public:
    Ref<RunePlace> Place;
    Ref<Label> TitleLabel, LevelLabel, EmptyLabel, NoCostLabel;
    Ref<SceneObject> ChosenGroup, HeldGroup, RuneMainOptionInfomation, RuneSubOptionInfomation;
    Ref<UISimpleList> Options;
    Ref<UIMoneyIcon> CostInfo1, CostInfo2, MyCostInfo;
    Ref<SceneObject> EnchantButton, AutoEnchantButton, StopAutoEnchantButton, RedDotObject;
    FIELDS(RuneEnchantPopup_Enchant, Place, TitleLabel, LevelLabel, EmptyLabel, NoCostLabel, ChosenGroup,
           HeldGroup, RuneMainOptionInfomation, RuneSubOptionInfomation, Options, CostInfo1, CostInfo2,
           MyCostInfo, EnchantButton, AutoEnchantButton, StopAutoEnchantButton, RedDotObject)

    void SetRuneData(uint64_t gsn);  // ends what runs

    void LateInit() override;
    // Also covers the pauses between the steps of a run; the panel skips its bag updates while
    // this holds.
    bool isBusy() const override { return !run_.done(); }
    Runes GetItemLists(uint32_t set, uint32_t slot) const override { return runesToEnchant(set, slot); }
    InvenObject::eInitState SlotState() const override { return InvenObject::eInitState::Enchant_Rune; }
    void InvenObjectUpdate(InvenObject& slot) const override { slot.SetUseCheck(slot.key() == chosen_); }
    void InvenObjectClk(const InvenObject& slot) override;

    void onWake() override;
    // Only the flag is cleared; the buttons follow at the next Show.
    void onDisable() override { isAutomatic_ = false; }

private:
    Rec<RuneInfo> chosenRune() const;  // none if it is gone
    void Choose(const ItemKey& rune);
    void ChooseWorn(const Rec<RuneInfo>& rune);  // on the character's screen
    void Show();
    void ShowCosts(const RuneInfo& rune);
    void ShowOptionText(bool isMain);
    void ShowResult(const ResRuneEnchant& result);

    void StartNormalEnchant();
    void ChooseLevel();
    void StopAutoEnchant();
    Routine EnchantOnce();
    Routine EnchantUpTo(uint32_t level);
    Routine StartEnchant(Reply<bool> isDone);  // one step; false if it was refused

    // A key and not the record, which chosenRune looks up each time it is needed.
    ItemKey chosen_;
    RoutineHandle run_;
    // True while EnchantUpTo runs, false during a single enchant though isBusy holds for both.
    // Code that stops run_ has to clear it.
    bool isAutomatic_ = false;
};

}  // namespace halvard
