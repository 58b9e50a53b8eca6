#pragma once

// The player chooses what a box gives.

#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Label;
struct TweenAlpha;
class UISimpleList;

class UIMIssionItemSeletPopup : public UIBasePanel {
public:
    struct Arguments {
        uint32_t box = 0;
    };

    Ref<SceneObject> CancelButton, ConfirmButton;
    Ref<UISimpleList> RewardItemList;
    Ref<Label> ItemNameLabel;
    Ref<TweenAlpha> ItemNamePanel;
    FIELDS(UIMIssionItemSeletPopup, CancelButton, ConfirmButton, RewardItemList, ItemNameLabel, ItemNamePanel)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void CreateItems();
    void OnEventClickItem(const Ref<SceneObject>& icon);
    void OnEventConfirmButton();
    void FadeName(float from, float to);
    Routine ShowItemNamePanel();

    uint32_t ItemTid = 0;           // the box
    uint32_t SelectItemTid = 0;     // 0 for none
    uint32_t SelectProductTid = 0;  // the same as the box lists it: it may hold products of the shop
    RoutineHandle nameShows_;
};

}  // namespace halvard
