#pragma once

// What the pages of events share: texts, rewards, payments, and the requests for rewards.

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/objects/Action.h"

namespace halvard {

struct UIEventRewardInfo;

namespace UIEventHelper {

std::string eventText(uint32_t localeId);  // empty for 0
// Empty unless both lists of the row are valid; a count that is missing is 0.
std::vector<UIEventRewardInfo> GetEventRewardTids(const EventLowData::EventInfo& event);

// What the character has paid in the time of the event, in the premium currency.
uint64_t GetDiamondTotalPaymentCount(const EventLowData::EventInfo& event);
bool isBuyFirstCashItem();  // it has paid at all

// Whether the player has followed the link to the store's page, which the device remembers.
bool IsGetAppStoreReviewReward_ViewLinkComplete();
void GetAppStoreReviewReward_ViewLinkComplete();

// The event that rewards a confirmed phone number.
bool isOpenPhoneEventPopup();
bool isPhoneEventRewardComplete();
std::string GetCompleteEventPhoneNumber(int32_t CountryCode, const std::string& PhoneNumber);  // "82-10..."

void Server_GetAppStoreReviewReward(Action<bool> callback);
void Server_AddPhoneNumber(const std::string& phoneStr, Action<bool> callback);
void Server_AddGetPhoneNumberReward(Action<bool> callback);
void Server_EventFirstPaymentReward(uint32_t EventTid, Action<bool> callback);
void Server_EventTotalPaymentReward(uint32_t EventTid, Action<bool> callback);
void Server_EventOpenLevelReward(uint32_t EventGroup, Action<bool> callback);

}  // namespace UIEventHelper
}  // namespace halvard
