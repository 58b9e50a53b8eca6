// What is on sale, and purchases in all shops.

#include "client/net/protocol/shop.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/Limits.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/storage.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Mail.h"
#include "practice/server/features/Things.h"
#include "practice/server/features/Wallet.h"

namespace halvard::practice {
namespace {

using namespace ShopLowData;
using enum eItemType;

// Free is 2 and Staking is 3; the count jumps over 4, and CoinItem is 6.
enum BuyType { Item = 1, Free, Staking, Dollars = 5, CoinItem };
constexpr uint8_t kCoinShop = 6;

// Counts are not reset by a timer but when somebody looks: a record whose last purchase lies
// before its product's reset gets a buy_cnt of 0. Its total_buy_cnt goes on.
void renew(auto& purchases) {
    for (const auto& entry : purchases)
        if (TimeMgr::isInitShopBuyCount(entry->product_id, *entry->last_buy_dt)) entry->buy_cnt = 0;
}

// The purchases since the last reset, of all characters whose purchases count.
uint32_t boughtBefore(const Character& me, const ShopInfoInfo& product) {
    // Outdated records are passed over here instead of being set to 0, as this only reads. With a
    // limit per character just the character's own records count; with other kinds of limit, those
    // of the whole account do. If one character has bought 2 and another 3, the sum is 5, or 2 for
    // the first under a limit per character.
    uint32_t sum = 0;
    for (const Character* other : me.account.characters)
        if (other == &me || LimitType(product.BuyLimitType) != LimitType::Character)
            for (const auto& entry : other->saved.listShopBuylimitInfo)
                if (entry->product_id == product.TID &&
                    !TimeMgr::isInitShopBuyCount(product.TID, *entry->last_buy_dt))
                    sum += entry->buy_cnt;
    return sum;
}

// The level limit is a pair, lowest and highest, and a highest level of 0 means no upper end. A
// list with fewer than two values sets no limit at all. A BuyLimitType of 0 allows any number of
// units but not 0. Otherwise, with a BuyLimitCount of 5 and 3 bought before, 2 more units pass and
// 3 do not.
bool isOnSaleFor(const Character& me, const ShopInfoInfo& product, uint64_t units) {
    const auto& levels = product.BuyLimitPlayerLevel;
    if (levels.Count() > 1 &&
        (me.level() < levels.GetUint(0) || (levels.GetUint(1) && me.level() > levels.GetUint(1))))
        return false;
    return units > 0 && (!product.BuyLimitType || boughtBefore(me, product) + units <= product.BuyLimitCount);
}

void count(Character& me, const ShopInfoInfo& product, uint32_t units, ResShopBuy& reply) {
    // Old counts must be cleared before the new units are added: below, last_buy_dt becomes the
    // present, and after that a count from before the reset could no longer be told from a fresh
    // one.
    renew(me.saved.listShopBuyInfo);
    renew(me.saved.listShopBuylimitInfo);
    auto& bought = me.saved.listShopBuyInfo;
    reply.ShopBuyinfo = findBy(bought, &ShopBuyInfo::product_id, product.TID);
    // The reply and the saved list share one record, so what is written through info below reaches
    // both the client and the character.
    if (!reply.ShopBuyinfo) reply.ShopBuyinfo = bought.emplace_back(makeRec<ShopBuyInfo>());
    ShopBuyInfo& info = *reply.ShopBuyinfo;
    info.unit_gsn = me.cuid();
    info.product_id = product.TID;
    info.buy_cnt += units;
    info.total_buy_cnt += units;
    info.last_buy_dt = info.last_upd_dt = Server::date();
    // Products without a limit get no record in the second list, and the reply then goes without a
    // ShopBuylimitinfo.
    if (!product.BuyLimitType) return;

    auto& limits = me.saved.listShopBuylimitInfo;
    reply.ShopBuylimitinfo = findBy(limits, &ShopBuylimitInfo::product_id, product.TID);
    if (!reply.ShopBuylimitinfo) reply.ShopBuylimitinfo = limits.emplace_back(makeRec<ShopBuylimitInfo>());
    ShopBuylimitInfo& limit = *reply.ShopBuylimitinfo;
    limit.unit_gsn = me.cuid();
    limit.account_gsn = me.account.id;
    limit.channel_id = Server::kChannel;
    limit.product_id = product.TID;
    limit.buy_cnt += units;
    limit.last_buy_dt = limit.last_upd_dt = Server::date();
}

// Paying

uint64_t priceFor(const Character& me, const ShopInfoInfo& product, const ShopCostInfo& cost,
                  uint64_t units) {
    // Only costs with a ShopCostDiscount of 1 outside the coin shop get cheaper, and only if the
    // character has the stat; everything else costs the full price.
    const uint64_t full = cost.CostItemCount * units;
    const auto discount = me.stats.find(UnitStat_ItemSellPriceRate);
    if (cost.ShopCostDiscount != 1 || product.ShopType == kCoinShop || discount == me.stats.end())
        return full;
    // The stat counts ten-thousandths. At 1000, a full price of 500 becomes 9000 * 500 / 10000 =
    // 450. Fractions are cut off, so 15 becomes 13, not 13.5.
    return uint64_t((10000. - discount->second) * double(full) / 10000);
}

// No error if it could be paid.
NetError pay(Character& me, const ShopInfoInfo& product, const ShopCostInfo& cost, const ReqShopBuy& request,
             ResShopBuy& reply) {
    constexpr auto kWrongPassword = NetError::ErrorCode_305001, kNotEnoughCoins = NetError::ErrorCode_305015;
    constexpr double kMillionth = 1e-6;
    const uint64_t units = request.Cnt;
    // Both items are checked before either is spent, so that a purchase which fails for want of
    // the second does not take the first. A price or second cost of 0 is skipped and leaves
    // nothing in listUseItem.
    if (cost.BuyType == Item || cost.BuyType == CoinItem) {
        const uint64_t price = priceFor(me, product, cost, units), other = cost.DualCostItmeCount * units;
        if (me.count(cost.BuyCostItem) < price || (other && me.count(cost.DualBuyCostItem) < other))
            return NetError::NotItemCnt;
        if (price) reply.listUseItem.push_back(me.spend(cost.BuyCostItem, price));
        if (other) reply.listUseItem.push_back(me.spend(cost.DualBuyCostItem, other));
    }
    // Items are paid for by now, and free products had nothing to pay. Just Staking and Dollars go
    // on to the wallet, which belongs to the account and not to the character.
    if (cost.BuyType != Staking && cost.BuyType != Dollars) return NetError::ErrorNone;

    if (*request.wallet_signpass != kWalletPassword) return kWrongPassword;
    Wallet& wallet = me.account.extra<Wallet>();
    // The table gives dollars in millionths: 2500000 for one unit is 2.5, and two units are 5. The
    // result is split into the two balances that pay for it, and both must suffice.
    const auto [usdc, credits] = priceOfDollars(double(cost.CoinMiningDollarL * units) * kMillionth);
    // The amount for staking must merely be there: it is compared with the credits but not taken
    // from them. As the tests come before the subtraction, a refusal leaves the wallet as it was.
    if (wallet.usdc < usdc || wallet.game_credit < credits ||
        wallet.game_credit < double(cost.StakingNeeditemCountL) * kMillionth)
        return kNotEnoughCoins;
    wallet.usdc -= usdc, wallet.game_credit -= credits;
    return NetError::ErrorNone;
}

// Goods

void mail(Character& me, const ProductListInfo& thing, uint64_t units, ResShopBuy& reply) {
    // Items stack, so one mail carries them all: 5 of a thing in 3 units is a single mail with 15.
    // Equipment, runes and jewels are records of their own, so each unit needs its own mail.
    constexpr uint32_t kPurchase = 37107;
    const auto kind = eItemType(thing.TableType);
    if (kind == eItemType_Item) {
        reply.listUnitMailInfo.push_back(
            sendMail(me, kPurchase, kind, thing.ItemID, thing.ItemCount * units));
        return;
    }
    while (units-- > 0) {
        reply.listUnitMailInfo.push_back(sendMail(me, kPurchase, kind, thing.ItemID));
        // Here back() relies on sendMail having just put the new piece at the end of the
        // character's list. Reading it later, after another piece has come, would report the wrong
        // one.
        if (kind == eItemType_Equipment) reply.RewardEquipment.push_back(me.saved.listEquipmentInfo.back());
        if (kind == eItemType_Rune) reply.RewardRune.push_back(me.saved.listRuneInfo.back());
        if (kind == eItemType_Jewel) reply.RewardJewel.push_back(me.saved.listJewelInfo.back());
    }
}

void deliver(Character& me, const ShopInfoInfo& product, uint64_t units, ResShopBuy& reply) {
    Goods goods;
    // Room is asked for each thing and for all its units at once. If they do not fit together, all
    // units of that thing go by mail, while the product's other things may still reach the bag.
    // The USDC entry is no item: it is paid out and takes no room.
    for (uint32_t id : product.ProductList.ids()) {
        const auto thing = LowDataMgr::GetProductListInfo(id);
        if (thing->ItemID == GlobalValue::G_USDC_TID)
            payOut(me, product.TID, double(thing->ItemCount * units));
        else if (hasRoom(me, eItemType(thing->TableType), thing->ItemID, units))
            for (uint64_t unit = 0; unit < units; ++unit) gainProduct(me, *thing, goods);
        else
            mail(me, *thing, units, reply);
    }
    // These append, since mail() may already have put pieces into the same lists of the reply; an
    // assignment would lose them.
    const auto add = [](auto& list, const auto& more) { list.insert(list.end(), more.begin(), more.end()); };
    add(reply.RewardItem, goods.items);
    add(reply.RewardEquipment, goods.pieces);
    add(reply.RewardRune, goods.runes);
    add(reply.RewardJewel, goods.jewels);
}

// The coin shop finds its purchase by the product.
void refuse(Character& me, uint64_t product, NetError code) {
    // The product goes back in the value field, next to the code, so that the client can match the
    // error to what it wanted to buy.
    me.send(ResError{.Code = int32_t(code), .PacketName = "res_ShopBuy", .value = int64_t(product)});
}

}  // namespace

// With those of the account's other characters, which count too.
ON(loggingIn, tellPurchases, Character& me, ResCharacterLogin& reply) {
    renew(reply.listShopBuyInfo);
    // The list is emptied first because the loop comes to the character's own records too;
    // whatever was in the list already would be told twice.
    reply.listShopBuylimitInfo.clear();
    for (const Character* one : me.account.characters)
        for (const auto& entry : one->saved.listShopBuylimitInfo) reply.listShopBuylimitInfo.push_back(entry);
    renew(reply.listShopBuylimitInfo);
}

ON_REQUEST(ReqGetShopInfoProductFlagList) {
    // Each product has one bit, the lowest of a byte first. An index of 11 sets bit 3 of byte 1.
    std::string flags(size_t(ECommonDefine::eCD_MaxShopInfoProductFlagByte), '\0');
    for (auto product : ShopInfoInfoList)
        flags[product->ProductOnFlagIndex / 8] |= char(1 << product->ProductOnFlagIndex % 8);
    me.send(ResGetShopInfoProductFlagList{.ShopInfoProductFlagList = flags});
}

ON_REQUEST(ReqShopBuy) {
    const auto product = LowDataMgr::GetShopInfoInfo(uint32_t(request.Tid));
    const auto cost = LowDataMgr::GetShopCostInfo(request.CostTid);
    // The cost comes from the request as an ID of its own, so it must be one of this product's;
    // otherwise something dear could be bought at the price of something cheap.
    if (!product || !cost || cost->ShopInfoTID != product->TID || !isOnSaleFor(me, *product, request.Cnt))
        return refuse(me, request.Tid, NetError::NotData);
    ResShopBuy reply;
    // Paying comes after the other checks and is the last step that can refuse. Only then is the
    // purchase counted and delivered, so a failed one neither uses up the limit nor brings goods.
    if (const auto error = pay(me, *product, *cost, request, reply); error != NetError::ErrorNone)
        return refuse(me, request.Tid, error);
    count(me, *product, uint32_t(request.Cnt), reply);
    deliver(me, *product, request.Cnt, reply);
    me.send(reply);
    if (product->ShopType == kCoinShop) tellBalance(me);
}

ON(gifts, fillPurse, Character& me) {
    constexpr uint32_t kMoonstone = 903400010, kVoucher = 903400011, kStardust = 102060001;
    me.gain(kMoonstone, 1500);
    me.gain(kVoucher, 3);
    me.gain(kStardust, 25);
}

// New customers pay less.
ON(stats, letOff, Character& me, Stats& stats) {
    // In ten-thousandths, as priceFor reads it: this takes 10 percent off. It is added to the
    // stat, so it joins whatever else gives a discount.
    if (me.server.settings.gifts) stats[UnitStat_ItemSellPriceRate] += 1000;
}

}  // namespace halvard::practice
