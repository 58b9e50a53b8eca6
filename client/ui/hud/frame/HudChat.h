#pragma once

// The newest lines of the chat that pass the player's filter. They fade when nothing new comes.

#include "engine/core/Component.h"
#include "engine/core/Rec.h"

namespace halvard {

class Label;
class Sprite;
class Widget;
struct ChatInfo;

class HudChatLine : public Component {
public:
    Ref<Sprite> Back;
    Ref<Label> NickNameLabel, MessageLabel;
    FIELDS(HudChatLine, Back, NickNameLabel, MessageLabel)

    void InitHud(const ChatInfo& line);
};

class HudChat : public Component {
public:
    static constexpr size_t lineCount = 4;

    Ref<Widget> ChattingBox;
    std::vector<Ref<HudChatLine>> ChattingObjects;  // the newest first, at the bottom
    FIELDS(HudChat, ChattingBox, ChattingObjects)

    void onWake() override;
    void onEnable() override { ChattingUpdate(); }
    void onLateFrame() override;

private:
    void ChattingUpdate();

    std::vector<Rec<ChatInfo>> chatInfos;
    double changedAt_ = 0;
};

}  // namespace halvard
