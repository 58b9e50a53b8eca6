#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

// What an exchange can make of a card. Arguments: its UILogic::eCardType, and its id.
class UICardChangeListPopup : public UIBasePanel {
public:
    Ref<UISimpleList> Items;
    Ref<SceneObject> CloseButton;
    FIELDS(UICardChangeListPopup, Items, CloseButton)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
