#pragma once

// Leaves screens by their class; what is not shown is left alone.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard::UIPanelCloser {

template <class... Screens>
requires(sizeof...(Screens) > 0) void Close() {
    auto close = [](auto screen) {
        if (screen) screen->Close();
    };
    (close(findOne<Screens>()), ...);
}
template <class Screen>
void Hide() {
    if (auto screen = findOne<Screen>()) screen->Hide();
}
template <class Screen>
void DelayedHide() {
    if (auto screen = findOne<Screen>()) screen->DelayedHide();
}
template <class Screen>
void DelayedClose() {
    if (auto screen = findOne<Screen>()) screen->DelayedClose();
}

// By class name, for groups of screens that know nothing of each other. A wrong one is an error in the log.
Ref<UIBasePanel> shownScreen(std::string_view className);  // none unless one shows
// A "-" before a name only hides.
void Leave(std::initializer_list<std::string_view> classes, const ClassInfo* spared = nullptr);

}  // namespace halvard::UIPanelCloser
