/*
 * Keeps the newest filtered chat lines on the HUD and fades them together. ChattingUpdate()
 * fetches the list, fills the line objects and restarts the clock in changedAt_, from which
 * onLateFrame() works out the opacity of the whole box.
 */
#include "client/ui/hud/frame/HudChat.h"

#include "client/base/EventListner.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/chat/ChatGroups.h"
#include "client/game/store/ChatStore.h"
#include "client/ui/chat/ChattingObject.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/HudEvents.h"
#include "engine/objects/Time.h"
#include "engine/ui/Widget.h"

namespace halvard {

static UiBox chatLines() {
    UiBoxes lines;
    for (int i = HudChat::lineCount; i-- > 0;)
        lines.push_back(hint::part("Line_" + std::to_string(i))
                            .as("ChattingObjects", i)
                            .look("hud_shadow")
                            .pad(8, 3)
                            .size(520, 22)
                            .hidden());
    return hint::column("ChattingBox", lines).gap(0);
}

COMPONENT(HudChat)
HINTS(HudChat, chatLines())

void HudChat::onWake() {
    onEvent<&HudChat::ChattingUpdate>(this, events::ChattingUpdate, ChattingSettingUpdateEvent);
}

// What the player has read in the last stage does not come back.
void HudChat::onEnable() {
    ChattingUpdate();
    // Must follow the update, which may have set the clock to now: the age of the newest message
    // counts instead.
    if (!chatInfos.empty()) changedAt_ = chatInfos.front()->receivedAt;
}

void HudChat::ChattingUpdate() {
    auto newest = UILogic::FilteredChatInfos(UILogic::ChattingFilter(), lineCount);
    // An unchanged list must not restart the fade.
    if (newest == chatInfos) return;
    chatInfos = std::move(newest);
    changedAt_ = Time::now();
    // Runs over the line objects rather than the messages, so that lines left from a longer list
    // get hidden.
    for (size_t i = 0; i < lineCount; ++i) {
        ChattingObjects[i]->object()->setActive(i < chatInfos.size());
        if (i < chatInfos.size()) ChattingObjects[i]->InitHud(*chatInfos[i]);
    }
}

void HudChat::onLateFrame() {
    constexpr double secondsShown = 10, fadePerSecond = 3;
    // Full for 10 seconds, then gone within a third of one: at 10.1 seconds faded is 0.3 and the
    // alpha 0.7.
    const double faded = (Time::now() - changedAt_ - secondsShown) * fadePerSecond;
    ChattingBox->setAlpha(float(std::clamp(1 - faded, 0.0, 1.0)));
}

}  // namespace halvard
