/*
 * Builds ranked lists of who contributed how much to a monster kill or to a quest, and picks the
 * player's own line out of such a list. Both builders turn records of the guild store into one
 * share per contributor and hand them, with a total, to the same helper, which sorts them and
 * fills in rank and total. The shares hold plain values, so a list does not follow later changes
 * in the store and has to be built again.
 */
#include "client/game/rules/guild/GuildShares.h"

#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/guild/GuildQuests.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"

namespace halvard::UIGuildHelper {
namespace {

// Equal contributions still get different ranks: 50, 50 and 20 become 1, 2 and 3, and the stable
// sort keeps the two 50s in the order they came in.
std::vector<GuildShare> ranked(std::vector<GuildShare> shares, uint64_t total) {
    std::ranges::stable_sort(shares, std::greater(), &GuildShare::Contribution);
    for (uint32_t rank = 0; GuildShare & share : shares) share.Rank = ++rank, share.TotalContribution = total;
    return shares;
}

// Leaves rank, contribution and total at 0, so the caller has to fill them in.
GuildShare shareOf(const GuildMemberInfo& member) {
    return {.Cuid = member.unit_gsn,
            .Legion = member.guild_legion,
            .Position = member.guild_position,
            .ClassType = member.cid,
            .NicName = member.nickname};
}

}  // namespace

std::vector<GuildShare> sharesOfKill(uint64_t monster_contribution_gsn) {
    const auto guild = GuildStore::instance();
    const auto held = guild->GuildMonsterContributionUnitDic.find(monster_contribution_gsn);
    if (held == guild->GuildMonsterContributionUnitDic.end()) return {};
    std::vector<GuildShare> shares;
    uint64_t total = 0;
    for (const auto& unit : held->second) {
        // A contributor who is not found among the members keeps the share, only with legion 0;
        // the other values come from the kill's own record.
        const auto member = guild->GetGuildMemberInfo(unit->ullCuid);
        shares.push_back({.Cuid = unit->ullCuid,
                          .Legion = member ? *member->guild_legion : 0,
                          .Position = uint32_t(*unit->eGuildPosition),
                          .ClassType = unit->uiCid,
                          .NicName = unit->strNickname,
                          .Contribution = unit->uiContribution});
        total += unit->uiContribution;
    }
    return ranked(std::move(shares), total);
}

std::vector<GuildShare> sharesOfQuest(uint32_t quest) {
    const auto guild = GuildStore::instance();
    const auto row = LowDataMgr::GetQuestInfo(quest);
    // The table row and the progress record are both needed for the total below, so the list is
    // empty if either is missing.
    const auto progress = findBy(guild->GuildQuestInfos, &GuildQuestInfo::quest_id, quest);
    if (!row || !progress) return {};
    std::vector<GuildShare> shares;
    for (const auto& record : guild->GuildQuestMemberInfos) {
        // Here name, class and position come from the member, so a record whose owner is not found
        // is dropped.
        const auto member = record->quest_id == quest ? guild->GetGuildMemberInfo(record->unit_gsn) : nullptr;
        if (!member) continue;
        shares.push_back(shareOf(*member));
        shares.back().Contribution = contributionOf(*record);
    }
    // The total is asked for by the quest's row and type instead of being summed from the listed
    // shares, as it is for a kill.
    return ranked(std::move(shares), totalOf(*row, GuildQuestType(*progress->quest_type)));
}

// A player who is not in the list gets a share with rank 0 and a rate of 0 that still shows name
// and class; without a member record it is wholly empty.
GuildShare ownShareOf(const std::vector<GuildShare>& shares) {
    const auto own = std::ranges::find(shares, *NetData::instance()->MainUserInfo->Cuid, &GuildShare::Cuid);
    if (own != shares.end()) return *own;
    const auto me = ownMember();
    return me ? shareOf(*me) : GuildShare();
}

}  // namespace halvard::UIGuildHelper
