#pragma once

// A thing that the market's first page recommends, or that the player has marked.

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class UIItemIcon;

class UITradeMarkGroup_BuyMainItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> CategoryLabel, NameLabel, DescLabel;
    Ref<Sprite> GradeSprite;
    Ref<SceneObject> ItemGroup, EmptyLabel, MarkButton, MarkSprite;
    FIELDS(UITradeMarkGroup_BuyMainItem, ItemIcon, CategoryLabel, NameLabel, DescLabel, GradeSprite,
           ItemGroup, EmptyLabel, MarkButton, MarkSprite)

    void SetData(uint32_t tid, Action<uint32_t> tapped);  // 0 for nothing
};

}  // namespace halvard
