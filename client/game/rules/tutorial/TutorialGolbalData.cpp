/*
 * Starts a quest's tutorial when TutorialUpdateEvent names that quest, unless the saved list
 * already holds it or the tables have no tutorial for it. Nothing is heard before Reset or after
 * Clear.
 */
#include "client/game/rules/tutorial/TutorialGolbalData.h"

#include <algorithm>

#include "client/data/QuestLookups.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/game/events/QuestEvents.h"

namespace halvard {

void TutorialGolbalData::Reset() {
    Load();
    // Reset may run again without Clear in between. A listener left over would run TutorialUpdate
    // twice for one event.
    listeners_.RemoveAll();
    listeners_.Add(TutorialUpdateEvent, [this](uint32_t questTid) { TutorialUpdate(questTid); });
}

void TutorialGolbalData::Clear() {
    listeners_.RemoveAll();
}

void TutorialGolbalData::SetCleared(uint32_t questTid) {
    auto& cleared = GetData().QuestTidList;
    if (std::ranges::count(cleared, questTid)) return;
    cleared.push_back(questTid);
    Save();
}

void TutorialGolbalData::TutorialUpdate(uint32_t questTid) {
    const bool isCleared = std::ranges::count(GetData().QuestTidList, questTid) > 0;
    if (!isCleared && !LowDataMgr::GetTutorialInfos(questTid).empty()) Show(questTid);
}

}  // namespace halvard
