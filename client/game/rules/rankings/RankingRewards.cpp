/*
 * Words the ranks of a reward and the bonus that a rank grants, with a fallback text where there
 * is nothing to tell.
 */
#include "client/game/rules/rankings/RankingRewards.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RankingLowData.h"

namespace halvard {

std::string ranksText(std::span<const uint32_t> ranks, const RankTexts& texts) {
    if (ranks.empty() || ranks.size() > 2 || (ranks.front() == 0 && ranks.back() == 0))
        return texts.none ? GetLocale(texts.none) : "-";
    const uint32_t first = ranks.front(), last = ranks.back();
    // Also catches a single rank, whose front and back are the same element. {4, 10} reaches the
    // range, {11, 0} is open above and {0, 10} below.
    if (first == last) return GetLocale(texts.one, first);
    if (last == 0) return GetLocale(texts.from, first);
    if (first == 0) return GetLocale(texts.upTo, last);
    return GetLocale(texts.range, first, last);
}

std::string rankBuffText(uint32_t rankingType, uint32_t rank) {
    const auto reward = LowDataMgr::GetRankingReward(rankingType, rank);
    const std::string text =
        reward && reward->RankingOptionLocale ? GetLocale(reward->RankingOptionLocale) : "";
    // Covers a missing row, a missing text and an empty one.
    return text.empty() ? GetLocale(texts::none) : text;
}

}  // namespace halvard
