/*
 * Switches one screen between the rankings and the page of rewards. A tab that holds a ranking
 * first has its data refreshed and is shown from the reply, while the rewards tab is shown at
 * once. chosen_ holds the tab asked for last, which may be ahead of what is on the screen.
 */
#include "client/ui/rankings/RankingPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/rankings/RankingCalls.h"
#include "client/ui/rankings/RankingGroupList.h"
#include "client/ui/rankings/RankingGroupReward.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/HelpPanel.h"

namespace halvard {

using UIRankingHelper::eRankingType;

static constexpr uint32_t rankingText = 10000040;

static UiBox rankingPage() {
    using namespace hint;
    constexpr uint32_t growthText = 10000338, firstCity = 2031001, rewardsText = 91520001;
    // The index of a tab is cast to eRankingType, so the rankings must stand in the order of that
    // enum and the rewards after them.
    return page(
        title(rankingText), "CloseButton",
        {tabs("TogleTabs", {growthText, firstCity, firstCity + 1, firstCity + 2, firstCity + 3, rewardsText}),
         stack({part("Places"), part("Rewards").hidden()}).fill()},
        {iconButton("InformationButton", theme::help)});
}

SCREEN(RankingPanel, "Popup/Ranking/RankingPanel")
HINTS(RankingPanel, rankingPage())

void RankingPanel::Init() {
    constexpr uint32_t helpText = 10005208;
    onClick(CloseButton, eUISoundCommon::Close, bind<&RankingPanel::Close>(this));
    onClick(InformationButton, eUISoundCommon::Confirm, [] {
        UIMgr::Open<HelpPanel>({GetLocale(rankingText), GetLocale(helpText)});
    });
    Places->Init();
    Rewards->Init();
}

void RankingPanel::LateInit() {
    UIPage::LateInit();
    // An argument wins over the tab chosen earlier; without either it is the first one.
    const int32_t tab = parameters.empty() ? chosen_.value_or(0) : at(parameters, 0).get<int32_t>();
    TogleTabs->Init(tab, bind<&RankingPanel::OnEventToggleTab>(this));
    // OnEventToggleTab ignores the tab that is already chosen, so without this a return to the
    // same tab would show nothing new. The old value has been read into tab by now.
    chosen_.reset();
    OnEventToggleTab(tab);
}

void RankingPanel::OnEventToggleTab(int32_t tab) {
    if (chosen_ == tab) return;
    chosen_ = tab;
    if (eRankingType(tab) > eRankingType::EmtlantCity) return Show(tab);
    UILogic::refreshRanking(eRankingType(tab), bind(this, [this, tab] {
                                // Replies may come late. If tab 1 and then tab 3 is clicked, the
                                // reply for 1 finds chosen_ at 3 and is dropped.
                                if (chosen_ == tab && alive()) Show(tab);
                            }));
}

void RankingPanel::Show(int32_t tab) {
    const bool isRanking = eRankingType(tab) <= eRankingType::EmtlantCity;
    Places->object()->setActive(isRanking);
    Rewards->object()->setActive(!isRanking);
    if (isRanking) Places->Show(eRankingType(tab));
}

}  // namespace halvard
