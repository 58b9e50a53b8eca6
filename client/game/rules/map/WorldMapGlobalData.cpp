/*
 * Decides which continents are open by comparing the TID of the present main quest with a
 * threshold from the configuration, looked up anew at each call.
 */
#include "client/game/rules/map/WorldMapGlobalData.h"

#include "client/data/ConfigLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"

namespace halvard {
namespace {

constexpr uint32_t kMainQuests = 1;  // the line of quests

// Names of the configuration values with the quests that open the continents.
constexpr std::string_view openingQuests[] = {
    "", "WorldMapOpenClearQuest_Redise", "WorldMapOpenClearQuest_Raden", "WorldMapOpenClearQuest_Chronobe",
    "WorldMapOpenClearQuest_Emtland"};

Row<QuestLowData::QuestInfo> mainQuest() {
    for (const auto& quest : QuestStore::instance()->QuestNormalInfos)
        if (quest->quest_group == kMainQuests)
            return LowDataMgr::GetQuestInfo(quest->quest_group, quest->quest_level);
    return {};
}

}  // namespace

bool WorldMapGlobalData::GetIsOpenArea(eContinentType inType) const {
    const auto quest = mainQuest();
    // openingQuests is indexed by continent, so it must keep the order of eContinentType. Max ends
    // here, and so does a negative index, which becomes a huge size_t.
    if (!quest || size_t(inType) >= std::size(openingQuests)) return false;
    if (inType == eContinentType::Balt) return true;
    // Open from the named quest on: with 1050 configured, quest 1049 gives false and 1050 true.
    // The fallback INT64_MAX keeps the continent closed if the value is missing.
    return int64_t(quest->TID) >= LowDataMgr::GetConfigValue(openingQuests[size_t(inType)], INT64_MAX);
}

}  // namespace halvard
