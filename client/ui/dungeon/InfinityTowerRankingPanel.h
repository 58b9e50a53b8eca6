#pragma once

// The ten best of the infinity tower, and the player's own place.

#include <string>
#include <string_view>

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;
struct InfinityRankingInfo;

// A text with the year, month, day, hour, minute and second of a date.
std::string clearDateText(uint32_t text, std::string_view date);

class InfinityTowerRankingItem : public Component {
public:
    Ref<Label> RankNum_Label, UserName_Label, GuildName_Label, Count_Label, ClearTime_Label,
        RankGapScoreLabel;
    Ref<Sprite> RankIcon, UserClassIcon_Sprite, GuildIcon_BgSprite, GuildIcon_Sprite, RankinGapScoreSprite;
    Ref<SceneObject> EnemySprite;
    FIELDS(InfinityTowerRankingItem, RankNum_Label, UserName_Label, GuildName_Label, Count_Label,
           ClearTime_Label, RankGapScoreLabel, RankIcon, UserClassIcon_Sprite, GuildIcon_BgSprite,
           GuildIcon_Sprite, RankinGapScoreSprite, EnemySprite)

    void Init(const Rec<InfinityRankingInfo>& place);
    void InitMine(const Rec<InfinityRankingInfo>& place);  // none while unranked

private:
    void ShowClear(const Rec<InfinityRankingInfo>& place);
    void ShowGuild(uint32_t icon, uint32_t back, const std::string& name);
    void RankingGapSetting(int64_t gap, bool isNew);
};

class InfinityTowerRankingPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton1, CloseButton2, EmptyLabel;
    Ref<InfinityTowerRankingItem> MyRankingItem;
    Ref<UISimpleList> RankingList;
    FIELDS(InfinityTowerRankingPanel, CloseButton1, CloseButton2, EmptyLabel, MyRankingItem, RankingList)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
