/*
 * Counts what players do towards their open quests, and hands out the rewards when these are
 * completed. A deed arrives through a hook or a request and becomes a test on objectives;
 * countForQuests runs it over the normal lines and the daily ones and sends the records that
 * changed. Accepting moves a line on to its next quest, and completing checks every objective
 * before anything is taken or given. All of this works on the saved records, where a completion
 * date in 1970 marks a quest as open.
 */
#include "practice/server/features/Quests.h"

#include "client/data/Codes.h"
#include "client/data/QuestLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/UnitStore.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/infinity_tower.h"
#include "practice/server/Feature.h"
#include "practice/server/features/GuildQuests.h"
#include "practice/server/features/Operator.h"
#include "practice/server/features/Teleports.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using Quest = QuestLowData::QuestInfo;
using Objective = QuestLowData::QuestObjectiveInfo;
using UIQuestHelper::asksForItems;

bool isOpen(const auto& record) {
    return UILogic::IsDateYear1970(record.quest_complete_dt);
}

// A line stores no quest id: group and level together find the row, so raising quest_level is
// enough to move it to the next quest.
Row<Quest> questOf(const QuestNormalInfo& line) {
    return LowDataMgr::GetQuestInfo(line.quest_group, line.quest_level);
}
Row<Quest> questOf(const QuestRepeatInfo& daily) {
    return LowDataMgr::GetQuestInfo(daily.quest_id);
}

// The counter of an objective; none if the record has none for it.
Opt<uint32_t>* counterOf(auto& record, const Quest& quest, const Objective& objective) {
    // The objectives of a quest are numbered on from quest.Objective: if that is 500, objective
    // 502 has place 2 and uses the third counter. A lower number wraps around to a huge place and
    // gets none.
    const uint32_t place = objective.TID - quest.Objective;
    if (place == 0) return &record.quest_progress_1;
    // A record type without a third counter is taken to have just the first.
    if constexpr (requires { record.quest_progress_3; }) {
        if (place == 1) return &record.quest_progress_2;
        if (place == 2) return &record.quest_progress_3;
    }
    return nullptr;
}

bool isMet(const Character& me, auto& record, const Quest& quest, const Objective& objective) {
    // Items and level are compared with what the character has at this moment, not with a counter,
    // so an objective for items is unmet again once they are spent.
    if (asksForItems(objective)) return me.count(objective.Item) >= objective.Value;
    if (eQuestCompleteType(objective.ObjectiveType) == eQuestCompleteType_Level)
        return me.level() >= objective.Value;
    const auto counter = counterOf(record, quest, objective);
    // An objective without a counter passes as met. It does not hold up the quest, and count skips
    // it before it would use the missing counter.
    return !counter || *counter >= objective.Value;
}

// Raises the counters of all open records whose unmet objectives fit, and returns only the records
// that changed, for the notice. One deed may raise several objectives, even of the same quest.
template <class T>
Records<T> count(const Character& me, const Records<T>& records, const auto& fits, uint32_t times) {
    Records<T> changed;
    for (const auto& record : records) {
        const auto quest = isOpen(*record) ? questOf(*record) : nullptr;
        bool hasChanged = false;
        // A closed record or an unknown quest asks for the objectives of 0. The loop relies on
        // there being none, as its body uses the quest unchecked.
        for (const auto objective : LowDataMgr::GetQuestObjectiveInfos(quest ? quest->Objective : 0)) {
            // The test fits has to come last: the one in findQuestItems hands out an item when it
            // succeeds, which must not happen for an objective that is already met.
            if (asksForItems(*objective) || isMet(me, *record, *quest, *objective) || !fits(*objective))
                continue;
            auto& counter = *counterOf(*record, *quest, *objective);
            // The counter stops at the goal: 8 of 10 with 5 more becomes 10.
            counter = std::min(counter + times, objective->Value);
            hasChanged = true;
        }
        if (hasChanged) changed.push_back(record);
    }
    return changed;
}

bool names(const Objective& objective, const Unit& monster) {
    return std::ranges::count(objective.Monster.ids(), monster.tid) > 0;
}

// An objective that names nothing fits any thing. One that names NPC 70 fits 70 but not 71, and
// stages, items and people are all compared in the same list.
bool isAbout(const Objective& objective, uint32_t thing) {
    std::vector<uint32_t> named = objective.Stage.ids();
    for (uint32_t one : {objective.NPC, objective.Item, objective.MakeItem})
        if (one != 0) named.push_back(one);
    return named.empty() || std::ranges::count(named, thing) > 0;
}

