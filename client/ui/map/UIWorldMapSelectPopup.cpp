/*
 * Fills and drives the card of one area on the world map. SetData looks the area up in the tables,
 * keeps its id in AreaTid and fills the texts, the button of its kind, the bookmark and the relic
 * row. The click handlers bound in onWake read AreaTid only when they are pressed, so they are
 * bound once and serve whichever area is shown by then. Walking there and the relic row close the
 * world map themselves, while teleporting passes that closing on as a callback.
 */
#include "client/ui/map/UIWorldMapSelectPopup.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/dungeons/DungeonTimes.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/DungeonMonsterListPanel.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/map/BookMarkButton.h"
#include "client/ui/map/MapIcons.h"
#include "client/ui/map/RelicSign.h"
#include "client/ui/map/UIWorldMapMonsterListPanel.h"
#include "client/ui/map/UIWorldMapNpcListPanel.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/relics/RelicCard.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/Travel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static UiBox areaCard() {
    using namespace hint;
    // ShowKind takes the UISimpleWidgetColor of each of these buttons to grey it out, so all three
    // need one.
    const auto details = [](std::string_view name, uint32_t text) {
        return button(name, text).width(0).with<UISimpleWidgetColor>();
    };
    // The whole row is the click target, not a button within it, hence touchable.
    const UiBox relic =
        row("HolythingParent",
            {part("Relic"), row("GuildInfoObj", {stack({picture("GuildBackGroundSprite", 30).mayBeEmpty(),
                                                        picture("GuildFrontSprite", 30).mayBeEmpty()})
                                                     .size(30),
                                                 label("GuildNameLabel").verbatim()})})
            .pad(8, 6)
            .look(theme::sunken)
            .touchable();
    // The three buttons of the kinds share one place in a stack, since ShowKind leaves at most one
    // of them active.
    return column({row({column({note("TitleLabel"), heading("NameLabel")}).gap(0), part("BookMarkToggle")}),
                   divider(),
                   row({label("AppropriateLevelLabel"), note("DungeonRemainTimeLabel").right()}).height(26),
                   relic,
                   stack({details("VillageButton", townspeopleText), details("FieldButton", monstersText),
                          details("DungeonButton", floorsText)}),
                   row({button("AutoMoveButton", walkText).width(0).fill(),
                        mainButton("ImmediateMoveButton", teleportText).width(0).fill()})})
        .width(330)
        .pad(16)
        .gap(10)
        .look(theme::window)
        .touchable();
}

COMPONENT(UIWorldMapSelectPopup)
HINTS(UIWorldMapSelectPopup, areaCard())

void UIWorldMapSelectPopup::onWake() {
    constexpr const char* sound = "UI_ConfirmBtn";
    onClick(VillageButton, sound, bind(this, [this] { UIMgr::Open<UIWorldMapNpcListPanel>({AreaTid}); }));
    onClick(FieldButton, sound, bind(this, [this] { UIMgr::Open<UIWorldMapMonsterListPanel>({AreaTid}); }));
    onClick(DungeonButton, sound, bind<&UIWorldMapSelectPopup::OpenFloors>(this));
    onClick(AutoMoveButton, sound, bind<&UIWorldMapSelectPopup::WalkThere>(this));
    onClick(ImmediateMoveButton, sound, bind<&UIWorldMapSelectPopup::TeleportThere>(this));
    onClick(HolythingParent, sound, [] {
        // On an inter server the press does nothing at all, so the map stays open too.
        if (UILogic::IsInterServer()) return;
        UIPanelCloser::Close<UIWorldMapPanelNew>();
        openScreen("WarPossessionPanel");
    });
}

void UIWorldMapSelectPopup::SetData(uint32_t tid) {
    const auto area = LowDataMgr::GetStageAreaInfo(tid);
    // Both rows must exist before the card shows: ShowKind and WalkThere dereference the map
    // point, and TeleportThere the area row.
    const bool isKnown = area && LowDataMgr::GetMapPointInfoInfo(tid);
    // An unknown id is stored as 0, so that the area shown before does not linger behind the
    // hidden card.
    AreaTid = isKnown ? tid : 0;
    object()->setActive(isKnown);
    if (!isKnown) return;
    TitleLabel->setText(GetLocale(area->AreaTypeName));
    NameLabel->setText(GetLocale(area->AreaName));
    ShowKind(*area);
    BookMarkToggle->Show(tid);
    ShowRelic();
}

