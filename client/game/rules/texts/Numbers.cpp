/*
 * Turns counts, prices and coin amounts into what the player reads, in full or shortened to a
 * unit. The short texts go through shortCount, which takes the first row of the language's table
 * that the count reaches and writes the number in full if it reaches none. The other functions are
 * small conversions that keep no state.
 */
#include "client/game/rules/texts/Numbers.h"

#include <span>

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/boot/InGameEditor.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

// From 10^from on, a count shows in units of 10^unit.
struct ShortForm {
    // text is the id of a locale text with a place for the number. unit must not be less than
    // decimals, or tenToThe would get a negative power and never end.
    int from, unit, decimals;
    uint32_t text;
};

// The rows must go from large to small, since the first one reached is taken.
constexpr ShortForm englishForms[] = {{13, 12, 0, 10000805}, {11, 12, 2, 10000809}, {10, 9, 0, 10000804},
                                      {9, 9, 2, 10000808},   {7, 6, 0, 10000803},   {6, 6, 2, 10000807},
                                      {4, 3, 0, 10000802},   {3, 3, 2, 10000806}};
constexpr ShortForm commonForms[] = {{13, 12, 0, 10000701}, {12, 12, 1, 10000702}, {9, 8, 0, 10000703},
                                     {8, 8, 1, 10000704},   {5, 4, 0, 10000705},   {4, 4, 1, 10000706}};

constexpr uint64_t tenToThe(int power) {
    return power == 0 ? 1 : 10 * tenToThe(power - 1);
}

std::string shortCount(uint64_t count, bool isComma, std::span<const ShortForm> forms) {
    for (const auto& [from, unit, decimals, text] : forms) {
        if (count < tenToThe(from)) continue;
        // Whole division cuts instead of rounding: in English 1999 gives 1999 / 10 = 199 and then
        // 1.99, while 12345 falls under a row without decimals and gives 12.
        const uint64_t digits = count / tenToThe(unit - decimals);
        const std::string format = GetLocale(text);
        return decimals ? formatText(format, float(digits) / float(tenToThe(decimals)))
                        : formatText(format, digits);
    }
    // isComma matters only here, for counts too small for any row.
    return UILogic::GetGoodsCountToString(count, isComma);
}

}  // namespace

std::string UILogic::GetGoodsCountToString(uint64_t count, bool isComma) {
    return formatText(isComma ? "{0:N0}" : "{0}", count);
}

std::string UILogic::GetMoneyCountToString(int64_t amount, bool isComma) {
    return formatText(isComma ? "{0:N0}" : "{0}", amount);
}

std::string UILogic::GetDecimalPoint(double number) {
    return formatText("{0:F6}", number);
}

std::string UILogic::GetCountToString(uint64_t inMoneyCnt, bool isComma) {
    const bool isEnglish = LowDataMgr::LocaleLanguage == eLocaleLanguage::EN;
    return (isEnglish ? GetCountToString_USA : GetCountToString_Common)(inMoneyCnt, isComma);
}

std::string UILogic::GetCountToString_USA(uint64_t inMoneyCnt, bool isComma) {
    return shortCount(inMoneyCnt, isComma, englishForms);
}

std::string UILogic::GetCountToString_Common(uint64_t inMoneyCnt, bool isComma) {
    return shortCount(inMoneyCnt, isComma, commonForms);
}

std::string_view UILogic::ConvertMonetaryToString(eCountryType CurCountryType) {
    return CurCountryType == eCountryType::Korea ? "￦" : CurCountryType == eCountryType::Taiwan ? "NT$" : "";
}

std::string_view UILogic::GetGoldSpriteIconName(uint64_t CurItemCount) {
    return CurItemCount >= 10000 ? "item_10203_001_3"
           : CurItemCount >= 100 ? "item_10203_001_2"
                                 : "item_10203_001_1";
}

uint32_t UILogic::GetDungeonCoinDevideValue() {
    constexpr uint32_t pointsPerCoin = 1007;
    return uint32_t(LowDataMgr::GetConfigValue(pointsPerCoin, 1));
}

// Part of a coin is dropped, and a configured value of 0 gives 0 instead of a division by zero.
uint64_t UILogic::ConvertDungeonCoinValue(uint64_t count) {
    const uint32_t perCoin = GetDungeonCoinDevideValue();
    return perCoin ? count / perCoin : 0;
}

// The limits must stay those of GetGoldSpriteIconName, or number and picture disagree: 12345 gives
// 1, 250 gives 2 and 99 gives 99.
uint64_t UILogic::largestCoinsOf(uint64_t copper) {
    return copper / (copper >= 10000 ? 10000 : copper >= 100 ? 100 : 1);
}

}  // namespace halvard
