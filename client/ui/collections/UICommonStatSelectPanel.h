/*
 * A popup that lists stats and reports the tapped one through a callback. Opened takes the
 * callback and the current stat, and the rows are UICommonStatSelectItem components filled by
 * SetData.
 */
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

// Chooses the stat by which a collection is filtered; 0 stands for all.
class UICommonStatSelectPanel : public UIBasePanel {
public:
    struct Arguments {
        uint32_t stat = 0;
        Action<uint32_t> chosen = {};
    };

    Ref<UISimpleList> SimpleList;
    FIELDS(UICommonStatSelectPanel, SimpleList)

    void Init() override { closeSound = "UI_listoff"; }
    void Opened(const Arguments& asked);

private:
    void OnEventItemClick(uint32_t StatType);

    // Set by Opened, so it is empty until then; a tap on a row calls it.
    Action<uint32_t> SelectAction;
};

}  // namespace halvard
