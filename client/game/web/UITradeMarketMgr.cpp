/*
 * Asks the market service of the region for recommendations, categories and offers. The public
 * calls build a JSON body and pass it to Ask, which adds the base address and unwraps the result.
 * Recommendations are kept for one service and class at a time, until a configured time is over.
 * Searches have a separate wait, which the caller checks with IsSearchCool before asking.
 */
#include "client/game/web/UITradeMarketMgr.h"

#include "client/base/Logger.h"
#include "client/data/ConfigLookups.h"
#include "client/game/boot/Auth.h"
#include "client/game/web/ServerJson.h"
#include "client/game/web/WebService.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

struct MainItemRequest {
    uint32_t char_class;
    FIELDS(MainItemRequest, char_class)
};
struct ItemIdRequest {
    uint32_t item_id;
    FIELDS(ItemIdRequest, item_id)
};
struct ItemDBListRequest {
    uint32_t item_id, item_type, enchant_grade;
    uint64_t offset;
    FIELDS(ItemDBListRequest, item_id, item_type, enchant_grade, offset)
};

}  // namespace

std::string UITradeMarketMgr::GetBaseUrl() const {
    const Auth& auth = Auth::instance();
    if (auth.TradePort == 0) Logger::Message("Port가 설정되지 않았습니다");
    return auth.TradeServerUrl + ":" + std::to_string(auth.TradePort);
}

template <class Result>
void UITradeMarketMgr::Ask(const std::string& path, std::string body,
                           Action<std::optional<Result>> callback) const {
    // Without an address the callback runs at once, inside the call, and not in a later frame as
    // with a real request.
    if (Auth::instance().TradeServerUrl.empty()) return callback(std::nullopt);
    WebService::call<WebResponse<Result>>(
        path, WebService::jsonQuery("POST", GetBaseUrl() + path, std::move(body)), [callback](auto response) {
            callback(response ? std::optional(std::move(response->result)) : std::nullopt);
        });
}

void UITradeMarketMgr::GetMainItems(uint32_t classType, Action<std::optional<MainItems>> callback) {
    // Address, port and class together form the key, so a change of region or class never shows
    // the items kept for another.
    const std::string source = GetBaseUrl() + " " + std::to_string(classType);
    const bool isKept = source == cachedFrom_ && Time::now() < MainTabCoolTimeCheck;
    // An answer with all four ids at 0 is not served from the cache, so the next call asks the
    // service again.
    if (isKept && CashingMainItems != MainItems()) return callback(CashingMainItems);
    Ask<MainItems>("/exchange/main/list", toJson(MainItemRequest{classType}),
                   [this, source, callback](std::optional<MainItems> items) {
                       // A failed call leaves the kept items, their key and their time untouched.
                       // The key is the one from when the call was made, so it fits the items even
                       // if the region has changed since.
                       if (items) {
                           CashingMainItems = *items;
                           cachedFrom_ = source;
                           MainTabCoolTimeCheck =
                               Time::now() +
                               double(LowDataMgr::GetConfigValue("ExchangeMarketRecommendProductCoolTIme"));
                       }
                       callback(items);
                   });
}

void UITradeMarketMgr::TradeGetTotalCategoryDatas(Action<std::optional<std::vector<exchangeItem>>> callback) {
    Ask<std::vector<exchangeItem>>("/exchange/category/listall", R"({"test":0})", callback);
}

void UITradeMarketMgr::TradeGetCategoryDatas(uint32_t itemId,
                                             Action<std::optional<std::vector<exchangeItem>>> callback) {
    Ask<std::vector<exchangeItem>>("/exchange/category/item2", toJson(ItemIdRequest{itemId}), callback);
}

void UITradeMarketMgr::TradeGetItemList(uint32_t itemId, eItemType itemType, uint32_t enchant,
                                        uint64_t offset,
                                        Action<std::optional<std::vector<exchangeDBItem>>> callback) {
    const ItemDBListRequest request{itemId, uint32_t(itemType), enchant, offset};
    Ask<std::vector<exchangeDBItem>>("/exchange/item/dblist", toJson(request), callback);
}

// Not a mere question: a false answer also starts the next wait. With a configured value of 3, a
// call at 100 returns false and stores 103, a call at 102 returns true, and one at 103 returns
// false and stores 106.
bool UITradeMarketMgr::IsSearchCool() {
    if (SearchCoolTimeCheck > Time::now()) return true;
    SearchCoolTimeCheck = Time::now() + double(LowDataMgr::GetConfigValue("ExchangeMarketSearchCoolTime"));
    return false;
}

}  // namespace halvard
