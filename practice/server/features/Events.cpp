// Events, offers, and what is left of the last season.

#include "client/net/protocol/events.h"
#include "client/data/EventLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/PopUpProductLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/EventSteps.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/shop.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Attendance.h"
#include "practice/server/features/Quests.h"

namespace halvard::practice {
namespace {

using CustomEventMgr::eEventType;
using EventLowData::EventInfo;

// Starts the quests of events, pays their rewards, and keeps offers and the goods left from the
// last season. FinishedEvents holds, for each character, the events already paid out: finish and
// the final reward add to it, isFinished reads it, and the login hook tells the client. Quest
// events begin with the gifts and level events on request, both through startQuests, whose saved
// lines areAllQuestsDone reads later on. The first payment is different, as there an open
// attendance board is the sign that it was given.
constexpr double kTwoDays = (2 * 24 + 5) * 3600;  // seconds: now is the third, which begins at five

struct FinishedEvents {
    std::vector<uint32_t> ids;
    FIELDS(FinishedEvents, ids)
};

bool isFinished(Character& me, uint32_t event) {
    return std::ranges::count(me.extra<FinishedEvents>().ids, event) > 0;
}

// Does not look whether the event was finished before; callers must ask isFinished first, or the
// reward is paid twice.
Records<ItemInfo> finish(Character& me, const EventInfo& event) {
    me.extra<FinishedEvents>().ids.push_back(event.TID);
    Records<ItemInfo> gains;
    for (const auto& [item, count] : UIEventHelper::GetEventRewardTids(event))
        gains.push_back(me.gain(item, count));
    return gains;
}

// They are as old as the event: a character who waits sees its next day.
Records<QuestNormalInfo> startQuests(Character& me, const EventInfo& event, double secondsAgo) {
    Records<QuestNormalInfo> begun;
    for (uint32_t tid : event.EventQuest.ids()) {
        const auto quest = LowDataMgr::GetQuestInfo(tid);
        const auto line = begun.emplace_back(questLine(quest->QuestGroup, quest->QuestNo));
        // The start is moved back by secondsAgo. With kTwoDays, which is 53 hours or 190,800
        // seconds, noon on the 10th becomes 07:00 on the 8th.
        line->quest_reg_dt = Server::date(-secondsAgo);
        me.saved.listQuestNormalInfo.push_back(line);
    }
    return begun;
}

// Lines are found by quest group. A missing line counts as not done, and so does a completion date
// in 1970, which stands for no date.
bool isDone(const Character& me, uint32_t questTid) {
    const auto quest = LowDataMgr::GetQuestInfo(questTid);
    const auto line = findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, quest->QuestGroup);
    return line && !UILogic::IsDateYear1970(line->quest_complete_dt);
}

// An event group can have several rows, and the quests of all of them must be done. A group
// without quests counts as done.
bool areAllQuestsDone(const Character& me, uint32_t eventGroup) {
    for (const auto day : LowDataMgr::GetEventInfoByGroup(eventGroup))
        for (uint32_t quest : day->EventQuest.ids())
            if (!isDone(me, quest)) return false;
    return true;
}

}  // namespace

ON(gifts, joinEvents, Character& me) {
    const bool isBeginner = me.server.settings.packsGifts;
    for (const auto event : EventLowData::EventInfoList) {
        const auto type = eEventType(event->EventType);
        // Comeback quests are for characters who are not beginners. Level events are left out
        // here, as they wait for ReqEventOpenLevelReward.
        if (type == eEventType::Quests || (type == eEventType::ComebackQuests && !isBeginner))
            startQuests(me, *event, isBeginner ? 0 : kTwoDays);
    }
}

ON(loggingIn, tellFinishedEvents, Character& me, ResCharacterLogin&) {
    // Handed to the server with a delay of 0 instead of sent within the hook, where the login
    // reply is still being put together.
    me.server.after(0, [&me] {
        const auto& finished = me.extra<FinishedEvents>().ids;
        if (!finished.empty()) me.send(NotiActiveEventData{.listEventGsn = finished});
    });
}

ON_REQUEST(ReqEventGetFinalReward) {
    const auto event = LowDataMgr::GetEventInfo(request.EventTid);
    if (!event || isFinished(me, event->TID) || !areAllQuestsDone(me, event->EventGroup)) return me.refuse();
    // Recorded by hand because finish would pay the event's general reward list, whereas this
    // request pays the end reward for the quests.
    me.extra<FinishedEvents>().ids.push_back(event->TID);
    ResEventGetFinalReward reply{.AddEventRewardGsn = event->TID};
    reply.listAddItemInfo.push_back(me.gain(event->EventQuestEndReward, event->EventQuestEndRewardValue));
    me.send(reply);
}

