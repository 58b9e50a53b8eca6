/*
 * Turns the records of making attempts into what the player is shown. Each attempt becomes one
 * result, in the same order, with the thing it brought or, if it failed, the thing the recipe aims
 * at. What failures yield is put into words apart, from the recipe and their number alone.
 */
#include "client/game/rules/making/CraftResults.h"

#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/making/RecipePlan.h"
#include "client/net/protocol/making.h"

namespace halvard {

using MakeItemLowData::MakeItemInfoInfo;

// One thing stands for the whole attempt: the front of the first list that is not empty, in the
// order equipment, items, runes, jewels. Without a reward the object stays as its default.
static LowMainObject thingFrom(const MakingItemResultInfo& attempt) {
    using enum eItemType;
    const auto of = [](eItemType type, const auto& thing, uint32_t enchant) {
        return thingOf(uint32_t(type), uint32_t(*thing->Tid), enchant);
    };
    if (const auto& pieces = attempt.RewardEquipment; !pieces.empty())
        return of(eItemType_Equipment, pieces.front(), pieces.front()->Enchant);
    if (const auto& items = attempt.RewardItem; !items.empty()) return of(eItemType_Item, items.front(), 0);
    if (const auto& runes = attempt.RewardRune; !runes.empty())
        return of(eItemType_Rune, runes.front(), runes.front()->EnchantGrade);
    if (const auto& jewels = attempt.RewardJewel; !jewels.empty())
        return of(eItemType_Jewel, jewels.front(), jewels.front()->EnchantGrade);
    return {};
}

std::vector<CraftResult> resultsOf(const MakeItemInfoInfo& recipe,
                                   const Records<MakingItemResultInfo>& attempts) {
    using enum eCreateResult;
    const LowMainObject aim =
        thingOf(recipe.MakeResultType, recipe.MakeResultItemID, recipe.MakeResultItemEnchantGrade);
    std::vector<CraftResult> results;
    for (const auto& attempt : attempts) {
        // Great success is tested first, so it wins if both flags are set.
        const auto outcome = attempt->GreateSuccess ? GreateSuccess : attempt->Success ? Success : Fail;
        results.push_back({outcome, outcome == Fail ? aim : thingFrom(*attempt)});
    }
    return results;
}

std::optional<std::string> consolationFor(const MakeItemInfoInfo& recipe, size_t failures) {
    constexpr uint32_t text = 10003918;
    if (failures == 0 || recipe.FailedMakeResultType == 0 || recipe.FailedMakeResultItemID == 0)
        return std::nullopt;
    const LowMainObject thing = thingOf(recipe.FailedMakeResultType, recipe.FailedMakeResultItemID);
    // With a count of 2 and 3 failures the text speaks of 6.
    return GetLocale(text, thing.hasRow() ? thing.ItemName() : "None",
                     saturatingProduct(recipe.FailedMakeResultCount, failures));
}

}  // namespace halvard
