#pragma once

// What an event asks for and gives: quests to fulfil, levels to reach, payments to add up. Its page lists the
// steps, its badge shows while one of them is ready.

#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/quests.h"
#include "engine/core/Rec.h"

namespace halvard {

struct UIEventRewardInfo {
    uint32_t ItemTid = 0;
    uint32_t ItemCount = 0;
};

struct EventStep {
    uint32_t id = 0;  // of its quest; of its row if it asks for payments
    uint32_t titleId = 0;
    uint64_t count = 0, goal = 0;
    UIEventRewardInfo reward;
    bool isReceived = false;
    bool isReady = false;  // its reward waits

    std::string title() const;
    float part() const { return goal ? float(count) / float(goal) : 1; }
};

// Those of one row, in its order; quests that the tables do not know whole are left out.
std::vector<EventStep> eventSteps(const EventLowData::EventInfo& row);
// Those of all rows of an event that asks for payments, by their goals.
std::vector<EventStep> paymentSteps(uint32_t EventGroup);

// What the tables lack of a quest, in words for the log; empty if it is whole.
std::string missingQuestRow(uint32_t questTid);

// The character's record, if it has come to just this quest.
Rec<QuestNormalInfo> eventQuestRecord(const QuestLowData::QuestInfo& quest);

}  // namespace halvard
