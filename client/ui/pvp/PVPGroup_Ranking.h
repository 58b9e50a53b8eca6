/*
 * Declares the tabs for PVP ranks and rank rewards together with their rows. Each tab is a
 * PVPGroup_Base that fills its list in Init, and the rows have one public method per source of
 * data. The ranking tab also needs onWake before Init, because its paging list is made there.
 */
#pragma once

// The best fighters, the player's own place among them, and what ranks earn.

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/pvp.h"
#include "client/ui/pvp/PVPRecordPanel.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/ui/rankings/RankingRow.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;
class UISimpleList;

class PVPRankingItem : public RankingRow {
public:
    Ref<Label> ScoreLabel, RecordWinCountLabel, RecordAssistCountLabel, RecordLoseCountLabel, BuffListLabel;
    FIELDS(PVPRankingItem, ScoreLabel, RecordWinCountLabel, RecordAssistCountLabel, RecordLoseCountLabel,
           BuffListLabel)

    void InitMyRank();
    void InitRankerRanking(const Rec<PvpRankingInfo>& place);

private:
    // Both callers fill this by position, so the order of points, wins, assists and losses must
    // not change.
    struct Totals {
        int64_t points, wins, assists, losses;
    };
    void SetData(const GrowthRankingInfo& place, const Totals& totals, bool isMine);
};

class PVPGroup_Ranking : public PVPGroup_Base {
public:
    // The layout refers to this field by the same spelling, as a string.
    Ref<PVPRankingItem> MyRaningItem;
    Ref<SceneObject> NoneContentsText;
    // The type is qualified because the field has the same name as its class, which it hides
    // inside this one.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(PVPGroup_Ranking, MyRaningItem, NoneContentsText, ScrollView, Grid)

    void Init() override;
    void onWake() override;

private:
    void Refresh();

    // Made in onWake from ScrollView and Grid, and refilled by each Refresh.
    Ref<UIPaging> list_;
};

class PVPRankingRewardItem : public Component {
public:
    Ref<Label> RankingLabel, BuffLabel;
    Ref<Sprite> RankingSprite;
    FIELDS(PVPRankingRewardItem, RankingLabel, BuffLabel, RankingSprite)

    void InitRankingReward(const UIPVPHelper::RankingBuffInfo& band);
};

class PVPGroup_RankingReward : public PVPGroup_Base {
public:
    Ref<UISimpleList> Bands;
    FIELDS(PVPGroup_RankingReward, Bands)

    void Init() override;
};

}  // namespace halvard
