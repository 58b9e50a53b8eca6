/*
 * Fills a celebration popup with last week's rank and its reward, through the pieces it inherits,
 * and starts the celebration last, when icons and texts are in place.
 */
#include "client/ui/rankings/RankingRewardPopup.h"

#include "client/data/Locale.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"

namespace halvard {

SCREEN(RankingRewardPopup, "Popup/Ranking/RankingRewardPopup")
HINTS(RankingRewardPopup, celebrationBox())

void RankingRewardPopup::Opened(const Arguments& asked) {
    constexpr uint32_t rankText = 10000262, lastWeekText = 91520016;
    // Without items the popup closes before anything is set.
    if (asked.items.empty()) return Close();
    CreateRewardItems(asked.items);
    TitleLabel->setText(GetLocale(rankText, asked.rank));
    DescLabel->setText(GetLocale(lastWeekText));
    Celebrate();
}

}  // namespace halvard
