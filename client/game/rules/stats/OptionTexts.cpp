/*
 * Writes the option texts of equipment. The main and sub option texts compare the stats at enchant
 * level 0 with those at the asked level, both held by Enchanted, and show the growth as a bonus in
 * brackets. The comparison text works on finished records instead: it lists all options of one, or
 * only what has grown or is new against a previous one. The limit texts turn the bits of a mask
 * into names.
 */
#include "client/game/rules/stats/OptionTexts.h"

#include <cmath>

#include "client/base/Join.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/net/protocol/stats.h"
#include "engine/text/Format.h"

namespace halvard::UIFormula {
namespace {

// Stats of one piece at level 0 and at the asked level, with the two types that count as its main
// options.
struct Enchanted {
    uint32_t mainTypes[2];
    StatList base, current;

    bool isMain(uint32_t type) const { return type == mainTypes[0] || type == mainTypes[1]; }
    double bonus(uint32_t type) const {
        // A type that the asked level lacks counts as no bonus, not as a loss of its base value.
        return current.find(type) ? double(current.valueOf(type)) - base.valueOf(type) : 0;
    }
};

std::optional<Enchanted> enchanted(uint32_t tid, uint32_t enchant) {
    const auto piece = LowDataMgr::GetEquipInfo(tid);
    if (!piece) return std::nullopt;
    const auto base = LowDataMgr::GetEquipOptionInfoByEquipTid(tid, 0);
    const auto current = LowDataMgr::GetEquipOptionInfoByEquipTid(tid, enchant);
    // Both levels need a row; otherwise the option texts come out empty.
    if (!base || !current) return std::nullopt;
    return Enchanted{{uint32_t(UILogic::GetEquipMainOptionType(piece->ItemType)),
                      uint32_t(UILogic::GetEquipMainOptionType2(piece->ItemType))},
                     statsOf(base),
                     statsOf(current)};
}

// What is empty is left out.
std::string optionLine(std::string_view name, std::string_view base, std::string_view bonus) {
    std::string line = formatText("[d3d3d3]{0}[-]", name);
    if (!base.empty()) line += formatText(" [f7c056]{0}[-]", base);
    if (!bonus.empty()) line += formatText(" [90ff4d]({0})[-]", bonus);
    return line;
}

std::string signedUnlessZero(double value) {
    // The empty string makes optionLine leave this part out.
    return value == 0 ? "" : signedValue(formatValue({}, value, {}));
}

std::string limitsText(uint32_t limitedUse) {
    // Pairs of bit position and text id. A mask of 0x6 has bits 1 and 2 set and names texts 2402
    // and 2403; bits without a pair, such as 5, are passed over.
    constexpr std::pair<uint32_t, uint32_t> textOfBit[] = {{1, 2402},  {2, 2403}, {3, 2408}, {4, 2410},
                                                           {6, 2409},  {7, 2411}, {8, 2412}, {9, 2413},
                                                           {10, 2414}, {11, 2415}};
    std::vector<uint32_t> texts;
    for (const auto& [bit, text] : textOfBit)
        if (limitedUse >> bit & 1) texts.push_back(text);
    return join(texts, ", ", [](uint32_t text) { return GetLocale(text); });
}

std::vector<std::string> allOptions(const EquipmentStatTextInfo& piece) {
    std::vector<std::string> lines;
    if (piece.isWeapon)
        lines.push_back(
            formatText("{0} [FFBD3D]{1}-{2}[-]", piece.WeaponStatName, piece.MinAtk, piece.MaxAtk));
    for (const auto& stat : piece.StatInfoList)
        lines.push_back(formatText("{0} [FFBD3D]{1}{2}[-]", stat.StatName, stat.OriginalValue > 0 ? "+" : "",
                                   stat.GetNormalValue()));
    return lines;
}

std::vector<std::string> grownOptions(const EquipmentStatTextInfo& previous,
                                      const EquipmentStatTextInfo& current) {
    constexpr uint32_t attackText = 10000709, risenText = 10000710, fallenText = 10000711, newText = 10000712;
    std::vector<std::string> lines;
    const auto add = [&](uint32_t text, const auto&... values) {
        lines.push_back("   " + GetLocale(text, values...));
    };
    // One changed end is enough for the line, which gives the change of each: from 10-15 to 12-18
    // it says 2 and 3.
    if (current.isWeapon && (current.MinAtk != previous.MinAtk || current.MaxAtk != previous.MaxAtk))
        add(attackText, current.WeaponStatName, current.MinAtk - previous.MinAtk,
            current.MaxAtk - previous.MaxAtk);
    // Sizes are compared without their sign. From 3 to 5 takes risenText, from -3 to -5
    // fallenText, and from 5 to 3 makes no line; neither does a stat that is gone.
    for (const auto& before : previous.StatInfoList)
        if (const auto* now = current.find(before.StatType);
            now && std::abs(now->ConvertValue) > std::abs(before.ConvertValue))
            add(now->ConvertValue > 0 ? risenText : fallenText, now->StatName,
                now->GetGapConverValueString2(before.ConvertValue));
    // Stats the previous record lacked are shown with their whole value, since there is nothing to
    // subtract.
    for (const auto& stat : current.StatInfoList)
        if (!previous.find(stat.StatType)) add(newText, stat.StatName, stat.GetNormalValue());
    return lines;
}

}  // namespace

std::string GetMainEquipOptionStr(uint32_t equipTid, uint32_t enchant) {
    const auto piece = enchanted(equipTid, enchant);
    if (!piece) return {};
    // Weapons show their attack range instead of stats. The bonus is the growth of the lower end
    // alone: 10-15 grown to 12-18 counts as 2.
    if (eUnitStat(piece->mainTypes[0]) == eUnitStat::UnitStat_None) {
        const auto base = GetAllEquipOptionData(equipTid, 0);
        return optionLine(base.WeaponStatName, formatText("{0}-{1}", base.MinAtk, base.MaxAtk),
                          signedUnlessZero(GetAllEquipOptionData(equipTid, enchant).MinAtk - base.MinAtk));
    }
    std::vector<std::string> lines;
    for (uint32_t type : piece->mainTypes) {
        const auto base = signedUnlessZero(piece->base.valueOf(type)),
                   bonus = signedUnlessZero(piece->bonus(type));
        // A stat that comes only with enchanting still gets its line, with a bonus and no base
        // value.
        if (!base.empty() || !bonus.empty()) lines.push_back(optionLine(GetLocale(type), base, bonus));
        if (type == piece->mainTypes[1]) break;  // both may be the same
    }
    return join(lines, "\n");
}

std::string GetSubEquipOptionStr(uint32_t equipTid, uint32_t enchant) {
    const auto piece = enchanted(equipTid, enchant);
    if (!piece) return {};
    StatList listed = piece->base;
    // Adding 0 brings in types found only at the asked level without changing any base value, so
    // the loop below reaches them too.
    for (const auto& stat : piece->current) listed.add(stat.StatType, 0);
    std::vector<std::string> lines;
    for (const auto& [type, base] : listed) {
        if (piece->isMain(type)) continue;
        const double bonus = piece->bonus(type);
        lines.push_back(optionLine(GetLocale(type), signedValue(GetDefaultStatInfoTextInfo(type, base)),
                                   bonus != 0 ? signedValue(GetDefaultStatInfoTextInfo(type, bonus)) : ""));
    }
    return join(lines, "\n");
}

std::string GetCompareEquipOptionInfo(const std::optional<EquipmentStatTextInfo>& previous,
                                      const EquipmentStatTextInfo& current) {
    // With a previous record the result is empty when nothing has grown or been added.
    return join(previous ? grownOptions(*previous, current) : allOptions(current), "\n");
}

std::string GetLimitUseTypeText(uint32_t limitedUse) {
    // Covers bits 9, 10 and 11, so texts 2413 to 2415 are left out.
    constexpr uint32_t mixingAndAwakening = 0xe00;
    return limitsText(limitedUse & ~mixingAndAwakening);
}

std::string GetLimitUseTypeTextItemInfoPopup(uint32_t limitedUse) {
    // Covers bit 7, so text 2411 is left out.
    constexpr uint32_t mixingBooks = 0x80;
    return limitsText(limitedUse & ~mixingBooks);
}

}  // namespace halvard::UIFormula
