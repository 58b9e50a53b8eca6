/*
 * Pairs a column of ranking buttons with the reward rows of the ranking picked there. No field
 * keeps the choice; it reaches CreateRewardInfoItem as an index, and both lists are filled from
 * it.
 */
#pragma once

// What the ranks of each ranking earn.

#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class UISimpleList;

class RankingRewardInfoItem : public Component {
public:
    Ref<Label> RankingNumberLabel, BuffListLabel;
    Ref<UISimpleList> RewardList;
    FIELDS(RankingRewardInfoItem, RankingNumberLabel, BuffListLabel, RewardList)

    void InitRankingRewardInfo(Row<RankingLowData::RankingRewardInfo> reward);
};

class RankingGroupReward : public Component {
public:
    Ref<UISimpleList> Rankings, Rewards;
    FIELDS(RankingGroupReward, Rankings, Rewards)

    void Init();

private:
    void CreateRewardInfoItem(size_t ranking);  // one of eRankingType
};

}  // namespace halvard
