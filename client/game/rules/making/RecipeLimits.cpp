/*
 * Works out whether the player may make a recipe now, and the lines of text that say so. limitsOf
 * gathers the lines in a fixed order: count, reset cycle, makers, end date; add closes the whole
 * as soon as one line is reached. timesLeft answers apart, as a number, from the same count of
 * what has been made.
 */
#include "client/game/rules/making/RecipeLimits.h"

#include <algorithm>
#include <limits>

#include "client/data/Locale.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/MakingStore.h"

namespace halvard {
namespace {

using MakeItemLowData::MakeItemInfoInfo;

enum MakerBit : uint32_t { Anyone = 1, GuildMaster = 2, GuildCommander = 4, GuildMember = 8 };

// One bit that fits is enough. GuildMember fits any position but None, so the master and the
// commander too; with no bit set nobody may make the recipe.
bool isMaker(uint32_t makers) {
    const eGuildPosition position = UIGuildHelper::GetGuildMyPosition();
    return (makers & Anyone) || ((makers & GuildMaster) && position == eGuildPosition::Master) ||
           ((makers & GuildCommander) && position == eGuildPosition::Commander) ||
           ((makers & GuildMember) && position != eGuildPosition::None);
}

uint32_t makersText(uint32_t makers) {
    switch (makers) {
        case GuildMaster:
            return 10003911;
        case GuildCommander:
            return 10003912;
        case GuildMaster | GuildCommander:
            return 10003913;
        case GuildMaster | GuildCommander | GuildMember:
            return 10003914;
        default:
            return 0;
    }
}

void addCount(const MakeItemInfoInfo& recipe, RecipeLimits& limits) {
    constexpr uint32_t firstText = 10003931, types = 5;
    // Types 1 to 5 have consecutive texts, so type 2 shows 10003932. A type above 5 has no line,
    // though timesLeft still applies its count.
    if (recipe.MakeLimitType == 0 || recipe.MakeLimitType > types) return;
    const uint32_t made = MakingStore::instance()->GetMakeItemLimitItemCnt(recipe.TID);
    limits.add(GetLocale(firstText + recipe.MakeLimitType - 1, made, recipe.MakeLimitCount),
               made >= recipe.MakeLimitCount);
}

void addEnd(const MakeItemInfoInfo& recipe, RecipeLimits& limits) {
    constexpr uint32_t untilFurtherNotice = 10003936;
    if (UILogic::isNoDate(recipe.EndDate) || recipe.FurtherNotice > 1) return;
    const DateTime end = UILogic::GetDate(recipe.EndDate);
    const bool isOver = !UILogic::isUnset(end) && end < UILogic::serverTime();
    // The date is not shown here, but once past it still closes the recipe.
    if (recipe.FurtherNotice)
        limits.add(GetLocale(untilFurtherNotice), isOver);
    else if (!UILogic::isUnset(end))
        limits.add("~ " + end.text("yyyy.MM.dd HH:mm"), isOver);
}

}  // namespace

void RecipeLimits::add(std::string text, bool isReached) {
    lines.push_back({std::move(text), isReached});
    isClosed |= isReached;
}

uint64_t timesLeft(const MakeItemInfoInfo& recipe) {
    if (recipe.MakeLimitType == 0) return std::numeric_limits<uint64_t>::max();
    const uint32_t made = MakingStore::instance()->GetMakeItemLimitItemCnt(recipe.TID);
    // The min keeps the difference from wrapping: 7 made of 5 allowed leave 0.
    return recipe.MakeLimitCount - std::min(made, recipe.MakeLimitCount);
}

RecipeLimits limitsOf(const MakeItemInfoInfo& recipe) {
    constexpr uint32_t dailyText = 10003921, cycles = 3;
    const uint32_t makers = recipe.MakeLimitPlayerType;
    RecipeLimits limits;
    addCount(recipe, limits);
    if (recipe.ResetCycle != 0 && recipe.ResetCycle <= cycles)
        limits.add(GetLocale(dailyText + recipe.ResetCycle - 1));
    if (const uint32_t text = makersText(makers)) limits.add(GetLocale(text), !isMaker(makers));
    addEnd(recipe, limits);
    // Only some combinations of makers have a text and so a line above. For the others the recipe
    // is closed here: with GuildMember alone, a player without a guild sees no reason.
    limits.isClosed |= !isMaker(makers);
    return limits;
}

}  // namespace halvard
