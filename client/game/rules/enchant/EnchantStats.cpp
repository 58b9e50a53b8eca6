/*
 * Builds the texts that compare the stats of a thing at two levels, or list them level by level.
 * Everything starts from statsAt, which gives no value for a piece without options at that level;
 * compareStats then returns empty columns, and the level lists leave that level out. Values are
 * written as the one of level 0 followed by a coloured gain, so level 0 is looked up for each
 * comparison.
 */
#include "client/game/rules/enchant/EnchantStats.h"

#include <optional>

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/stats/OptionTexts.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

EnchantLevel atLevel(const EnchantLevel& thing, uint32_t level) {
    return thing.isJewel ? EnchantLevel::ofJewel(thing.tid, level) : EnchantLevel::ofPiece(thing.tid, level);
}

std::optional<EquipmentStatTextInfo> statsAt(const EnchantLevel& thing, uint32_t level) {
    if (thing.isJewel) return UIFormula::GetAllJewelOptinData(thing.tid, level);
    if (!LowDataMgr::GetEquipOptionInfoByEquipTid(thing.tid, level)) return std::nullopt;
    return UIFormula::GetAllEquipOptionData(thing.tid, level);
}

// Counts level 0 as well, so the last level is one less than the result. A thing without a table
// row has 0.
uint32_t levelsOf(const EnchantLevel& thing) {
    const auto jewel = thing.isJewel ? LowDataMgr::GetJewelInfoInfo(thing.tid) : nullptr;
    const auto piece = thing.isJewel ? nullptr : LowDataMgr::GetEquipInfo(thing.tid);
    return uint32_t(jewel ? jewel->JewelEnchant.Count() : piece ? piece->EquipEnchantOption.Count() : 0);
}

std::string gain(const std::string& value) {
    return formatText("[8ee000](+{0})[-]", value);
}

std::string gain(int32_t now, int32_t atFirst) {
    return now == atFirst ? "" : gain(std::to_string(now - atFirst));
}

// The converted values are compared exactly; equal ones leave no gain text at all.
std::string gain(const StatInfoTextInfo& now, double atFirst) {
    return now.ConvertValue == atFirst ? "" : gain(now.GetGapConverValueString2(atFirst));
}

std::string golden(const std::string& value) {
    return formatText("[FF9F16]{0}[-]", value);
}

// The line end goes before a line, not after it, so the columns have no empty last line. Adding to
// all three at once keeps the rows level, even where a text is empty.
void add(ComparedStats& all, const std::string& name, const std::string& before, const std::string& after) {
    const std::string_view lineEnd = all.lines++ ? "\n" : "";
    all.names.append(lineEnd).append(name);
    all.before.append(lineEnd).append(before);
    all.after.append(lineEnd).append(after);
}

}  // namespace

// Each value is that of the first level, with what enchanting has added to it.
ComparedStats compareStats(const EnchantLevel& now, uint32_t nextLevel) {
    constexpr uint32_t goneText = 10000571, salePriceText = 10000573;
    const auto first = statsAt(now, 0), old = statsAt(now, now.level), next = statsAt(now, nextLevel);
    ComparedStats all;
    if (!first || !old || !next) return all;
    if (next->isWeapon) {
        // Both columns show the range of level 0, and the gain is taken from MinAtk alone. With
        // 10-15 at first and a minimum of 12 now and 14 next, they read 10-15 (+2) and 10-15 (+4).
        const std::string range = formatText("{0}-{1}", first->MinAtk, first->MaxAtk);
        add(all, old->WeaponStatName, range + gain(old->MinAtk, first->MinAtk),
            golden(range) + gain(next->MinAtk, first->MinAtk));
    }
    // A stat that level 0 lacks starts from 0, so its whole value appears as gain.
    auto atFirst = [&](const StatInfoTextInfo& stat) {
        const auto* found = first->find(stat.StatType);
        return found ? found->ConvertValue : 0;
    };
    // Stats of the present level come first, in their own order; one that the next level no longer
    // has gets the text for gone instead of a value.
    for (const auto& stat : old->StatInfoList) {
        const double base = atFirst(stat);
        const std::string value = stat.GetTargetConvertValueString(base);
        const auto* later = next->find(stat.StatType);
        add(all, stat.StatName, value + gain(stat, base),
            later ? golden(value) + " " + gain(*later, base) : GetLocale(goneText));
    }
    // Then those that only the next level brings. Skipping the ones in old keeps a stat from
    // getting two rows.
    for (const auto& stat : next->StatInfoList) {
        if (old->find(stat.StatType)) continue;
        const std::string value = stat.GetTargetConvertValueString(atFirst(stat));
        add(all, stat.StatName, value, golden(value) + " " + gain(stat, atFirst(stat)));
    }
    const Price sale = now.salePrice, nextSale = atLevel(now, nextLevel).salePrice;
    auto amount = [](const Price& price) { return price.item ? formatText("{0:N0}", price.count) : ""; };
    // One price is enough for the row; the side without one shows no amount.
    if (sale.item || nextSale.item)
        add(all, GetLocale(salePriceText), amount(sale), golden(amount(nextSale)));
    return all;
}

std::string firstLevelStats(const EnchantLevel& thing) {
    const auto stats = statsAt(thing, 0);
    return stats ? UIFormula::GetCompareEquipOptionInfo(std::nullopt, *stats) : "";
}

std::string laterLevelStats(const EnchantLevel& thing) {
    constexpr uint32_t levelText = 10000572;
    std::string text;
    // Starts at 1 because each level is compared with the one before it. With 3 entries in the
    // table, levels 1 and 2 are listed.
    for (uint32_t level = 1; level < levelsOf(thing); ++level)
        if (const auto stats = statsAt(thing, level))
            text += "\n" + GetLocale(levelText, level) + "\n" +
                    UIFormula::GetCompareEquipOptionInfo(statsAt(thing, level - 1), *stats) + "\n";
    return text;
}

}  // namespace halvard
