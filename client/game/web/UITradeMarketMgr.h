#pragma once

// What the players' market has on sale, by the web service of the region; the game server does the trades.
// Callbacks get nothing if a call has failed.

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/base/Singletons.h"
#include "client/net/protocol/forward/items.h"
#include "engine/core/Reflect.h"
#include "engine/objects/Action.h"

namespace halvard {

// Recommended things; 0 for none.
struct MainItems {
    uint32_t item_id_1 = 0, item_id_2 = 0, item_id_3 = 0, item_id_4 = 0;
    FIELDS(MainItems, item_id_1, item_id_2, item_id_3, item_id_4)
    bool operator==(const MainItems&) const = default;
};

// All offers of a thing, or those of one of its enchant levels.
struct exchangeItem {
    uint32_t item_id = 0;
    uint64_t count = 0;
    uint64_t min_price = 0;
    uint32_t enchant_grade = 0;
    FIELDS(exchangeItem, item_id, count, min_price, enchant_grade)
};

struct exchangeDBItem {
    uint64_t trade_market_gsn = 0;  // names the offer
    uint32_t item_id = 0;
    uint8_t item_type = 0;  // an eItemType
    uint8_t item_enchant_grade = 0, item_element_type = 0, item_element_grade = 0;
    uint64_t item_cnt = 0;
    uint32_t purchase_item_id = 0;  // the currency
    uint64_t purchase_price = 0;    // for all of it
    std::string trade_reg_dt;
    FIELDS(exchangeDBItem, trade_market_gsn, item_id, item_type, item_enchant_grade, item_element_type,
           item_element_grade, item_cnt, purchase_item_id, purchase_price, trade_reg_dt)

    uint64_t PiecePrice() const { return item_cnt ? purchase_price / item_cnt : 0; }
};

class UITradeMarketMgr : public Singleton<UITradeMarketMgr> {
public:
    static constexpr uint64_t PageCount = 25;  // offers at a time

    // For a class, as a bit. They are kept for a while.
    void GetMainItems(uint32_t classType, Action<std::optional<MainItems>> callback);
    void TradeGetTotalCategoryDatas(Action<std::optional<std::vector<exchangeItem>>> callback);
    void TradeGetCategoryDatas(uint32_t itemId, Action<std::optional<std::vector<exchangeItem>>> callback);
    void TradeGetItemList(uint32_t itemId, eItemType itemType, uint32_t enchant, uint64_t offset,
                          Action<std::optional<std::vector<exchangeDBItem>>> callback);

    bool IsSearchCool();  // a search must wait; false counts as one
    void ResetSearchCoolTimeCheck() { SearchCoolTimeCheck = 0; }

private:
    std::string GetBaseUrl() const;
    template <class Result>
    void Ask(const std::string& path, std::string body, Action<std::optional<Result>> callback) const;

    MainItems CashingMainItems;
    std::string cachedFrom_;  // the service and the class
    double MainTabCoolTimeCheck = 0, SearchCoolTimeCheck = 0;
};

}  // namespace halvard
