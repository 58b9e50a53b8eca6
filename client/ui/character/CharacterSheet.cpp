/*
 * Builds the lines of names and values for the character's lists. One function gives the totals of
 * the stats that the player's class shows, one the options of the worn runes, and two work out
 * what points in a base stat are worth. They keep no state, so callers have to ask again after a
 * change.
 */
#include "client/ui/character/CharacterSheet.h"

#include <map>

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StatInfoLowData.h"
#include "client/game/rules/stats/RuneOptions.h"
#include "client/game/store/MyCharacter.h"
#include "client/ui/character/StatSources.h"
#include "engine/text/Format.h"

namespace halvard::UIFormula {
namespace {

UICommonNameValueItem::Data sheetLine(uint32_t type, int32_t value) {
    auto [name, shown] = statStrings(type, value);
    return {std::move(name), std::move(shown)};
}

// Nothing if the class does not show the stat.
std::optional<uint32_t> placeOnSheet(const StatInfoLowData::CharacterStatInfoInfo& stat, eClassType type) {
    // ClassStatView is a set of bits and the class type serves as its mask: a view of 6 covers the
    // types with the values 2 and 4.
    if (!(stat.ClassStatView & uint32_t(type))) return std::nullopt;
    switch (type) {
        case eClassType::Paladin:
            return stat.PaladinStatOrder;
        case eClassType::Warrior:
            return stat.WarriorStatOrder;
        case eClassType::Archer:
            return stat.ArcherStatOrder;
        case eClassType::WarRock:
            return stat.WarlockStatOrder;
        case eClassType::Sorceress:
            return stat.SorceressStatOrder;
        // A class without an order of its own gets no place, even if its bit is set.
        default:
            return std::nullopt;
    }
}

// Adds a heading with the rune's slot and then one line for each value. A group without a target
// skill gets the general heading, otherwise the heading names the skill.
void addMainOption(SheetLines& lines, const SoulMainOptionGroupData& group) {
    constexpr uint32_t skillText = 10000581, generalText = 10000582;
    if (!group.SoulMainOptionTargetSkill)
        lines.push_back({GetLocale(generalText), "", group.SoulEquipSlot});
    else if (const auto skill = LowDataMgr::GetSkillInfoInfo(group.SoulMainOptionTargetSkill))
        lines.push_back({GetLocale(skillText, GetLocale(skill->SkillName)), "", group.SoulEquipSlot});
    for (const auto& value : group.ValueList) {
        const auto shown = value.text(value.Value);
        lines.push_back({shown.StatName, shown.GetNormalValue()});
    }
}

// Fractions are cut off, not rounded. In exact mode 5 points at 0.5 are worth 2. In wholeHundreds
// only full hundreds count: 7 points at 40 make 280 and are worth 200, and 2 points make 80 and
// are worth 0. Any other mode is worth 0.
int32_t worthOf(const StatInfoLowData::StatDistributionInfoInfo& rule, int32_t points) {
    enum { exact, wholeHundreds };
    if (rule.PerValueNeedTranceInt == exact) return int32_t(rule.Statvalue * float(points));
    return rule.PerValueNeedTranceInt == wholeHundreds ? int32_t(double(points) * rule.Statvalue * 0.01) * 100
                                                       : 0;
}

}  // namespace

SheetLines GetCharacterInfoDetailStat(int32_t section) {
    constexpr uint32_t secondSection = 1000;
    const eClassType myClass = UILogic::GetMyClassType();
    // The map sorts the stats by their place, and being a multimap it keeps both if two share one.
    std::multimap<uint32_t, uint32_t> typeAt;
    // Places below 1000 belong to section 1 and the rest to section 2, so 999 and 1000 fall on
    // different sides. Any other section matches nothing and gives an empty list.
    for (auto stat : StatInfoLowData::CharacterStatInfoInfoList)
        if (const auto place = placeOnSheet(*stat, myClass);
            place && section == (*place < secondSection ? 1 : 2))
            typeAt.emplace(*place, stat->StatType);
    SheetLines lines;
    for (const auto& [place, type] : typeAt) lines.push_back(sheetLine(type, wholeTotalStat(type)));
    return lines;
}

SheetLines GetRuneInfoDetailStat(int32_t section) {
    SheetLines lines;
    // Main options keep the order in which wornMainOptions gives them; a section other than 1 or 2
    // gives no lines.
    if (section == 1)
        for (const auto& group : wornMainOptions()) addMainOption(lines, group);
    if (section == 2)
        for (const auto& [type, value] : wornSubOptions()) lines.push_back(sheetLine(type, value));
    return lines;
}

StatList GetCharacterStatInfoList(eCharacterStat baseStat, int32_t points) {
    StatList stats;
    for (auto rule : StatInfoLowData::StatDistributionInfoInfoList)
        if (rule->BaseStatType == uint32_t(baseStat)) stats.add(rule->SubStatType, worthOf(*rule, points));
    return stats;
}

// The lines show the worth of nextPoints as a whole, not the gain. Both worths are worked out in
// full and compared, because cutting off can swallow a point: at 40 in wholeHundreds, going from 7
// to 8 points lifts 200 to 300 and turns green, while 9 points are still worth 300 and stay plain.
SheetLines GetCharacterDistributionInfo(eCharacterStat baseStat, int32_t currentPoints, int32_t nextPoints) {
    const StatList current = GetCharacterStatInfoList(baseStat, currentPoints);
    SheetLines lines;
    for (const auto& [type, value] : GetCharacterStatInfoList(baseStat, nextPoints)) {
        auto& line = lines.emplace_back(sheetLine(type, value));
        if (value != current.valueOf(type)) line.ValueStr = formatText("[00ff00]{0}[-]", line.ValueStr);
    }
    return lines;
}

}  // namespace halvard::UIFormula
