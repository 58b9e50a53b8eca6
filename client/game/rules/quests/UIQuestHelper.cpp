/*
 * Works out the state, progress and texts of quests by comparing table rows with the server's
 * records in QuestStore. A line of quests has one record, so a quest is placed by its QuestNo
 * against the record's quest_level, and the completion date tells whether that level is finished.
 * GetProgress is the centre: IsCompleteQuestObjectInfo compares its result with the objective's
 * Value, and GetQuestState, GetCurrentQuestObjectInfo and the objective lists build on it. Nothing
 * here writes to the store.
 */
#include "client/game/rules/quests/UIQuestHelper.h"

#include <algorithm>
#include <array>
#include <optional>

#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/requests/QuestRequests.h"
#include "client/game/rules/guild/GuildQuests.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "engine/text/Format.h"

namespace halvard::UIQuestHelper {

namespace {

// A record counts the first objectives of its quest.
using Counters = std::array<uint32_t, 3>;

// The branch is chosen at compile time by the fields that the record type has. A single counter is
// copied to all three places, so that GetProgress can index it by objective just like a record
// with three.
template <class T>
std::optional<Counters> countersOf(const Rec<T>& record) {
    if (!record) return {};
    if constexpr (requires { record->quest_progress; })
        return Counters{*record->quest_progress, *record->quest_progress, *record->quest_progress};
    else if constexpr (requires { record->quest_progress_3; })
        return Counters{*record->quest_progress_1, *record->quest_progress_2, *record->quest_progress_3};
    else
        return Counters{*record->quest_progress_1, *record->quest_progress_1, *record->quest_progress_1};
}

QuestObjectiveData describe(const Quest& quest, Row<Objective> objective, uint32_t slot, bool withProgress) {
    const uint64_t progress = GetProgress(quest, *objective, slot);
    // IsComplete uses the full progress, while the number shown is capped: 12 of 10 reads as
    // 10/10.
    QuestObjectiveData data{.IsComplete = progress >= objective->Value,
                            .CurrentProgress = std::min<uint64_t>(progress, objective->Value),
                            .ObjectiveStr = GetLocale(objective->ObjectiveTitle),
                            .QuestObjectiveInfo = objective};
    if (withProgress)
        data.ObjectiveStr = formatText("{0}  [ffff00]({1}/{2})[-]", data.ObjectiveStr, data.CurrentProgress,
                                       objective->Value);
    return data;
}

}  // namespace

eQuestGroup GetQuestGroup(eQuestType type) {
    switch (type) {
        case eQuestType::Main:
            return eQuestGroup::Main;
        case eQuestType::Sub:
            return eQuestGroup::Sub;
        case eQuestType::ExpDungeonQuest:
            return eQuestGroup::ExpDungeonQuest;
        default:
            return eQuestGroup::None;
    }
}

Rec<QuestNormalInfo> GetQuestNormalInfo(eQuestGroup line) {
    return findBy(QuestStore::instance()->QuestNormalInfos, &QuestNormalInfo::quest_group, uint32_t(line));
}

// A record that is not finished carries a completion date in 1970, so that year stands for no
// date.
bool isFinished(const QuestNormalInfo& line) {
    return !UILogic::IsDateYear1970(line.quest_complete_dt);
}

bool isNormalQuestClear(eQuestGroup line) {
    const auto record = GetQuestNormalInfo(line);
    return record && isFinished(*record);
}

LineQuest GetLineQuest(eQuestGroup line) {
    const auto record = GetQuestNormalInfo(line);
    if (!record) return {};
    const bool isNext = isFinished(*record);
    // A finished record points one further: with level 7 finished, quest 8 is looked up and the
    // flag is set. The row may be null, so callers must check it.
    return {LowDataMgr::GetQuestInfo(uint32_t(line), *record->quest_level + isNext), isNext};
}

eQuestState GetQuestState(uint32_t inQuestTid) {
    using enum eQuestState;
    const auto quest = LowDataMgr::GetQuestInfo(inQuestTid);
    if (!quest) return None;
    // Comes before the look at the line, so a quest above the character's level is NextQuest
    // whatever the record says.
    if (isLevelTooLow(*quest)) return NextQuest;
    const auto objectives = LowDataMgr::GetQuestObjectiveInfos(quest->Objective);
    if (objectives.empty()) return None;
    const auto type = eQuestType(quest->QuestType);
    // Only main and sub quests are placed by their line; the other types that get this far give
    // Complete, whatever their progress.
    if (type != eQuestType::Main && type != eQuestType::Sub) return Complete;
    const auto line = GetQuestNormalInfo(GetQuestGroup(type));
    if (!line || quest->QuestNo < line->quest_level) return Complete;

    const bool isDone = isFinished(*line);
    // With the record at level 7, quest 8 is PrevAccept once 7 is finished and NextQuest before
    // that; quest 9 is NextQuest either way.
    if (quest->QuestNo > line->quest_level)
        return isDone && quest->QuestNo - 1 == line->quest_level ? PrevAccept : NextQuest;
    if (isDone) return Complete;
    const auto isMet = [&](Row<Objective> objective) {
        return IsCompleteQuestObjectInfo(*quest, *objective);
    };
    // Reached only by the quest at the record's own level, so here the counters decide.
    return std::ranges::all_of(objectives, isMet) ? NowComplete : NowQuest;
}

bool isLevelTooLow(const Quest& quest) {
    return UILogic::CharacterLv() < quest.OpenLv;
}

bool asksForItems(const Objective& objective) {
    using enum eQuestCompleteType;
    const auto type = eQuestCompleteType(objective.ObjectiveType);
    return type == eQuestCompleteType_HaveItemCnt || type == eQuestCompleteType_GiveItem;
}

// The quest's type chooses the records to search, and the objective's place within the quest
// chooses the counter. Without a matching record the progress is 0. The result is not capped, so
// it can exceed the objective's Value, and callers that show it have to cap it.
uint64_t GetProgress(const Quest& quest, const Objective& objective, uint32_t inSlotId) {
    using enum eQuestType;
    const auto quests = QuestStore::instance();
    const auto countersIn = [&]<class T>(const Records<T>& records) {
        return countersOf(findBy(records, &T::quest_id, quest.TID));
    };
    std::optional<Counters> counters;
    switch (eQuestType(quest.QuestType)) {
        case Main:
        case Sub:
        case Achievement_Growth:
        case ExpDungeonQuest: {
            const auto line = GetQuestNormalInfo(eQuestGroup(quest.QuestGroup));
            // A line that has not reached this quest holds the counters of an earlier one, which
            // must not be read for it.
            if (!line || quest.QuestNo > line->quest_level) return 0;
            // An achievement goes on to its next level by itself, and keeps the date of the last.
            const bool goesOn = eQuestType(quest.QuestType) == Achievement_Growth;
            // Finished quests return the full Value before the inventory is asked, so they stay
            // complete after the items have left it.
            if (quest.QuestNo < line->quest_level || (isFinished(*line) && !goesOn)) return objective.Value;
            counters = countersOf(line);
            break;
        }
        case Daily:
        case Week:
        case Monthly:
            // Missions are matched by id and slot together, so the right inSlotId is needed here;
            // the other types ignore it.
            counters = countersOf(findBy(
                quests->QuestMissionInfos,
                [](const QuestMissionInfo& mission) {
                    return std::pair(*mission.quest_id, *mission.slot_id);
                },
                std::pair(quest.TID, inSlotId)));
            break;
        case Event_Daily:
        case Event_Week:
        case Event_Period:
            counters = countersIn(quests->QuestEventInfos);
            break;
        case StageQuest_One:
        case StageQuest_Day:
        case StageQuest_Week:
        case StageQuest_Monthy:
            counters = countersIn(quests->QuestAreaInfos);
            break;
        case Daily_Normal:
            counters = countersIn(quests->QuestRepeatInfos);
            break;
        case Daily_World:
            // Fills in zeros, so that the test for a record below is passed and an objective that
            // asks for items is still counted from the inventory. Other objectives of this type
            // give 0.
            counters.emplace();
            break;
        case GuildLevelQuest:
        case GuildMission: {  // what members have handed in is counted too
            const auto type = eQuestType(quest.QuestType) == GuildMission ? GuildQuestType::Mission
                                                                          : GuildQuestType::Growth;
            // The last argument is the objective's place, counted from 0.
            return UIGuildHelper::progressOf(quest, type, objective.TID - quest.Objective);
        }
        default:
            break;
    }
    if (!counters) return 0;
    // What the character holds now replaces the counter, so this progress can fall again when
    // items are used up.
    if (asksForItems(objective)) return InventoryStore::instance()->GetItemCount(objective.Item);
    // Relies on a quest's objectives having consecutive TIDs from quest.Objective on: if that is
    // 500, TID 502 reads the third counter and 503 gives 0. A smaller TID wraps round to a huge
    // place and gives 0 as well.
    const uint32_t place = objective.TID - quest.Objective;
    return place < counters->size() ? (*counters)[place] : 0;
}

bool IsCompleteQuestObjectInfo(const Quest& quest, const Objective& objective) {
    return GetProgress(quest, objective) >= objective.Value;
}

Row<Objective> GetCurrentQuestObjectInfo(uint32_t inQuestTid) {
    const auto quest = LowDataMgr::GetQuestInfo(inQuestTid);
    if (!quest) return {};
    const auto objectives = LowDataMgr::GetQuestObjectiveInfos(quest->Objective);
    // The first unmet objective is the current one. If all are met, the first of the quest is
    // returned, so the result does not tell that the quest is done.
    for (const auto objective : objectives)
        if (!IsCompleteQuestObjectInfo(*quest, *objective)) return objective;
    return objectives.front();
}

std::string QuestObjectiveData::GetColorValueStr(bool inBrackets) const {
    return formatText(inBrackets ? "[ffff00]({0}/{1})[-]" : "[ffff00]{0}/{1}[-]",
                      UILogic::GetCommaCount(CurrentProgress),
                      UILogic::GetCommaCount(QuestObjectiveInfo->Value));
}

// The objectives keep the order of the table, complete ones included. An unknown quest gives an
// empty list.
std::vector<QuestObjectiveData> GetQuestObjectiveInfos(uint32_t inQuestTid, uint32_t inSlotId,
                                                       bool inIsProgressValue) {
    std::vector<QuestObjectiveData> lines;
    if (const auto quest = LowDataMgr::GetQuestInfo(inQuestTid))
        for (const auto objective : LowDataMgr::GetQuestObjectiveInfos(quest->Objective))
            lines.push_back(describe(*quest, objective, inSlotId, inIsProgressValue));
    return lines;
}

std::string GetQuestTargetStr(const Objective& objective, uint32_t inCurrentValue) {
    // Objectives of the Level type have no count to show and give an empty text.
    if (eQuestCompleteType(objective.ObjectiveType) == eQuestCompleteType::eQuestCompleteType_Level)
        return "";
    return formatText("{0}  [ffff00]({1}/{2})[-]", GetLocale(objective.ObjectiveTitle),
                      UILogic::GetCommaCount(std::min(inCurrentValue, objective.Value)),
                      UILogic::GetCommaCount(objective.Value));
}

std::string GetQuestTypeStr(eQuestType inQuestType) {
    constexpr uint32_t mainText = 10000615, subText = 10000708;
    if (inQuestType == eQuestType::Main) return GetLocale(mainText);
    return inQuestType == eQuestType::Sub ? GetLocale(subText) : "";
}

Color GetQuestTypeColor(eQuestType inType) {
    // The four stage types share one colour, and types not named here, such as achievements and
    // guild quests, fall to the default.
    switch (inType) {
        using enum eQuestType;
        case Main:
            return rgb(212, 169, 0);
        case Sub:
            return rgb(40, 84, 27);
        case Daily:
            return rgb(255, 94, 0);
        case Week:
            return rgb(255, 0, 221);
        case Monthly:
            return rgb(165, 102, 255);
        case ExpDungeonQuest:
            return rgb(29, 219, 22);
        case StageQuest_One:
        case StageQuest_Day:
        case StageQuest_Week:
        case StageQuest_Monthy:
            return rgb(137, 48, 0);
        default:
            return rgb(255, 255, 255, 1);
    }
}

std::string GetRepeatStr(ResetCycle inType, uint32_t inCurrentCnt, uint32_t inRepeatCnt) {
    constexpr std::string_view cycles[] = {"", "매일", "매주", "매월"};
    // The words are Korean for every day, every week and every month, and their order must match
    // ResetCycle. A value past Monthly gets no word instead of reading beyond the table.
    const std::string_view cycle = inType <= ResetCycle::Monthly ? cycles[size_t(inType)] : "";
    return formatText("{0} : {1}/{2}", cycle, inCurrentCnt, inRepeatCnt);
}

std::vector<Row<QuestLowData::QuestRewardInfo>> GetQuestRewardList(uint32_t inGroupId, uint32_t inClassType) {
    std::vector<Row<QuestLowData::QuestRewardInfo>> rewards;
    // A reward is kept only if its ClassType has all the bits of inClassType: 2 fits a reward with
    // 6 but not one with 5. An inClassType of 0 lets each reward through.
    for (const auto reward : LowDataMgr::GetQuestRewardListInfo(inGroupId))
        if ((inClassType & ~reward->ClassType) == 0) rewards.push_back(reward);
    return rewards;
}

bool GetCompleteDate(int32_t inHourTime, std::string_view inCompleteDate) {
    // The result is no date but the reverse of IsDateCheckHour; dailyMissions reads true as a
    // reward already taken.
    return !UILogic::IsDateCheckHour(inHourTime, UILogic::GetDate(inCompleteDate));
}

uint32_t GetWorldDailyMissionInfoQuestTid(int32_t inCheckHour) {
    const auto mission = QuestStore::instance()->m_QuestWorldDailyMissionInfo;
    const auto quests = LowDataMgr::GetQuestInfosByGroup(mission->mission_id);
    // 0 tells the caller that there is no mission: here for an empty group, at the end for a
    // number that no quest has.
    if (quests.empty()) return 0;
    // The time of day is dropped and the reset hour put in its place, so that the days are counted
    // from reset to reset and not from midnight.
    const DateTime start =
        UILogic::GetDate(mission->mission_start_dt).date() + TimeSpan{inCheckHour * TimeSpan::perHour};
    const int days = (UILogic::serverTime() - start).days();
    // The quests take turns by QuestNo, which starts at 1. Of 7 quests, day 0 gives 1, day 6 gives
    // 0, which is read as 7, and day 7 gives 1 again.
    const int count = int(quests.size()), number = (days + 1) % count;
    const auto today = std::ranges::find_if(
        quests, [&](Row<Quest> quest) { return int64_t(quest->QuestNo) == (number == 0 ? count : number); });
    return today == quests.end() ? 0 : (*today)->TID;
}

// Finds the first unmet talk objective in the order of the store's lines. An npcTid of 0 accepts
// any NPC.
Row<Objective> GetTalkQuestObjectiveInfo(uint32_t npcTid) {
    for (const auto& line : QuestStore::instance()->QuestNormalInfos) {
        const auto quest =
            isFinished(*line) ? nullptr : LowDataMgr::GetQuestInfo(line->quest_group, line->quest_level);
        // A finished line has no quest here and asks for the objectives of 0. That list has to be
        // empty, because the loop's body reads *quest.
        for (const auto objective : LowDataMgr::GetQuestObjectiveInfos(quest ? quest->Objective : 0))
            if (eQuestCompleteType(objective->ObjectiveType) ==
                    eQuestCompleteType::eQuestCompleteType_NpcTalk &&
                (npcTid == 0 || objective->NPC == npcTid) && !IsCompleteQuestObjectInfo(*quest, *objective))
                return objective;
    }
    return {};
}

void SendQuestProgress(eQuestCompleteType inType, uint32_t SubTid) {
    MClient::QuestAddProgress(inType, SubTid);
}

}  // namespace halvard::UIQuestHelper
