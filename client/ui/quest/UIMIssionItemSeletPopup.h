#pragma once

// The player chooses what a box gives. Argument: the Tid of the box.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIMIssionItemSeletPopup : public UIBasePanel {};

}  // namespace halvard
