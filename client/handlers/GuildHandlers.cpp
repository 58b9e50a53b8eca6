// Founding, joining and leaving a guild; its record, its link, and the marks that characters wear.

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/units.h"
#include "client/services/Hud.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/quests/UIAchieveRewardPopup.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/core/Log.h"
#include "engine/text/Text.h"

namespace halvard {
namespace {

// The same path serves adding, deleting and notices; what happened to the alert is told by the
// record alone.
void updateGuildAlert(const Rec<GuildAlertInfo>& alert) {
    GuildStore::instance()->AddGuildAlertInfo(alert);
    fire(GuildDataUpdateEvent);
}

// Callers with a single position wrap it in a list of one. Nothing is removed here, so a removal
// too is passed on as a record.
void updateGuildPlaces(const Records<GuildMemoryPositionInfo>& places) {
    const auto guild = GuildStore::instance();
    for (const auto& place : places) guild->AddGuildMemoryPositionInfo(place);
}

void noteGuildAttendance(uint64_t cuid, const std::string& date) {
    // Members missing from the held list are skipped, so the date is not kept for them.
    if (const auto member = GuildStore::instance()->GetGuildMemberInfo(cuid)) member->AttendanceDT = date;
}

void tellGuildAttendanceReward(const ItemInfo& reward) {
    const auto item = LowDataMgr::GetItemInfo(reward.Tid);
    // Without table data there is neither a name nor a grade to print, so only the chat line is
    // lost.
    if (!item) return;
    const std::string name = UILogic::GetGradeName(item->ItemGrade, GetLocale(item->ItemName));
    ChatStore::instance()->AddSystemChatting(GetLocale(texts::obtained, name, *reward.Cnt), false);
}

// The player's record lives in two places, MainUserInfo and the entry in UserInfos with the same
// Cuid. Both are changed together so that they cannot disagree about the guild. A gsn of 0 stands
// for no guild.
void setOwnGuildGsn(uint64_t gsn) {
    const auto net = NetData::instance();
    net->MainUserInfo->GuildGsn = gsn;
    if (const auto listed = findBy(net->UserInfos, &UserInfo::Cuid, net->MainUserInfo->Cuid))
        listed->GuildGsn = gsn;
}

// Without a name, the unit keeps the one it has.
void wearGuildMark(uint32_t suid, uint32_t icon, uint32_t back, const std::optional<std::string>& name) {
    // The player's unit has a record of its own besides the one in CharacterMgr. When suid is the
    // player's, both are written; for another unit the second entry is null.
    const auto mine = NetData::instance()->MyUnitInfo;
    for (const Rec<UnitInfo>& record :
         {CharacterMgr::instance()->GetUnitInfo(suid), mine->Suid == suid ? mine : nullptr}) {
        // Null also covers a unit that CharacterMgr does not know, so a notice about it changes
        // nothing.
        if (!record) continue;
        record->GuildIconId = icon;
        record->GuildBackId = back;
        if (name) record->GuildName = *name;
    }
}

// When the player asked for it, the guild's screen opens.
void enterGuild(const Rec<GuildInfoData>& data, bool wasAsked) {
    // Checked before the stores are touched, so a reply without a guild leaves the player's
    // present state whole.
    if (!data || !data->Guildinfo) return RecvHandler::failRequest();
    const GuildInfo& info = *data->Guildinfo;
    GuildStore::instance()->TakeGuild(*data);
    GuildStore::instance()->ClearJoinLists();
    // The guild is in the store before the player is said to belong to it.
    setOwnGuildGsn(info.GuildGsn);
    wearGuildMark(NetData::instance()->MyUnitInfo->Suid, info.MarkIconId, info.MarkBackId, *info.GuildName);

    fire(GuildDataUpdateEvent, UpdateGuildLevelOpenContents);
    // Opened only now, when the store is filled, so the screen has the new guild to show.
    if (wasAsked) UIMgr::Open<UIGuildPanel>();
    RedDotManager::OnEventGuildCreate();
    RedDotManager::OnEventGuildJoinRequest();
}

// Nothing of this guild may show in the next one.
void leaveGuild() {
    const auto guild = GuildStore::instance();
    // Works on the guild still held, so it has to come before the store is replaced.
    guild->DropGuildRaid();
    // The red dot actions are registered by slot, and the slots are known only from these
    // positions. Once the store is replaced the list is empty, and the actions would stay behind.
    for (const auto& place : guild->GuildMemoryPositionInfo_)
        RedDotManager::RemoveEventAction(ERedDotEvents::GUILD_MEMORY, ERedDotPoints::HUD_MENU_MEMORY_TAB_SLOT,
                                         place->memory_slot);
    // Starting from a fresh store resets each field without naming it, so a field added later is
    // cleared too. What should outlive the guild has to be moved across, as the rankings are. The
    // store object itself stays, and only its contents change.
    GuildStore fresh;
    fresh.GuildRankingInfos = std::move(guild->GuildRankingInfos);
    *guild = std::move(fresh);
    *GuildStorageStore::instance() = {};
    // Only the guild's part of this store is cleared, unlike the two guild stores above.
    DungeonStore::instance()->GuildDungeonInfos.clear();
    // The mark on the unit is not touched here; OnNotiLeaveGuild clears it when it names the
    // player's suid.
    setOwnGuildGsn(0);

    // Closed before the events, so the panel is not left to redraw itself for an empty guild.
    UIPanelCloser::Close<UIGuildPanel>();
    fire(GuildDataUpdateEvent);
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnLeave);
    fire(UpdateGuildLevelOpenContents);
    RedDotManager::OnEventGuildCreate();
    RedDotManager::OnEventGuildJoinRequest();
}

}  // namespace

