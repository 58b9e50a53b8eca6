#pragma once

// What the last season has left for the character, to be taken all at once.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIPaging;

class UISeasonBox : public UIBasePanel {
public:
    Ref<Label> popupTitleText;
    Ref<SceneObject> CloseBtn, AccepetBtn;
    Ref<ScrollView> scrollPanel;
    Ref<halvard::Grid> Grid;
    FIELDS(UISeasonBox, popupTitleText, CloseBtn, AccepetBtn, scrollPanel, Grid)

    void Init() override;
    void LateInit() override;

private:
    void TakeAll();

    Ref<UIPaging> slots_;
};

}  // namespace halvard