// Gives the first objective still unmet, in row order, or the very first when all are met, so that
// a finished quest still leads somewhere. A quest that is in no normal line is looked for among
// those of the guild.
Row<Objective> currentObjective(const Character& me, uint32_t questTid) {
    for (const auto& line : me.saved.listQuestNormalInfo) {
        const auto quest = questOf(*line);
        if (!quest || quest->TID != questTid) continue;
        const auto objectives = LowDataMgr::GetQuestObjectiveInfos(quest->Objective);
        for (const auto objective : objectives)
            if (!isMet(me, *line, *quest, *objective)) return objective;
        return objectives.front();
    }
    return guildObjective(me, questTid);
}

// Each kind of reward lands in its own list, because the replies carry them separately. ItemCount
// matters for items only; a row for equipment, a rune or a jewel gives one. Other kinds give
// nothing.
void give(Character& me, const QuestLowData::QuestRewardInfo& reward, Goods& goods) {
    using enum eRewardType;
    const auto type = eRewardType(reward.RewardType);
    if (type == Item) goods.items.push_back(me.gain(reward.ItemID, reward.ItemCount));
    if (type == Equip) goods.pieces.push_back(gainPiece(me, reward.ItemID));
    if (type == Rune) goods.runes.push_back(gainRune(me, reward.ItemID));
    if (type == Jewel) goods.jewels.push_back(gainJewel(me, reward.ItemID));
}

std::vector<Row<QuestLowData::QuestRewardInfo>> rewardsFor(const Character& me, uint32_t group) {
    const uint32_t classes = CharacterLowData::CharacterInfoList.find(me.tid)->ClassType;
    std::vector<Row<QuestLowData::QuestRewardInfo>> rewards;
    // Classes are bits, so a row with ClassType 3 is for the classes 1 and 2. Choice and random
    // rewards pass through here too, and nobody can get one meant for another class.
    for (const auto reward : LowDataMgr::GetQuestRewardListInfo(group))
        if (reward->ClassType & classes) rewards.push_back(reward);
    return rewards;
}

// The objectives must have been checked before, as this takes and gives without asking again
// whether the quest is finished.
void pay(Character& me, const Quest& quest, uint32_t choice, ResQuestComplete& reply) {
    for (const auto objective : LowDataMgr::GetQuestObjectiveInfos(quest.Objective)) {
        const auto type = eQuestCompleteType(objective->ObjectiveType);
        // Only these two kinds hand their items over; what other objectives ask for stays with the
        // player.
        if (type != eQuestCompleteType_GiveItem && type != eQuestCompleteType_QuestItem_Monster) continue;
        if (const auto handedOver = me.spend(objective->Item, objective->Value))
            reply.DeleteItemInfo.push_back(handedOver);
    }
    Goods goods;
    for (const auto reward : rewardsFor(me, quest.Reward)) give(me, *reward, goods);
    // A choice that matches no row for this class gives nothing from this group, and the rest is
    // still paid.
    for (const auto reward : rewardsFor(me, quest.ChoiceReward))
        if (reward->ItemID == choice) give(me, *reward, goods);
    // Exactly one lot is drawn: with three of them the roll is 0, 1 or 2. Without lots there would
    // be nothing to index, hence the check.
    if (const auto lots = rewardsFor(me, quest.RandomReward); !lots.empty())
        give(me, *lots[size_t(me.server.roll(0, int32_t(lots.size()) - 1))], goods);
    reply.AddItemInfo = std::move(goods.items);
    reply.AddEquipmentInfo = std::move(goods.pieces);
    reply.AddRuneInfo = std::move(goods.runes);
    reply.AddJewelInfo = std::move(goods.jewels);
    // This only reports the experience; the request adds it after the reply has been sent.
    reply.ullAddUnitExp = quest.Exp;
}

// Nobody has to do again what lasts.
void countWhatLasts(Character& me) {
    // Meant to run just after a quest was accepted with its counters at 0, so that membership,
    // registration, cleared floors and the present stage count for it at once.
    if (guildOf(me)) countForQuests(me, eQuestCompleteType_EnterGuild);
    if (me.user().city_id != 0) countForQuests(me, eQuestCompleteType_CityRegistration);
    const auto floors = std::ranges::count_if(me.saved.listInfinityTowerInfo, [](const auto& floor) {
        return !UILogic::IsDateYear1970(*floor->clear_dt);
    });
    // All cleared floors are counted in one call, as so many times, and count cuts the number off
    // at the goal.
    if (floors) countForQuests(me, eQuestCompleteType_InfinityTowerClear, 0, uint32_t(floors));
    if (me.stage) countForQuests(me, eQuestCompleteType_EnterStage, me.stage->tid);
}

