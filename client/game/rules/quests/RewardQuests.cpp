/*
 * Builds two lists of reward quests from the quest store and the tables, afresh at each call. Both
 * go through addRewardQuest, which works out whether the quest is complete, while the callers
 * decide whether its reward has been taken. The world's daily mission differs from the rest: it is
 * one record, and its quest is worked out from the day.
 */
#include "client/game/rules/quests/RewardQuests.h"

#include <algorithm>
#include <tuple>

#include "client/data/ConfigLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"

namespace halvard {
namespace {

using Quest = QuestLowData::QuestInfo;

// A missing row gives false, so after a true the row can be read.
bool isListed(Row<Quest> quest, eQuestType type) {
    return quest && !quest->Hide && eQuestType(quest->QuestType) == type;
}

// Not without an objective.
void addRewardQuest(std::vector<RewardQuest>& list, const Quest& quest, uint32_t groupId = 0,
                    bool isGetReward = false) {
    const auto objective = LowDataMgr::GetQuestObjectiveInfos(quest.Objective).front();
    if (objective)
        list.push_back(
            {&quest, groupId, UIQuestHelper::IsCompleteQuestObjectInfo(quest, *objective), isGetReward});
}

}  // namespace

std::vector<RewardQuest> openAchievements() {
    std::vector<RewardQuest> list;
    for (const auto& line : QuestStore::instance()->QuestNormalInfos) {
        const auto quest = LowDataMgr::GetQuestInfo(line->quest_group, line->quest_level);
        if (!isListed(quest, eQuestType::Achievement_Growth)) continue;
        // A completion date ends a line only at the last quest of its group; at an earlier level
        // the achievement is still listed.
        const bool isOver = quest->QuestGroupLast && UIQuestHelper::isFinished(*line);
        if (!isOver) addRewardQuest(list, *quest);
    }
    // IsComplete is negated because false sorts before true: a complete quest 30 gives (false, 30)
    // and comes before an incomplete quest 10 with (true, 10).
    std::ranges::sort(list, {},
                      [](const RewardQuest& one) { return std::tuple(!one.IsComplete, one.quest->TID); });
    return list;
}

std::vector<RewardQuest> dailyMissions() {
    const int32_t resetHour = dailyMissionResetHour();
    const auto isTaken = [=](const std::string& date) {
        return UIQuestHelper::GetCompleteDate(resetHour, date);
    };
    const auto quests = QuestStore::instance();
    std::vector<RewardQuest> list;
    for (const auto& mission : quests->QuestRepeatInfos) {
        const auto quest = LowDataMgr::GetQuestInfo(mission->quest_id);
        if (isListed(quest, eQuestType::Daily_Normal))
            addRewardQuest(list, *quest, 0, isTaken(mission->quest_complete_dt));
    }
    // 0 means that no quest was found for today, and the list then holds the repeated missions
    // alone. The same reset hour chooses the quest and judges its reward, so both turn over
    // together.
    if (const uint32_t today = UIQuestHelper::GetWorldDailyMissionInfoQuestTid(resetHour)) {
        const auto& world = *quests->m_QuestWorldDailyMissionInfo;
        addRewardQuest(list, *LowDataMgr::GetQuestInfo(today), world.mission_id,
                       isTaken(world.mission_complete_dt));
    }
    std::ranges::sort(list, {}, [](const RewardQuest& one) { return one.quest->TID; });
    return list;
}

int32_t dailyMissionResetHour() {
    constexpr int64_t usualHour = 5;
    // The usual hour is the fallback for a configuration without this value.
    return int32_t(LowDataMgr::GetConfigValue("QuestDailyMissionResetTime", usualHour));
}

}  // namespace halvard
