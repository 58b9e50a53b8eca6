/*
 * Shows queued pairs of kill and tease messages one after another, each fading in and out.
 * AddMessage queues a pair and wakes ShowMessages if it has finished; onEnable starts it for what
 * was queued while the component was off.
 */
#include "client/ui/hud/field/HUDTeaseEvent.h"

#include "client/ui/hud/frame/HudParts.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(HUDTeaseEvent)
HINTS(HUDTeaseEvent,
      stack({stack("TeaseMsgItem", {hudLabel("TargetLabel", 18).centered().height(24),
                                    hudLabel("TeaseLabel", 16).centered().height(22).moved(0, -12)})
                 .size(400, 60)
                 .pad(12, 0)
                 .look(theme::glass)
                 .hidden()}))
HUD_PART(HUDTeaseEvent, HudPlace::Feed)

void HUDTeaseEvent::AddMessage(const std::string& killMsg, const std::string& teaseMsg) {
    MsgQueue.emplace_back(killMsg, teaseMsg);
    // A loop still at work finds the new pair by itself, and a second one would show and pop the
    // same queue.
    if (running() && loop_.done()) loop_ = start(ShowMessages());
}

void HUDTeaseEvent::onEnable() {
    loop_ = start(ShowMessages());
}

Routine HUDTeaseEvent::ShowMessages() {
    constexpr float upperLine = 11;
    // A pair leaves the queue only after its full time, so front() stays valid across the waits.
    for (; !MsgQueue.empty(); MsgQueue.pop_front()) {
        TargetLabel->setText(MsgQueue.front().first);
        TeaseLabel->setText(MsgQueue.front().second);
        Vec3 place = TargetLabel->object()->localPosition();
        // Without a tease text the first line sits in the middle, at 0; with one it moves up by
        // 11.
        place.y = MsgQueue.front().second.empty() ? 0 : upperLine;
        TargetLabel->object()->setLocalPosition(place);
        TeaseMsgItem->setActive(true);
        const float length = ShowDuration + DisableDelay;
        for (float time = 0; time < length; time += Time::frame()) {
            // The smaller of time passed and time left sets the alpha, capped at 1. With a delay
            // of 0.5 and a length of 3.5, it is 0.5 at 0.25 seconds, 1 in between and 0.5 again at
            // 3.25.
            TeaseMsgItem->get<Widget>()->setAlpha(
                std::min(std::min(time, length - time) / DisableDelay, 1.f));
            co_await nextFrame();
        }
    }
    TeaseMsgItem->setActive(false);
}

}  // namespace halvard
