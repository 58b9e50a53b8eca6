#pragma once

// The lists of the players' market: what is on sale, what the player may sell, what he has sold and bought.
// They are worked out from the answers of its services and the tables.

#include "client/game/rules/items/LowMainObject.h"
#include "client/game/web/UITradeMarketMgr.h"
#include "client/net/protocol/forward/trade.h"

namespace halvard {

// By their numbers in the table.
enum class MarketTab : uint32_t {
    Main,
    All,
    Weapon,
    Armor,
    Accessory,
    Jewal,
    SkillBook,
    ConsumItem,
    Etc,
    Max
};

// All offers of a thing, or of one of its enchant levels.
struct MarketGoods {
    uint32_t Tid = 0;
    eItemType kind{};
    uint32_t Grade = 0;
    uint32_t Enchant = 0;
    uint64_t CostCnt = 0;  // the lowest price
    uint64_t SellCnt = 0;  // how many offers there are

    // Stacks have no levels to choose from.
    bool IsSkipEnchant() const { return kind == eItemType::eItemType_Item; }
};

// All that the tab could show: first what is on sale, then by grade. With search results only these.
std::vector<MarketGoods> goodsOfTab(MarketTab tab, uint32_t subCategory,
                                    const std::vector<exchangeItem>& onSale,
                                    const std::vector<uint32_t>& searched = {});
std::vector<MarketGoods> enchantLevelsOf(const MarketGoods& goods, std::vector<exchangeItem> onSale);

enum class eSellOrder { SellAscending, SellDescending, PieceSellAscending, PieceSellDescending };
void sortOffers(std::vector<exchangeDBItem>& offers, eSellOrder order);
uint64_t pagesOf(uint64_t offers);  // at least 1

// What the player carries and may offer, in his own order.
enum class MarketBag { All, Equip, Item, Etc };
std::vector<ItemObject> marketableThings(MarketBag bag);
bool isMarketable(const LowMainObject& thing);

uint32_t marketCurrency();  // of all that the player asks
size_t mostOffers();        // that he may have at once

// The player's own offers
enum class OfferState { None, Waiting, Selling, EndTime };
OfferState stateOf(const TradeMarketInfo& offer);
int64_t offerLifeTime();                             // seconds
std::vector<Rec<TradeMarketInfo>> offersOnSale();    // or still waiting
std::vector<Rec<TradeMarketInfo>> offersToSettle();  // sold, and the proceeds can be collected
uint64_t announcedCommission(uint64_t price);        // as it is shown beforehand: in whole percents
uint64_t netPriceOf(const TradeMarketInfo& offer);   // after the commission

// What the offer of a thing uses up: an item and its count, or 0.
struct SaleTicket {
    uint32_t item = 0;
    uint64_t count = 0;
};
SaleTicket ticketFor(const LowMainObject& thing);

}  // namespace halvard
