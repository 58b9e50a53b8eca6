#pragma once

// The banner of kills and mockeries, which shows them one after the other.

#include <deque>
#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Label;

class HUDTeaseEvent : public Component {
public:
    float ShowDuration = 3, DisableDelay = 0.3f;  // seconds
    Ref<SceneObject> TeaseMsgItem;
    Ref<Label> TargetLabel, TeaseLabel;
    FIELDS(HUDTeaseEvent, ShowDuration, DisableDelay, TeaseMsgItem, TargetLabel, TeaseLabel)

    // Both may have colour tags; the second may be empty.
    void AddMessage(const std::string& killMsg, const std::string& teaseMsg);

    void onEnable() override;

private:
    Routine ShowMessages();

    std::deque<std::pair<std::string, std::string>> MsgQueue;
    RoutineHandle loop_;
};

}  // namespace halvard
