#pragma once

// Screens that follow the acceptance and the completion of a quest.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// The opening of a quest. Arguments: its direction group, the quest.
class UIQuestDirectPanel : public UIBasePanel {};

}  // namespace halvard
