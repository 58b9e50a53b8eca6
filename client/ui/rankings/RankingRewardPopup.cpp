#include "client/ui/rankings/RankingRewardPopup.h"

#include "client/data/Locale.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"

namespace halvard {

SCREEN(RankingRewardPopup, "Popup/Ranking/RankingRewardPopup")
HINTS(RankingRewardPopup, celebrationBox())

void RankingRewardPopup::LateInit() {
    UIBasePanel::LateInit();
    if (!parameters.empty()) Celebrate();
}

void RankingRewardPopup::CreateRewardItems(const std::vector<UIItemIcon::Data>& items) {
    constexpr uint32_t rankText = 10000262, lastWeekText = 91520016;
    UIAchieveRewardPopup::CreateRewardItems(items);
    if (items.empty()) return;
    TitleLabel->setText(GetLocale(rankText, at(parameters, 0).get<uint32_t>()));
    DescLabel->setText(GetLocale(lastWeekText));
}

}  // namespace halvard
