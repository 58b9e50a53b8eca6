/*
 * Books what live events give and keeps track of which are running or finished. Rewards go through
 * the gain helpers or arrive as mail, and the end of an event is remembered by its number in
 * EventStore. Since the red dots are worked out from that store, it is changed before they are
 * told to look again, except where an attendance board is kept. Carried-over items of the last
 * season are emptied from their box as the server confirms them.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/LiveEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/shop.h"

namespace halvard {

// Serves both coupons and event gifts, whose messages name their lists alike. Part of a gift may
// come as mail, for the unit or for the whole account, so the mail screen is told even if both
// lists are empty.
static void receiveGift(const auto& gift) {
    gain(gift.EquipmentInfoList, gift.RuneInfoList, gift.JewelInfoList);
    const auto mails = MailStore::instance();
    mails->AddUnitMailInfo(gift.UnitMailInfoList);
    mails->AddAccountMailInfo(gift.AccountMailInfoList);
    fire(MailUpdateEvent);
}

// The event is marked as ended before the red dots look, so that a reward already taken no longer
// lights one.
static void finishEvent(uint32_t event, const Records<ItemInfo>& reward) {
    EventStore::instance()->AddEndEventGsn(event);
    gain(reward);
    EventRedDotMgr::instance().NormalEventLogic.LookAgain();
}

// The one that is listed now
static Rec<WorldAttendanceInfo> keepAttendance(const Rec<WorldAttendanceInfo>& board) {
    EventRedDotMgr::instance().NormalEventLogic.LookAgain();
    return EventStore::instance()->AddWorldAttendanceInfo(board);
}

// Attendance

HANDLER(OnAccountAttendacne, ResAccountAttendacne) {
    keepAttendance(message->WorldAttendanceinfo);
    gain(message->AddItemInfo);
}

// Its date tells that it is bought.
HANDLER(OnAccountAttendacneBuy, ResAccountAttendacneBuy) {
    const auto& bought = message->WorldAttendanceinfo;
    // The store hands back the board it lists, which need not be the record just received, so the
    // date is written onto that one. If it lists none, there is nothing to mark, but the price is
    // still paid.
    if (const auto board = keepAttendance(bought)) board->attendance_reg_dt = bought->attendance_reg_dt;
    spend(message->UseItemInfo);
}

HANDLER(OnEventFirstPaymentReward, ResEventFirstPaymentReward) {
    keepAttendance(message->AddWorldAttendanceInfo);
}

// Rewards

HANDLER(OnCoupon, ResCoupon) {
    receiveGift(*message);
}

HANDLER(OnEventReward, NotiEventReward) {
    receiveGift(*message);
}

HANDLER(OnAddPhoneNumber, ResAddPhoneNumber) {
    takeIfPresent(NetData::instance()->m_AccountInfo, message->ChangeAccountInfo);
}

HANDLER(OnGetPhoneNumberReward, ResGetPhoneNumberReward) {
    // The account record changes along with the reward, since it is there that the phone number's
    // state is kept.
    takeIfPresent(NetData::instance()->m_AccountInfo, message->ChangeAccountInfo);
    gain(message->listAddItemInfo);
}

HANDLER(OnEventGetFinalReward, ResEventGetFinalReward) {
    finishEvent(message->AddEventRewardGsn, message->listAddItemInfo);
}

HANDLER(OnGetAppStoreReviewReward, ResGetAppStoreReviewReward) {
    finishEvent(message->AddEventGsn, message->listItemInfo);
}

HANDLER(OnEventTotalPaymentReward, ResEventTotalPaymentReward) {
    finishEvent(message->AddEventGsn, message->listAddItemInfo);
}

HANDLER(OnEventOpenLevelReward, ResEventOpenLevelReward) {
    // This reward is paid for with an item and brings quests, not goods.
    spend(message->DeleteItemInfo);
    QuestStore::instance()->AddQuestNormalInfo(message->listAddQuestNormalInfo);
}

// What is on

HANDLER(OnOpenProducePopup, ResOpenProducePopup) {
    const auto& offer = message->AddOpenProducePopupInfo;
    EventStore::instance()->AddOpenProducePopupInfo(offer);
    // The answer may bring no offer, and then no red dot is raised.
    if (offer) EventRedDotMgr::instance().ProductEventLogic.OnAddEvent(offer->PopupTid);
}

HANDLER(OnNotiHotTimeEvent, NotiHotTimeEvent) {
    auto& running = EventStore::instance()->HotTimeEventList;
    // The message is the full list and not a change, so the old one goes first. An empty message
    // thus ends every bonus.
    running.clear();
    for (const auto& bonus : message->hotTimeEventList)
        if (bonus->isRunning && std::in_range<uint32_t>(*bonus->eventTID))
            running.push_back(uint32_t(bonus->eventTID));
    fire(BuffUpdateEvent);
}

HANDLER(OnNotiActiveEventData, NotiActiveEventData) {
    for (uint32_t event : message->listEventGsn) EventStore::instance()->AddEndEventGsn(event);
    // Done once after the loop, so that the dots are worked out with all the ended events known.
    EventRedDotMgr::instance().NormalEventLogic.Refresh();
}

// The last season

// What was delivered leaves the box.
HANDLER(OnRecvSeasonCarryOverItem, ResRecvSeasonCarryOverItem) {
    MailStore::instance()->AddUnitMailInfo(message->mail_info_array);
    fire(MailUpdateEvent);
    for (const auto& stack : message->sended_item_info) {
        // The count is signed here but unsigned in the inventory, so -1 would turn into a huge
        // gain. Such a stack also stays in the box, as nothing of it was delivered.
        if (stack->item_cnt <= 0) continue;
        // The entry goes as a whole, found by its item and whatever its count.
        removeBy(EventStore::instance()->list_season_carryover_item, &SeasonCarryoverItemInfo::item_id,
                 stack->item_id);
        gainItem(stack->item_id, uint64_t(stack->item_cnt));
    }
    fire(LiveEventsUpdate);  // its button goes with the last
}

HANDLER(OnCanRecvSeasonCarryOverItem, NotiCanRecvSeasonCarryOverItem) {}  // only the login's word counts

}  // namespace halvard
