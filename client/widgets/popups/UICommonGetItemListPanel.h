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

// What a package holds or a box may give. Arguments: the item, and whether it is a gacha.
class UICommonGetItemListPanel : public UIBasePanel {
public:
    Ref<SceneObject> BlockObject;  // behind the popup; touching it closes
    Ref<Label> TitleLabel;
    Ref<ScrollView> ScrollPanel;
    Ref<Grid> ItemGrid;
    Ref<SceneObject> CloseButton;
    FIELDS(UICommonGetItemListPanel, BlockObject, TitleLabel, ScrollPanel, ItemGrid, CloseButton)

    void Init() override;
    void LateInit() override;

private:
    void ShowItem(size_t index, const Ref<SceneObject>& row);

    std::vector<UIItemIcon::Data> items_;  // a box may give hundreds
    Ref<UIPaging> list_;
};

}  // namespace halvard