// False, and nothing happens, unless all of its objectives are met.
template <class T>
bool complete(Character& me, const Records<T>& records, Records<T>& changed, const ReqQuestComplete& request,
              ResQuestComplete& reply) {
    for (const auto& record : records) {
        const auto quest = isOpen(*record) ? questOf(*record) : nullptr;
        if (!quest || quest->TID != request.QuestId) continue;
        // Every objective is checked before pay, which already spends items; a failure halfway
        // could not be undone.
        for (const auto objective : LowDataMgr::GetQuestObjectiveInfos(quest->Objective))
            if (!isMet(me, *record, *quest, *objective)) return false;
        pay(me, *quest, request.SelectRewardTid, reply);
        record->quest_complete_dt = Server::date();
        if constexpr (std::same_as<T, QuestNormalInfo>)
            if (eQuestType(quest->QuestType) == eQuestType::Achievement_Growth && !quest->QuestGroupLast) {
                // The counters are kept: with 10 reached and a next goal of 30, only 20 are
                // missing. The last quest of a group stays closed with its date.
                record->quest_level += 1;  // the next level goes on from here
                record->quest_complete_dt = UILogic::unsetDate;
            }
        changed.push_back(record);
        return true;
    }
    // No open record has this quest, so the caller can try its other list.
    return false;
}

}  // namespace

Rec<QuestNormalInfo> questLine(uint32_t group, uint32_t level, uint32_t progress,
                               const std::string& completed) {
    const auto line = makeRec<QuestNormalInfo>();
    line->quest_group = group;
    line->quest_level = level;
    line->quest_progress_1 = progress;
    line->quest_complete_dt = completed;
    return line;
}

void countForQuests(Character& me, const std::function<bool(const Objective&)>& fits, uint32_t times) {
    // Runs before the lists are read, so the deed also counts for whatever this call leaves in
    // them.
    beginMissions(me);
    NotiQuestUpdate notice;
    notice.listQuestNormalInfo = count(me, me.saved.listQuestNormalInfo, fits, times);
    notice.listQuestRepeatInfo = count(me, me.saved.listQuestRepeatInfo, fits, times);
    // Most deeds concern no open objective, and then nothing is sent.
    if (!notice.listQuestNormalInfo.empty() || !notice.listQuestRepeatInfo.empty()) me.send(notice);
}

void countForQuests(Character& me, eQuestCompleteType deed, uint32_t thing, uint32_t times) {
    const auto fits = [=](const Objective& objective) {
        return eQuestCompleteType(objective.ObjectiveType) == deed && isAbout(objective, thing);
    };
    countForQuests(me, fits, times);
}

// One kill can count for three kinds of objective: any monster, a named monster, or any monster in
// a named stage.
void countKill(Character& me, const Unit& monster) {
    countForQuests(me, [&](const Objective& objective) {
        const auto type = eQuestCompleteType(objective.ObjectiveType);
        return type == eQuestCompleteType_MonsterKillAll ||
               (type == eQuestCompleteType_MonsterKill && names(objective, monster)) ||
               (type == eQuestCompleteType_MonsterKillStage && isAbout(objective, me.stage->tid));
    });
}

ON(gifts, beginQuests, Character& me) {
    // Both lines have to exist from the beginning, because accepting a quest only moves a line on
    // and refuses when its group has none.
    for (const auto line : {eQuestGroup::Main, eQuestGroup::Sub})
        me.saved.listQuestNormalInfo.push_back(questLine(uint32_t(line), 1));
}

ON(looting, findQuestItems, Character& me, const Unit& monster, NotiMonsterDrop& drop) {
    countForQuests(me, [&](const Objective& objective) {
        // The roll comes last, so it is made only for an objective that names this monster.
        // DropRate is a percentage: at 30 the rolls 1 to 30 succeed, and at 0 none does.
        const bool isFound =
            eQuestCompleteType(objective.ObjectiveType) == eQuestCompleteType_QuestItem_Monster &&
            names(objective, monster) && me.server.roll(1, 100) <= int32_t(objective.DropRate);
        // The item is handed out inside the test. This works because count asks once for each
        // unmet objective and raises the counter when the answer is true.
        if (isFound) drop.listItemInfo.push_back(me.gain(objective.Item, 1));
        return isFound;
    });
}

ON(killed, countOwnKill, Character& me, const Unit& monster) {
    countKill(me, monster);
}

ON(arrived, countArrival, Character& me) {
    countForQuests(me, eQuestCompleteType_EnterStage, me.stage->tid);
}

// Only what nobody but the client can know.
ON_REQUEST(ReqQuestAddProgress) {
    constexpr eQuestCompleteType kSeenByClient[] = {
        eQuestCompleteType_NpcTalk,           eQuestCompleteType_UseSearch,
        eQuestCompleteType_SearchNpcList,     eQuestCompleteType_OpenDungeonUI,
        eQuestCompleteType_TradePanelOpen,    eQuestCompleteType_NpcOpenPanel,
        eQuestCompleteType_EnterStageByLawful};
    const auto deed = eQuestCompleteType(*request.QuestCompleteType);
    // Any other deed, such as a kill, is ignored without a refusal.
    if (std::ranges::count(kSeenByClient, deed)) countForQuests(me, deed, request.NpcTid);
}

