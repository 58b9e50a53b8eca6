/*
 * Sends the requests for attendance, event rewards, offers and coupons, one per function, with the
 * caller's callback for the reply. The ids go out as given. The definitions stand inside the
 * namespace, so one whose parameters differ from the header becomes a new overload, and the
 * mismatch shows only when linking.
 */
#include "client/game/requests/EventRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/shop.h"

namespace halvard::MClient {

void AccountAttendacne(uint32_t Tid, OnReply<ResAccountAttendacne> callback) {
    ask(ReqAccountAttendacne{.Tid = Tid}, callback);
}

void AccountAttendacneBuy(uint32_t Tid, OnReply<ResAccountAttendacneBuy> callback) {
    ask(ReqAccountAttendacneBuy{.Tid = Tid}, callback);
}

void EventFirstPaymentReward(uint32_t EventTid, OnReply<ResEventFirstPaymentReward> callback) {
    ask(ReqEventFirstPaymentReward{.EventTid = EventTid}, callback);
}

void EventTotalPaymentReward(uint32_t EventTid, OnReply<ResEventTotalPaymentReward> callback) {
    ask(ReqEventTotalPaymentReward{.EventTid = EventTid}, callback);
}

void EventGetFinalReward(uint32_t EventTid, OnReply<ResEventGetFinalReward> callback) {
    ask(ReqEventGetFinalReward{.EventTid = EventTid}, callback);
}

// Asks by event group, where the reward calls above ask by the Tid of one event.
void EventOpenLevelReward(uint32_t EventGroup, OnReply<ResEventOpenLevelReward> callback) {
    ask(ReqEventOpenLevelReward{.EventGroup = EventGroup}, callback);
}

void GetAppStoreReviewReward(OnReply<ResGetAppStoreReviewReward> callback) {
    // The Tid is fixed, so callers have no id to supply.
    ask(ReqGetAppStoreReviewReward{.Tid = 1}, callback);
}

// The number goes out as typed, with no change of format here.
void AddPhoneNumber(const std::string& number, OnReply<ResAddPhoneNumber> callback) {
    ask(ReqAddPhoneNumber{.PhoneNumber = number}, callback);
}

void AddGetPhoneNumberReward(OnReply<ResGetPhoneNumberReward> callback) {
    // The number is read from the stored account info, not taken from the caller. The account
    // info, with a cp_number in it, must therefore be held before this is called.
    ask(ReqGetPhoneNumberReward{.PhoneNumber = *NetData::instance()->m_AccountInfo->cp_number}, callback);
}

void OpenProducePopup(uint32_t tid, OnReply<ResOpenProducePopup> callback) {
    ask(ReqOpenProducePopup{.TableId = tid}, callback);
}

// The name starts with Req like the request types, but this is the function; the request it sends
// is ReqRecvSeasonCarryOverItem, which has no fields to fill.
void ReqSeasonCarryOverItem(OnReply<ResRecvSeasonCarryOverItem> callback) {
    ask(ReqRecvSeasonCarryOverItem(), callback);
}

void Coupon(const std::string& strCoupon, OnReply<ResCoupon> callback) {
    ask(ReqCoupon{.strCoupon = strCoupon}, callback);
}

}  // namespace halvard::MClient
