// What a guild does: donations, attendance, alerts, saved positions, quests, dungeons and hunts.

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/reddot/RedDotManager.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/items.h"
#include "client/services/Toasts.h"
#include "client/ui/frame/Opening.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "engine/ui/Text.h"

namespace halvard {

namespace {

// Additions, deletions and notices all end here through the same call, so the record itself has to
// carry the difference between them.
void updateGuildAlert(const Rec<GuildAlertInfo>& alert) {
    GuildStore::instance()->AddGuildAlertInfo(alert);
    fire(GuildDataUpdateEvent);
}

// Adding, removing, renaming and moving a position all arrive as records for the same call.
// Positions that are not in the list are left as they are.
void updateGuildPlaces(const Records<GuildMemoryPositionInfo>& places) {
    const auto guild = GuildStore::instance();
    for (const auto& place : places) guild->AddGuildMemoryPositionInfo(place);
}

// A cuid that is not in the member list is ignored. The date comes from attendance_ymd for the
// player and from reg_dt for a notice.
void noteGuildAttendance(uint64_t cuid, const std::string& date) {
    if (const auto member = GuildStore::instance()->GetGuildMemberInfo(cuid)) member->AttendanceDT = date;
}

void tellGuildAttendanceReward(const ItemInfo& reward) {
    constexpr uint32_t received = 19000167;
    const auto item = LowDataMgr::GetItemInfo(reward.Tid);
    // An item without table data has no name to show, so its chat line is dropped; the reward
    // itself was booked by the caller.
    if (!item) return;
    const std::string name = UILogic::GetGradeName(item->ItemGrade, GetLocale(item->ItemName));
    ChatStore::instance()->AddSystemChatting(GetLocale(received, name, *reward.Cnt), false);
}

}  // namespace

HANDLER(OnGuildDonation, ResGuildDonation) {
    GuildStore::instance()->AddGuildInfo(message->Guildinfo);
    GuildStore::instance()->AddGuildMemberInfo(message->GuildMemberinfo);
    spend(message->listUseItem);
    gain(message->listGetItem);
    // Fired last, when the guild, the member, the cost and the reward are all booked.
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiGuildMemberGiveItem, NotiGuildMemberGiveItem) {
    constexpr uint32_t gift = 82000003;
    // Gives an empty name for an item without table data, so the chat line is still written.
    const auto nameOf = [](uint32_t tid) {
        const auto item = LowDataMgr::GetItemInfo(tid);
        return item ? GetLocale(item->ItemName) : "";
    };
    // Booked first and without looking at the tables, so a missing name cannot cost the player the
    // gift.
    gainItem(message->ItemTid, message->ullItemCnt);
    ChatStore::instance()->AddSystemChatting(
        GetLocale(gift, escapeTags(message->SenderNickName), nameOf(message->UseItemTid),
                  nameOf(uint32_t(message->ItemTid)), *message->ullItemCnt));
}

HANDLER(OnGuildAttendance, ResGuildAttendance) {
    constexpr uint32_t title = 10004729, text = 10004728;
    constexpr float popupDelay = 1.5f;
    const auto guild = GuildStore::instance();
    // A reply without counts leaves the held ones standing.
    takeIfPresent(guild->GuildAttendanceCntInfo_, message->GuildAttendanceCntinfo);
    if (const auto& attendance = message->GuildAttendanceinfo) {
        guild->GuildAttendanceInfo_ = attendance;
        // The reply does not name the member, because it answers the player; the cuid is taken
        // from the player's own record.
        noteGuildAttendance(NetData::instance()->MainUserInfo->Cuid, attendance->attendance_ymd);
    }
    gain(message->listItemInfo);

    for (const auto& reward : message->listItemInfo) tellGuildAttendanceReward(*reward);
    // The popup is given the reply itself and waits for the delay, while the toast below is shown
    // straight away.
    UIMgr::EnqueueOpenPanel<UIItemPopupPanel>(PrevReturnType::None, popupDelay, {message});
    UIMgr::ShowToastMessagePanel(GetLocale(title), GetLocale(text), 2);
    // The attendance record has to be stored by now, or the red dot would be worked out from the
    // earlier state.
    RedDotManager::UpdateEvent(ERedDotEvents::GUILD_ATTENDANCE);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiGuildAttendanceCntInfo, NotiGuildAttendanceCntInfo) {
    // Concerns the member named by ullCuid, who need not be the player. Without counts nothing is
    // stored, but the event still goes out.
    if (const auto& counts = message->GuildAttendanceCntinfo) {
        GuildStore::instance()->GuildAttendanceCntInfo_ = counts;
        noteGuildAttendance(message->ullCuid, counts->reg_dt);
    }
    fire(GuildDataUpdateEvent);
}

// Hostile guilds

HANDLER(OnGuildAlertAdd, ResGuildAlertAdd) {
    updateGuildAlert(message->GuildAlertinfo);
}

HANDLER(OnGuildAlertDel, ResGuildAlertDel) {
    updateGuildAlert(message->GuildAlertinfo);
}

HANDLER(OnGuildAlertInfo, NotiGuildAlertInfo) {
    updateGuildAlert(message->GuildAlertinfo);
}

// Saved positions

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
    // A change of slot can touch several positions, so this reply brings a list where adding,
    // removing and renaming bring one record.
    updateGuildPlaces(message->listGuildMemoryPositioninfo);
}

