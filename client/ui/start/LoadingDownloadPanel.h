#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Asks before new content is downloaded.
class LoadingDownloadPanel : public UIBasePanel {
public:
    Ref<SceneObject> ConfirmButton, CancelButton;
    Ref<Label> NumLabel;  // how much there is
    FIELDS(LoadingDownloadPanel, ConfirmButton, CancelButton, NumLabel)

    void OnShow(double megabytes, Action<> confirm, Action<> cancel);

    void Init() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    Action<> ConfirmButtonCallBack, CancelButtonCallBack;
};

}  // namespace halvard
