#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UISimpleList;

// A notice with some items. Arguments: title, text, and the items as std::vector<UIItemIcon::Data>.
class UICommonItemPopup : public UIBasePanel {
public:
    Ref<Label> TitleLabel, DescLabel;
    Ref<UISimpleList> SimpleList;
    Ref<SceneObject> CloseObject;
    FIELDS(UICommonItemPopup, TitleLabel, DescLabel, SimpleList, CloseObject)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
