/*
 * Tracks which guild holds each holy thing and when a guild last collected from it, and turns
 * changes of holder into badges and a refresh event. Holders are keyed by hallows_id, rewards by
 * guild and grade together. AddHolyThingInfo compares the old holder with the new one before it
 * merges.
 */
#include "client/game/store/RelicStore.h"

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/relics.h"
#include "client/services/RedDotManager.h"

namespace halvard {

namespace {

std::pair<uint64_t, uint32_t> guildAndGrade(const HolyThingRewardInfo& reward) {
    return {reward.guild_gsn, reward.hallows_grade};
}

}  // namespace

Rec<HolyThingInfo> RelicStore::GetHolyThingInfo(uint32_t tid) const {
    return findBy(listHolyThingInfo, &HolyThingInfo::hallows_id, tid);
}

bool RelicStore::isOurs(uint32_t tid) const {
    const auto held = GetHolyThingInfo(tid);
    // The test for 0 matters: without it a thing that no guild holds would count as ours for a
    // character whose own GuildGsn is 0.
    return held && held->guild_gsn != 0 && held->guild_gsn == NetData::instance()->MainUserInfo->GuildGsn;
}

Rec<HolyThingRewardInfo> RelicStore::GetHolyThingRewardInfo(uint64_t guild_gsn, uint32_t grade) const {
    return findBy(listHolyThingRewardInfo, guildAndGrade, std::pair(guild_gsn, grade));
}

Rec<MonsterHpInfo> RelicStore::GetMonsterHpInfo(uint32_t cid) const {
    return findBy(listMonsterHpInfo, &MonsterHpInfo::Cid, cid);
}

void RelicStore::AddHolyThingInfo(const Rec<HolyThingInfo>& thing) {
    if (!thing) return;
    const uint32_t tid = thing->hallows_id;
    const auto known = GetHolyThingInfo(tid);
    // Must be worked out before the merge, which writes into the very record that known points to;
    // afterwards the two serials would be equal.
    const bool changedHands = known && known->guild_gsn != thing->guild_gsn;
    merge(listHolyThingInfo, thing, &HolyThingInfo::hallows_id);

    // Raised for a thing seen for the first time or with a new holder; a repeat with the same
    // holder just fires the refresh.
    if (!known || changedHands) RedDotManager::AddEventAction(ERedDotEvents::WARPOSSESSION_RELIC, {}, tid);
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // A thing that is first heard of when our guild already holds it gets no occupation badge,
    // since changedHands needs an earlier holder to compare with.
    if (changedHands && thing->guild_gsn != 0 && guild && guild->GuildGsn == thing->guild_gsn)
        RedDotManager::AddEventAction(ERedDotEvents::WARPOSSESSION_OCCUPATION, {}, tid);
    fire(OnRefreshHolythingInfo);
}

void RelicStore::AddHolyThingRewardInfo(const Rec<HolyThingRewardInfo>& reward) {
    merge(listHolyThingRewardInfo, reward, guildAndGrade, &HolyThingRewardInfo::reward_minute,
          &HolyThingRewardInfo::last_reward_dt);
}

}  // namespace halvard
