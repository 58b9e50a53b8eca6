/*
 * Hands its name to NOT_BUILT and leaves the given items unread.
 */
#include "client/ui/quest/UIAchieveRewardPopup.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UIAchieveRewardPopup::CreateRewardItems(const std::vector<UIItemIcon::Data>&) {
    NOT_BUILT("UIAchieveRewardPopup.CreateRewardItems");
}

}  // namespace halvard
