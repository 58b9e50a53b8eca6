/*
 * Gathers small helpers for event pages: rewards read from table rows, marks kept on the device,
 * the state of the phone number event, and requests to the server. The local checks read the
 * account and the preferences afresh at each call. The requests hand their callback to replyTo and
 * change no local state here.
 */
#include "client/game/rules/events/UIEventHelper.h"

#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EventLowData.h"
#include "client/game/requests/EventRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/EventSteps.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/events.h"
#include "engine/services/Preferences.h"

namespace halvard::UIEventHelper {

using UILogic::replyTo;
using UILogic::Wait;

std::string eventText(uint32_t localeId) {
    return localeId ? GetLocale(localeId) : "";
}

std::vector<UIEventRewardInfo> GetEventRewardTids(const EventLowData::EventInfo& event) {
    // Both lists are needed, since a reward is an item and its count at the same place in each.
    if (!event.EventReward.IsVaild() || !event.EventRewardValue.IsVaild()) return {};
    const auto items = event.EventReward.ids(), counts = event.EventRewardValue.ids();
    std::vector<UIEventRewardInfo> rewards;
    // Items lead: items 5 and 6 with the single count 10 give 10 of item 5 and 0 of item 6. Counts
    // beyond the last item are dropped.
    for (size_t i = 0; i < items.size(); ++i)
        rewards.push_back({items[i], i < counts.size() ? counts[i] : 0});
    return rewards;
}

// The character's id is part of the key, so characters on the same device have separate marks.
// Changing the text would lose the marks already stored.
static std::string reviewKey() {
    return std::to_string(*NetData::instance()->MainUserInfo->Cuid) + "_GetAppStoreReviewRewardEvent";
}

// The presence of the key is what counts; its value is not read.
bool IsGetAppStoreReviewReward_ViewLinkComplete() {
    return preferences().has(reviewKey());
}

void GetAppStoreReviewReward_ViewLinkComplete() {
    preferences().setInt(reviewKey(), 1);
}

bool isPhoneEventRewardComplete() {
    const auto& account = *NetData::instance()->m_AccountInfo;
    // A number alone is not enough: it also needs a confirmation date, and 1970 stands for none.
    return !account.cp_number->empty() && !UILogic::IsDateYear1970(*account.cp_auth_dt);
}

bool isOpenPhoneEventPopup() {
    const auto event = LowDataMgr::GetEventInfo_EventType(uint32_t(CustomEventMgr::eEventType::PhoneNumber));
    // An open type of 0 keeps the popup shut, as does a table without such an event.
    return event && event->EventOpenType != 0 && !isPhoneEventRewardComplete();
}

std::string GetCompleteEventPhoneNumber(int32_t CountryCode, const std::string& PhoneNumber) {
    return formatText("{0}-{1}", CountryCode, PhoneNumber);
}

void Server_GetAppStoreReviewReward(Action<bool> callback) {
    MClient::GetAppStoreReviewReward(replyTo(callback, Wait::Unchecked));
}

void Server_AddPhoneNumber(const std::string& phoneStr, Action<bool> callback) {
    MClient::AddPhoneNumber(phoneStr, replyTo(callback, Wait::Unchecked));
}

void Server_AddGetPhoneNumberReward(Action<bool> callback) {
    MClient::AddGetPhoneNumberReward(replyTo(callback, Wait::Unchecked));
}

void Server_EventFirstPaymentReward(uint32_t EventTid, Action<bool> callback) {
    MClient::EventFirstPaymentReward(EventTid, replyTo(callback, Wait::Unchecked));
}

void Server_EventTotalPaymentReward(uint32_t EventTid, Action<bool> callback) {
    MClient::EventTotalPaymentReward(EventTid, replyTo(callback, Wait::Unchecked));
}

// Takes the group of the event, while the two payment requests above take the id of a single row.
void Server_EventOpenLevelReward(uint32_t EventGroup, Action<bool> callback) {
    MClient::EventOpenLevelReward(EventGroup, replyTo(callback, Wait::Unchecked));
}

}  // namespace halvard::UIEventHelper
