#include "client/game/rules/guild/GuildQuests.h"

#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/shared/Dates.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"

namespace halvard::UIGuildHelper {

using Quest = QuestLowData::QuestInfo;

static bool isGrowthDone(const GuildQuestInfo& quest, const Quest& row) {
    const uint32_t progress[] = {quest.quest_progress_1, quest.quest_progress_2, quest.quest_progress_3};
    size_t place = 0;
    for (auto aim : LowDataMgr::GetQuestObjectiveInfos(row.Objective))
        if (place == std::size(progress) || progress[place++] < aim->Value) return false;
    return place > 0 && UILogic::IsDateYear1970(quest.quest_complete_dt);
}

static bool isMissionDone(const GuildQuestInfo& quest, const Quest& row) {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    const auto aim = LowDataMgr::GetQuestObjectiveInfo(row.Objective);
    const bool isClaimed =
        !UILogic::IsDateYear1970(quest.quest_complete_dt) &&
        UILogic::GetDate(quest.quest_complete_dt) >= UILogic::GetDate(quest.progress_upd_dt);
    return guild && guild->Level >= row.OpenGuildLv && aim && quest.quest_progress_1 >= aim->Value &&
           !isClaimed;
}

bool isRewardWaiting(const GuildQuestInfo& quest) {
    const auto row = LowDataMgr::GetQuestInfo(quest.quest_id);
    if (!row) return false;
    return GuildQuestType(*quest.quest_type) == GuildQuestType::Mission ? isMissionDone(quest, *row)
                                                                        : isGrowthDone(quest, *row);
}

}  // namespace halvard::UIGuildHelper
