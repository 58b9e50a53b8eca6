#pragma once

// One ranking by categories of ranks, of all or of those whom the player knows, and below it his own place.
// That of a city can be of last week too, and leads to whom it lists.

#include <array>

#include "client/game/rules/rankings/RankingLists.h"
#include "client/ui/rankings/RankingRow.h"
#include "engine/objects/Action.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;
class UISimpleList;

// The button of a category, or of a ranking whose rewards can be read.
class RankingItem : public Component {
public:
    Ref<SceneObject> ClickButton, SelectItemObj;
    Ref<Label> RankingLabel;
    FIELDS(RankingItem, ClickButton, SelectItemObj, RankingLabel)

    void InitRankingItem(const std::string& name, bool isChosen, Action<> choose);
};

class RankingInfoItem : public RankingRow {
public:
    Ref<Label> CharacterScoreLabel, BuffListLabel;
    Ref<SceneObject> RankingGapScoreObj, TeleportButton;
    FIELDS(RankingInfoItem, CharacterScoreLabel, BuffListLabel, RankingGapScoreObj, TeleportButton)

    void InitRankingInfo(const GrowthRankingInfo& place, UIRankingHelper::eRankingType ranking, bool isMine);
    void OfferTeleport(Action<> go);  // without an action there is none
};

class RankingGroupList : public Component {
public:
    Ref<UISimpleList> Categories;
    Ref<SceneObject> CheckBox_All, CheckBox_Friend, CheckBox_Guild, CheckBox_PrevRanking, RewardBtn,
        EmptyText;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<RankingInfoItem> MyRankingInfoItem;
    FIELDS(RankingGroupList, Categories, CheckBox_All, CheckBox_Friend, CheckBox_Guild, CheckBox_PrevRanking,
           RewardBtn, EmptyText, ScrollView, Grid, MyRankingInfoItem)

    void Init();
    void Show(UIRankingHelper::eRankingType type);  // as the store holds it, from its first category on

private:
    struct Choice {
        UIRankingHelper::eRankingSortType whose{};
        bool isLastWeek = false;
    };

    bool isCity() const { return type_ != UIRankingHelper::eRankingType::Growth; }
    Choice& choice() { return choices_[size_t(type_)]; }
    void Refresh();
    void RefreshCategories();
    void RefreshReward();
    void ShowRow(RankingInfoItem& item, const GrowthRankingInfo& place);
    void OnClickRankingButton(size_t category);
    void OnClickReward();

    UIRankingHelper::eRankingType type_{};
    uint32_t ranking_ = 0, lastChased_ = 0;  // of the table; the last rank that can be travelled to
    std::array<Choice, 5> choices_;          // last as long as the screen
    std::vector<RankingCategory> categories_;
    size_t category_ = 0;
    RankingPlaces places_;
    Ref<UIPaging> list_;
};

}  // namespace halvard
