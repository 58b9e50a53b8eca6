/*
 * Declares a message popup that is answered with a single button and keeps its callback until
 * then.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"
#include "engine/ui/Widget.h"

namespace halvard {

class Label;

// A message of the server: see UIMgr::ShowServerPopupPanel.
class ServerPopupPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string info;
        Pivot pivot = Pivot::Center;
        Action<> confirmed;
    };

    Ref<Label> InfoLabel;
    Ref<SceneObject> ConfirmButton;
    FIELDS(ServerPopupPanel, InfoLabel, ConfirmButton)

    void Init() override;
    void Opened(const Arguments& news);
    // Neither closes the popup nor runs the callback, so stepping back does not count as a
    // confirmation.
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    Action<> confirmed_;
};

}  // namespace halvard
