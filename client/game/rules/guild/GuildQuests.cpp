/*
 * Works out the state and progress of guild quests from two sources: the quest tables give the
 * quests and their aims, the records in GuildStore give the guild's counters and claims. The
 * states and counts are computed anew at each call, with nothing kept here. The type has to be
 * handed through unchanged, since it decides which record matches, how a claim is recognised and
 * how the aims are looked up.
 */
#include "client/game/rules/guild/GuildQuests.h"

#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"

namespace halvard::UIGuildHelper {
namespace {

// Id and type must both match. Null means that there is no record of the quest, which stateOf
// reports as Next.
Rec<GuildQuestInfo> recordOf(const Quest& quest, GuildQuestType type) {
    for (const auto& record : GuildStore::instance()->GuildQuestInfos)
        if (record->quest_id == quest.TID && record->quest_type == uint32_t(type)) return record;
    return nullptr;
}

bool isClaimed(const GuildQuestInfo& record, GuildQuestType type) {
    return type == GuildQuestType::Mission ? isMissionCompleted(record) : isDateSet(record.quest_complete_dt);
}

}  // namespace

std::vector<Row<Quest>> guildQuests(GuildQuestType type) {
    constexpr uint32_t missionTab = 31, growthTab = 32;
    const auto pages =
        LowDataMgr::GetQuestUIInfoByTabType(type == GuildQuestType::Mission ? missionTab : growthTab);
    // Pages of both have the type of growth quests.
    if (pages.empty() || eQuestType(pages.front()->QuestType) != eQuestType::GuildLevelQuest) return {};
    std::vector<Row<Quest>> quests;
    // Ids without a quest row are skipped, so there may be fewer quests than the pages name.
    for (const auto page : pages)
        for (const uint32_t tid : page->Quest1.ids())
            if (const auto quest = LowDataMgr::GetQuestInfoByTID(tid)) quests.push_back(quest);
    return quests;
}

GuildQuestState stateOf(const Quest& quest, GuildQuestType type) {
    using enum GuildQuestState;
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // Comes before the look at the record, so a mission above the guild's level is Limite even if
    // a record of it exists. Growth quests skip this test.
    if (type == GuildQuestType::Mission && (!guild || guild->Level < quest.OpenGuildLv)) return Limite;
    const auto record = recordOf(quest, type);
    if (!record) return Next;
    if (isClaimed(*record, type)) return Complete;
    const auto aims = aimsOf(quest, type);
    // One unfinished aim is enough. With aims of 5 and 10, counters of 5 and 7 give NowPlaying,
    // and 5 and 10 give NowComplete.
    for (size_t i = 0; i < aims.size(); ++i)
        if (progressOf(quest, type, i) < aims[i]->Value) return NowPlaying;
    // Without aims there is nothing to fulfil, so such a quest stays NowPlaying until it is
    // claimed.
    return aims.empty() ? NowPlaying : NowComplete;
}

// The Objective of a mission names one aim, that of a growth quest a group.
std::vector<Row<Objective>> aimsOf(const Quest& quest, GuildQuestType type) {
    if (type == GuildQuestType::Mission) {
        const auto aim = LowDataMgr::GetQuestObjectiveInfo(quest.Objective);
        return aim ? std::vector{aim} : std::vector<Row<Objective>>();
    }
    const auto aims = LowDataMgr::GetQuestObjectiveInfos(quest.Objective);
    return {aims.begin(), aims.end()};
}

uint32_t progressOf(const Quest& quest, GuildQuestType type, size_t aim) {
    const auto record = recordOf(quest, type);
    const auto aims = aimsOf(quest, type);
    if (!record || aim >= aims.size()) return 0;
    // After the claim the counters no longer matter: each aim counts as fully reached.
    if (isClaimed(*record, type)) return aims[aim]->Value;
    const uint32_t counters[] = {record->quest_progress_1, record->quest_progress_2,
                                 record->quest_progress_3};
    // A record has three counters, so an aim at place 3 or later reads as 0.
    return aim < std::size(counters) ? counters[aim] : 0;
}

uint64_t totalOf(const Quest& quest, GuildQuestType type) {
    uint64_t total = 0;
    for (const auto aim : aimsOf(quest, type)) total += aim->Value;
    return total;
}

uint32_t presentGrowthQuest() {
    constexpr uint32_t first = 30001;
    // Finds the lowest id among the unclaimed growth quests, with 0 for none so far: 30004 and
    // 30003 give 30003.
    uint32_t present = 0;
    for (const auto& record : GuildStore::instance()->GuildQuestInfos)
        if (record->quest_type == uint32_t(GuildQuestType::Growth) &&
            !isClaimed(*record, GuildQuestType::Growth) && (present == 0 || record->quest_id < present))
            present = record->quest_id;
    return present ? present : first;
}

bool isRewardWaiting(const GuildQuestInfo& quest) {
    // A record whose quest is not in the table has no reward waiting.
    const auto row = LowDataMgr::GetQuestInfo(quest.quest_id);
    return row && stateOf(*row, GuildQuestType(*quest.quest_type)) == GuildQuestState::NowComplete;
}

}  // namespace halvard::UIGuildHelper
