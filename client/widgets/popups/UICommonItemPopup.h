/*
 * Declares the item notice. Its arguments carry finished icon data, so the popup needs no item
 * lookup of its own. The text may be empty, which leaves the description out.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class Label;
class UISimpleList;

// A notice with some items.
class UICommonItemPopup : public UIBasePanel {
public:
    struct Arguments {
        std::string title, text;
        std::vector<UIItemIcon::Data> items;
    };

    Ref<Label> TitleLabel, DescLabel;
    Ref<UISimpleList> SimpleList;
    Ref<SceneObject> CloseObject;
    FIELDS(UICommonItemPopup, TitleLabel, DescLabel, SimpleList, CloseObject)

    void Init() override;
    void Opened(const Arguments& news);
};

}  // namespace halvard
