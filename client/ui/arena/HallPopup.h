#pragma once

// What the screens of the arena's hall have in common.

#include "client/game/connection/OnReply.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "engine/objects/Component.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

// As UILogic::replyTo, but behind the hall's own wait indicator. The callback runs in every case.
template <class Res>
OnReply<Res> hallReplyTo(OnReply<Res> callback) {
    MonsterBattleMgr::ShowIndicatorPanel(true);
    return [callback](const Outcome<Res>& outcome) {
        MonsterBattleMgr::ShowIndicatorPanel(false);
        callback(outcome);
    };
}

// A new screen of the hall, which keeps the back key from leaving it.
template <class T>
void openInHall(const typename T::Arguments& arguments) {
    if (const auto screen = MonsterBattleMgr::OpenUI(screenPath(classInfo<T>()), true))
        screen->template get<T>()->Opened(arguments);
}

// In the hall's toasts, by the number of the text.
void tellInHall(uint32_t text);
void refuseInHall(uint32_t reason);

// Its button and the back key close it.
class HallPopup : public Component {
public:
    Ref<SceneObject> CloseButton;
    FIELDS(HallPopup, CloseButton)

    void onWake() override;
    void onFrame() override;

protected:
    std::string closeSound = "UI_CloseBtn";  // of the button
};

}  // namespace halvard
