/*
 * Gives the reward popup's filling method a body that only invokes NOT_BUILT.
 */
#include "client/ui/ranking/RankingRewardPopup.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void RankingRewardPopup::CreateRewardItems(const std::vector<UIItemIcon::Data>&) {
    NOT_BUILT("RankingRewardPopup.CreateRewardItems");
}

}  // namespace halvard
