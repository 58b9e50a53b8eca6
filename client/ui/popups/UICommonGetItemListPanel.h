#pragma once

#include "client/ui/UIBasePanel.h"
#include "client/ui/items/UIItemIcon.h"

namespace halvard {

class UISimpleList;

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
    Ref<UISimpleList> SimpleList;
    Ref<SceneObject> CloseButton;
    FIELDS(UICommonGetItemListPanel, BlockObject, TitleLabel, SimpleList, CloseButton)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
