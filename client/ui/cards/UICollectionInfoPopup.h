#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

// The collections that a card belongs to. Arguments: its UILogic::eCardType, and its id.
class UICollectionInfoPopup : public UIBasePanel {
public:
    Ref<UISimpleList> CollectionItems;
    Ref<SceneObject> CloseButton, NoneLabel;
    FIELDS(UICollectionInfoPopup, CollectionItems, CloseButton, NoneLabel)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
