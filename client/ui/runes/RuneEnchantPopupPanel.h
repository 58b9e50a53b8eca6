#pragma once

// Enchanting and mixing runes, beside the character's screen. Each tab is a RuneEnchantPopup_Base; both share
// the list of runes and its filters.

#include "client/game/rules/runes/RuneRules.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InvenObject;
class ItemGrid;
class RuneEnchantPopup_Base;
class RuneTools;
class UIToggleTab;

class RuneEnchantPopupPanel : public UIBasePanel {
public:
    enum class eRuneEnchantType { Enchant, Mix };

    struct Arguments {
        uint64_t rune = 0;  // to enchant; 0 for none
    };

    Ref<UIToggleTab> MainTabs, PieceTabs;
    std::vector<Ref<RuneEnchantPopup_Base>> RuneEnchantBases;  // by eRuneEnchantType
    Ref<halvard::RuneTools> RuneTools;
    Ref<ItemGrid> Slots;
    Ref<SceneObject> TweenObject, HelpButton, CloseButton;
    FIELDS(RuneEnchantPopupPanel, MainTabs, PieceTabs, RuneEnchantBases, RuneTools, Slots, TweenObject,
           HelpButton, CloseButton)

    void SetRuneData(uint64_t gsn);      // turns to the page that enchants, with this rune
    void OnCallCurrentPagingCallBack();  // draws its list again

    void OnClickButtonRuneTab(eRuneEnchantType tab);
    void CreateInven();  // lists the runes anew

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);

private:
    const Ref<RuneEnchantPopup_Base>& page() const { return RuneEnchantBases[size_t(tab_)]; }
    void ShowTab(eRuneEnchantType tab);
    Runes runesOfPage() const;
    void OnBagUpdate();
    void FillSlot(size_t index, InvenObject& slot);
    void TapSlot(InvenObject& slot);
    void ShowHelp();

    eRuneEnchantType tab_ = eRuneEnchantType::Enchant;
    int32_t slot_ = 0;  // of the listed runes; 0 for all
    Runes runes_;
    int32_t unlocked_ = 0;
};

}  // namespace halvard
