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

// Calls back once nothing loads, neither a gacha presentation nor the arena runs, and no screen shows that
// KeepsQueueWaiting; the next one a second after NextShowReadyUI. A name that waits already is not added
// again.
void AddOpenUIQueue(const std::string& name, Action<> callback);
void NextShowReadyUI();
void ResetReadyUI();  // forgets those that wait, and waits for no NextShowReadyUI

bool isShowingQueued();                                   // one of these screens shows or is about to
bool isPlayerBusy(const UIBasePanel* besides = nullptr);  // another one shows that KeepsQueueWaiting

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