HANDLER(OnGuildCreate, ResGuildCreate) {
    // Fails before the cost is booked, so a refused founding takes nothing from the player.
    if (!message->Guildinfo) return RecvHandler::failRequest();
    const auto guild = GuildStore::instance();
    guild->AddGuildInfo(message->Guildinfo);
    // A new guild has just its founder, so one member record is enough and TakeGuild is not
    // needed.
    guild->AddGuildMemberInfo(message->GuildMemberinfo);
    guild->ClearJoinLists();
    setOwnGuildGsn(message->Guildinfo->GuildGsn);
    spend(message->UseItemInfo);

    UIMgr::Open<UIGuildPanel>();
    fire(GuildDataUpdateEvent, UpdateGuildLevelOpenContents);
    RedDotManager::OnEventGuildCreate();
}

HANDLER(OnGuildJoin, ResGuildJoin) {
    enterGuild(message->GuildinfoData, true);
}

HANDLER(OnGuildInvitationAccept, ResGuildInvitationAccept) {
    enterGuild(message->GuildInfoData, true);
}

HANDLER(OnNotiGuildInfoAdd, NotiGuildInfoAdd) {
    // The data may be missing, and enterGuild checks it only afterwards, so the log needs a check
    // of its own.
    if (const auto& data = message->GuildInfoData)
        for (const auto& alert : data->listGuildAlertInfo) logMessage(alert->GuildName);
    // The player may be in the middle of something else when the notice comes, so the guild's
    // screen is not opened.
    enterGuild(message->GuildInfoData, false);
}

HANDLER(OnGuildDestroy, ResGuildDestroy) {
    leaveGuild();
}

HANDLER(OnGuildWithdraw, ResGuildWithdraw) {
    leaveGuild();
}

// Being removed by others calls for the same clearing as leaving or disbanding.
HANDLER(OnNotiGuildMemberKick, NotiGuildMemberKick) {
    leaveGuild();
}

HANDLER(OnGetGuildInfo, ResGetGuildInfo) {
    const auto guild = GuildStore::instance();
    guild->AddGuildInfo(message->Guildinfo);
    // Replaced whole, so members who have left drop out of the list.
    guild->GuildMemberInfos = message->listGuildMemberInfo;
    // An empty list keeps the alerts already held: with two known and none sent, the two remain.
    if (!message->listGuildAlertInfo.empty()) guild->GuildAlertInfos = message->listGuildAlertInfo;
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildInfoModify, ResGuildInfoModify) {
    GuildStore::instance()->AddGuildInfo(message->Guildinfo);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiGuildInfoModify, NotiGuildInfoModify) {
    GuildStore::instance()->AddGuildInfo(message->Guildinfo);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildLevelUp, ResGuildLevelUp) {
    GuildStore::instance()->AddGuildInfo(message->Guildinfo);
    fire(UpdateGuildLevelOpenContents);
}

HANDLER(OnGuildGetTotalRanking, ResGuildGetTotalRanking) {
    // Stored as one list, which leaveGuild carries over to the fresh store.
    GuildStore::instance()->GuildRankingInfos = message->listGuildRankingInfo;
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildGetRecommendation, ResGuildGetRecommendation) {}
HANDLER(OnGuildSearch, ResGuildSearch) {}

HANDLER(OnSetGuildLinkPath, ResSetGuildLinkPath) {
    GuildStore::instance()->AddGuildInfo(message->ChangeGuildInfo);
}

HANDLER(OnNotiChangeGuildLink, NotiChangeGuildLink) {
    constexpr uint32_t linkChanged = 10005906;
    logMessage("Call OnNotiChangeGuildLink");
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // A player without a guild has no record to change, and gets no message either.
    if (!guild) return;
    // The notice brings only the path, so it is written into the held record instead of replacing
    // it.
    guild->line_url = message->GuildLinkPath;
    tellPlayer(linkChanged);
}

HANDLER(OnNotiSetGuildLinkPathReward, NotiSetGuildLinkPathReward) {
    constexpr uint32_t noQuest = 0;
    const auto icons = iconsOf(message->listAddItemInfo);
    gain(message->listAddItemInfo);
    // The popup takes a quest number first; 0 is passed because this reward belongs to no quest.
    UIMgr::Open<UIAchieveRewardPopup>({noQuest, UIAchieveRewardPopup::PlainList, icons});
}

HANDLER(OnNotiEnterGuild, NotiEnterGuild) {
    wearGuildMark(message->uiSuid, message->uiMarkIconId, message->uiMarkBackId, *message->strGuildName);
    // Carries the suid, so that a listener can refresh the name of that one unit.
    fire(OnUnitNameUIGuildUpdate, message->uiSuid);
}

