/*
 * Holds the player's market bookmarks as JSON data and sends the whole list to the server after
 * each change. LoadData must come first: until then JsonData is empty and changes are refused.
 * Changes apply here at once, without waiting for the reply.
 */
#include "client/game/rules/trade/TradeGlobalData.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/ConfigLookups.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/TradeRequests.h"
#include "client/services/Toasts.h"
#include "engine/data/Json.h"

namespace halvard {

void TradeGlobalData::LoadData(const std::string& json) {
    // Empty or unreadable text gives an empty list, which still counts as loaded.
    JsonData =
        json.empty() ? TradeSaveData() : fromJson<TradeSaveData>(json, "market").value_or(TradeSaveData());
    TradeMarketCoolTime = 0;
}

bool TradeGlobalData::IsData(uint32_t inTid) const {
    return JsonData && std::ranges::count(JsonData->MarkList, inTid) > 0;
}

size_t TradeGlobalData::ExchangeMarketBookMarkMaxCnt() {
    // A negative limit becomes 0; cast to size_t, it would turn into a huge one.
    return size_t(std::max<int64_t>(LowDataMgr::GetConfigValue("ExchangeMarketBookMarkMaxCnt", 50), 0));
}

bool TradeGlobalData::AddMark(uint32_t inMarkData) {
    constexpr uint32_t tooMany = 19000003;
    if (!JsonData || IsData(inMarkData)) return false;
    if (JsonData->MarkList.size() >= ExchangeMarketBookMarkMaxCnt()) return refuseWith(tooMany), false;
    JsonData->MarkList.push_back(inMarkData);
    SaveData();
    return true;
}

bool TradeGlobalData::RemoveTid(uint32_t inTid) {
    if (!JsonData || std::erase(JsonData->MarkList, inTid) == 0) return false;
    SaveData();
    return true;
}

void TradeGlobalData::SaveData() const {
    // Dereferences JsonData unchecked, so callers must test it first.
    MClient::TradeBookMarkUpdate(toJson(*JsonData), UILogic::replyTo([](bool) { fire(TradeUpdateEvent); }));
}

void TradeGlobalData::SaveData(const std::vector<uint32_t>& inMarkList) {
    if (!JsonData) return Logger::Message("로드 함수를 호출하지 않았습니다.");
    // Replaces the list as given, without testing the limit or duplicates, and fires no
    // TradeUpdateEvent.
    JsonData->MarkList = inMarkList;
    MClient::TradeBookMarkUpdate(toJson(*JsonData), UILogic::replyTo(Action<bool>()));
}

}  // namespace halvard
