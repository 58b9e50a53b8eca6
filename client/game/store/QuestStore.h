#pragma once

// How far the character has come with its quests.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/quests.h"

namespace halvard {

struct QuestStore : Store<QuestStore> {
    QuestStore();

    Records<QuestNormalInfo> QuestNormalInfos;  // one for each chain; the others have one for each quest
    Records<QuestMissionInfo> QuestMissionInfos;
    Records<QuestEventInfo> QuestEventInfos;
    Records<QuestRepeatInfo> QuestRepeatInfos;
    Records<QuestAreaInfo> QuestAreaInfos;
    Rec<QuestWorldDailyMissionInfo> m_QuestWorldDailyMissionInfo;
    bool IsFirstQuest = false;  // its opening was shown

    // Each merges a list, or {one}, and fires QuestUpdateEvent once unless there was nothing in it.
    void AddQuestNormalInfo(const Records<QuestNormalInfo>&);
    void AddQuestMissionInfo(const Records<QuestMissionInfo>&);
    void AddQuestEventInfo(const Records<QuestEventInfo>&);
    void AddQuestRepeatInfo(const Records<QuestRepeatInfo>&);
    void AddQuestAreaInfo(const Records<QuestAreaInfo>&);

    // Of the quests of an area, the one that became active last; none if the character has none of them.
    Rec<QuestAreaInfo> GetAcitveAreaQuest(uint32_t inAreaTid) const;
};

}  // namespace halvard
