// The players' market: what a character offers, buys and is paid for.

#include "practice/server/features/Trade.h"

#include "client/data/tables/ConfigLowData.h"
#include "client/game/rules/trade/MarketLists.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/trade.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Strangers.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using enum eItemType;

// The one list of offers, kept with the server and shared by all characters.
struct Market {
    std::vector<Offer> offers;
    FIELDS(Market, offers)
};

// Fills in the serial and the dates, so callers give only the goods, the price and perhaps a
// seller. Without a seller the offer belongs to the many others. readyIn delays the moment from
// which it can be bought.
void addOffer(Server& server, Offer offer, double readyIn = 0) {
    offer.gsn = server.newSerial();
    offer.registered = Server::date();
    offer.possible = Server::date(readyIn);
    offer.expires = Server::date(double(offerLifeTime()));
    // Goes to the list directly, not through marketOffers: that one calls openMarket while the
    // others have no offers, and would come back here without end.
    server.extra<Market>().offers.push_back(offer);
}

// More than a page of ore, and swords of several levels.
void openMarket(Server& server) {
    constexpr uint32_t kOre = 902100061;
    for (uint64_t i = 0; i < 32; ++i) {
        // The product is taken modulo 40 before 5 is added, so counts lie between 5 and 44: i = 13
        // gives 44, i = 14 gives 7. The price is for the whole offer, at 16 + i apiece, so the
        // latter costs 7 * 30 = 210.
        const uint64_t count = 5 + i * 3 % 40;
        addOffer(server,
                 {.kind = uint32_t(eItemType_Item), .tid = kOre, .count = count, .price = count * (16 + i)});
    }
    constexpr struct {
        eItemType kind;
        uint32_t tid, enchant;
        uint64_t count, price;
    } kOffers[] = {
        {eItemType_Equipment, 902100002, 0, 1, 900},   {eItemType_Equipment, 902100002, 0, 1, 950},
        {eItemType_Equipment, 902100002, 1, 1, 1400},  {eItemType_Equipment, 902100002, 3, 1, 3900},
        {eItemType_Equipment, 902100003, 0, 1, 2400},  {eItemType_Equipment, 902100003, 2, 1, 5200},
        {eItemType_Equipment, 902100003, 5, 1, 48000}, {eItemType_Equipment, 902100004, 0, 1, 16000},
        {eItemType_Equipment, 902100012, 0, 1, 700},   {eItemType_Equipment, 902100021, 1, 1, 2600},
        {eItemType_Jewel, 902100031, 0, 1, 3000},      {eItemType_Item, 303320011, 0, 2, 1800},
        {eItemType_Item, 902100062, 0, 20, 640},       {eItemType_Item, 901000001, 0, 50, 900}};
    for (const auto& [kind, tid, enchant, count, price] : kOffers)
        addOffer(server,
                 {.kind = uint32_t(kind), .tid = tid, .enchant = enchant, .count = count, .price = price});
}

// Builds a new record each time, so a change to it, such as the state set in ReqTradeCalculate,
// leaves the offer as it was.
Rec<TradeMarketInfo> recordOf(const Offer& offer) {
    constexpr uint32_t kSold = 2;
    return makeRec<TradeMarketInfo>(TradeMarketInfo{.trade_market_gsn = offer.gsn,
                                                    .item_id = offer.tid,
                                                    .item_type = offer.kind,
                                                    .item_enchant_grade = offer.enchant,
                                                    .item_element_type = offer.element,
                                                    .item_element_grade = offer.elementGrade,
                                                    .ullItemCount = offer.count,
                                                    .purchase_item_id = kMoney,
                                                    .ullPurchasePrice = offer.price,
                                                    .seller_unit_gsn = offer.seller,
                                                    .addfare_type = offer.isSold,
                                                    .sell_type = offer.isSold ? kSold : 0,
                                                    .state_type = 0,
                                                    .trade_reg_dt = offer.registered,
                                                    .trade_possible_dt = offer.possible,
                                                    .trade_complete_dt = offer.completed});
}

