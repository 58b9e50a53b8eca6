/*
 * Turns the quest records of the character into the state of the tower whose floors are quests,
 * and seconds into localized text. The quest group is the link: GetCurrentExpDungeonInfo picks a
 * record by it, CurrentNetExpTowerLevel makes a floor number of it, and GetDungeonQuestDataInfo
 * compares that number with the floor being shown. Rewards go another way: AddExptowerRewardList
 * must have filled the shared map for a floor before the two reward getters find anything there.
 */
#include "client/game/rules/dungeons/UIDungeonHelper.h"

#include <map>

#include "client/base/Singletons.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"

namespace halvard {
namespace {

// Groups run upwards with the floors, so 99001 is floor 1 and 99100 is floor 100.
constexpr uint32_t ExpTowerFirstLevelTID = 99001, topLevelGroup = 99100;

struct ExpTowerRewards : Singleton<ExpTowerRewards> {
    std::map<int32_t, Rows<QuestLowData::QuestRewardInfo>> byFloor;
};

}  // namespace

// Left-over seconds are dropped: 4859 gives 1 hour and 20 minutes, 3659 gives 1 hour alone. Up to
// and including 60 seconds the text has no number, so a count of 0 minutes is never shown.
std::string UIDungeonHelper::GetTimeText(uint32_t seconds) {
    constexpr uint32_t lastMinute = 10000525, minutesText = 10000107, hoursText = 10000108,
                       bothText = 10000104;
    const uint32_t hours = seconds / 3600, minutes = seconds / 60 % 60;
    if (seconds == 0) return GetLocale(texts::expired);
    if (seconds <= 60) return GetLocale(lastMinute);
    if (hours == 0) return GetLocale(minutesText, minutes);
    return minutes == 0 ? GetLocale(hoursText, hours) : GetLocale(bothText, hours, minutes);
}

std::string UIDungeonHelper::GetInfinityTowerTimeText(uint32_t seconds) {
    constexpr uint32_t secondsText = 10000106;
    return seconds == 0 ? GetLocale(texts::expired) : GetLocale(secondsText, seconds);
}

void UIDungeonHelper::GetDungeonItemInfoList(std::vector<DungeonItemInfo>& list, eRewardType type,
                                             const JsonCustomData& tids) {
    for (const uint32_t tid : tids.ids()) list.push_back({.ItemType = type, .TID = tid});
}

// A completion date in 1970 marks a quest that is still open. The bound sinks with each open quest
// found, so the order of the store does not matter: with 99001 done and 99003 met before 99002,
// the result is 99002. The top floor is noted even when it is done, for the case that nothing is
// open.
Rec<QuestNormalInfo> UIDungeonHelper::GetCurrentExpDungeonInfo() {
    Rec<QuestNormalInfo> lowestOpen, top;
    uint32_t lowest = topLevelGroup;
    for (const auto& quest : QuestStore::instance()->QuestNormalInfos) {
        const uint32_t group = quest->quest_group;
        if (group == topLevelGroup) top = quest;
        if (group < ExpTowerFirstLevelTID || group > lowest) continue;
        if (UILogic::IsDateYear1970(quest->quest_complete_dt)) lowestOpen = quest, lowest = group;
    }
    return lowestOpen ? lowestOpen : top;
}

int32_t UIDungeonHelper::CurrentNetExpTowerLevel(const Rec<QuestNormalInfo>& quest) {
    const uint32_t group = quest ? *quest->quest_group : 0;
    return group < ExpTowerFirstLevelTID ? 0 : int32_t(group - ExpTowerFirstLevelTID + 1);
}

// Nothing comes back only without a stage. Without an objective the title is looked up with 0, and
// progress and maximum stay 0.
std::optional<UIDungeonHelper::QuestDataInfo> UIDungeonHelper::GetDungeonQuestDataInfo(
    int32_t level, Row<StageLowData::StageInfoInfo> stage) {
    if (!stage) return std::nullopt;
    const auto quest = LowDataMgr::GetQuestInfo(stage->GiveQuestID);
    const auto objective = quest ? LowDataMgr::GetQuestObjectiveInfo(quest->Objective) : nullptr;
    QuestDataInfo data{.QuestTitleLocaleText = GetLocale(objective ? objective->ObjectiveTitle : 0)};
    const auto current = GetCurrentExpDungeonInfo();
    const int32_t reached = CurrentNetExpTowerLevel(current);
    data.CurrentNetTowerLevel = uint32_t(reached);
    if (!objective) return data;
    data.MaxQuestValue = objective->Value;
    // Floors below the one reached count as full and those above it stay at 0. On the floor itself
    // the last progress field that is not 0 wins.
    if (reached > level) {
        data.CurrentQuestProgress = objective->Value;
    } else if (current && reached == level) {
        for (const uint32_t progress :
             {*current->quest_progress_1, *current->quest_progress_2, *current->quest_progress_3})
            if (progress) data.CurrentQuestProgress = progress;
    }
    return data;
}

void UIDungeonHelper::AddExptowerRewardList(int32_t floor, uint32_t rewardGroup) {
    const auto rewards = LowDataMgr::GetQuestRewardListInfo(rewardGroup);
    // An empty group is not stored, so a later call can still fill the floor.
    if (!rewards.empty()) ExpTowerRewards::instance().byFloor.try_emplace(floor, rewards);
}

int32_t UIDungeonHelper::GetExptowerRewardCount(int32_t floor) {
    const auto& floors = ExpTowerRewards::instance().byFloor;
    const auto found = floors.find(floor);
    return found == floors.end() ? 0 : int32_t(found->second.size());
}

uint32_t UIDungeonHelper::GetExptowerRewardTID(int32_t floor, int32_t place) {
    // The count is 0 for an unknown floor, so this check also keeps at() from throwing.
    if (place < 0 || place >= GetExptowerRewardCount(floor)) return 0;
    return ExpTowerRewards::instance().byFloor.at(floor)[size_t(place)]->TID;
}

}  // namespace halvard
