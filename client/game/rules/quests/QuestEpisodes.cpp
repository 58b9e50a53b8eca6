/*
 * Turns the single record of a line of quests into a sorted list of episodes. The tables give the
 * episodes and their quests, and the record's quest_level, compared with each QuestNo, gives the
 * character's place among them.
 */
#include "client/game/rules/quests/QuestEpisodes.h"

#include <algorithm>
#include <tuple>

#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/net/protocol/quests.h"

namespace halvard {

std::vector<QuestEpisode> GetQuestEpisodes(eQuestGroup line) {
    const auto record = UIQuestHelper::GetQuestNormalInfo(line);
    if (!record) return {};
    // next is the first quest not yet finished: at level 5 it is 5, and 6 once 5 is finished.
    const uint32_t current = record->quest_level, next = current + UIQuestHelper::isFinished(*record);
    std::vector<QuestEpisode> episodes;
    for (const auto row : LowDataMgr::GetQuestUIInfoByQuestType(uint32_t(line))) {
        QuestEpisode episode{.row = row};
        for (const uint32_t id : row->Quest1.ids())
            if (const auto quest = LowDataMgr::GetQuestInfo(id)) episode.quests.push_back(quest);
        if (episode.quests.empty()) continue;
        // Must come before the partition, which moves finished quests to the back, so that front
        // and back no longer hold the lowest and highest numbers. This relies on Quest1 listing
        // its quests in rising order.
        episode.QuestState = current < episode.quests.front()->QuestNo  ? eQuestGroupType::Next
                             : current > episode.quests.back()->QuestNo ? eQuestGroupType::Complete
                                                                        : eQuestGroupType::Current;
        // The range returned is the finished part. Quests 4, 5, 6 with next at 5 become 5, 6, 4,
        // and finished is 1.
        const auto open = std::ranges::stable_partition(
            episode.quests, [=](Row<QuestLowData::QuestInfo> quest) { return quest->QuestNo >= next; });
        episode.finished = open.size();
        episodes.push_back(std::move(episode));
    }
    // The order of the enumerators in eQuestGroupType is the order of the list.
    std::ranges::sort(episodes, {}, [](const QuestEpisode& episode) {
        return std::tuple(episode.QuestState, episode.row->TID);
    });
    return episodes;
}

}  // namespace halvard
