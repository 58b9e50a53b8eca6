/*
 * Declares the panel that offers substitutes for a material, and the row it shows for each. The
 * answer goes back through the actions in its Arguments.
 */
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

class MakingItemChangePanel : public UIBasePanel {
public:
    struct Arguments {
        // At least one, with the material in use at the front.
        std::vector<Substitute> substitutes;
        // Gets the TID of the chosen material row.
        Action<uint32_t> use = {};
        // Gets the MakeItemID of the material row, which is not 0 where the button is shown.
        Action<uint32_t> goToRecipe = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(MakingItemChangePanel, CloseButton, CloseButton2, ScrollPanel, Grid)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void ShowSubstitute(MakingItemChangeItem& row, const Substitute& substitute);
    void Answer(const Action<uint32_t>& action, uint32_t id);

    // Compared with each row's material to find the one that needs no button to change to it.
    MaterialRow inUse_;
    Action<uint32_t> use_, goToRecipe_;
    Ref<UIPaging> UIChngeObjectPaging;
};

}  // namespace halvard
