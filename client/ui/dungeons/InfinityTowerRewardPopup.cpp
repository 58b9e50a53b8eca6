/*
 * Lists the rewards of a cleared floor and closes on a tap, though not before one second has
 * passed.
 */
#include "client/ui/dungeons/InfinityTowerRewardPopup.h"

#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/TowerFloor.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/objects/Time.h"

namespace halvard {

constexpr uint32_t rewardTitle = 91320037;

SCREEN(InfinityTowerRewardPopup, "Popup/Dungeon/InfinityTowerRewardPopup")
HINTS(InfinityTowerRewardPopup,
      popup(560, {header(title(rewardTitle)), list<UIItemIcon>("RewardList", 5, Pivot::Top),
                  answer("CloseButton")}))

void InfinityTowerRewardPopup::Init() {
    constexpr float untilItCloses = 1;
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, eUISoundCommon::Confirm, bind(this, [this] {
                if (SkipTime >= untilItCloses) Close();
            }));
}

void InfinityTowerRewardPopup::Opened(const Arguments& asked) {
    // Starts the wait anew each time the popup opens.
    SkipTime = 0;
    // Added before the checks below, so that the caller's callback is registered even when they
    // close the popup at once.
    OnCloseEventCBList.push_back(asked.closed);
    const auto stage = LowDataMgr::GetStageInfoInfo(asked.stage);
    const auto rewards = stage ? clearRewardsOf(*stage) : std::nullopt;
    // Only a known stage without rewards is reported; an unknown stage id closes the popup
    // silently.
    if (stage && !rewards) UIMgr::ShowToastErrorMessagePanel("Current Level Reward Info Error");
    if (!rewards) return Close();
    showIcons(RewardList, *rewards);
}

void InfinityTowerRewardPopup::onFrame() {
    SkipTime += Time::frame();
}

}  // namespace halvard
