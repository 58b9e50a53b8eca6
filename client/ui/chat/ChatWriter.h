#pragma once

// Where the player writes to the chat: the channel, whom a whisper is for, and the text.

#include "client/net/protocol/forward/chat.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class InputField;
class Label;

class ChatWriter : public Component {
public:
    struct ChattingGroupButton {
        Ref<SceneObject> Button, LockObject;
        Ref<Label> GroupNameLabel;
        FIELDS(ChattingGroupButton, Button, LockObject, GroupNameLabel)
    };
    std::vector<ChattingGroupButton> chatGroupButtons;
    Ref<SceneObject> SelectTypeButton, LockSprite, SelectSendTypeGroup, NickNameInputGroup, SendButton;
    Ref<Label> ChannelLabel;
    Ref<InputField> ChattingInput, TargetNicknameInput;
    FIELDS(ChatWriter, chatGroupButtons, SelectTypeButton, LockSprite, SelectSendTypeGroup,
           NickNameInputGroup, SendButton, ChannelLabel, ChattingInput, TargetNicknameInput)

    void WhisperTo(const std::string& NickName);
    // On the chosen channel, or to those nearby if that is closed.
    void SendMacro(const std::string& text, Action<> AfterSend);

    void onWake() override;
    void onEnable() override { RefreshChatGroupUI(); }

private:
    void SelectChattingType(EChattingType type);
    void RefreshChatGroupUI();
    void RefreshSelectTypeChat();
    void Send(const std::string& text, Action<> AfterSend, Action<> AfterLoss = {});
    void OnEventSendButton();

    EChattingType CurrentChattingType{};
};

}  // namespace halvard
