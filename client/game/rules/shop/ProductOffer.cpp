/*
 * Turns a product row into the notes and the lock that a shop shows, and tells how many units one
 * purchase may have. The constructor fills the offer in a fixed order: levels, limit, end date,
 * then the note on watching. That is the order of the notes, and it also lets the lock of addLimit
 * replace that of addLevels. Notes are written whether or not the product is locked.
 */
#include "client/game/rules/shop/ProductOffer.h"

#include <algorithm>

#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/ShopStore.h"

namespace halvard {
namespace {

using Lock = ProductOffer::Lock;

// The levels that may buy. The later of two locks counts.
void addLevels(const JsonCustomData& limits, ProductOffer& offer) {
    constexpr uint32_t fromTo = 10000436, lockedFromTo = 10000437, lockedFrom = 10000337, upTo = 10000677;
    // Both bounds must be there, or the row counts as having no level limit. A bound of 0 is open
    // on its side.
    if (limits.Count() < 2) return;
    const uint32_t least = limits.GetUint(0), most = limits.GetUint(1), level = UILogic::CharacterLv();
    if (!least && !most) return;
    offer.notes.push_back(!least  ? GetLocale(upTo, most)
                          : !most ? GetLocale(texts::fromLevel, least)
                                  : GetLocale(fromTo, least, most));
    // From here on the level is outside the bounds, so the same limit is told again as the text of
    // the lock.
    if (level >= least && (!most || level <= most)) return;
    offer.lock = Lock::Level;
    offer.lockText = !least  ? GetLocale(upTo, most)
                     : !most ? GetLocale(lockedFrom, least)
                             : GetLocale(lockedFromTo, least, most);
}

void addLimit(const ShopLowData::ShopInfoInfo& product, ProductOffer& offer) {
    constexpr uint32_t cycles[] = {10000184, 10000185, 10000186};    // by day, week and month
    constexpr uint32_t always[] = {10000188, 10000187, 10000189};    // by account, channel and character
    constexpr uint32_t anewEach[] = {10000666, 10000665, 10000667};  // the same in each cycle
    constexpr uint32_t soldOut = 10000663, ended = 10000664;
    if (!product.BuyLimitType) return;
    const uint32_t bought = ShopStore::instance()->GetShopBuyLimitCnt(product.TID);
    // The row counts from 1 and the arrays from 0. A cycle of 0 wraps to a huge unsigned number,
    // fails the test of size below and so gets the text without a cycle.
    const size_t type = product.BuyLimitType - 1u, cycle = product.BuyResetCycle - 1u;
    if (type < std::size(always))
        offer.notes.push_back(
            cycle < std::size(cycles)
                ? GetLocale(anewEach[type], GetLocale(cycles[cycle]), bought, product.BuyLimitCount)
                : GetLocale(always[type], bought, product.BuyLimitCount));
    const bool isSoldOut = bought >= product.BuyLimitCount;
    const bool isOwed = ShopStore::instance()->HasCoinRewardFailInfo(product.TID);  // claimed at its tile
    // A product that is still owed gets no lock here, even if it is sold out or ended, so that it
    // can be claimed. A level lock set before stays.
    if (isOwed || (!isSoldOut && UILogic::IsShopEnoughDate(product.EndDate))) return;
    offer.lock = Lock::SoldOut;
    offer.lockText = GetLocale(isSoldOut ? soldOut : ended);
    // Only a sold-out product whose row asks for it leaves the list; one that has merely ended
    // stays there, locked.
    offer.isListed = !isSoldOut || !product.BuyCompleteListOff;
}

}  // namespace

ProductOffer::ProductOffer(const ShopLowData::ShopInfoInfo& product) {
    constexpr uint32_t until = 91340020, byWatching = 10004434;
    addLevels(product.BuyLimitPlayerLevel, *this);
    addLimit(product, *this);
    if (!UILogic::isNoDate(product.EndDate)) notes.push_back(GetLocale(until, product.EndDate));
    if (product.ProductType == kAdvertisedProduct) notes.push_back(GetLocale(byWatching));
}

int64_t mostUnits(const ShopLowData::ShopInfoInfo& product) {
    constexpr int64_t most = 999;
    // Without a limit count the row's own maximum for one purchase applies, and the 999 below does
    // not.
    if (!product.BuyLimitCount) return product.PurchasesAtOneTimeLimitCount;
    // Signed arithmetic lets the difference fall below zero, which the clamp turns into 0: 7
    // bought of 5 gives 0, 2 of 5 gives 3, and 0 of 5000 gives 999.
    const int64_t left =
        int64_t(product.BuyLimitCount) - ShopStore::instance()->GetShopBuyLimitCnt(product.TID);
    return std::clamp<int64_t>(left, 0, most);
}

}  // namespace halvard
