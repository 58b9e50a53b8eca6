#pragma once

// The saved texts. The first tap chooses one, the second sends it.

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ChattingMacroObject;

class ChatMacros : public Component {
public:
    std::vector<Ref<ChattingMacroObject>> ChattingMacroObjects;
    FIELDS(ChatMacros, ChattingMacroObjects)

    Action<const std::string&, Action<>> SendMacro;  // the text, and what to do once it is sent

    void onWake() override;
    void onEnable() override;

private:
    void Select(const ChattingMacroObject* selected);
    void OnClickMacro(ChattingMacroObject& macro);
};

}  // namespace halvard
