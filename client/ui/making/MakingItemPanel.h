#pragma once

// Crafting: recipes by category, what the chosen one takes, and the run that makes it.

#include "client/game/rules/making/RecipePlan.h"
#include "client/widgets/frame/UIPage.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Grid;
class Label;
class MakingGauge;
class MakingItemMaterialItem;
class MakingRecipeItem;
class MakingSubMenuItem;
class ScrollView;
class UIDynamicTab;
class UIItemIcon;
class UIMoneyIcon;
class UIPaging;

// Argument: the recipe to open at, or none.
class MakingItemPanel : public UIPage {
public:
    Ref<UIDynamicTab> MainTabList;
    Ref<ScrollView> SubMenuView, ItemMenuView;
    Ref<Grid> SubMenuGrid, ItemMenuGrid;
    Ref<SceneObject> MakingGroup;  // all about the chosen recipe
    Ref<UIItemIcon> ResultIcon;
    Ref<Label> NameLabel, SuccessLabel, FailLabel;
    std::vector<Ref<Label>> LimitCauseTextArr;
    std::vector<Ref<MakingItemMaterialItem>> MakingItemMaterialItemList;
    Ref<SceneObject> EditCntGroup, MinusButton, AddButton, AddButton_10, AddButton_100, AddButton_Max,
        ResetButton;
    Ref<Label> CntLabel, FreeLabel;
    Ref<UIMoneyIcon> CostItem;
    Ref<SceneObject> MakingButton, CloseButton;
    Ref<MakingGauge> GaugeGroup;
    FIELDS(MakingItemPanel, MainTabList, SubMenuView, ItemMenuView, SubMenuGrid, ItemMenuGrid, MakingGroup,
           ResultIcon, NameLabel, SuccessLabel, FailLabel, LimitCauseTextArr, MakingItemMaterialItemList,
           EditCntGroup, MinusButton, AddButton, AddButton_10, AddButton_100, AddButton_Max, ResetButton,
           CntLabel, FreeLabel, CostItem, MakingButton, CloseButton, GaugeGroup)

    bool IsPlayMaking() const { return !making_.done(); }  // up to its answer
    void SetLateInit(uint32_t recipeTid);                  // turns to it, as the argument of an opening does
    void OnStopPlayMakingItem();                           // as long as nothing is used up yet
    Ref<SceneObject> GetMakingItemObject(uint32_t recipeTid) const;  // its row, if that shows

    void Init() override;
    void LateInit() override;
    void Close() override;
    PrevReturnType Prev() override;
    void onEnable() override;
    void onDisable() override;
    void onLateFrame() override;

private:
    // Categories
    void MainMenuObjectClk(int32_t tab);
    void SubMenuButtonClk(RecipeRow first);
    void CreateMakingItemLists(uint32_t selected, bool isLink);

    // The chosen recipe
    const RecipePlan* chosen() const;
    void Choose(RecipeRow recipe);
    void Outdate() { isOutdated_ = true; }
    void Recount();  // everything, because the character's things have changed
    void Refresh();
    void ShowSubMenu(MakingSubMenuItem& row, RecipeRow first);
    void ShowPlan(MakingRecipeItem& row, const RecipePlan& plan);
    void ShowRecipe();
    void SetCount(uint64_t count);     // as far as it goes
    void ChangeCount(uint64_t count);  // unless a run goes on
    void ChangeButtonClk(size_t material);
    void UseMaterial(size_t material, uint32_t tid);

    // The run
    void AskToMake();
    void Begin(uint64_t times);
    Routine Make(RecipePlan plan, uint64_t times);
    void KeepMaterials(const std::vector<uint32_t>& exchanged);

    Ref<UIPaging> subMenus_, recipes_;
    std::vector<RecipeRow> subCategories_;  // the first recipe of each
    RecipeRow subCategory_;
    std::vector<RecipePlan> plans_;  // of the shown recipes
    RecipeRow chosen_;
    std::vector<uint32_t> used_;  // its materials, once the player has decided on them; 0 for one still open
    std::vector<uint32_t> exchanged_;  // those that he has taken in place of others; 0 for the rest
    uint64_t count_ = 1;
    uint32_t MakeItemLinkTid = 0;  // until it is shown
    bool isOutdated_ = false;
    RoutineHandle making_;
    bool isSent_ = false;
};

}  // namespace halvard
