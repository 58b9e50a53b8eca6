#pragma once

// A relic with what its holder can do: claim, travel there, give it up. It is a card in the list of the
// guild's own, and the whole popup that a relic in the field opens.

#include <optional>

#include "client/ui/relics/RelicCard.h"
#include "engine/text/DateTime.h"

namespace halvard {

class Bar;

class WarPossessionOccupationItem : public RelicCard {
public:
    // As the server last told, or as it is seen in the field.
    struct Condition {
        int32_t CurrentHp = 0, MaxHp = 0;
        DateTime InvincibilityTime = DateTime(INT64_MAX);
    };

    Ref<Label> RewardBonusPercentageLabel, RelicOccupationTimeLabel;
    Ref<Bar> RelicOccupationTimeSlider;
    std::vector<Ref<UITwoRewardInfoPopup::RewardInfo>> OccupationStackRewardInfoList;
    Ref<SceneObject> RelicOccupationTimeObj, BonusInfoObj, RewardInfoObj, HintLabel;
    Ref<SceneObject> GetRewardButton, GetRewardDisableButton, OccupationAbandonButton;
    Ref<SceneObject> WarPosessionLinkButton, TeleportButton, CloseButton;
    FIELDS(WarPossessionOccupationItem, RewardBonusPercentageLabel, RelicOccupationTimeLabel,
           RelicOccupationTimeSlider, OccupationStackRewardInfoList, RelicOccupationTimeObj, BonusInfoObj,
           RewardInfoObj, HintLabel, GetRewardButton, GetRewardDisableButton, OccupationAbandonButton,
           WarPosessionLinkButton, TeleportButton, CloseButton)

    void OnInitOccupationTab(const Rec<HolyThingInfo>& relic);
    void OnInitUnitName(uint32_t monster, const Condition& condition);
    void OnSettingRealTimeSync(const Condition& condition);

    void onWake() override;

private:
    void Refresh();
    void ShowGains(const Rec<HolyThingInfo>& relic);
    Rec<HolyThingInfo> record() const;

    void AskToClaim();
    void AskToGiveUp();
    void AskToTeleport();

    Row<HolyThingLowData::HolyThingInfoInfo> LowHolyThingInfo;
    std::optional<Condition> condition_;  // none before the server has told
    bool isShowWarPossessionPanel = false;
};

}  // namespace halvard
