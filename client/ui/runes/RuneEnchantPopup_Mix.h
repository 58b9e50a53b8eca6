#pragma once

// Mixes two finished runes: a new one comes of them, or only the main one is left.

#include "client/ui/runes/RuneEnchantPopup_Base.h"
#include "engine/objects/Routine.h"

namespace halvard {

class RunePlace;

class RuneEnchantPopup_Mix : public RuneEnchantPopup_Base {
public:
    Ref<RunePlace> MainRune, SubRune, ResultRune;
    Ref<Label> MainLabel, SubLabel, RuneMixNoticeLabel, TitleResult, ResultLabel;
    Ref<SceneObject> UpgradeButton, MixResultGroup, ResultConfirmButton;
    FIELDS(RuneEnchantPopup_Mix, MainRune, SubRune, ResultRune, MainLabel, SubLabel, RuneMixNoticeLabel,
           TitleResult, ResultLabel, UpgradeButton, MixResultGroup, ResultConfirmButton)

    void LateInit() override;
    bool isBusy() const override { return !run_.done(); }  // up to the end of the result
    Runes GetItemLists(uint32_t set, uint32_t slot) const override;
    void InvenObjectUpdate(InvenObject& slot) const override;
    void InvenObjectClk(const InvenObject& slot) override;

    void onWake() override;

private:
    void Choose(const ItemKey& main, const ItemKey& sub);
    void DataUpdate();
    void StartMix();
    Routine Mix();
    Routine ShowResultInfo(bool isSuccess, Rec<RuneInfo> result);

    ItemKey main_, sub_;
    RoutineHandle run_;
};

}  // namespace halvard