ON_REQUEST(ReqQuestAccept) {
    const auto quest = LowDataMgr::GetQuestInfo(request.QuestId);
    const auto line =
        quest ? findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, quest->QuestGroup)
              : nullptr;
    // The quest before must be completed and this one must be next: after number 4 only number 5
    // is accepted. An unknown quest has no line either, so it is refused before its row is read.
    if (!line || isOpen(*line) || quest->QuestNo != line->quest_level + 1 || me.level() < quest->OpenLv)
        return me.refuse();
    line->quest_level = quest->QuestNo;
    // The line is used again for the new quest, so the counts of the old one have to go before
    // countWhatLasts adds to them.
    line->quest_progress_1 = line->quest_progress_2 = line->quest_progress_3 = 0;
    line->quest_reg_dt = Server::date();
    line->quest_complete_dt = UILogic::unsetDate;
    Goods goods;
    for (const auto gift : rewardsFor(me, quest->AcceptReward)) give(me, *gift, goods);
    me.send(ResQuestAccept{.AddQuestNormalInfo = line,
                           .listItemInfo = goods.items,
                           .listEquipmentInfo = goods.pieces,
                           .listRuneInfo = goods.runes,
                           .listJewelInfo = goods.jewels});
    // Comes after the reply, so that the client knows the quest before updates to it arrive.
    countWhatLasts(me);
}

ON_REQUEST(ReqQuestComplete) {
    beginMissions(me);
    ResQuestComplete reply;
    // The daily quests are tried only when no normal line could be completed. Each list has its
    // own field in the reply, which complete fills with the changed record.
    if (!complete(me, me.saved.listQuestNormalInfo, reply.AddQuestNormalInfo, request, reply) &&
        !complete(me, me.saved.listQuestRepeatInfo, reply.AddQuestRepeatInfo, request, reply))
        return me.refuse();
    me.send(reply);
    me.gainExp(reply.ullAddUnitExp);
}

// Testers set the counters of a quest, and begin any quest of the main line.
ON_REQUEST(ReqTest_SetQuestAddProgress) {
    const auto isAsked = [&](const auto& line) {
        const auto quest = questOf(*line);
        return quest && quest->TID == request.QuestTid && isOpen(*line);
    };
    const auto found = std::ranges::find_if(me.saved.listQuestNormalInfo, isAsked);
    // The search may end without a line, so this check has to stand before the line is used.
    if (!isOperator(me.account) || found == me.saved.listQuestNormalInfo.end()) return me.refuse();
    QuestNormalInfo& line = **found;
    // The values are taken as asked, without being cut off at the goals.
    line.quest_progress_1 = request.Progress_1;
    line.quest_progress_2 = request.Progress_2;
    line.quest_progress_3 = request.Progress_3;
    me.send(ResTest_SetQuestAddProgress{.AddQuestNormalInfo = *found});
}

ON_REQUEST(ReqTest_SetMainQuest) {
    constexpr auto main = uint32_t(eQuestGroup::Main);
    const auto quest = LowDataMgr::GetQuestInfo(request.QuestTid);
    if (!isOperator(me.account) || !quest || quest->QuestGroup != main) return me.refuse();
    const auto line = questLine(main, quest->QuestNo);
    // The new line takes the place of the old one of its group, so there is still a single main
    // line. Unlike accepting, this asks neither for the quest before nor for a level.
    replace(me.saved.listQuestNormalInfo, line, &QuestNormalInfo::quest_group);
    me.send(ResTest_SetMainQuest{.QuestNormalinfo = line});
}

ON_REQUEST(ReqQuestMove) {
    const auto objective = currentObjective(me, request.QuestTid);
    const auto teleport = objective ? LowDataMgr::GetTelelportInfo(objective->Teleport) : nullptr;
    if (!teleport || !me.alive()) return me.refuse();
    // Only tells the client that there is a way to the objective; the character is not moved here.
    me.send(ResQuestMove{.Success = true});
}

ON_REQUEST(ReqQuestTeleport) {
    constexpr double kSeconds = 3;
    const auto objective = currentObjective(me, request.QuestTid);
    const auto way = findTeleport(me, objective ? objective->Teleport : 0);
    if (!way) return;
    me.send(ResQuestTeleport{.Success = true, .TeleportPointTid = way->TeleportPoint});
    me.cast(eCastingType::eCastingType_QuestTeleport, kSeconds, [&me, way] {
        me.state = UnitState_Idle;
        // The price is taken when the cast calls back, not at the request, and without it there is
        // no teleport. A count of 0 means that the way is free, and then take is not asked at all.
        if (way->PriceItemCount == 0 || me.take(way->PriceItemID, way->PriceItemCount))
            me.teleport(way->TeleportPoint);
    });
}

}  // namespace halvard::practice
