#pragma once

// How characters come on with their quests.

#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/quests.h"
#include "practice/server/Character.h"

namespace halvard::practice {

using enum eQuestCompleteType;

// The record of a line of quests that has come to this quest. It is open unless there is a date.
Rec<QuestNormalInfo> questLine(uint32_t group, uint32_t level, uint32_t progress = 0,
                               const std::string& completed = UILogic::unsetDate);

// Counts for every open objective that fits, and tells the client.
void countForQuests(Character& me, const std::function<bool(const QuestLowData::QuestObjectiveInfo&)>& fits,
                    uint32_t times = 1);
// The same for those that ask for this deed, and name either nothing or this thing: an item, an NPC, a stage.
void countForQuests(Character& me, eQuestCompleteType deed, uint32_t thing = 0, uint32_t times = 1);

void countKill(Character& me, const Unit& monster);

// Daily missions of an earlier day begin anew.
void beginMissions(Character& me);

}  // namespace halvard::practice