ON_REQUEST(ReqEventOpenLevelReward) {
    const auto event = LowDataMgr::GetEventInfoByGroup(request.EventGroup).front();
    if (!event || eEventType(event->EventType) != eEventType::Levels) return me.refuse();
    // No flag is kept for an opened event: a saved line for the group of its first quest shows
    // that it was opened. This is tested before the payment, so a second request costs nothing.
    const bool isOpen = findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group,
                               LowDataMgr::GetQuestInfo(event->EventQuest.GetUint(0))->QuestGroup) != nullptr;
    if (isOpen) return me.refuse();
    ResEventOpenLevelReward reply;
    // Events without an opening item are free. If spend returns nothing, the character had too
    // little, and no quest is started.
    if (event->EventOpenItem) {
        reply.DeleteItemInfo = me.spend(event->EventOpenItem, event->EventOpenItemValue);
        if (!reply.DeleteItemInfo) return me.refuse(NetError::NotItemCnt);
    }
    reply.listAddQuestNormalInfo = startQuests(me, *event, 0);
    me.send(reply);
}

ON_REQUEST(ReqGetAppStoreReviewReward) {
    const auto event = LowDataMgr::GetEventInfo_EventType(uint32_t(eEventType::StoreReview));
    if (!event || isFinished(me, event->TID)) return me.refuse();
    me.send(ResGetAppStoreReviewReward{.AddEventGsn = event->TID, .listItemInfo = finish(me, *event)});
}

// Nobody pays here with real money, so the client's word has to do.

ON_REQUEST(ReqEventTotalPaymentReward) {
    const auto event = LowDataMgr::GetEventInfo(request.EventTid);
    if (!event || isFinished(me, event->TID)) return me.refuse();
    me.send(ResEventTotalPaymentReward{.AddEventGsn = event->TID, .listAddItemInfo = finish(me, *event)});
}

ON_REQUEST(ReqEventFirstPaymentReward) {
    // Needs an attendance row for the event and no board yet. openBoard then creates the one that
    // makes a second request fail.
    if (!LowDataMgr::GetAttendanceInfo(request.EventTid) || attendanceOf(me, request.EventTid))
        return me.refuse();
    me.send(ResEventFirstPaymentReward{.AddWorldAttendanceInfo = openBoard(me, request.EventTid)});
}

// Offers

ON_REQUEST(ReqOpenProducePopup) {
    const auto offer = LowDataMgr::GetPopUpProductInfo(request.TableId);
    auto& opened = me.saved.listOpenProducePopupInfo;
    // Each offer opens once per character, from ActiveLevel on: at a level of 20, a character of
    // level 20 passes.
    if (!offer || me.level() < offer->ActiveLevel ||
        findBy(opened, &OpenProducePopupInfo::PopupTid, offer->TID))
        return me.refuse();
    const auto record = opened.emplace_back(makeRec<OpenProducePopupInfo>());
    record->PopupTid = offer->TID;
    record->StartDT = Server::date();
    me.send(ResOpenProducePopup{.AddOpenProducePopupInfo = record});
}

// The last season

ON(gifts, keepFromLastSeason, Character& me) {
    constexpr std::pair<uint32_t, int64_t> left[] = {
        {101010001, 25000}, {901000001, 40}, {901000003, 10}, {902100061, 120}, {303310011, 3}};
    for (const auto& [item, count] : left)
        me.saved.list_season_carryover_item.push_back(
            makeRec<SeasonCarryoverItemInfo>(SeasonCarryoverItemInfo{.item_id = item, .item_cnt = count}));
    me.saved.can_recv_season_carryover_item = true;
}

ON_REQUEST(ReqRecvSeasonCarryOverItem) {
    // The reply takes the list before the saved one is cleared. The empty list is also what
    // refuses a second request.
    ResRecvSeasonCarryOverItem reply{.sended_item_info = me.saved.list_season_carryover_item};
    if (reply.sended_item_info.empty()) return me.refuse();
    for (const auto& stack : reply.sended_item_info) me.gain(stack->item_id, uint64_t(stack->item_cnt));
    me.saved.list_season_carryover_item.clear();
    me.send(reply);
}

}  // namespace halvard::practice
