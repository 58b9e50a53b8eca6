/*
 * Lists the substitutes for a material and reports the player's answer through one of two actions.
 * Opened keeps both actions and takes the first substitute for the one in use; ShowSubstitute then
 * fills each row and ties its buttons to that row's material. Either button goes through Answer,
 * which closes the panel and passes on an id: that of the material to use, or that of the recipe
 * that makes it.
 */
#include "client/ui/making/MakingItemChangePanel.h"

#include "client/data/tables/MakeItemLowData.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox substituteRow() {
    using namespace hint;
    constexpr uint32_t recipeText = 91385005, useText = 91385006;
    return row({part("ItemIcon").scaled(0.8f),
                column({label("ItemNameLabel"), label("NeedCntLabel").font(18).tint(theme::dim)}).centered(),
                smallButton("LinkButton", recipeText), smallButton("ChangeButton", useText)})
        .pad(10, 6)
        .gap(12)
        .look(theme::sunken);
}

SCREEN(MakingItemChangeItem, "Popup/Making/MakingItemChangeItem")
HINTS(MakingItemChangeItem, substituteRow())
SCREEN(MakingItemChangePanel, "Popup/MakingItemChangePanel")
HINTS(MakingItemChangePanel, popup({760, 480},
                                   {hint::header(hint::title(91385007), "CloseButton"),
                                    paging<MakingItemChangeItem>("ScrollPanel", "Grid")},
                                   "CloseButton2"))

void MakingItemChangeItem::Show(const Substitute& substitute, bool isInUse) {
    const auto& row = *substitute.material;
    ItemIcon->Init(
        {.Tid = row.MaterialItemID, .Enchant = row.ConditionEnchant, .Tabletype = uint8_t(row.MaterialType)});
    ItemNameLabel->setText(ItemIcon->GetItemName());
    NeedCntLabel->setText(formatText("{0:0}/{1:0}", substitute.owned, row.NeedCount));
    // An id of 0 means that there is no recipe to go to.
    LinkButton->setActive(row.MakeItemID != 0);
    // What is in use already cannot be chosen again.
    ChangeButton->setActive(!isInUse);
}

void MakingItemChangePanel::Init() {
    IsNotOpenSleepPanel = true;
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&MakingItemChangePanel::Close>(this));
    UIChngeObjectPaging = UIPaging::Create<MakingItemChangeItem>(ScrollPanel, Grid);
}

void MakingItemChangePanel::Opened(const Arguments& asked) {
    use_ = asked.use;
    goToRecipe_ = asked.goToRecipe;
    // The list must not be empty and must begin with the material in use, or the wrong row loses
    // its button.
    inUse_ = asked.substitutes.front().material;
    UIChngeObjectPaging->ShowFromStart(asked.substitutes, bind<&MakingItemChangePanel::ShowSubstitute>(this));
}

// Called again whenever a row is given a substitute, so the clicks are set here and not once in
// Init.
void MakingItemChangePanel::ShowSubstitute(MakingItemChangeItem& row, const Substitute& substitute) {
    // The handlers outlast this call, so they capture this handle and not the reference to the
    // substitute.
    const MaterialRow material = substitute.material;
    row.Show(substitute, material == inUse_);
    onClick(row.ChangeButton, eUISoundCommon::Confirm,
            bind(this, [this, material] { Answer(use_, material->TID); }));
    onClick(row.LinkButton, eUISoundCommon::Confirm,
            bind(this, [this, material] { Answer(goToRecipe_, material->MakeItemID); }));
}

void MakingItemChangePanel::Answer(const Action<uint32_t>& action, uint32_t id) {
    // Closed before the action runs, as that may take the player to another recipe.
    Close();
    action(id);
}

}  // namespace halvard