HANDLER(OnNotiGuildMemoryPositionData, NotiGuildMemoryPositionData) {
    updateGuildPlaces(message->listGuildMemoryPositionInfo);
}

HANDLER(OnGuildMemoryPositionTeleport, ResGuildMemoryPositionTeleport) {
    UIPanelCloser::OnCloseHUDFrontPanels();
    spend(message->UseItemInfo);
}

// Quests

HANDLER(OnGetGuildQestInfo, ResGetGuildQestInfo) {
    const auto guild = GuildStore::instance();
    // Both lists are replaced whole, so quests and member entries that the reply no longer has
    // disappear.
    guild->GuildQuestInfos = message->listGuildQuestInfo;
    guild->GuildQuestMemberInfos = message->listGuildQuestMemberInfo;
    // Set even when the lists are empty, which tells a guild without quests from one whose quests
    // have not arrived. It precedes the red dots, which depend on the quest state.
    guild->hasQuests = true;
    RedDotManager::UpdateEvent(ERedDotEvents::GUILD_QUEST_REWARD);
    RedDotManager::UpdateEvent(ERedDotEvents::GUILD_MISSION_REWARD);
}

HANDLER(OnGuildQuestComplete, ResGuildQuestComplete) {
    GuildStore::instance()->AddGuildQuestInfo(message->GuildQuestinfo);
}

HANDLER(OnGuildQuestAdditem, ResGuildQuestAdditem) {
    GuildStore::instance()->AddGuildQuestInfo(message->AddGuildQuestInfo);
    GuildStore::instance()->AddGuildQuestMemberInfo(message->AddGuildQuestMemberInfo);
    spend(message->UseItemInfo);
}

HANDLER(OnNotiGuildQuestComplete, NotiGuildQuestComplete) {
    constexpr uint32_t completed = 10004874;
    // Only a toast: the quest record is not changed by this notice, and a quest without table data
    // shows nothing.
    if (const auto quest = LowDataMgr::GetQuestInfo(message->QuestTid))
        UIMgr::ShowToastMessagePanel(GetLocale(quest->Title), GetLocale(completed), 2);
}

// Dungeons and hunts

HANDLER(OnGuildDungeonOpen, ResGuildDungeonOpen) {
    spend(message->DeleteItemInfo);
    DungeonStore::instance()->AddGuildDungeonInfo(message->GuildDungeoninfo);
}

HANDLER(OnNotiGuildDungeonInfoUpdate, NotiGuildDungeonInfoUpdate) {
    // Dungeons are taken in one at a time, so those the notice leaves out stay in the store.
    for (const auto& dungeon : message->listGuildDungeonInfo)
        DungeonStore::instance()->AddGuildDungeonInfo(dungeon);
}

HANDLER(OnGuildMonsterContributionList, ResGuildMonsterContributionList) {
    // Replaces the whole list, including kills that came in by notice. The flag is set for an
    // empty list too.
    GuildStore::instance()->GuildMonsterContributionInfoList = message->GuildMonsterContributionInfoList;
    GuildStore::instance()->hasKills = true;
}

HANDLER(OnGuildMonsterContributionUnitList, ResGuildMonsterContributionUnitList) {
    constexpr size_t ContributionMaxCount = 2;
    auto& held = GuildStore::instance()->GuildMonsterContributionUnitDic;
    const uint64_t kill = message->ullGuildMonsterContributionGsn;
    // Keeps the unit lists of two kills at most. With two held, a third kill pushes out whichever
    // entry comes first in the container, not necessarily the older one. A kill that is already
    // held is overwritten in place and pushes out nothing.
    if (!held.contains(kill) && held.size() >= ContributionMaxCount) held.erase(held.begin());
    held[kill] = message->GuildMonsterContributionUnitInfoList;
}

HANDLER(OnNotiGuildMonsterContributionInfo, NotiGuildMonsterContributionInfo) {
    auto& kills = GuildStore::instance()->GuildMonsterContributionInfoList;
    const auto& kill = message->GuildMonsterContributionInfo;
    // A notice repeated for the same monster_contribution_gsn leaves the first record as it was,
    // so the list gets no duplicates.
    if (kill && !findBy(kills, &GuildMonsterContributionInfo::monster_contribution_gsn,
                        kill->monster_contribution_gsn))
        kills.push_back(kill);
    fire(GuildDataUpdateEvent);
}

}  // namespace halvard
