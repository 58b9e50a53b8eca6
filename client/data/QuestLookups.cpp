/*
 * Defines the lookups of quests, their pages and tutorials, mostly as indexes over table columns.
 * The way from a quest to its page runs through two of them: group and number give the quest row,
 * and its TID then gives the pages that list it.
 */
#include "client/data/QuestLookups.h"

#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/TutorialLowData.h"
#include "engine/core/Log.h"

namespace halvard::LowDataMgr {

using namespace QuestLowData;
using namespace TutorialLowData;

const RowsBy<QuestInfo, uint32_t, uint32_t> GetQuestInfoByGroupNo(QuestInfoList, &QuestInfo::QuestGroup,
                                                                  &QuestInfo::QuestNo);
const FirstBy<QuestInfo, uint32_t> GetQuestInfo_QuestGroup(QuestInfoList, &QuestInfo::QuestGroup);
const RowsBy<QuestInfo, uint32_t> GetQuestInfosByGroup(QuestInfoList, &QuestInfo::QuestGroup);
const RowsBy<QuestInfo, uint32_t> GetQuestInfoByType(QuestInfoList, &QuestInfo::QuestType);
static const RowsBy<QuestInfo, uint32_t> subGroups(QuestInfoList, &QuestInfo::QuestSubGroup);

const RowsBy<QuestObjectiveInfo, uint32_t> GetQuestObjectiveInfos(QuestObjectiveInfoList,
                                                                  &QuestObjectiveInfo::ObjectiveGroup);
const RowsBy<QuestRewardInfo, uint32_t> GetQuestRewardListInfo(QuestRewardInfoList,
                                                               &QuestRewardInfo::RewardGroup);
const RowsBy<DirectInfo, uint32_t> GetQuestDirectInfo(DirectInfoList, &DirectInfo::DirectGroup);

const RowsBy<QuestUIInfo, uint32_t> GetQuestUIInfoByTabType(QuestUIInfoList, &QuestUIInfo::TabType);
const RowsBy<QuestUIInfo, uint32_t> GetQuestUIInfoByQuestType(QuestUIInfoList, &QuestUIInfo::QuestType);
// Files a page under each quest in its list: "101,102" makes it turn up for both 101 and 102. A
// list with an element that is no number files the page under no quest at all.
static const Index pages(QuestUIInfoList, [](const QuestUIInfo& page) { return page.Quest1.strictIds(); });

const RowsBy<TutorialInfo, uint32_t> GetTutorialInfos(TutorialInfoList, &TutorialInfo::QuestTid);

Row<QuestInfo> GetQuestInfo(uint32_t inTid) {
    return QuestInfoList.find(inTid);
}

Row<QuestInfo> GetQuestInfo(uint32_t inGroup, uint32_t inNo) {
    return GetQuestInfoByGroupNo(inGroup, inNo).front();
}

Rows<QuestInfo> GetQuestSubGroupTID(uint32_t subGroup) {
    // Asking for 0 gives no rows, not all the quests whose QuestSubGroup is 0.
    return subGroup ? subGroups(subGroup) : Rows<QuestInfo>();
}

Row<QuestUIInfo> GetQuestUIInfo(uint32_t inTid) {
    return QuestUIInfoList.find(inTid);
}

// The first quest of this group and number that has the type decides the result, even if no page
// lists it; the row is empty then.
Row<QuestUIInfo> GetQuestUIInfo(uint8_t inType, uint32_t inGroup, uint32_t inNo) {
    for (auto quest : GetQuestInfoByGroupNo(inGroup, inNo)) {
        if (quest->QuestType != inType) continue;
        // This only logs. The search below goes on and finds nothing, as no page has the type.
        if (GetQuestUIInfoByQuestType(inType).empty())
            logError("[CustomMsg] LowDataMgr.GetQuestUIInfo():questUIInfoList has null or 0");
        // Of several fitting pages the last in the index wins, whereas GetQuestUIInfoByQuestTid
        // takes the first and ignores the type.
        Row<QuestUIInfo> last;
        for (auto page : pages.all(quest->TID))
            if (page->QuestType == inType) last = page;
        return last;
    }
    return {};
}

Row<QuestUIInfo> GetQuestUIInfoByQuestTid(uint32_t inQuestTid) {
    return pages.first(inQuestTid);
}

}  // namespace halvard::LowDataMgr