// The pointer leads into the vector and holds only until offers are added or erased. The search
// itself goes through marketOffers, which may do both, so an earlier pointer may be stale after
// this call.
Offer* find(Server& server, uint64_t gsn) {
    auto& offers = marketOffers(server);
    const auto found = std::ranges::find(offers, gsn, &Offer::gsn);
    return found == offers.end() ? nullptr : &*found;
}

void remove(Server& server, uint64_t gsn) {
    std::erase_if(marketOffers(server), [gsn](const Offer& offer) { return offer.gsn == gsn; });
}

// Takes the piece out of the character's list and marks it as removed for the reply; the local
// handle keeps the record alive after the erase. If the piece is not carried, offer.count stays 0,
// by which ReqTradeAdd knows that it failed.
void offerPiece(auto& pieces, uint64_t gsn, Offer& offer, auto& removed) {
    const auto piece = carried(pieces, gsn);
    if (!piece) return;
    std::erase(pieces, piece);
    piece->StateType = PieceState::Removed;
    removed = piece;
    offer.tid = uint32_t(piece->Tid);
    offer.count = 1;
}

// Once more, for a new owner or back to the old one.
void handOver(Character& me, const Offer& offer, auto giveStack, Rec<EquipmentInfo>& piece,
              Rec<JewelInfo>& jewel) {
    // The stack goes through a callback because the reply to a cancelled offer keeps a list of
    // stacks, and the reply to a purchase a single one.
    if (offer.kind == uint32_t(eItemType_Item)) giveStack(me.gain(offer.tid, offer.count));
    if (offer.kind == uint32_t(eItemType_Equipment)) {
        // A new piece with a new serial: just the table id, enchantment and element pass through
        // the offer.
        piece = gainPiece(me, offer.tid, offer.enchant);
        piece->ElementId = offer.element, piece->ElementGrade = offer.elementGrade;
    }
    if (offer.kind == uint32_t(eItemType_Jewel)) {
        jewel = gainJewel(me, offer.tid);
        jewel->EnchantGrade = offer.enchant;
    }
}

// She likes what costs no more than ten times what a merchant pays.
void offerToMira(Server& server, uint64_t gsn) {
    const Offer* offer = find(server, gsn);
    Character* mira = server.character("Mira");
    // She comes some time after the offer was made, so it may have been sold or withdrawn
    // meanwhile.
    if (!offer || offer->isSold || !mira || !mira->client || mira->cuid() == offer->seller) return;
    const LowMainObject thing(ViewLowDataInfo{
        .Tid = offer->tid, .CurrentItemType = eItemType(offer->kind), .EnchantGrade = offer->enchant});
    const auto worth = thing.GetSellItemInfo();
    // Both sides are for the whole offer: if a merchant pays 30 apiece, 5 pieces may cost up to 10
    // * 30 * 5 = 1500.
    if (!worth || offer->price > 10 * worth->SellItemCount * offer->count) return;
    // She is given the price first, so that she can pay, and then buys by an ordinary request,
    // which passes the same checks as anyone's.
    mira->gain(kMoney, offer->price);
    mira->client->receive(ReqTradeBuy{.ullTradeMarketGsn = gsn});
}

}  // namespace

// Tidies the list at each call. Offers of the others vanish once sold or expired, and when none is
// left the market is stocked anew. Offers of characters stay, even sold or expired, until the
// seller collects the money or takes the goods back.
std::vector<Offer>& marketOffers(Server& server) {
    auto& offers = server.extra<Market>().offers;
    std::erase_if(offers, [](const Offer& offer) { return offer.seller == 0 && !isOnSale(offer); });
    if (std::ranges::none_of(offers, [](const Offer& offer) { return offer.seller == 0; }))
        openMarket(server);
    return offers;
}

bool isOnSale(const Offer& offer) {
    // The dates are compared as text, which works as long as their text order is their order in
    // time. An offer can be bought from the moment in possible up to, but not including, the one
    // in expires.
    const std::string now = Server::date();
    return !offer.isSold && offer.possible <= now && now < offer.expires;
}

