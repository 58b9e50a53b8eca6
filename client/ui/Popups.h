#pragma once

// Questions to the player.

#include "client/ui/UIMgr.h"

namespace halvard::UIMgr {

// Cancelling runs onCancel; without one there is no such button. A live time above 0 cancels by itself after
// that many seconds.
Ref<UIBasePanel> ShowPopupPanel(const std::string& title, const std::string& info, Action<> onConfirm,
                                Action<> onCancel = {}, bool isLink = false, float LiveTime = 0,
                                bool showCancelBtn = true);

}  // namespace halvard::UIMgr
