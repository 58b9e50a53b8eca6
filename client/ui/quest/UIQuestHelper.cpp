/*
 * Holds functions on quest progress whose bodies hand a name to NOT_BUILT and read neither tables
 * nor progress. Those with a result return an empty one.
 */
#include "client/ui/quest/UIQuestHelper.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Row<QuestLowData::QuestObjectiveInfo> UIQuestHelper::GetCurrentQuestObjectInfo(uint32_t) {
    NOT_BUILT("UIQuestHelper.GetCurrentQuestObjectInfo");
    // Null is also the answer for an unknown quest, so callers have to test for it in any case.
    return nullptr;
}

void UIQuestHelper::UpdateCurrentQuestMonsterList() {
    NOT_BUILT("UIQuestHelper.UpdateCurrentQuestMonsterList");
}

bool UIQuestHelper::isQuestMonster(uint32_t) {
    NOT_BUILT("UIQuestHelper.isQuestMonster");
    return {};
}

void UIQuestHelper::SendQuestProgress(eQuestCompleteType, uint32_t) {
    NOT_BUILT("UIQuestHelper.SendQuestProgress");
}

uint32_t UIQuestHelper::GetTalkQuestNpc() {
    NOT_BUILT("UIQuestHelper.GetTalkQuestObjectiveInfo");
    // By the header, 0 stands for nobody.
    return 0;
}

void UIQuestHelper::OnInitLawfulEnterPrisonQuestLevelListData() {
    NOT_BUILT("UIQuestHelper.OnInitLawfulEnterPrisonQuestLevelListData");
}

void UIQuestHelper::OnUpdateCriminalCityQuest() {
    NOT_BUILT("UIQuestHelper.OnUpdateCriminalCityQuest");
}

}  // namespace halvard
