/*
 * Declares the popup for a single fight and the row type that shows one participant in its lists.
 * A row is filled from a plain UserHistoryDetailInfo, so it depends on no network record. The
 * panel gets the fight and its detail together when it is opened, and holds on to the fight for
 * its later frames and clicks.
 */
#pragma once

// One fight in full: who did how much, what the loser lost, and the way to revenge or mockery.

#include "client/net/protocol/forward/pvp.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

class Label;
class Sprite;
class UIItemIcon;
class UISimpleList;

struct UserHistoryDetailInfo {
    EPvpResult ePvpResult;
    std::string UserName;
    uint32_t UnitID = 0;  // its class
    uint32_t TotalDamage = 0;
    // Signed, unlike the damage, so that a loss of points fits as well as a gain.
    int32_t PVPPoint = 0;
    uint64_t GetFlorinCnt = 0;
};

class PVPRecordDetailItem : public Component {
public:
    Ref<Sprite> ResultSprite, CharacterClassSprite;
    Ref<Label> ResultLabel, CharacterNameLabel, DamageLabel, RankingScoreLabel;
    Ref<UIItemIcon> ItemIcon;
    FIELDS(PVPRecordDetailItem, ResultSprite, CharacterClassSprite, ResultLabel, CharacterNameLabel,
           DamageLabel, RankingScoreLabel, ItemIcon)

    void InitItem(const UserHistoryDetailInfo& user);
};

class PVPRecordDetailPanel : public UIBasePanel {
public:
    // Both records start out empty, so whoever reads them has to allow for none.
    struct Arguments {
        Rec<PvpListInfo> fight = {};
        Rec<PvpDetailInfo> detail = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2, RevengeButton, TeaseButton;
    Ref<UISimpleList> UserGrid, ItemDamageGrid;
    Ref<Label> LoseCharacterName, ExpDamageLabel, RankingPointLabel, ResponseTimeLabel;
    FIELDS(PVPRecordDetailPanel, CloseButton, CloseButton2, RevengeButton, TeaseButton, UserGrid,
           ItemDamageGrid, LoseCharacterName, ExpDamageLabel, RankingPointLabel, ResponseTimeLabel)

    void Init() override;
    void Opened(const Arguments& asked);
    void onFrame() override;

private:
    void ShowLosses(const PvpDetailInfo& detail);
    void ShowTimeLeft();
    void OnClickButtonFollowUp();

    // Opened gets its arguments only by reference, while frames and clicks come later.
    Rec<PvpListInfo> PVPListInfo;
    float TimeDelta = 0;
};

}  // namespace halvard
