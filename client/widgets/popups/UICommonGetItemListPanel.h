#pragma once

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;

struct UICommonGetItemListItem : Component {
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemName;
    FIELDS(UICommonGetItemListItem, ItemIcon, ItemName)

    void SetData(const UIItemIcon::Data& data);
};

// What a package holds or a box may give.
class UICommonGetItemListPanel : public UIBasePanel {
public:
    struct Arguments {
        uint32_t item = 0;
        bool isGacha = false;
    };

    Ref<SceneObject> BlockObject;  // behind the popup; touching it closes
    Ref<Label> TitleLabel;
    Ref<ScrollView> ScrollPanel;
    Ref<Grid> ItemGrid;
    Ref<SceneObject> CloseButton;
    FIELDS(UICommonGetItemListPanel, BlockObject, TitleLabel, ScrollPanel, ItemGrid, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    Ref<UIPaging> list_;  // a box may give hundreds
};

}  // namespace halvard
