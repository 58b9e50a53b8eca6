#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;

// The guild's group on a messenger. Argument: the link that it has now.
class UIGuildLinkPanel : public UIBasePanel {
public:
    Ref<InputField> URLInput;
    Ref<SceneObject> ConfirmButton, CloseButton, CloseButton2;
    FIELDS(UIGuildLinkPanel, URLInput, ConfirmButton, CloseButton, CloseButton2)

    static inline std::string MessengerHost = "groups.example.com";  // set by the operator, in lower case

    void Init() override;
    void LateInit() override;

private:
    void Save();

    std::string PrevMessage;
};

}  // namespace halvard