// Down to the minute
static std::string timeText(uint32_t seconds) {
    constexpr uint32_t hoursText = 10000620, bothText = 10000621, minutesText = 10000622;
    // Seconds are dropped: 3725 gives 1 hour and 62 % 60 = 2 minutes, while 7200 gives 2 hours and
    // 0 minutes, which takes the text with hours alone.
    const uint32_t hours = seconds / 3600, minutes = seconds / 60 % 60;
    // Below a minute both numbers are 0, so 59 seconds read as expired, just as 0 does.
    if (seconds < 60) return GetLocale(texts::expired);
    if (hours == 0) return GetLocale(minutesText, minutes);
    return minutes == 0 ? GetLocale(hoursText, hours) : GetLocale(bothText, hours, minutes);
}

// Follows the tables from the area to its floor, from there to the stage and on to the dungeon. A
// missing row at any step gives null, which the caller shows as an empty time.
static Row<StageLowData::DungeonInfoInfo> dungeonAt(uint32_t area) {
    const auto floor = LowDataMgr::GetStageAreaInfo_MajorArea(area);
    const auto stage = floor ? LowDataMgr::GetStageInfoInfo(floor->StageTID) : nullptr;
    return stage ? LowDataMgr::GetDungeonInfoInfo(stage->UseDungeonTID) : nullptr;
}

void UIWorldMapSelectPopup::ShowKind(const StageLowData::StageAreaInfo& area) {
    using enum eAreaKind;
    const auto kind = eAreaKind(area.AreaKind);
    const auto point = LowDataMgr::GetMapPointInfoInfo(area.TID);
    // Here the kind on the map point counts, not the one in the area row that chooses the button.
    const bool hasMonsters = eAreaKind(point->AreaKind) == Field && point->AppearMonsterList.IsVaild();
    // Each entry holds a button, the kind it shows for and whether it can be pressed. A village
    // without listed townspeople still shows VillageButton, but in its off colour and deaf to
    // touch, and the other two are hidden.
    for (const auto& [button, shownFor, isUsable] :
         {std::tuple(VillageButton, Village, !UILogic::GetWorldMapNpcList(area.TID).empty()),
          {FieldButton, Field, hasMonsters},
          {DungeonButton, Dungeon, true}}) {
        button->setActive(kind == shownFor);
        button->get<TouchArea>()->setEnabled(isUsable);
        button->get<UISimpleWidgetColor>()->SetOnOffColor(isUsable);
    }
    const auto dungeon = kind == Dungeon ? dungeonAt(area.TID) : nullptr;
    // The labels are written in every case, with empty text where nothing applies, because the
    // card is reused and would otherwise keep the level or time of the last area.
    AppropriateLevelLabel->setText(
        kind != Village && area.AppropriateLevel ? GetLocale(texts::fromLevel, area.AppropriateLevel) : "");
    DungeonRemainTimeLabel->setText(dungeon && dungeon->TimeUse ? timeText(timeLeftIn(*dungeon).total())
                                                                : "");
}

void UIWorldMapSelectPopup::ShowRelic() {
    // Show also returns who holds the relic; without a holder the row is hidden and its guild
    // fields are left as they were.
    const auto holder = Relic->Show(AreaTid);
    HolythingParent->setActive(bool(holder));
    if (!holder) return;
    WarPossessionHelper::SetHolyThingGuildInfoSetting(holder, {}, GuildInfoObj, GuildFrontSprite,
                                                      GuildBackGroundSprite, GuildNameLabel);
}

void UIWorldMapSelectPopup::OpenFloors() {
    constexpr uint32_t nothingKnown = 19000452;
    const auto floor = LowDataMgr::GetStageAreaInfo_MajorArea(AreaTid);
    // Without a floor there is no stage to list, so the player gets a message and the card stays.
    if (!floor) return refuseWith(nothingKnown);
    UIMgr::Open<UIWorldMapDungeonListPanel>({floor->StageTID});
}

void UIWorldMapSelectPopup::WalkThere() {
    const auto result = UILogic::walkTo(LowDataMgr::GetMapPointInfoInfo(AreaTid)->TeleportInfo);
    if (result == UILogic::Walk::OtherStage) refuseWith(texts::onAnotherMap);
    // Only a walk that begins closes the map. After any other result the player remains on it and
    // can choose again.
    if (result != UILogic::Walk::Begins) return;
    UILogic::tellOfTravel();
    UIPanelCloser::Close<UIWorldMapPanelNew>();
}

void UIWorldMapSelectPopup::TeleportThere() {
    const auto area = LowDataMgr::GetStageAreaInfo(AreaTid);
    // The closing goes along as a function and is not called here, so the map is still open while
    // the teleport is being offered.
    UILogic::offerTeleport(GetLocale(area->AreaName), area->TeleportInfo,
                           UIPanelCloser::Close<UIWorldMapPanelNew>);
}

}  // namespace halvard
