#pragma once

// Texts that show for some seconds and fade away by themselves. Callers use client/services/Toasts.h.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class ToastPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string msg;
        float showTime = 2;  // seconds
        bool operator==(const Arguments&) const = default;
    };

    Ref<Label> InfoLabel;
    FIELDS(ToastPanel, InfoLabel)

    // For one that lies in another scene's UI.
    void OpenData(const std::string& msg, float showTime);

    void Init() override { IsMutePrev = true; }
    void Opened(const Arguments& asked) { OpenData(asked.msg, asked.showTime); }
    PrevReturnType Prev() override { return PrevReturnType::Not; }
    void OnClosePanel() { Hide(); }  // called by the animation that fades it out
};

struct ToastErrorPanel : ToastPanel {};
struct UIPopupToast : ToastPanel {};
struct ToastNoticePanel : ToastPanel {};

struct ToastInfoPanel : ToastPanel {
    struct Arguments {
        std::string msg;
        float showTime = 2;
        Color color;
        bool operator==(const Arguments&) const = default;
    };

    void Opened(const Arguments& asked);
};

class ToastPanel2 : public ToastPanel {
public:
    struct Arguments {
        std::string title, msg;
        float showTime = 2;
        bool operator==(const Arguments&) const = default;
    };

    Ref<Label> TitleLabel;
    FIELDS(ToastPanel2, TitleLabel)

    void Opened(const Arguments& asked);
};

// No screen: its owner places it.
struct MonsterWarToastInfoPanel : Component {
    Ref<Label> InfoLabel;
    FIELDS(MonsterWarToastInfoPanel, InfoLabel)

    void Init(const std::string& msg, float showTime, Color color);
};

}  // namespace halvard
