#pragma once

// Other ways to open screens: by the name of their class, or later, one after the other.

#include "client/widgets/frame/UIMgr.h"

namespace halvard {

// By the name of its class, so that nobody need know every screen of the game.
Ref<UIBasePanel> openScreen(std::string_view className, Args args = {});

namespace UIMgr {

void CallEventByDelayTime(Action<> callback, float delay);  // seconds
template <class T>
void DelayedOpen(PrevReturnType prevState, float delay, ArgumentsOf<T> arguments = {}) {
    CallEventByDelayTime([=] { Open<T>(prevState, arguments); }, delay);
}

// Opens some seconds after the screen queued before has been hidden or closed, and never over a loading
// screen. What cannot be opened is skipped.
void EnqueueOpenPanel(std::string_view path, PrevReturnType prevState, float delay, Args args = {});
template <class T>
void EnqueueOpenPanel(PrevReturnType prevState, float delay, ArgumentsOf<T> arguments = {}) {
    EnqueueOpenPanel(screenPath(classInfo<T>()), prevState, delay, argsFor<T>(std::move(arguments)));
}
void ResetPanelQueue();

// Calls back once nothing loads and the player is free, if need be after a reconnect; the next one a second
// after NextShowReadyUI. A name that waits already is not added again.
void AddOpenUIQueue(const std::string& name, Action<> callback);
void NextShowReadyUI();
void ResetReadyUI();  // forgets those that wait, and waits for no NextShowReadyUI

bool isShowingQueued();  // one of these screens shows or is about to

// Something is open or he touches the screen, or it was so less than this many seconds ago. What he has not
// asked for waits until he is free: it would come over what he does, or under his finger.
bool isPlayerBusy(double pause = 1);
// A screen, the HUD's menu, a gacha show or the arena. Toasts and gauges don't count, nor do screens that
// leave the player free, nor those besides.
bool isAnythingOpen(std::initializer_list<const UIBasePanel*> besides = {});

// Shows a screen that is there. Otherwise makes one in a later frame for the callback, which shows it.
void OpenAsync(Action<const Ref<SceneObject>&> callback, std::string_view path, PrevReturnType prevState,
               Args args = {});
template <class T>
void OpenAsync(Action<const Ref<SceneObject>&> callback, PrevReturnType prevState,
               ArgumentsOf<T> arguments = {}) {
    OpenAsync(std::move(callback), screenPath(classInfo<T>()), prevState, argsFor<T>(std::move(arguments)));
}

}  // namespace UIMgr
}  // namespace halvard
