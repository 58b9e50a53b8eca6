#pragma once

// The base of cards that show a relic: where it stands, who holds it, and what it brings.

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/guild_records.h"
#include "client/widgets/popups/UITwoRewardInfoPopup.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class RedDotObject_Paging;
struct RelicReward;

// What a relic brings in so many minutes
struct OccupationKeepupRewardInfo : UITwoRewardInfoPopup::RewardInfo {
    Ref<Label> KeepUpTimeLabel;
    FIELDS(OccupationKeepupRewardInfo, KeepUpTimeLabel)

    void SetInfo(const RelicReward& reward);
};

class RelicCard : public Component {
public:
    Ref<Sprite> RelicSprite, GuildFrontSprite, GuildBackGroundSprite;
    Ref<Label> RelicNameLabel, RelicPlaceLabel, GuildNameLabel;
    Ref<Label> OccupationPossibleGuildLabel, OccupationLimitTimeLabel;
    Ref<SceneObject> RelicPlaceLinkObj, AttackAlarmObj, GuildEmptyObj, GuildInfoObj;
    Ref<SceneObject> EnemyGuildGroupObj, MyGuildGroupObj, NoneGuildGroupObj;
    std::vector<Ref<OccupationKeepupRewardInfo>> OccupationKeepupRewardInfoList;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(RelicCard, RelicSprite, GuildFrontSprite, GuildBackGroundSprite, RelicNameLabel, RelicPlaceLabel,
           GuildNameLabel, OccupationPossibleGuildLabel, OccupationLimitTimeLabel, RelicPlaceLinkObj,
           AttackAlarmObj, GuildEmptyObj, GuildInfoObj, EnemyGuildGroupObj, MyGuildGroupObj,
           NoneGuildGroupObj, OccupationKeepupRewardInfoList, RedDotObjectPaging)

protected:
    void Show(Row<HolyThingLowData::HolyThingInfoInfo> relic, bool isAttacked);
};

// A card with the boxes of those fields, and more below them.
UiBox relicCard(const UiBoxes& more = {});

// Leaves the screen of the relics and the popup of one.
void leaveRelics();

namespace WarPossessionHelper {

// Who holds a relic: one of the two objects shows, the first of which may be missing. Without a record it is
// nobody.
void SetHolyThingGuildInfoSetting(const Rec<HolyThingInfo>& relic, const Ref<SceneObject>& noGuild,
                                  const Ref<SceneObject>& guild, const Ref<Sprite>& front,
                                  const Ref<Sprite>& back, const Ref<Label>& name);

}  // namespace WarPossessionHelper
}  // namespace halvard
