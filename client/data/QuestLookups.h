#pragma once

// Lookups of quests, their pages, and tutorials.

#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

inline constexpr ById<QuestLowData::QuestInfoList> GetQuestInfoByTID;
extern const RowsBy<QuestLowData::QuestInfo, uint32_t, uint32_t> GetQuestInfoByGroupNo;
Row<QuestLowData::QuestInfo> GetQuestInfo(uint32_t inTid);
Row<QuestLowData::QuestInfo> GetQuestInfo(uint32_t inGroup, uint32_t inNo);  // a step of a chain
extern const FirstBy<QuestLowData::QuestInfo, uint32_t> GetQuestInfo_QuestGroup;
extern const RowsBy<QuestLowData::QuestInfo, uint32_t> GetQuestInfosByGroup;
extern const RowsBy<QuestLowData::QuestInfo, uint32_t> GetQuestInfoByType;
// The rows of the area quests of which the player has one at a time; none for 0.
Rows<QuestLowData::QuestInfo> GetQuestSubGroupTID(uint32_t subGroup);

inline constexpr ById<QuestLowData::QuestObjectiveInfoList> GetQuestObjectiveInfo;
extern const RowsBy<QuestLowData::QuestObjectiveInfo, uint32_t> GetQuestObjectiveInfos;  // ObjectiveGroup
inline constexpr ById<QuestLowData::QuestRewardInfoList> GetQuestRewardInfo;
extern const RowsBy<QuestLowData::QuestRewardInfo, uint32_t> GetQuestRewardListInfo;  // RewardGroup
extern const RowsBy<QuestLowData::DirectInfo, uint32_t> GetQuestDirectInfo;           // DirectGroup

// Pages of the quest screens. Only the first list of a page tells its quests.
Row<QuestLowData::QuestUIInfo> GetQuestUIInfo(uint32_t inTid);
Row<QuestLowData::QuestUIInfo> GetQuestUIInfo(uint8_t inType, uint32_t inGroup, uint32_t inNo);
Row<QuestLowData::QuestUIInfo> GetQuestUIInfoByQuestTid(uint32_t inQuestTid);
extern const RowsBy<QuestLowData::QuestUIInfo, uint32_t> GetQuestUIInfoByTabType, GetQuestUIInfoByQuestType;

inline constexpr ById<TutorialLowData::TutorialInfoList> GetTutorialInfo;
extern const RowsBy<TutorialLowData::TutorialInfo, uint32_t> GetTutorialInfos;  // QuestTid

}  // namespace halvard::LowDataMgr
