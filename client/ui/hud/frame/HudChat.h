#pragma once

// The newest lines of the chat that pass the player's filter. They fade when nothing new comes.

#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class ChattingObject;
class Widget;
struct ChatInfo;

class HudChat : public Component {
public:
    static constexpr size_t lineCount = 4;

    Ref<Widget> ChattingBox;
    std::vector<Ref<ChattingObject>> ChattingObjects;  // the newest first, at the bottom
    FIELDS(HudChat, ChattingBox, ChattingObjects)

    void onWake() override;
    void onEnable() override;
    void onLateFrame() override;

private:
    void ChattingUpdate();

    std::vector<Rec<ChatInfo>> chatInfos;
    double changedAt_ = 0;
};

}  // namespace halvard
