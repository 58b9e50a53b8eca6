#pragma once

// Times as the dungeon screens tell them, lists of rewards by kind, and the tower whose floors are quests.

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/data/JsonCustomData.h"
#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/quests.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class eRewardType : int32_t;

namespace UIDungeonHelper {

std::string GetTimeText(uint32_t seconds);  // "1 h 20 min", never more precise than minutes
std::string GetInfinityTowerTimeText(uint32_t seconds);

// A row of a list of rewards. Without a TID it is a caption, or room between two groups.
struct DungeonItemInfo {
    std::string MonsterName, StageName;
    eRewardType ItemType{};
    uint32_t TID = 0;
};
void GetDungeonItemInfoList(std::vector<DungeonItemInfo>& list, eRewardType type, const JsonCustomData& tids);

// The tower whose hundred floors are quests: the one that the character has come to, which is the top floor
// once all are done; none before the first.
Rec<QuestNormalInfo> GetCurrentExpDungeonInfo();
int32_t CurrentNetExpTowerLevel(const Rec<QuestNormalInfo>& quest);  // from 1; 0 for another quest

struct QuestDataInfo {
    std::string QuestTitleLocaleText;
    uint32_t CurrentQuestProgress = 0, MaxQuestValue = 0;
    uint32_t CurrentNetTowerLevel = 0;
};
std::optional<QuestDataInfo> GetDungeonQuestDataInfo(int32_t level, Row<StageLowData::StageInfoInfo> stage);

// The rewards of its floors, by their index. A floor keeps the group that it was given first.
void AddExptowerRewardList(int32_t floor, uint32_t rewardGroup);
int32_t GetExptowerRewardCount(int32_t floor);
uint32_t GetExptowerRewardTID(int32_t floor, int32_t place);  // 0 if there is none

}  // namespace UIDungeonHelper
}  // namespace halvard
