#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// A message of the server: see UIMgr::ShowServerPopupPanel.
class ServerPopupPanel : public UIBasePanel {
public:
    Ref<Label> InfoLabel;
    Ref<SceneObject> ConfirmButton;
    FIELDS(ServerPopupPanel, InfoLabel, ConfirmButton)

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }
};

}  // namespace halvard
