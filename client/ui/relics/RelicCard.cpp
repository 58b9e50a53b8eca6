/*
 * Builds and fills the card of one relic: where it is, which guild holds it, who may take it and
 * what holding it earns. relicCard lays out the named parts, and RelicCard::Show fills them from
 * the table row and from the record in RelicStore, which may be absent. The guild part is filled
 * by a helper that takes its widgets as arguments, so other screens can use it too. A click on the
 * place leaves the relic screens and opens the map.
 */
#include "client/ui/relics/RelicCard.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/relics/RelicRewards.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/relics/WarPossessionPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(OccupationKeepupRewardInfo)
HINTS(OccupationKeepupRewardInfo,
      column({note("KeepUpTimeLabel").centered().height(20),
              row({picture("RewardSprite", 34), label("RewardLabel")}).height(36)})
          .gap(0)
          .pad(8, 4)
          .look(theme::sunken))

void OccupationKeepupRewardInfo::SetInfo(const RelicReward& reward) {
    constexpr uint32_t everyText = 10021009;
    // The text gets the term divided by 60, so a term of 180 is shown as 3.
    KeepUpTimeLabel->setText(GetLocale(everyText, reward.term / 60));
    Set(reward.item, reward.count);
}

COMPONENT(RelicCard)

UiBox relicCard(const UiBoxes& more) {
    using namespace hint;
    constexpr uint32_t rankText = 91490001, limitText = 91490002, nobodyText = 10021013, oursText = 91490003,
                       othersText = 91490004;
    // Makes one of the three captions that lie on the same spot; Show switches them by name, so
    // each needs a name of its own.
    const auto holder = [](std::string_view name, uint32_t text, Color color) {
        return stack(name, {caption(text).right().tint(color)});
    };
    // A dim caption on the left and its value on the right. The value is the name of the label
    // that Show fills, not a text.
    const auto rule = [](uint32_t text, std::string_view value) {
        return row({caption(text).font(theme::smallFont).tint(theme::dim),
                    label(value).font(theme::smallFont).right()})
            .height(22);
    };
    const UiBox place =
        row("RelicPlaceLinkObj", {icon("PlaceSprite", "hud_places", 22), note("RelicPlaceLabel")})
            .touchable()
            .height(30);
    // A dash and the guild's mark with its name lie on one spot, and SetHolyThingGuildInfoSetting
    // turns on one of the two.
    const UiBox guild = stack({stack("GuildEmptyObj", {caption("-").tint(theme::dim)}),
                               row("GuildInfoObj", {stack({picture("GuildBackGroundSprite", 32).mayBeEmpty(),
                                                           picture("GuildFrontSprite", 22).mayBeEmpty()})
                                                        .size(32),
                                                    label("GuildNameLabel").verbatim()})});
    UiBoxes boxes = {
        row({stack({picture("RelicSprite", 72),
                    icon("AttackAlarmObj", "hud_attack", 28).at(Pivot::TopRight, -6)})
                 .size(72),
             column({heading("RelicNameLabel"), place}).gap(2).centered()}),
        row({guild.fill(), stack({holder("MyGuildGroupObj", oursText, theme::good),
                                  holder("EnemyGuildGroupObj", othersText, theme::bad),
                                  holder("NoneGuildGroupObj", nobodyText, theme::dim)})
                               .width(150)})
            .height(36),
        column({rule(rankText, "OccupationPossibleGuildLabel"), rule(limitText, "OccupationLimitTimeLabel")})
            .gap(0),
        row(times(2, part("KeepupReward_{0}").as("OccupationKeepupRewardInfoList").fill()))};
    // Boxes of the caller go below the common ones, so a card can be extended without a change
    // here.
    boxes.insert(boxes.end(), more.begin(), more.end());
    return column(boxes).holding({badge("RedDotObjectPaging").moved(-8, -8)}).pad(14, 12).gap(8).width(384);
}

static void showOnMap(const StageLowData::StageAreaInfo& area) {
    // The relic screens are left before the map is opened, so the map does not open on top of
    // them.
    leaveRelics();
    UIMgr::Open<UIWorldMapPanelNew>({area.StageTID, area.TID});
}

