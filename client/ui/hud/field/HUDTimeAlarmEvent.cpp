/*
 * Shows a clock with the time left in the current dungeon, or in the guild's raid there. Enabling
 * looks up the dungeon of the stage and drops the records of the last one; Refresh then takes the
 * records from the store and notes the server time. A tick every five seconds works out what
 * remains from these and writes it into the label. The guild's record goes before the player's own
 * when both are there. HUDTimeTextItem is just the label with its sign.
 */
#include "client/ui/hud/field/HUDTimeAlarmEvent.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/DungeonEvents.h"
#include "client/game/requests/DungeonRequests.h"
#include "client/game/rules/dungeons/UIDungeonHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(HUDTimeTextItem, "Common/HUDTimeTextItem")
HINTS(HUDTimeTextItem, row({icon("Sign", "hud_clock", 20), hudLabel("TextLabel", 17).tint(theme::gold)})
                           .width(170)
                           .pad(10, 3)
                           .gap(6)
                           .look(theme::glass))

COMPONENT(HUDTimeAlarmEvent)
HINTS(HUDTimeAlarmEvent, stack({part("TimeTextItem").hidden()}))
HUD_PART(HUDTimeAlarmEvent, HudPlace::TimeLeft)

void HUDTimeTextItem::AddText(const std::string& text) {
    TextLabel->setText(text);
}
const std::string& HUDTimeTextItem::GetText() const {
    return TextLabel->text();
}
void HUDTimeTextItem::SetColor(Color color) {
    TextLabel->color = color;
}

void HUDTimeAlarmEvent::onWake() {
    onEvent<&HUDTimeAlarmEvent::Refresh>(this, AddUnitDungeonInfoUpdate);
    onEvent<&HUDTimeAlarmEvent::RefreshIfChanged>(this, UnitDungeonInfoLowLevelUpdate);
}

// Refresh comes before the early return, because it also hides the clock: in a stage without a
// dungeon both records are null. Clearing them first keeps the time of an earlier stage from being
// counted on.
void HUDTimeAlarmEvent::onEnable() {
    constexpr float untilRequest = 5, period = 5;
    const uint32_t stage = NetData::instance()->MainUserInfo->LastStageId;
    DungeonInfo = countingDungeonOf(stage);
    isLobby_ = DungeonInfo && LowDataMgr::GetStageInfoInfo(stage)->UseLobby == 1;
    NetGuildDungeonInfo = nullptr;
    NetDungeonInfo = nullptr;
    Refresh();
    if (!DungeonInfo) return;
    after(untilRequest, [] { MClient::GetUnitDungeonInfos(); });
    start(every(period, [this] { OnCallBackTimeAlarmEvent(); }));
}

void HUDTimeAlarmEvent::Refresh() {
    if (DungeonInfo) {
        const auto store = DungeonStore::instance();
        const uint32_t group = DungeonInfo->DungeonGroup;
        takeIfPresent(NetGuildDungeonInfo,
                      findBy(store->GuildDungeonInfos, &GuildDungeonInfo::stage_id, group));
        takeIfPresent(NetDungeonInfo, findBy(store->UnitDungeonInfos, &UnitDungeonInfo::dungeon_id, group));
        // The base for timeLeft, which subtracts the seconds since this moment, so it has to be
        // renewed together with the records.
        FixedServerTime = UILogic::serverTime();
    }
    OnCallBackTimeAlarmEvent();
}

// News of another dungeon says nothing about the time that has passed in this one.
void HUDTimeAlarmEvent::RefreshIfChanged(const std::vector<Rec<UnitDungeonInfo>>& changed) {
    if (DungeonInfo && findBy(changed, &UnitDungeonInfo::dungeon_id, DungeonInfo->DungeonGroup)) Refresh();
}

// The clock is shown or hidden before the state of the hero is looked at. For one who is dying or
// dead the text thus stays in view and stands still. A missing hero counts as idle, and the time
// goes on.
void HUDTimeAlarmEvent::OnCallBackTimeAlarmEvent() {
    TimeTextItem->object()->setActive(NetGuildDungeonInfo || NetDungeonInfo);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const auto state = hero ? hero->CurrentState() : UnitState::Idle;
    if (state == UnitState::Dying || state == UnitState::Dead) return;
    if (NetGuildDungeonInfo) return showRaidTime();
    if (!NetDungeonInfo) return;
    const uint32_t left = timeLeft().total();
    show(left);
    DungeonStore::instance()->SetRemainUnitDungeonInfo(NetDungeonInfo->dungeon_id, left);
}

// Once its boss has fallen, the raid may stay for a while.
void HUDTimeAlarmEvent::showRaidTime() {
    constexpr uint32_t endDelayRow = 10001240, endsSoon = 10004796;
    const auto delay = uint32_t(LowDataMgr::GetConfigValue(endDelayRow));
    const auto later = [](DateTime date, uint32_t seconds) { return date + TimeSpan::fromSeconds(seconds); };
    const DateTime now = UILogic::serverTime();
    const DateTime cleared = UILogic::GetDate(NetGuildDungeonInfo->raid_clear_dt);
    // The raid is over from the clear date until the delay has run out. With a delay of 60 and a
    // clear at 12:00:00, the clock shows 40 at 12:00:20; after 12:01:00 the opening date decides
    // again.
    const bool isOver = cleared <= now && now <= later(cleared, delay);
    if (isOver) {
        // Tested first, since the unsigned difference would wrap around: 60 gives 50, but 8 gives
        // 0.
        const uint32_t pause = delay > 10 ? delay - 10 : 0;
        if (UILogic::GetRefreshTime(pause, "HudTimeGuildRaidEndShowMsg").isFlag)
            UIMgr::ShowToastInfoMessagePanel(GetLocale(endsSoon), true);
    }
    const DateTime opened = UILogic::GetDate(NetGuildDungeonInfo->raid_open_dt);
    if (!isOver && opened == DateTime()) return;
    const DateTime end = isOver ? later(cleared, delay) : later(opened, DungeonInfo->DungeonDurationTime);
    // Clamped before the cast, as a negative double has no defined value as uint32_t. An end that
    // has passed shows 0, and fractions are cut off.
    show(uint32_t(std::clamp((end - now).totalSeconds(), 0.0, double(UINT32_MAX))));
}

void HUDTimeAlarmEvent::show(uint32_t seconds) {
    TimeTextItem->AddText(UIDungeonHelper::GetTimeText(seconds));
}

// In a lobby no seconds are taken off, however long the stay. The call needs its namespace,
// because this method hides the free function of the same name.
DungeonTime HUDTimeAlarmEvent::timeLeft() const {
    const double inside = isLobby_ ? 0 : (UILogic::serverTime() - FixedServerTime).totalSeconds();
    return halvard::timeLeft(*NetDungeonInfo, inside);
}

std::string HUDTimeAlarmEvent::GetTimeTextItem() const {
    return TimeTextItem->object()->activeSelf() ? TimeTextItem->GetText() : "";
}

// Also none while there is just a guild record, since that one is counted from dates in
// showRaidTime.
std::optional<DungeonTime> HUDTimeAlarmEvent::timeLeftIn(uint32_t dungeonGroup) const {
    if (!NetDungeonInfo || NetDungeonInfo->dungeon_id != dungeonGroup) return std::nullopt;
    return timeLeft();
}

}  // namespace halvard
