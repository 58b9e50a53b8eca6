#pragma once

// Texts that show for some seconds and fade away by themselves. Callers use client/services/Toasts.h.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Arguments: the text and its seconds.
class ToastPanel : public UIBasePanel {
public:
    Ref<Label> InfoLabel;
    FIELDS(ToastPanel, InfoLabel)

    // In place of the arguments, for one that lies in another scene's UI.
    void OpenData(const std::string& msg, float showTime);

    void Init() override { IsMutePrev = true; }
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }
    void OnClosePanel() { Hide(); }  // called by the animation that fades it out

protected:
    virtual void readArguments();
};

struct ToastErrorPanel : ToastPanel {};
struct UIPopupToast : ToastPanel {};
struct ToastNoticePanel : ToastPanel {};

// The third argument is the colour of its text.
class ToastInfoPanel : public ToastPanel {
    void readArguments() override;
};

// The first argument is its title.
class ToastPanel2 : public ToastPanel {
public:
    Ref<Label> TitleLabel;
    FIELDS(ToastPanel2, TitleLabel)

private:
    void readArguments() override;
};

// No screen: its owner places it.
struct MonsterWarToastInfoPanel : Component {
    Ref<Label> InfoLabel;
    FIELDS(MonsterWarToastInfoPanel, InfoLabel)

    void Init(const std::string& msg, float showTime, Color color);
};

}  // namespace halvard
