/*
 * Declares the popup that edits the guild's link: Opened takes the present link and remembers it,
 * and Save compares the edited text with it before sending.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;

// The guild's group on a messenger.
class UIGuildLinkPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string link;
    };

    Ref<InputField> URLInput;
    Ref<SceneObject> ConfirmButton, CloseButton, CloseButton2;
    FIELDS(UIGuildLinkPanel, URLInput, ConfirmButton, CloseButton, CloseButton2)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Save();

    std::string PrevMessage;
};

}  // namespace halvard
