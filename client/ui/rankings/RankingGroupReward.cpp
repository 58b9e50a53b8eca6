/*
 * Shows what the ranks of one ranking earn, with a button for each ranking beside the rows.
 * CreateRewardInfoItem does all the work: it redraws the buttons, looks up the rewards in the
 * table and fills the rows. Each button calls it again with its own index, so the choice is passed
 * along and not stored.
 */
#include "client/ui/rankings/RankingGroupReward.h"

#include "client/data/Codes.h"
#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/rules/rankings/RankingRewards.h"
#include "client/game/rules/rankings/UIRankingHelper.h"
#include "client/ui/rankings/RankingGroupList.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

COMPONENT(RankingRewardInfoItem)
HINTS(RankingRewardInfoItem, row({label("RankingNumberLabel").width(170), label("BuffListLabel"),
                                  list<UIItemIcon>("RewardList", 4, Pivot::Right).scaled(0.7f)})
                                 .pad(16, 6)
                                 .gap(12)
                                 .look(theme::raised))

void RankingRewardInfoItem::InitRankingRewardInfo(Row<RankingLowData::RankingRewardInfo> reward) {
    constexpr RankTexts texts{
        .one = 10000454, .range = 10000457, .from = 10000456, .upTo = 10000455, .none = 19000572};
    RankingNumberLabel->setText(ranksText(reward->Ranking.ids(), texts));
    std::string buffs = reward->RankingOptionLocale ? GetLocale(reward->RankingOptionLocale) : "";
    // The mark is a slash and the letter n, not a line break. Each one is cut out with nothing in
    // its place, so "A/nB" becomes "AB".
    for (size_t mark; (mark = buffs.find("/n")) != std::string::npos;) buffs.erase(mark, 2);
    BuffListLabel->setText(buffs);
    const auto items = reward->RankingRewardItem.ids(), counts = reward->RankingRewardItemValue.ids();
    std::vector<UIItemIcon::Data> icons;
    // Item and count belong together by index, and the shorter list decides: three items with two
    // counts give two icons.
    for (size_t i = 0; i < std::min(items.size(), counts.size()); ++i)
        icons.push_back({.Tid = items[i], .Count = counts[i], .Tabletype = uint8_t(eRewardType::Item)});
    showIcons(RewardList, icons);
}

COMPONENT(RankingGroupReward)
HINTS(RankingGroupReward,
      row({column({list<RankingItem>("Rankings", 1, Pivot::TopLeft, 5)}).width(theme::tabSize.x),
           well({scroll("View", {list<RankingRewardInfoItem>("Rewards")})}).fill()})
          .gap(theme::wideGap))

void RankingGroupReward::Init() {
    // Index 0 is the first ranking, so the page has contents before any click.
    CreateRewardInfoItem(0);
}

void RankingGroupReward::CreateRewardInfoItem(size_t ranking) {
    // The index of a title is cast to eRankingType below, so the order must follow that enum. A
    // new ranking needs its title here.
    constexpr uint32_t titles[] = {10000338, 2031001, 2031002, 2031003, 2031004};
    const auto buttons = Rankings->Refresh<RankingItem>(std::size(titles));
    for (size_t i = 0; i < buttons.size(); ++i)
        buttons[i]->InitRankingItem(GetLocale(titles[i]), i == ranking,
                                    bind(this, [this, i] { CreateRewardInfoItem(i); }));
    const auto type = UIRankingHelper::GetTableRankingType(UIRankingHelper::eRankingType(ranking));
    Rewards->Show(LowDataMgr::GetRankingReward(type), &RankingRewardInfoItem::InitRankingRewardInfo);
    // The rows of another ranking may be fewer, so the view goes back to the top and does not keep
    // the old position.
    if (const auto view = Rewards->object()->inParents<ScrollView>()) view->resetPosition();
}

}  // namespace halvard
