/*
 * Decides which runes the enchant and mix lists show, in what order, and what a step costs. Both
 * lists start from appraisedRunes, which joins each rune to its table row and sorts by slot and
 * quality; they then filter or regroup while keeping that order, and recordsOf drops the rows
 * again. The rules for single runes read the same tables, and a rune without a row has no price,
 * no mix rule and no fit.
 */
#include "client/game/rules/runes/RuneRules.h"

#include <algorithm>
#include <tuple>

#include "client/data/ConfigLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/runes/RunePrices.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/presets.h"

namespace halvard {
namespace {

struct ListedRune {
    Rec<RuneInfo> rune;
    Row<SoulLowData::SoulInfoInfo> row;

    // By slot, then the best first.
    auto place() const {
        // Tuples compare member by member, and negating a member puts its high values first.
        // ItemGrade and Tid are made signed before that, as an unsigned number would wrap: grades
        // 5 and 3 become -5 and -3, so 5 leads.
        return std::tuple(row->SoulEquipSlot, -int32_t(row->ItemGrade), row->SetSortNum, -row->ItemWeight,
                          -int64_t(*rune->Tid));
    }
};

std::vector<ListedRune> appraisedRunes(uint32_t set, uint32_t slot) {
    std::vector<ListedRune> runes;
    for (const auto& thing :
         carriedThings({.tab = InventoryTab::Rune, .subTab = int32_t(slot), .runeSet = int32_t(set)}))
        if (const auto rune = recordIn<RuneInfo>(thing); rune->AppraiseType != 0)
            runes.push_back({rune, LowDataMgr::GetSoulInfoInfo(rune->Tid)});
    std::ranges::stable_sort(runes, {}, &ListedRune::place);
    return runes;
}

Runes recordsOf(const std::vector<ListedRune>& listed) {
    Runes runes;
    for (const auto& one : listed) runes.push_back(one.rune);
    return runes;
}

}  // namespace

std::optional<RuneStepPrice> enchantPriceOf(const RuneInfo& rune) {
    return enchantPriceOf(rune, EventStore::instance()->HotTimeEventList);
}

std::optional<RuneStepPrice> enchantPriceOf(const RuneInfo& rune, const std::vector<uint32_t>& bonusHours) {
    const auto row = LowDataMgr::GetSoulInfoInfo(rune.Tid);
    // The price is looked up by the level the rune has now, not by the one the step leads to.
    const auto step = row ? LowDataMgr::GetSoulEnchantInfo(row->ItemGrade, rune.EnchantGrade) : nullptr;
    if (!step) return std::nullopt;
    const auto price = [&](uint32_t item, uint32_t count) {
        // An item of 0 means that this half of the price is not used. The bonus applies to each
        // half on its own.
        return item ? Price{item, UIMgr::GetRuneEnchantHotTimeResultCost(count, bonusHours)} : Price();
    };
    return RuneStepPrice{price(step->EnchantCostItem, step->EnchantCostItemCount),
                         price(step->EnchantCostItem2, step->EnchantCostItemCount2)};
}

bool isAtTopLevel(const RuneInfo& rune) {
    const auto row = LowDataMgr::GetSoulInfoInfo(rune.Tid);
    // A rune without a row counts as being at the top, so it has no level left to reach.
    return !row || rune.EnchantGrade >= row->MaxEnchant;
}

Row<SoulLowData::SoulMixInfo> mixRuleOf(const RuneInfo& main) {
    const auto row = LowDataMgr::GetSoulInfoInfo(main.Tid);
    return row ? LowDataMgr::GetSoulMixInfo(main.Tid, row->ItemGrade, main.EnchantGrade) : nullptr;
}

bool fitsAsSub(const SoulLowData::SoulMixInfo& rule, const RuneInfo& sub) {
    const auto row = LowDataMgr::GetSoulInfoInfo(sub.Tid);
    // The grade must match exactly, but the level is a minimum: for grade 4 and step 10, a grade 4
    // rune at level 12 fits and a grade 5 rune at level 12 does not.
    return row && row->ItemGrade == rule.SubSoulItemGrade && sub.EnchantGrade >= rule.SubSoulEnchantStep;
}

bool isFreeToMix(const RuneInfo& rune) {
    return isInInventory(rune) && rune.LockType == 0 &&
           !UILogic::IsContainsPresetEquip(ePresetType::ePresetType_Rune, rune.Gsn);
}

Runes runesToEnchant(uint32_t set, uint32_t slot) {
    auto runes = appraisedRunes(set, slot);
    // The partition is stable, so the worn runes and the others each keep their order by slot and
    // quality.
    std::ranges::stable_partition(runes, [presets = PresetStore::instance()](const ListedRune& one) {
        return presets->EquipCheck(ePresetType::ePresetType_Rune, one.rune->Gsn);
    });
    return recordsOf(runes);
}

// Unlike everywhere else, the set is that of the bonus and not that of the order.
Runes runesToMix(uint32_t set, uint32_t slot, const Rec<RuneInfo>& main) {
    constexpr uint32_t gradesRow = 100004;
    const auto config = LowDataMgr::GetConfigInfo(gradesRow);
    const auto grades = config ? config->ConfigArrangementValue.ids() : std::vector<uint32_t>();
    const auto rule = main ? mixRuleOf(*main) : nullptr;
    auto runes = appraisedRunes(0, slot);
    // Only unlocked runes at their top level and of a configured grade stay. If the config row is
    // missing, the list of grades is empty and no rune is left. A main rune without a mix rule
    // filters nothing, just as if none were chosen. Presets are not tested here, unlike in
    // isFreeToMix.
    std::erase_if(runes, [&](const ListedRune& one) {
        return one.rune->LockType != 0 || one.rune->EnchantGrade < one.row->MaxEnchant ||
               std::ranges::count(grades, one.row->ItemGrade) == 0 || (set != 0 && one.row->SetID != set) ||
               (rule && !fitsAsSub(*rule, *one.rune));
    });
    if (!rule)
        std::ranges::stable_partition(runes,
                                      [](const ListedRune& one) { return bool(mixRuleOf(*one.rune)); });
    return recordsOf(runes);
}

}  // namespace halvard