HANDLER(OnNotiLeaveGuild, NotiLeaveGuild) {
    // The empty string counts as a name and wipes the old one, together with both parts of the
    // mark. Passing no name here would leave the guild's name above the unit.
    wearGuildMark(message->uiSuid, 0, 0, "");
    fire(OnUnitNameUIGuildUpdate, message->uiSuid);
}

HANDLER(OnNotiChangeGuildMark, NotiChangeGuildMark) {
    // The notice has icons but no name, so the name has to be left out, not passed as empty.
    wearGuildMark(message->uiSuid, message->uiMarkIconId, message->uiMarkBackId, std::nullopt);
    fire(OnUnitNameUIGuildUpdate, message->uiSuid);
}

HANDLER(OnGuildDonation, ResGuildDonation) {
    GuildStore::instance()->AddGuildInfo(message->Guildinfo);
    GuildStore::instance()->AddGuildMemberInfo(message->GuildMemberinfo);
    spend(message->listUseItem);
    // Costs are booked before rewards, and the event waits for both.
    gain(message->listGetItem);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiGuildMemberGiveItem, NotiGuildMemberGiveItem) {
    constexpr uint32_t gift = 82000003;
    // Both names in the line go through here; an item without table data yields an empty one and
    // the line is still sent.
    const auto nameOf = [](uint32_t tid) {
        const auto item = LowDataMgr::GetItemInfo(tid);
        return item ? GetLocale(item->ItemName) : "";
    };
    gainItem(message->ItemTid, message->ullItemCnt);
    ChatStore::instance()->AddSystemChatting(
        GetLocale(gift, escapeTags(message->SenderNickName), nameOf(message->UseItemTid),
                  nameOf(uint32_t(message->ItemTid)), *message->ullItemCnt));
}

HANDLER(OnGuildAttendance, ResGuildAttendance) {
    constexpr uint32_t title = 10004729, text = 10004728;
    constexpr float popupDelay = 1.5f;
    const auto guild = GuildStore::instance();
    takeIfPresent(guild->GuildAttendanceCntInfo_, message->GuildAttendanceCntinfo);
    // The player's date is noted only when the reply has an attendance record; the rewards below
    // are booked either way.
    if (const auto& attendance = message->GuildAttendanceinfo) {
        guild->GuildAttendanceInfo_ = attendance;
        noteGuildAttendance(NetData::instance()->MainUserInfo->Cuid, attendance->attendance_ymd);
    }
    gain(message->listItemInfo);

    // Runs after gain, so the chat reports rewards that are already booked, with one line for each
    // known item.
    for (const auto& reward : message->listItemInfo) tellGuildAttendanceReward(*reward);
    UIMgr::EnqueueOpenPanel<UIItemPopupPanel>(PrevReturnType::None, popupDelay, {message});
    UIMgr::ShowToastMessagePanel(GetLocale(title), GetLocale(text), 2);
    RedDotManager::UpdateEvent(ERedDotEvents::GUILD_ATTENDANCE);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiGuildAttendanceCntInfo, NotiGuildAttendanceCntInfo) {
    if (const auto& counts = message->GuildAttendanceCntinfo) {
        GuildStore::instance()->GuildAttendanceCntInfo_ = counts;
        noteGuildAttendance(message->ullCuid, counts->reg_dt);
    }
    // Outside the condition, so the guild's screens are refreshed even when the notice has no
    // counts.
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildAlertAdd, ResGuildAlertAdd) {
    updateGuildAlert(message->GuildAlertinfo);
}

HANDLER(OnGuildAlertDel, ResGuildAlertDel) {
    updateGuildAlert(message->GuildAlertinfo);
}

HANDLER(OnGuildAlertInfo, NotiGuildAlertInfo) {
    updateGuildAlert(message->GuildAlertinfo);
}

HANDLER(OnAddGuildMemoryPosition, ResAddGuildMemoryPosition) {
    updateGuildPlaces({message->GuildMemoryPositioninfo});
}

HANDLER(OnGuildMemoryPositionRemove, ResGuildMemoryPositionRemove) {
    updateGuildPlaces({message->GuildMemoryPositioninfo});
}

HANDLER(OnGuildMemoryPositionNameChange, ResGuildMemoryPositionNameChange) {
    updateGuildPlaces({message->GuildMemoryPositioninfo});
}

HANDLER(OnGuildMemoryPositionSlotChange, ResGuildMemoryPositionSlotChange) {
    updateGuildPlaces(message->listGuildMemoryPositioninfo);
}

HANDLER(OnNotiGuildMemoryPositionData, NotiGuildMemoryPositionData) {
    updateGuildPlaces(message->listGuildMemoryPositionInfo);
}

HANDLER(OnGuildMemoryPositionTeleport, ResGuildMemoryPositionTeleport) {
    // The front panels are closed so that they do not cover the view after the move.
    UIPanelCloser::OnCloseHUDFrontPanels();
    spend(message->UseItemInfo);
}

}  // namespace halvard