// Checks the ticket, takes the goods from the seller, then the ticket, and lists the offer. Mira's
// 15 is longer than the 5 until it can be bought, since her request would be refused before that.
ON_REQUEST(ReqTradeAdd) {
    constexpr double kReadyIn = 5, kMiraComesIn = 15, kOthersHaveFirst = 180;
    ResTradeAdd reply;
    Offer offer{.seller = me.cuid(), .kind = uint32_t(*request._eItemType), .price = request.Price};
    // The ticket for equipment is worked out from the piece itself, for other goods from table id
    // and kind. It is checked before the goods are taken, so that a seller without tickets loses
    // nothing.
    const auto ticket = [&] {
        const auto piece = carried(me.saved.listEquipmentInfo, request.ItemGsn);
        if (piece && offer.kind == uint32_t(eItemType_Equipment)) return ticketFor(LowMainObject(piece));
        return ticketFor(LowMainObject(
            ViewLowDataInfo{.Tid = uint32_t(request.ItemId), .CurrentItemType = eItemType(offer.kind)}));
    }();
    if (me.count(ticket.item) < ticket.count) return me.refuse(NetError::NotItemCnt);
    // Only a successful payment sets the count; otherwise it stays 0 and the request is refused
    // below.
    if (offer.kind == uint32_t(eItemType_Item) &&
        (reply.RemoveItemInfo = me.spend(uint32_t(request.ItemId), request.ItemCnt)))
        offer.tid = uint32_t(request.ItemId), offer.count = request.ItemCnt;
    if (offer.kind == uint32_t(eItemType_Equipment))
        offerPiece(me.saved.listEquipmentInfo, request.ItemGsn, offer, reply.RemoveEquipmentInfo);
    if (offer.kind == uint32_t(eItemType_Jewel))
        offerPiece(me.saved.listJewelInfo, request.ItemGsn, offer, reply.RemoveJewelInfo);
    // Catches every kind alike: too few items, a piece not carried, or a kind that is not traded
    // here.
    if (offer.count == 0) return me.refuse();
    if (const auto piece = reply.RemoveEquipmentInfo)
        offer.enchant = piece->Enchant, offer.element = piece->ElementId,
        offer.elementGrade = piece->ElementGrade;
    if (reply.RemoveJewelInfo) offer.enchant = reply.RemoveJewelInfo->EnchantGrade;
    if (ticket.count) reply.UseItemInfo = me.spend(ticket.item, ticket.count);
    // Called for its tidying. If the others' offers had to be restocked only after this one was
    // added, they would follow it, and back() below would be one of theirs.
    marketOffers(me.server);
    addOffer(me.server, offer, kReadyIn);
    const Offer& added = marketOffers(me.server).back();
    reply.TradeMarketinfo = recordOf(added);
    me.send(reply);
    // More than one, so that a seller who plays alone does not count as others.
    const bool hasOthers = std::ranges::count_if(me.server.online(), isPlayed) > 1;
    // Keeps the serial, not a pointer, as the list may have changed by then.
    me.server.after(hasOthers ? kOthersHaveFirst : kMiraComesIn,
                    [&server = me.server, gsn = added.gsn] { offerToMira(server, gsn); });
}

// An expired offer can still be cancelled, which is how its goods come back. A sold one cannot:
// the buyer has the goods, and the seller is owed money instead.
ON_REQUEST(ReqTradeCancel) {
    const Offer* offer = find(me.server, request.ullTradeMarketGsn);
    if (!offer || offer->seller != me.cuid() || offer->isSold) return me.refuse();
    ResTradeCancel reply{.MarketGsn = offer->gsn};
    handOver(
        me, *offer, [&](auto stack) { reply.AddItemInfo.push_back(stack); }, reply.AddEquipmentInfo,
        reply.AddJewelInfo);
    // Comes after handOver, because removing the offer makes the pointer invalid.
    remove(me.server, offer->gsn);
    me.send(reply);
}

