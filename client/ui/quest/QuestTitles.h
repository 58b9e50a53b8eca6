#pragma once

// How the HUD sets off the title of a quest, by the QuestType of its row.

#include "client/ui/layout/UIConstants.h"

namespace halvard::UILogic {

struct QuestTitleLook {
    Color color;
    std::string_view icon;
};

constexpr QuestTitleLook questTitleLook(uint32_t questType) {
    using namespace UIConstants;
    constexpr uint32_t main = 1, sub = 2, firstOfStage = 61, lastOfStage = 64;
    if (questType == sub) return {QuestHudTitleUIColorSub, "icon_quest_02"};
    if (questType >= firstOfStage && questType <= lastOfStage)
        return {QuestHudTitleUIColorDate, "icon_quest_03"};
    return {questType == main ? QuestHudTitleUIColorMain : QuestHudTitleUIColorDafault, "icon_quest_01"};
}

constexpr Color GetQuestHudTitleColor(uint32_t questType) {
    return questTitleLook(questType).color;
}
constexpr std::string_view GetQuestHudTitleIconSpriteName(uint32_t questType) {
    return questTitleLook(questType).icon;
}

}  // namespace halvard::UILogic
