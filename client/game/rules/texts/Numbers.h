#pragma once

// Counts and prices as texts.

#include <cstdint>
#include <string>
#include <string_view>

namespace halvard {

enum class eCountryType;

namespace UILogic {

// In full; isComma separates the thousands.
std::string GetGoodsCountToString(uint64_t count, bool isComma = true);
std::string GetMoneyCountToString(int64_t amount, bool isComma = true);
inline std::string GetCommaCount(uint64_t count) {
    return GetGoodsCountToString(count);
}
std::string GetDecimalPoint(double number);  // six decimals

// Short, with the units of the language, and never rounded up: "1.23K".
std::string GetCountToString(uint64_t inMoneyCnt, bool isComma = true);
std::string GetCountToString_USA(uint64_t inMoneyCnt, bool isComma = true);
std::string GetCountToString_Common(uint64_t inMoneyCnt, bool isComma = true);

std::string_view ConvertMonetaryToString(eCountryType CurCountryType);  // the currency's sign
std::string_view GetGoldSpriteIconName(uint64_t CurItemCount);
uint64_t largestCoinsOf(uint64_t copper);  // how many of the coin with that picture

// What the player sees for a count of dungeon coins.
uint64_t ConvertDungeonCoinValue(uint64_t count);
uint32_t GetDungeonCoinDevideValue();  // the count that shows as one

}  // namespace UILogic
}  // namespace halvard