// The price is spent before anything is handed over, so a buyer with too little money changes
// nothing.
ON_REQUEST(ReqTradeBuy) {
    Offer* offer = find(me.server, request.ullTradeMarketGsn);
    if (!offer || !isOnSale(*offer) || offer->seller == me.cuid()) return me.refuse();
    ResTradeBuy reply;
    if (!(reply.UseItemInfo = me.spend(kMoney, offer->price))) return me.refuse(NetError::NotItemCnt);
    handOver(
        me, *offer, [&](auto stack) { reply.AddItemInfo = stack; }, reply.AddEquipmentInfo,
        reply.AddJewelInfo);
    // The offer stays listed as sold, and a seller gets the money only through ReqTradeCalculate.
    // Until the end of this handler marketOffers must not be called again, directly or through
    // find: it would erase a sold offer of the others while the pointer is still in use.
    offer->isSold = true;
    offer->completed = Server::date();
    reply.TradeMarketinfo = recordOf(*offer);
    reply.TradeMarketBuyHistoryinfo =
        makeRec<TradeMarketBuyHistoryInfo>(TradeMarketBuyHistoryInfo{.item_type = offer->kind,
                                                                     .trade_market_gsn = offer->gsn,
                                                                     .item_id = offer->tid,
                                                                     .item_enchant_grade = offer->enchant,
                                                                     .ullItemCount = offer->count,
                                                                     .purchase_item_id = kMoney,
                                                                     .ullPurchasePrice = offer->price,
                                                                     .list_reg_dt = offer->completed});
    me.saved.listTradeMarketBuyHistoryInfo.push_back(reply.TradeMarketBuyHistoryinfo);
    me.send(reply);
    countForQuests(me, eQuestCompleteType_TradeBuy, offer->tid);
    if (Character* seller = me.server.character(offer->seller))
        seller->send(NotiTradeItemSell{.TradeMarketinfo = reply.TradeMarketinfo});
}

// Pays the seller for a sold offer and closes it. Since the offer is removed, a second request for
// it finds nothing and is refused.
ON_REQUEST(ReqTradeCalculate) {
    constexpr uint32_t kPaid = 1;
    const Offer* offer = find(me.server, request.ullTradeMarketGsn);
    if (!offer || offer->seller != me.cuid() || !offer->isSold) return me.refuse();
    ResTradeCalculate reply{.TradeMarketinfo = recordOf(*offer)};
    // What is left after the commission; the difference to the price is reported as the
    // commission. With a price of 1000 and 950 left, it is 50.
    const uint64_t earned = netPriceOf(*reply.TradeMarketinfo);
    reply.TradeMarketinfo->state_type = kPaid;
    reply.AddItemInfo = me.gain(kMoney, earned);
    reply.ullCommissionCnt = offer->price - earned;
    reply.TradeMarketCalculateHistoryinfo = makeRec<TradeMarketCalculateHistoryInfo>(
        TradeMarketCalculateHistoryInfo{.item_id = offer->tid,
                                        .item_type = offer->kind,
                                        .item_enchant_grade = offer->enchant,
                                        .ullItemCount = offer->count,
                                        .purchase_item_id = kMoney,
                                        .ullPurchasePrice = offer->price,
                                        .ullTotalCommission = offer->price - earned,
                                        .ullAddfarePrice = earned,
                                        .trade_complete_dt = offer->completed,
                                        .trade_market_gsn = offer->gsn});
    me.saved.listTradeMarketCalculateHistoryInfo.push_back(reply.TradeMarketCalculateHistoryinfo);
    // Not before the history is written, which still reads the offer.
    remove(me.server, offer->gsn);
    me.send(reply);
    countForQuests(me, eQuestCompleteType_TradeCalculate);
}

// Includes offers that are sold, expired or not yet open, so a seller can find what to collect or
// take back.
ON_REQUEST(ReqTradeMyListUpdate) {
    ResTradeMyListUpdate reply;
    for (const Offer& offer : marketOffers(me.server))
        if (offer.seller == me.cuid()) reply.listTradeMarketInfo.push_back(recordOf(offer));
    me.send(reply);
}

// The text is kept as it came and sent back unchanged; nothing here reads its contents.
ON_REQUEST(ReqTradeBookMarkUpdate) {
    me.saved.TradeBookMarkData = request.JsonData;
    me.send(ResTradeBookMarkUpdate{.JsonData = request.JsonData});
}

}  // namespace halvard::practice
