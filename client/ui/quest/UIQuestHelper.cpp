#include "client/ui/quest/UIQuestHelper.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Row<QuestLowData::QuestObjectiveInfo> UIQuestHelper::GetCurrentQuestObjectInfo(uint32_t) {
    NOT_BUILT("UIQuestHelper.GetCurrentQuestObjectInfo");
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

}  // namespace halvard
