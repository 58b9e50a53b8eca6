/*
 * Chooses the colour and the icon of a quest's title together in questTitleLook; each getter hands
 * out one half of that choice, so the two cannot disagree.
 */
#pragma once

// How the HUD sets off the title of a quest.

#include "client/data/UIConstants.h"
#include "client/game/rules/quests/QuestTypes.h"

namespace halvard::UILogic {

struct QuestTitleLook {
    Color color;
    std::string_view icon;
};

constexpr QuestTitleLook questTitleLook(eQuestType questType) {
    using namespace UIConstants;
    using enum eQuestType;
    if (questType == Sub) return {QuestHudTitleUIColorSub, "icon_quest_02"};
    // Relies on the four StageQuest values, 61 to 64, standing together in eQuestType.
    if (questType >= StageQuest_One && questType <= StageQuest_Monthy)
        return {QuestHudTitleUIColorDate, "icon_quest_03"};
    // Types without a look of their own share the icon of Main but not its colour.
    return {questType == Main ? QuestHudTitleUIColorMain : QuestHudTitleUIColorDafault, "icon_quest_01"};
}

constexpr Color GetQuestHudTitleColor(eQuestType questType) {
    return questTitleLook(questType).color;
}
constexpr std::string_view GetQuestHudTitleIconSpriteName(eQuestType questType) {
    return questTitleLook(questType).icon;
}

}  // namespace halvard::UILogic
