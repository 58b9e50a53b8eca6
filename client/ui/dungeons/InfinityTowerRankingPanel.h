#pragma once

// The ten best of the infinity tower, and the player's own place.

#include <string>
#include <string_view>

#include "client/net/protocol/forward/infinity_tower.h"
#include "client/ui/rankings/RankingRow.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

// A text with the year, month, day, hour, minute and second of a date.
std::string clearDateText(uint32_t text, std::string_view date);

class InfinityTowerRankingItem : public RankingRow {
public:
    Ref<Label> Count_Label, ClearTime_Label;
    FIELDS(InfinityTowerRankingItem, Count_Label, ClearTime_Label)

    void Init(const Rec<InfinityRankingInfo>& place);
    void InitMine(const Rec<InfinityRankingInfo>& place);  // none while unranked

private:
    void Show(const Rec<InfinityRankingInfo>& record, GrowthRankingInfo place, bool isMine);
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