void RelicCard::Show(Row<HolyThingLowData::HolyThingInfoInfo> relic, bool isAttacked) {
    using namespace WarPossessionHelper;
    using enum eWarPossessionRewardType;
    // May be empty, so each use below tests it or passes it to a helper that does.
    const auto record = RelicStore::instance()->GetHolyThingInfo(relic->TID);
    // The place is found through the enemy that stands for the relic in the table, not through the
    // relic's own row.
    const auto area = GetStageAreaInfoByLowRelicInfo(LowDataMgr::GetEnemyInfo(relic->HolyThing));
    showSprite(RelicSprite, relic->HolyThingPortrait);
    RelicNameLabel->setText(GetHolythingName(relic));
    RelicPlaceLabel->setText(area ? GetLocale(area->AreaName) : "");
    // The area is captured by value for the later click. Without one the place has an empty name
    // and a click on it does nothing.
    onClick(RelicPlaceLinkObj, "UI_MapOpen", [area] {
        if (area) showOnMap(*area);
    });
    OccupationPossibleGuildLabel->setText(GetOccupationPossibleGuildRankStr(relic));
    OccupationLimitTimeLabel->setText(GetOccupationLimitTimeStr(relic));
    AttackAlarmObj->setActive(isAttacked);
    // Only the mark and name of the holder are set here; whether it is the player's own guild is
    // shown by the three captions below.
    SetHolyThingGuildInfoSetting(record, GuildEmptyObj, GuildInfoObj, GuildFrontSprite, GuildBackGroundSprite,
                                 GuildNameLabel);
    const bool isOurs = RelicStore::instance()->isOurs(relic->TID);
    // A guild number of 0 in the record means that nobody holds the relic.
    const bool isHeld = record && record->guild_gsn != 0u;
    MyGuildGroupObj->setActive(isOurs);
    // isHeld is needed as well, since a relic that nobody holds is not ours either and would pass
    // for an enemy's.
    EnemyGuildGroupObj->setActive(isHeld && !isOurs);
    // Asks for the record itself: without one it is unknown who holds the relic, and the card does
    // not claim that nobody does. A record with guild 0 shows this caption, one with a foreign
    // guild 7 shows the enemy's.
    NoneGuildGroupObj->setActive(record && !isHeld);
    // The layout makes two reward parts, one for each reward type filled here, so a third reward
    // needs a change in both places.
    OccupationKeepupRewardInfoList[0]->SetInfo(rewardOf(*relic, Reward1));
    OccupationKeepupRewardInfoList[1]->SetInfo(rewardOf(*relic, Reward2));
}

void leaveRelics() {
    // The event is fired before the panel is told to close, so listeners hear of it first.
    fire(OnWarPossessionOccupationPanelCloseEvent);
    UIPanelCloser::Close<WarPossessionPanel>();
}

// Callers may pass no widget for noGuild, but guild must be there, and front, back and name are
// needed once a guild holds the relic.
void WarPossessionHelper::SetHolyThingGuildInfoSetting(const Rec<HolyThingInfo>& relic,
                                                       const Ref<SceneObject>& noGuild,
                                                       const Ref<SceneObject>& guild,
                                                       const Ref<Sprite>& front, const Ref<Sprite>& back,
                                                       const Ref<Label>& name) {
    // A missing record counts as not held here, so the dash shows in both cases, unlike the
    // captions in Show.
    const bool isHeld = relic && relic->guild_gsn != 0u;
    if (noGuild) noGuild->setActive(!isHeld);
    guild->setActive(isHeld);
    // Returns before the record is read, as it may be empty. Marks and name keep their former
    // contents, which on the card are inside the group just hidden.
    if (!isHeld) return;
    UIGuildHelper::SetGuildMark(relic->mark_icon_id, front);
    UIGuildHelper::SetGuildMark(relic->mark_back_id, back);
    name->setText(relic->guild_name);
}

}  // namespace halvard
