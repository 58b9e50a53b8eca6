#pragma once

// Screens that follow the acceptance and the completion of a quest.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// The opening of a quest. Arguments: its direction group, the quest.
class UIQuestDirectPanel : public UIBasePanel {};
// The reward. Arguments: the Rec<ResQuestComplete>, experience, guild experience, the level before;
// or only the Rec<ResUseItem> of a box.
class UIItemPopupPanel : public UIBasePanel {};
// Asks for a review in the store.
class UIAppraisalPopup : public UIBasePanel {};

}  // namespace halvard
