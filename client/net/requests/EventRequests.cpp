/*
 * Builds the requests for attendance, payment, event and review rewards, phone numbers and
 * coupons, and passes each to ask with the caller's callback. The functions return nothing, so a
 * result can reach the caller only through that callback. Arguments go into the request unchanged;
 * an empty coupon or a zero id is not filtered here.
 */
#include "client/net/requests/EventRequests.h"

#include "client/net/NetData.h"
#include "client/net/Request.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/shop.h"

namespace halvard::MClient {

void AccountAttendacne(uint32_t Tid, OnReply<ResAccountAttendacne> callback) {
    ReqAccountAttendacne request;
    request.Tid = Tid;
    ask(request, callback);
}

void AccountAttendacneBuy(uint32_t Tid, OnReply<ResAccountAttendacneBuy> callback) {
    ReqAccountAttendacneBuy request;
    request.Tid = Tid;
    ask(request, callback);
}

void EventFirstPaymentReward(uint32_t EventTid, OnReply<ResEventFirstPaymentReward> callback) {
    ReqEventFirstPaymentReward request;
    request.EventTid = EventTid;
    ask(request, callback);
}

void EventTotalPaymentReward(uint32_t EventTid, OnReply<ResEventTotalPaymentReward> callback) {
    ReqEventTotalPaymentReward request;
    request.EventTid = EventTid;
    ask(request, callback);
}

void EventGetFinalReward(uint32_t EventTid, OnReply<ResEventGetFinalReward> callback) {
    ReqEventGetFinalReward request;
    request.EventTid = EventTid;
    ask(request, callback);
}

void EventOpenLevelReward(uint32_t EventGroup, OnReply<ResEventOpenLevelReward> callback) {
    ReqEventOpenLevelReward request;
    request.EventGroup = EventGroup;
    ask(request, callback);
}

void GetAppStoreReviewReward(OnReply<ResGetAppStoreReviewReward> callback) {
    ReqGetAppStoreReviewReward request;
    // The caller has no say in this id: it is 1 on every call.
    request.Tid = 1;
    ask(request, callback);
}

void AddPhoneNumber(const std::string& number, OnReply<ResAddPhoneNumber> callback) {
    ReqAddPhoneNumber request;
    request.PhoneNumber = number;
    ask(request, callback);
}

// Takes no number, unlike AddPhoneNumber, but reads cp_number from the account info held by
// NetData. Both m_AccountInfo and cp_number are dereferenced, so they must be set before the call.
void AddGetPhoneNumberReward(OnReply<ResGetPhoneNumberReward> callback) {
    ReqGetPhoneNumberReward request;
    request.PhoneNumber = *NetData::instance()->m_AccountInfo->cp_number;
    ask(request, callback);
}

void OpenProducePopup(uint32_t tid, OnReply<ResOpenProducePopup> callback) {
    ReqOpenProducePopup request;
    request.TableId = tid;
    ask(request, callback);
}

// The Req prefix belongs to this function's name; the message sent is ReqRecvSeasonCarryOverItem,
// default-constructed because the caller supplies no values.
void ReqSeasonCarryOverItem(OnReply<ResRecvSeasonCarryOverItem> callback) {
    ask(ReqRecvSeasonCarryOverItem(), callback);
}

void Coupon(const std::string& strCoupon, OnReply<ResCoupon> callback) {
    ReqCoupon request;
    request.strCoupon = strCoupon;
    ask(request, callback);
}

}  // namespace halvard::MClient
