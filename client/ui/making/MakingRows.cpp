/*
 * Lays out and fills the small pieces of the crafting screen: a category tab, a recipe row and a
 * material card. The layout functions name the parts, and the Show methods write to the fields of
 * the same names. The pieces keep no plan of their own; what they display comes from the arguments
 * of each call, so they have to be shown again when a plan changes.
 */
#include "client/ui/making/MakingRows.h"

#include "client/data/Locale.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/making/RecipePlan.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

UiBox recipeRow() {
    using namespace hint;
    return row({part("ItemIcon").scaled(0.68f),
                column({label("NameLabel").font(18).lines(2), label("CntLabel").font(15).tint(theme::gold)})
                    .gap(0)
                    .centered(),
                highlight("SelectSprite")})
        .pad(8, 6)
        .height(76)
        .look(theme::sunken)
        .touchable();
}

// Content and empty slot lie over each other in one card, and Show turns on exactly one of them.
// All labels and the button sit inside ActiveSprite and so vanish together with it.
UiBox materialCard() {
    using namespace hint;
    constexpr uint32_t changeText = 91385004;
    const UiBox content =
        column("ActiveSprite",
               {stack({part("CurItemIconData").at(Pivot::Center),
                       icon("Effect_Input", theme::tick, 30).at(Pivot::TopRight)})
                    .height(theme::slotSize),
                label("NameLabel").font(16).lines(2).centered(), label("NeedCntLabel").font(18).centered(),
                label("MyMakeItemKeepLabel").font(14).tint(theme::good).centered(),
                smallButton("ChangeButton", changeText).width(0)})
            .gap(5)
            .pad(10, 12);
    return stack({content.over(),
                  stack("NoneSprite").look(theme::slot).size(theme::slotSize).at(Pivot::Top, 12)})
        .look(theme::sunken);
}

}  // namespace

SCREEN(MakingSubMenuItem, "Popup/Making/MakingSubMenuItem")
HINTS(MakingSubMenuItem,
      stack({stack("SelectPanel").look(theme::chosenTab).over().hidden(), label("Label").font(17).centered()})
          .pad(8, 4)
          .height(48)
          .look(theme::tabFace)
          .touchable())
SCREEN(MakingRecipeItem, "Popup/Making/MakingRecipeItem")
HINTS(MakingRecipeItem, recipeRow())
COMPONENT(MakingItemMaterialItem)
HINTS(MakingItemMaterialItem, materialCard())

void MakingSubMenuItem::Show(uint32_t text, bool isSelected) {
    Label->setText(GetLocale(text));
    SelectPanel->setActive(isSelected);
}

void MakingRecipeItem::Show(const RecipePlan& plan, bool isSelected) {
    constexpr uint32_t possibleText = 10003941;
    ShowResult(plan, *ItemIcon, *NameLabel);
    // With zero possible runs the label is blank rather than showing a 0.
    CntLabel->setText(plan.possible ? GetLocale(possibleText, plan.possible) : "");
    SelectSprite->setActive(isSelected);
}

// Works only on the icon and label passed in, so it can fill ones outside a recipe row too.
void MakingRecipeItem::ShowResult(const RecipePlan& plan, UIItemIcon& icon, halvard::Label& name) {
    const auto& recipe = *plan.recipe;
    icon.Init({.Tid = recipe.MakeResultItemID,
               .Count = recipe.MakeResultCount,
               .Enchant = recipe.MakeResultItemEnchantGrade,
               .Tabletype = recipe.MakeResultType,
               .IsShowCount = recipe.MakeResultCount > 1});
    // ItemTid is read after Init has run; if it is 0 there, the label gives the raw id from the
    // recipe, such as "NOT TABLE 123", in place of a name.
    name.setText(icon.ItemTid ? icon.GetItemName() : formatText("NOT TABLE {0}", recipe.MakeResultItemID));
}

// Null means that the card has no material, and nothing below may then touch the pointer. The
// amounts are left to SetNeedCntLabel, which can be called alone when only the number of runs
// changes.
void MakingItemMaterialItem::Show(const MaterialPlan* material) {
    constexpr uint32_t keptText = 10003916;
    ActiveSprite->setActive(material != nullptr);
    NoneSprite->setActive(!material);
    if (!material) return;
    const auto& row = *material->used;
    CurItemIconData->Init(
        {.Tid = row.MaterialItemID, .Enchant = row.ConditionEnchant, .Tabletype = uint8_t(row.MaterialType)});
    NameLabel->setText(CurItemIconData->GetItemName());
    MyMakeItemKeepLabel->setText(row.MakeFailedKeepType == 1 ? GetLocale(keptText) : "");
    Effect_Input->setActive(!material->isShort());
    // Both cases set a colour, so a card dimmed earlier recovers once there is enough.
    CurItemIconData->SetItemSpriteColor(material->isShort() ? theme::dim : Color());
    // Asks the original material, while the icon and name come from the one in use. The button
    // thus stays after an exchange, and the player can choose again.
    ChangeButton->setActive(material->original->SubstitutionMaterial != 0);
}

void MakingItemMaterialItem::SetNeedCntLabel(const MaterialPlan& material, uint64_t times) {
    constexpr Color RedColor = rgb(255, 77, 77);
    // The second number is the need for all runs: 3 apiece for 10 runs gives 30. The colour
    // follows isShort(), which isn't given the number of runs.
    NeedCntLabel->setText(formatText("{0:N0}/{1:N0}", material.left(times), material.need() * times));
    NeedCntLabel->color = material.isShort() ? RedColor : theme::plain;
}

}  // namespace halvard
