/*
 * Declares a question with two answers, each tied to a callback that is kept until its button is
 * tapped. Opened only unpacks its arguments into OnShow, so both ways of filling the panel behave
 * alike.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Asks before new content is downloaded.
class LoadingDownloadPanel : public UIBasePanel {
public:
    struct Arguments {
        double megabytes = 0;
        Action<> confirm = {}, cancel = {};
    };

    Ref<SceneObject> ConfirmButton, CancelButton;
    Ref<Label> NumLabel;  // how much there is
    FIELDS(LoadingDownloadPanel, ConfirmButton, CancelButton, NumLabel)

    void OnShow(double megabytes, Action<> confirm, Action<> cancel);

    void Init() override;
    void Opened(const Arguments& asked) { OnShow(asked.megabytes, asked.confirm, asked.cancel); }
    // Going back is refused, so one of the two buttons has to be used.
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    Action<> ConfirmButtonCallBack, CancelButtonCallBack;
};

}  // namespace halvard
