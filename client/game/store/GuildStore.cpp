/*
 * Holds the state of the character's guild and applies updates to it. TakeGuild sets the whole
 * picture, and the Add methods then change single entries, found by their keys. Two things reach
 * beyond this store: the guild's dungeons are handed to DungeonStore, and dropping a raid clears
 * name plates through events.
 */
#include "client/game/store/GuildStore.h"

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/MemoryEvents.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/PartySeats.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/RedDotManager.h"

namespace halvard {

void GuildStore::ClearJoinLists() {
    MyGuildRequireInfoList.clear();
    MyGuildInvitationInfoList.clear();
    GuildRequireInfoForGuildList.clear();
    GuildInvitationInfoForGuildList.clear();
}

Rec<GuildMemberInfo> GuildStore::GetGuildMemberInfo(uint64_t Cuid) const {
    return findBy(GuildMemberInfos, &GuildMemberInfo::unit_gsn, Cuid);
}

void GuildStore::TakeGuild(const GuildInfoData& data) {
    m_GuildInfo = data.Guildinfo;
    GuildMemberInfos = data.listGuildMemberInfo;
    GuildAlertInfos = data.listGuildAlertInfo;
    GuildAttendanceInfo_ = data.GuildAttendanceinfo;
    GuildAttendanceCntInfo_ = data.GuildAttendanceCntinfo;
    GuildMemoryPositionInfo_ = data.listGuildMemoryPositionInfo;
    // Set before the check for a guild below, so that data without one also replaces the dungeons
    // of the guild before.
    DungeonStore::instance()->GuildDungeonInfos = data.GuildDungeoninfo;
    // Cleared before the early return; otherwise the marks of a former guild would outlast it.
    listAddGuildMarkId.clear();
    if (!m_GuildInfo) return;
    for (uint64_t mark : m_GuildInfo->listAddGuildMarkId) listAddGuildMarkId.push_back(uint32_t(mark));
}

void GuildStore::AddGuildInfo(const Rec<GuildInfo>& guild) {
    takeIfPresent(m_GuildInfo, guild);
}

void GuildStore::AddGuildMemberInfo(const Rec<GuildMemberInfo>& member) {
    // An absent member falls through to replace; only a present one can be asked whether it has
    // left.
    if (member && hasLeft(*member))
        removeBy(GuildMemberInfos, &GuildMemberInfo::unit_gsn, member->unit_gsn);
    else
        replace(GuildMemberInfos, member, &GuildMemberInfo::unit_gsn);
    // The count is derived from the list, not from the message: with 30 listed, one leaving makes
    // it 29. The list therefore has to be complete before single changes arrive.
    if (m_GuildInfo) m_GuildInfo->MemberCnt = uint32_t(GuildMemberInfos.size());
}

void GuildStore::AddGuildAlertInfo(const Rec<GuildAlertInfo>& alert) {
    replace(GuildAlertInfos, alert, &GuildAlertInfo::alert_guild_gsn);
}

void GuildStore::AddGuildMemoryPositionInfo(const Rec<GuildMemoryPositionInfo>& place) {
    if (!place) return;
    // merge hands back the given record itself only if the slot had no entry yet.
    const bool isNew = merge(GuildMemoryPositionInfo_, place, &GuildMemoryPositionInfo::memory_slot) == place;
    const auto tell = isNew ? RedDotManager::AddEventAction : RedDotManager::UpdateEvent;
    tell(ERedDotEvents::GUILD_MEMORY, ERedDotPoints::HUD_MENU_MEMORY_TAB_SLOT, place->memory_slot);
    fire(MemoryUpdateEvent);
}

void GuildStore::AddGuildQuestInfo(const Rec<GuildQuestInfo>& quest) {
    using Quest = GuildQuestInfo;
    if (merge(GuildQuestInfos, quest, &Quest::quest_id, &Quest::quest_progress_1, &Quest::quest_progress_2,
              &Quest::quest_progress_3, &Quest::progress_upd_dt, &Quest::quest_reg_dt,
              &Quest::quest_complete_dt, &Quest::last_upd_dt))
        RedDotManager::OnEventAddGuildQuestInfo(quest->quest_id);
}

void GuildStore::AddGuildQuestMemberInfo(const Rec<GuildQuestMemberInfo>& share) {
    // A member has one share in each quest, so (5, 10) and (5, 11) are separate entries.
    merge(GuildQuestMemberInfos, share,
          [](const auto& one) { return std::pair(*one.unit_gsn, *one.quest_id); });
}

void GuildStore::DropGuildRaid() {
    // The raid is taken out of the store before any event fires, so listeners already find none,
    // and a second call returns at once.
    const auto raid = std::exchange(m_sGuildRaidInfo, nullptr);
    if (!raid) return;
    // The parties are moved out of the shared record first, then disbanded one by one; each member
    // that disband gives back has its name plate cleared.
    for (const auto& party : std::exchange(raid->sGuildRaidPartyInfoList, {}))
        for (const auto& member : disband(*party)) fire(OnUnitNameUIGuildRaidDelete, member->NickName);
}

}  // namespace halvard
