/*
 * Keeps the guild's quests and its monster kills in GuildStore in step with the server. A full
 * quest reply replaces both quest lists and sets hasQuests, while later replies merge single
 * records into them. The completion notice brings only a quest id, so it asks for the full lists
 * again, provided they were fetched before. Kills arrive as a list and grow by notices; the
 * contributions of single units are kept for two kills at most.
 */
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/requests/GuildQuestRequests.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"

namespace halvard {

HANDLER(OnGetGuildQestInfo, ResGetGuildQestInfo) {
    const auto guild = GuildStore::instance();
    guild->GuildQuestInfos = message->listGuildQuestInfo;
    guild->GuildQuestMemberInfos = message->listGuildQuestMemberInfo;
    // Set even when the lists are empty: it means they have been fetched. Without it,
    // OnNotiGuildQuestComplete asks for no refresh.
    guild->hasQuests = true;
    fire(GuildDataUpdateEvent);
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
    // A quest without a row gets no toast, but the refresh below still happens.
    if (const auto quest = LowDataMgr::GetQuestInfo(message->QuestTid))
        UIMgr::ShowToastMessagePanel(GetLocale(quest->Title), GetLocale(completed), 2);
    // Its aims are reached, or its reward is claimed: only the list tells which.
    const auto guild = GuildStore::instance();
    // Nothing is requested for lists that were never fetched. The guild is tested before its
    // GuildGsn is read.
    if (guild->hasQuests && guild->m_GuildInfo) MClient::GetGuildQestInfo(guild->m_GuildInfo->GuildGsn);
}

HANDLER(OnGuildMonsterContributionList, ResGuildMonsterContributionList) {
    GuildStore::instance()->GuildMonsterContributionInfoList = message->GuildMonsterContributionInfoList;
    GuildStore::instance()->hasKills = true;
}

HANDLER(OnGuildMonsterContributionUnitList, ResGuildMonsterContributionUnitList) {
    constexpr size_t ContributionMaxCount = 2;
    auto& held = GuildStore::instance()->GuildMonsterContributionUnitDic;
    const uint64_t kill = message->ullGuildMonsterContributionGsn;
    // Makes room only for a kill not yet held. With kills 3 and 7 held, a reply for 9 first drops
    // whichever the container lists first, and a reply for 7 just overwrites its entry.
    if (!held.contains(kill) && held.size() >= ContributionMaxCount) held.erase(held.begin());
    held[kill] = message->GuildMonsterContributionUnitInfoList;
}

HANDLER(OnNotiGuildMonsterContributionInfo, NotiGuildMonsterContributionInfo) {
    auto& kills = GuildStore::instance()->GuildMonsterContributionInfoList;
    const auto& kill = message->GuildMonsterContributionInfo;
    // A kill already listed stays as it is and is not updated. The null test must come first,
    // since the search reads the kill's id.
    if (kill && !findBy(kills, &GuildMonsterContributionInfo::monster_contribution_gsn,
                        kill->monster_contribution_gsn))
        kills.push_back(kill);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiUpdateGuildQuestInfo, NotiUpdateGuildQuestInfo) {}

}  // namespace halvard
