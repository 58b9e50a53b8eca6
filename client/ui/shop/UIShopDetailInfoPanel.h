#pragma once

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;
class UIToggleTab;

struct UIShopDetailInfoItem : Component {
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemName;
    Ref<SceneObject> DetailInfoButton;  // of a box: what it holds
    FIELDS(UIShopDetailInfoItem, ItemIcon, ItemName, DetailInfoButton)

    void SetData(const UIItemIcon::Data& data);
    // What a box gives besides its other things.
    void SetSubCallFunctionItemData(const ItemLowData::ItemInfoInfo& box);
};

// What a product holds, and what else there is to know of it.
class UIShopDetailInfoPanel : public UIBasePanel {
public:
    struct Arguments {
        Row<ShopLowData::ShopInfoInfo> product = {};
    };

    Ref<SceneObject> BlockObject, CloseButton, ListObject;
    Ref<UIToggleTab> ToggleTab;
    Ref<Label> TitleLabel, InfoLabel;
    Ref<ScrollView> ScrollPanel;
    Ref<Grid> ItemGrid;
    FIELDS(UIShopDetailInfoPanel, BlockObject, CloseButton, ListObject, ToggleTab, TitleLabel, InfoLabel,
           ScrollPanel, ItemGrid)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void ShowTab(int32_t tab);

    Ref<UIPaging> list_;
};

}  // namespace halvard
