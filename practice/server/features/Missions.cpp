// Achievements and daily missions. Quests.cpp counts for them.

#include "client/data/ConfigLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/quests.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Quests.h"

namespace halvard::practice {
namespace {

// Keeps the daily records of a character and settles the world mission of the day. A new character
// gets its records from openMissions, and each login passes through beginMissions, which clears
// repeat quests last renewed on an earlier day. The completion request picks today's quest, takes
// its items, stamps the date and pays the rewards. The day turns at the same configured hour for
// both kinds.
constexpr uint32_t kWorldMission = 24521;  // the group of its quests

int32_t resetHour() {
    return int32_t(LowDataMgr::GetConfigInfo("QuestDailyMissionResetTime")->ConfigValue);
}

// The quests of the group take turns, one a day, counted from the reset hour of the start date.
// With three quests and a reset at 5, a mission begun on the 1st gives quest 0 until 5:00 on the
// 2nd, then 1, then 2, then 0 again.
Row<QuestLowData::QuestInfo> worldMissionOfToday(const QuestWorldDailyMissionInfo& mission) {
    const auto quests = LowDataMgr::GetQuestInfosByGroup(mission.mission_id);
    const DateTime start =
        UILogic::GetDate(mission.mission_start_dt).date() + TimeSpan{resetHour() * TimeSpan::perHour};
    return quests[size_t((DateTime::now() - start).days()) % quests.size()];
}

}  // namespace

// After beginQuests: of all open talks, the client leads to that of the first line.
ON(gifts, openMissions, Character& me) {
    for (const auto quest : QuestLowData::QuestInfoList) {
        const auto type = eQuestType(quest->QuestType);
        // Only the first line of each growth group is opened here.
        if (type == eQuestType::Achievement_Growth && quest->QuestNo == 1)
            me.saved.listQuestNormalInfo.push_back(questLine(quest->QuestGroup, 1));
        if (type == eQuestType::Daily_Normal) {
            const auto mission = me.saved.listQuestRepeatInfo.emplace_back(makeRec<QuestRepeatInfo>());
            mission->quest_id = quest->TID;
            mission->quest_complete_dt = UILogic::unsetDate;
        }
    }
    const auto world = me.saved.QuestWorldDailyMissioninfo = makeRec<QuestWorldDailyMissionInfo>();
    world->mission_id = kWorldMission;
    world->mission_start_dt = Server::date();
    world->mission_complete_dt = UILogic::unsetDate;
    constexpr uint32_t kArmourersChest = 902450001, kMerchantsChest = 902450002, kMemoirs = 902450003;
    for (uint32_t item : {kArmourersChest, kMerchantsChest, kMemoirs}) me.gain(item, 1);
}

void beginMissions(Character& me) {
    for (const auto& mission : me.saved.listQuestRepeatInfo) {
        // Whoever logs in again on the same day keeps progress and completion.
        if (isOfToday(*mission->last_upd_dt, resetHour())) continue;
        mission->quest_progress_1 = 0;
        mission->quest_complete_dt = UILogic::unsetDate;
        mission->last_upd_dt = Server::date();
    }
}

ON(loggingIn, beginDay, Character& me, ResCharacterLogin&) {
    beginMissions(me);
}

ON_REQUEST(ReqWorldDailyMissionComplete) {
    const auto mission = me.saved.QuestWorldDailyMissioninfo;
    if (!mission || mission->mission_id != request.MissionTid ||
        isOfToday(*mission->mission_complete_dt, resetHour()))
        return me.refuse();
    // The client names only the group; which quest is due is worked out here.
    const auto quest = worldMissionOfToday(*mission);
    const auto objective = LowDataMgr::GetQuestObjectiveInfo(quest->Objective);
    // Taken before the date is set, so a character with too few items can try again the same day.
    if (!me.take(objective->Item, objective->Value)) return me.refuse(NetError::NotItemCnt);
    mission->mission_complete_dt = Server::date();
    ResWorldDailyMissionComplete reply;
    reply.QuestWorldDailyMissioninfo = mission;
    for (const auto reward : LowDataMgr::GetQuestRewardListInfo(quest->Reward))
        reply.listItemInfo.push_back(me.gain(reward->ItemID, reward->ItemCount));
    me.send(reply);
}

}  // namespace halvard::practice
