/*
 * Declares the calls for attendance, event rewards, the phone number, offers and coupons. No
 * callback has a default, so each caller must pass one.
 */
#pragma once

// Attendance, rewards of events, and coupons.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/events.h"
#include "client/net/protocol/forward/shop.h"

namespace halvard::MClient {

void AccountAttendacne(uint32_t Tid, OnReply<ResAccountAttendacne> callback);
void AccountAttendacneBuy(uint32_t Tid, OnReply<ResAccountAttendacneBuy> callback);

void EventFirstPaymentReward(uint32_t EventTid, OnReply<ResEventFirstPaymentReward> callback);
void EventTotalPaymentReward(uint32_t EventTid, OnReply<ResEventTotalPaymentReward> callback);
void EventGetFinalReward(uint32_t EventTid, OnReply<ResEventGetFinalReward> callback);
// Takes a group, not an EventTid; both are uint32_t, so the compiler will not notice a mix-up.
void EventOpenLevelReward(uint32_t EventGroup, OnReply<ResEventOpenLevelReward> callback);
void GetAppStoreReviewReward(OnReply<ResGetAppStoreReviewReward> callback);
// Sends the number that the caller gives, while the reward call below takes no number and uses the
// one in the account info.
void AddPhoneNumber(const std::string& number, OnReply<ResAddPhoneNumber> callback);
void AddGetPhoneNumberReward(OnReply<ResGetPhoneNumberReward> callback);  // for the number of the account

void OpenProducePopup(uint32_t tid, OnReply<ResOpenProducePopup> callback);  // starts the time of an offer
void ReqSeasonCarryOverItem(OnReply<ResRecvSeasonCarryOverItem> callback);
void Coupon(const std::string& strCoupon, OnReply<ResCoupon> callback);

}  // namespace halvard::MClient
