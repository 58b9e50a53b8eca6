/*
 * Checks a product's conditions against the character and puts those that fail into words.
 * whyNotForMe joins the reasons of level and guild, while limitText describes the purchase limit
 * whether or not it is reached. isForSale adds the limit and the end date to them and so depends
 * on whyNotForMe staying empty when nothing is in the way.
 */
#include "client/game/rules/shop/ProductConditions.h"

#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/ShopStore.h"

namespace halvard {
namespace {

// The place counts from 0. A missing entry reads as 0, which levelReason takes for no bound on
// that side.
uint32_t boundAt(const JsonCustomData& levels, int32_t place) {
    return levels.Count() > place ? levels.GetUint(place) : 0;
}

std::string levelReason(const JsonCustomData& levels) {
    constexpr uint32_t fromLevel = 10000337, upToLevel = 10000677, betweenLevels = 10000678;
    const uint32_t level = UILogic::CharacterLv(), least = boundAt(levels, 0), most = boundAt(levels, 1);
    // Both bounds are included. With 10 and 30, levels 10 and 30 pass and 31 gets the text with
    // both numbers; with 10 and 0, level 9 gets only the lower one.
    if (level >= least && (most == 0 || level <= most)) return {};
    if (most == 0) return GetLocale(fromLevel, least);
    return least == 0 ? GetLocale(upToLevel, most) : GetLocale(betweenLevels, least, most);
}

std::vector<std::string> guildReasons(const ShopLowData::ShopInfoInfo& product) {
    using enum eGuildPosition;
    constexpr uint32_t guildLevel = 10000522, anyGuild = 10000679;
    constexpr struct {
        uint32_t othersToo;  // a bit of BuyLimitPlayerType
        eGuildPosition least;
        uint32_t text;
    } positions[] = {{2, Master, 10000680}, {4, Commander, 10000681}, {8, NoAssign, 10000682}};

    std::vector<std::string> reasons;
    // A guild level of 0 in the row switches off the checks of position as well.
    if (product.BuyLimitGuildLevel == 0) return reasons;
    const uint32_t level = UIGuildHelper::GetGuildLevel();
    // Level 0 against a required level of 1 gets the text that asks for any guild instead of one
    // that names a level.
    if (level < product.BuyLimitGuildLevel)
        reasons.push_back(level == 0 && product.BuyLimitGuildLevel == 1
                              ? GetLocale(anyGuild)
                              : GetLocale(guildLevel, product.BuyLimitGuildLevel));
    // A cleared bit demands the position beside it, a set bit waives it. A value of 6 has bits 2
    // and 4, so only the last entry is checked; with 0 all three are, and one character may get
    // several lines. The comparison relies on the order of the values in eGuildPosition.
    for (const auto& [othersToo, least, text] : positions)
        if (!(product.BuyLimitPlayerType & othersToo) && UIGuildHelper::GetGuildMyPosition() < least)
            reasons.push_back(GetLocale(text));
    return reasons;
}

bool isSoldOut(const ShopLowData::ShopInfoInfo& product) {
    return product.BuyLimitType != 0 &&
           ShopStore::instance()->GetShopBuyLimitCnt(product.TID) >= product.BuyLimitCount;
}

}  // namespace

std::string UILogic::whyNotForMe(const ShopLowData::ShopInfoInfo& product) {
    std::string reasons = levelReason(product.BuyLimitPlayerLevel);
    for (const std::string& reason : guildReasons(product)) reasons += (reasons.empty() ? "" : "\n") + reason;
    return reasons;
}

std::string UILogic::limitText(const ShopLowData::ShopInfoInfo& product) {
    constexpr uint32_t byLimitType[] = {0, 10000666, 10000665, 10000667};
    constexpr uint32_t byCycle[] = {0, 10000674, 10000675, 10000676};
    // Types 1 to 3 have a text. The bound keeps other values from the table from reading past the
    // array, and an unknown cycle likewise leaves the period empty.
    if (product.BuyLimitType == 0 || product.BuyLimitType >= std::size(byLimitType)) return {};
    const uint32_t period = product.BuyResetCycle < std::size(byCycle) ? byCycle[product.BuyResetCycle] : 0;
    return GetLocale(byLimitType[product.BuyLimitType], period ? GetLocale(period) : "",
                     ShopStore::instance()->GetShopBuyLimitCnt(product.TID), product.BuyLimitCount);
}

bool UILogic::isForSale(const ShopLowData::ShopInfoInfo& product) {
    return !isSoldOut(product) && IsShopEnoughDate(product.EndDate) && whyNotForMe(product).empty();
}

}  // namespace halvard
