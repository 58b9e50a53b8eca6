#pragma once

// The screen of the guild.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIGuildPanel : public UIBasePanel {};

}  // namespace halvard
