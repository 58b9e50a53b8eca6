#pragma once

// The chat: its lines, the player's macros, and whom he has blocked. A tap on a name offers what can be done
// with its owner.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

struct ChatInfo;
class ChatMacros;
class ChatWriter;
class ChattingObject;
class Label;
class ScrollView;
class UIToggleTab;
class UnevenList;

class ChattingPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string whisperTo;  // empty: the player goes on as before
    };

    Ref<SceneObject> TweenObject, CloseSprite, CloseSprite2, SettingButton;
    Ref<UIToggleTab> chatToggleTab;
    std::vector<Ref<SceneObject>> ChatGroup;  // the pages of the tabs
    Ref<halvard::ScrollView> ScrollView;
    Ref<ChattingObject> UpdateChattingObject;  // measures lines, and is the model of those in the list
    Ref<ChatWriter> Writer;
    Ref<ChatMacros> Macros;
    Ref<SceneObject> TargetGroup, CloseButton, FriendButton, PartyButton, WhisperButton, BlockButton;
    Ref<Label> TargetLabel;
    FIELDS(ChattingPanel, TweenObject, CloseSprite, CloseSprite2, SettingButton, chatToggleTab, ChatGroup,
           ScrollView, UpdateChattingObject, Writer, Macros, TargetGroup, CloseButton, FriendButton,
           PartyButton, WhisperButton, BlockButton, TargetLabel)

    void TargetTalk(const std::string& NickName);  // the player whispers to this one next

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);

private:
    void ChangeChatGroup(int32_t group);
    void ChattingUpdate();
    void FillLine(size_t index, const Ref<SceneObject>& row);
    void OpenMenu(const ChatInfo& line);

    std::vector<Rec<ChatInfo>> lines_;
    Ref<UnevenList> list_;
};

}  // namespace halvard
