#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UISimpleList;

struct UICommonStatSelectItem : Component {
    Ref<Label> StatLabel;
    Ref<SceneObject> ClickObject, SelectObject;
    FIELDS(UICommonStatSelectItem, StatLabel, ClickObject, SelectObject)

    void SetData(uint32_t StatType, Action<uint32_t> click, uint32_t selected);
};

// Chooses the stat by which a collection is filtered; 0 stands for all. Arguments: the present one, and an
// Action<uint32_t> that gets the new one.
class UICommonStatSelectPanel : public UIBasePanel {
public:
    Ref<UISimpleList> SimpleList;
    FIELDS(UICommonStatSelectPanel, SimpleList)

    void Init() override { closeSound = "UI_listoff"; }
    void LateInit() override;

private:
    void OnEventItemClick(uint32_t StatType);

    Action<uint32_t> SelectAction;
};

}  // namespace halvard
