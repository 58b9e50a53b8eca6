#pragma once

// A line of the chat: who speaks, and what. The translate button switches between the text and its
// translation.

#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
struct ChatInfo;

class ChattingObject : public Component {
public:
    Ref<Label> NickLabel, MsgLabel;
    Ref<SceneObject> translateBtn, traslateOnIcon;
    int Width = 0;  // for both labels
    FIELDS(ChattingObject, NickLabel, MsgLabel, translateBtn, traslateOnIcon, Width)

    // In the list; gives the height that it needs there.
    float Init(const Rec<ChatInfo>& line);
    // On the HUD: in one row, cut at its end, and never translated.
    void InitHud(const ChatInfo& line);

    void onWake() override;

private:
    int ShowNickName(const ChatInfo& line);  // gives the width that is left for the text
    void ShowText(const std::string& text, bool isMarkup);
    void Translate();

    Rec<ChatInfo> SelectChatInfo;
};

}  // namespace halvard
