// Founding, joining and leaving a guild; its record, its link, and the marks that characters wear.

#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/reddot/RedDotManager.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/units.h"
#include "client/services/Toasts.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/items/RewardIcons.h"
#include "client/ui/quest/UIAchieveRewardPopup.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/core/Log.h"

namespace halvard {

namespace {

void setOwnGuildGsn(uint64_t gsn) {
    const auto net = NetData::instance();
    net->MainUserInfo->GuildGsn = gsn;
    if (const auto listed = findBy(net->UserInfos, &UserInfo::Cuid, net->MainUserInfo->Cuid))
        listed->GuildGsn = gsn;
}

// Without a name, the unit keeps the one it has.
void wearGuildMark(uint32_t suid, uint32_t icon, uint32_t back, const std::optional<std::string>& name) {
    const auto mine = NetData::instance()->MyUnitInfo;
    for (const Rec<UnitInfo>& record :
         {CharacterMgr::instance()->GetUnitInfo(suid), mine->Suid == suid ? mine : nullptr}) {
        if (!record) continue;
        record->GuildIconId = icon;
        record->GuildBackId = back;
        if (name) record->GuildName = *name;
    }
}

// When the player asked for it, the guild's screen opens.
void enterGuild(const Rec<GuildInfoData>& data, bool wasAsked) {
    if (!data || !data->Guildinfo) return RecvHandler::failRequest();
    const GuildInfo& info = *data->Guildinfo;
    GuildStore::instance()->TakeGuild(*data);
    GuildStore::instance()->ClearJoinLists();
    setOwnGuildGsn(info.GuildGsn);
    wearGuildMark(NetData::instance()->MyUnitInfo->Suid, info.MarkIconId, info.MarkBackId, *info.GuildName);

    fire(GuildDataUpdateEvent);
    if (wasAsked) {
        fire(UpdateGuildLevelOpenContents);
        UIMgr::Open<UIGuildPanel>();
    }
    RedDotManager::OnEventGuildCreate();
    RedDotManager::OnEventGuildJoinRequest();
}

// Nothing of this guild may show in the next one.
void leaveGuild() {
    const auto guild = GuildStore::instance();
    guild->DropGuildRaid();
    for (const auto& place : guild->GuildMemoryPositionInfo_)
        RedDotManager::RemoveEventAction(ERedDotEvents::GUILD_MEMORY, ERedDotPoints::HUD_MENU_MEMORY_TAB_SLOT,
                                         place->memory_slot);
    GuildStore fresh;
    fresh.GuildRankingInfos = std::move(guild->GuildRankingInfos);
    *guild = std::move(fresh);
    *GuildStorageStore::instance() = {};
    DungeonStore::instance()->GuildDungeonInfos.clear();
    setOwnGuildGsn(0);

    UIPanelCloser::Close<UIGuildPanel>();
    fire(GuildDataUpdateEvent);
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnLeave);
    fire(UpdateGuildLevelOpenContents);
    RedDotManager::OnEventGuildCreate();
    RedDotManager::OnEventGuildJoinRequest();
}

}  // namespace

HANDLER(OnGuildCreate, ResGuildCreate) {
    if (!message->Guildinfo) return RecvHandler::failRequest();
    const auto guild = GuildStore::instance();
    guild->AddGuildInfo(message->Guildinfo);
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
    if (const auto& data = message->GuildInfoData)
        for (const auto& alert : data->listGuildAlertInfo) logMessage(alert->GuildName);
    enterGuild(message->GuildInfoData, false);
}

HANDLER(OnGuildDestroy, ResGuildDestroy) {
    leaveGuild();
}

HANDLER(OnGuildWithdraw, ResGuildWithdraw) {
    leaveGuild();
}

HANDLER(OnNotiGuildMemberKick, NotiGuildMemberKick) {
    leaveGuild();
}

HANDLER(OnGetGuildInfo, ResGetGuildInfo) {
    const auto guild = GuildStore::instance();
    guild->AddGuildInfo(message->Guildinfo);
    guild->GuildMemberInfos = message->listGuildMemberInfo;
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
    if (!guild) return;
    guild->line_url = message->GuildLinkPath;
    tellPlayer(linkChanged);
}

HANDLER(OnNotiSetGuildLinkPathReward, NotiSetGuildLinkPathReward) {
    constexpr uint32_t noQuest = 0, plainList = 2;
    const auto icons = iconsOf(message->listAddItemInfo);
    gain(message->listAddItemInfo);
    if (const auto popup = UIMgr::Open<UIAchieveRewardPopup>(PrevReturnType::None, {noQuest, plainList}))
        popup->CreateRewardItems(icons);
}

HANDLER(OnNotiEnterGuild, NotiEnterGuild) {
    wearGuildMark(message->uiSuid, message->uiMarkIconId, message->uiMarkBackId, *message->strGuildName);
    fire(OnUnitNameUIGuildUpdate, message->uiSuid);
}

HANDLER(OnNotiLeaveGuild, NotiLeaveGuild) {
    wearGuildMark(message->uiSuid, 0, 0, "");
    fire(OnUnitNameUIGuildUpdate, message->uiSuid);
}

HANDLER(OnNotiChangeGuildMark, NotiChangeGuildMark) {
    wearGuildMark(message->uiSuid, message->uiMarkIconId, message->uiMarkBackId, std::nullopt);
    fire(OnUnitNameUIGuildUpdate, message->uiSuid);
}

}  // namespace halvard
