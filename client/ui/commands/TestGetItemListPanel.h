#pragma once

// Sets of items that testers can have: a button for each.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UISimpleList;

class TestGetItemListItem : public Component {
public:
    Ref<SceneObject> Button;
    Ref<Label> ItemName;
    FIELDS(TestGetItemListItem, Button, ItemName)

    void SetData(Row<TestGetItemListLowData::ItemListInfoInfo> set);
};

class TestGetItemListPanel : public UIBasePanel {
public:
    Ref<UISimpleList> Sets;
    Ref<SceneObject> CloseButton;
    FIELDS(TestGetItemListPanel, Sets, CloseButton)

    void Init() override;
};

}  // namespace halvard
