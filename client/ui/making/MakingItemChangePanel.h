#pragma once

// What can take the place of a material.

#include "client/game/rules/making/RecipePlan.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIItemIcon;
class UIPaging;

class MakingItemChangeItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemNameLabel, NeedCntLabel;
    Ref<SceneObject> LinkButton, ChangeButton;
    FIELDS(MakingItemChangeItem, ItemIcon, ItemNameLabel, NeedCntLabel, LinkButton, ChangeButton)

    void Show(const Substitute& substitute, bool isInUse);
};

// Arguments: the substitutes, the first of which is in use; an Action<uint32_t> that gets the id of the
// material to use; and one that gets the recipe which makes a material.
class MakingItemChangePanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(MakingItemChangePanel, CloseButton, CloseButton2, ScrollPanel, Grid)

    void Init() override;
    void LateInit() override;

private:
    void ShowRow(size_t place, const Ref<SceneObject>& row);
    void Answer(const Action<uint32_t>& action, uint32_t id);

    std::vector<Substitute> substitutes_;
    Action<uint32_t> use_, goToRecipe_;
    Ref<UIPaging> UIChngeObjectPaging;
};

}  // namespace halvard
