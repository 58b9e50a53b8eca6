#pragma once

#include "client/ui/UIBasePanel.h"

namespace halvard {

class Label;

// A text that shows for some seconds and fades away by itself. Callers use Toasts.h.
class ToastPanel : public UIBasePanel {
public:
    Ref<Label> InfoLabel;
    FIELDS(ToastPanel, InfoLabel)

    // Opens with these arguments; also for one that lies in another scene's UI.
    void OpenData(const std::string& msg, float showTime);

    void Init() override { IsMutePrev = true; }
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }
    void OnClosePanel() { Hide(); }  // called by the animation that fades it out

private:
    void play(std::string_view state);
};

struct ToastErrorPanel : ToastPanel {};
struct UIPopupToast : ToastPanel {};
struct ToastInfoPanel : ToastPanel {};
struct ToastNoticePanel : ToastPanel {};
struct ToastPanel2 : ToastPanel {
    Ref<Label> TitleLabel;
    FIELDS(ToastPanel2, TitleLabel)

    void LateInit() override;
};

}  // namespace halvard
