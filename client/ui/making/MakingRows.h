#pragma once

// The rows of the crafting screen: its sub categories, its recipes, and the materials of one of them.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UIItemIcon;
struct MaterialPlan;
struct RecipePlan;

class MakingSubMenuItem : public Component {
public:
    Ref<halvard::Label> Label;
    Ref<SceneObject> SelectPanel;
    FIELDS(MakingSubMenuItem, Label, SelectPanel)

    void Show(uint32_t text, bool isSelected);
};

class MakingRecipeItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> NameLabel, CntLabel;
    Ref<SceneObject> SelectSprite;
    FIELDS(MakingRecipeItem, ItemIcon, NameLabel, CntLabel, SelectSprite)

    void Show(const RecipePlan& plan, bool isSelected);

    // Also for others that show what a recipe gives.
    static void ShowResult(const RecipePlan& plan, UIItemIcon& icon, Label& name);
};

class MakingItemMaterialItem : public Component {
public:
    Ref<UIItemIcon> CurItemIconData;
    Ref<Label> NameLabel, NeedCntLabel, MyMakeItemKeepLabel;
    Ref<SceneObject> ActiveSprite, NoneSprite, Effect_Input, ChangeButton;
    FIELDS(MakingItemMaterialItem, CurItemIconData, NameLabel, NeedCntLabel, MyMakeItemKeepLabel,
           ActiveSprite, NoneSprite, Effect_Input, ChangeButton)

    void Show(const MaterialPlan* material);  // none leaves its place empty
    void SetNeedCntLabel(const MaterialPlan& material, uint64_t times);
};

}  // namespace halvard
