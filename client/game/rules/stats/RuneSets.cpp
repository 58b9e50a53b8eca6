/*
 * Finds which sets the worn runes complete, and writes what a set grants as text. There are two
 * ways of counting. wornRuneSets gathers the runes by family, and completeSets takes sets out of
 * each family until too few runes are left, so grades may mix. groupedBySet goes by SetID alone,
 * so a rune of another set in the family does not help. Both start from wornSetRunes, which reads
 * the preset anew at each call, while the texts go through setText and need only a set's id.
 */
#include "client/game/rules/stats/RuneSets.h"

#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/stats/RuneOptions.h"
#include "client/net/protocol/items.h"
#include "engine/text/Format.h"

namespace halvard::UIFormula {
namespace {

using SetRow = Row<SoulLowData::SoulSetOptionInfo>;

// The title stands in the rune rows and not in the set's own, so the first rune with this SetID
// lends its SetName. The index of runes by set is built once, at the first call. Without set rows,
// such a rune or a name the text is empty, which callers use as their test.
std::string setText(uint32_t setId, std::string_view afterTitle, std::string_view separator, auto rowText) {
    static const Index runesOfSet(SoulLowData::SoulInfoInfoList, &SoulLowData::SoulInfoInfo::SetID);
    const auto rows = LowDataMgr::GetSoulSetOptionInfo(setId);
    const auto rune = runesOfSet.all(setId).front();
    if (rows.empty() || !rune || !rune->SetName) return {};
    return GetLocale(rune->SetName).append(afterTitle) + join(rows, separator, rowText);
}

std::string plainSetStat(SetRow row) {
    return GetStatStr(row->StatType, row->StatValue);
}

// The format gets the name and the value with its sign.
auto setStatAs(std::string_view format) {
    // The format is held as a view, so it must outlive the returned function; the callers pass
    // literals.
    return [format](SetRow row) {
        const auto stat = GetDefaultStatInfoTextInfo(row->StatType, row->StatValue);
        return formatText(format, stat.StatName, signedValue(stat));
    };
}

// Keeps what sorting and grouping need, so that the tables are asked once for each rune. The grade
// is the ItemGrade of the rune's row, not the grade to which it is enchanted.
struct SetRune {
    uint64_t gsn;
    uint8_t grade;
    SetRow set;  // its first row
};
using RuneFamily = std::vector<SetRune>;

std::vector<SetRune> wornSetRunes() {
    std::vector<SetRune> runes;
    for (const auto& rune : wornRunes())
        if (const auto row = LowDataMgr::GetSoulInfoInfo(rune->Tid))
            if (const auto set = LowDataMgr::GetSoulSetOptionInfo(row->SetID).front())
                runes.push_back({rune->Gsn, row->ItemGrade, set});
    return runes;
}

// Takes the runes of one set out of a family that is sorted by grade; the first of them names the set.
RuneFamily takeSet(RuneFamily& family, size_t size) {
    // The family is sorted, so a window whose two ends have one grade has that grade throughout.
    // With grades 1, 2, 2, 3 and a size of 2 the window stops at place 1 and takes both runes of
    // grade 2. The family must hold at least `size` runes.
    size_t first = 0;
    while (first + size <= family.size() && family[first].grade != family[first + size - 1].grade) ++first;
    if (first + size > family.size()) {
        first = 0;
        // No window was of one grade. For a pair the highest rune moves next to the lowest: 1, 2,
        // 3, 4 becomes 1, 4, 2, 3, and what is left, 2 and 3, is still sorted. A set of four takes
        // the four lowest as they stand.
        if (size == 2)
            std::rotate(family.begin() + 1, family.end() - 1, family.end());  // lowest with highest
    }
    const auto begin = family.begin() + ptrdiff_t(first), end = begin + ptrdiff_t(size);
    RuneFamily set(begin, end);
    family.erase(begin, end);
    return set;
}

void completeSets(RuneFamily family, WornRuneSets& worn) {
    const size_t size = family.front().set->SetConditionCount;
    // The first worn rune sets the size for its whole family. This test also keeps out a size of
    // 0, with which the loop below would never end.
    if (size != 2 && size != 4) return;
    // takeSet relies on this order. Being stable, it lets runes of one grade be taken in the order
    // in which they are worn.
    std::ranges::stable_sort(family, {}, &SetRune::grade);
    while (family.size() >= size) {
        const RuneFamily set = takeSet(family, size);
        worn.sets.push_back({set.front().set->SetID});
        for (const auto& rune : set) worn.Gsns.insert(rune.gsn);
    }
}

// With `capped` a complete group takes no more runes.
std::vector<RuneSetCheck> groupedBySet(bool capped) {
    std::vector<RuneSetCheck> groups;
    for (const auto& rune : wornSetRunes()) {
        // With `capped` a full group is passed over and the next rune of its set opens a new one.
        // Five runes of a set of two make groups of 2, 2 and 1, and without `capped` a single
        // group of 5.
        const auto group = std::ranges::find_if(groups, [&](const RuneSetCheck& group) {
            return group.SetId == rune.set->SetID && !(capped && group.IsComplete());
        });
        if (group != groups.end())
            group->GsnList.push_back(rune.gsn);
        else
            groups.push_back({rune.set->SetID, rune.set->SetConditionCount, {rune.gsn}});
    }
    return groups;
}

}  // namespace

// Rows of one set that name the same stat are summed into one entry.
StatList SoulSetOptionData::stats() const {
    StatList stats;
    for (auto row : LowDataMgr::GetSoulSetOptionInfo(SetId)) stats.add(row->StatType, row->StatValue);
    return stats;
}

uint32_t SoulSetOptionData::CompleteCount() const {
    const auto row = LowDataMgr::GetSoulSetOptionInfo(SetId).front();
    return row ? row->SetConditionCount : 0;
}

std::string SoulSetOptionData::GetStrValue() const {
    return setText(SetId, "\n", "\n", plainSetStat);
}

std::string SoulSetOptionData::GetStrValuePlus() const {
    return setText(SetId, "\n", "\n", setStatAs("{0} [f7c056]{1}[-]"));
}

std::string SoulSetOptionData::GetSetOptionText() const {
    return setText(SetId, " ", " , ", plainSetStat);
}

std::string SoulSetOptionData::GetSetOptionInvenText(bool isNewline) const {
    const std::string text = setText(SetId, isNewline ? "\n" : " : ", "  ", setStatAs("{0} {1}"));
    // Has to come before the grade is read: a text that is not empty proves that the set has rows,
    // which back() needs. The grade is that of the last row.
    if (text.empty()) return {};
    return UILogic::GetCharacterInfoSetGradeName(LowDataMgr::GetSoulSetOptionInfo(SetId).back()->SetGrade) +
           " " + text;
}

// The format has no place for the second argument, which is how the value is left out.
std::string SoulSetOptionData::GetSetOptionInvenText2(bool isNewline) const {
    return setText(SetId, isNewline ? "\n" : " : ", "  ", setStatAs("{0}"));
}

std::optional<SoulSetOptionData> GetSoulSetOption(uint32_t runeTid) {
    const auto rune = LowDataMgr::GetSoulInfoInfo(runeTid);
    return rune ? std::optional(SoulSetOptionData{rune->SetID}) : std::nullopt;
}

std::optional<SoulSetOptionData> GetSoulSetOption_SetSortNum(uint32_t setSortNum) {
    const auto rune = LowDataMgr::GetSoulInfoBySetID(setSortNum);
    return rune ? GetSoulSetOption(rune->TID) : std::nullopt;
}

WornRuneSets wornRuneSets() {
    // A vector and not a map, so that families, and with them the completed sets, come in the
    // order in which they are first worn.
    std::vector<RuneFamily> families;
    for (const auto& rune : wornSetRunes()) {
        const auto family =
            std::ranges::find(families, rune.set->SoulSortGroup,
                              [](const RuneFamily& family) { return family[0].set->SoulSortGroup; });
        if (family != families.end())
            family->push_back(rune);
        else
            families.push_back({rune});
    }
    WornRuneSets worn;
    for (auto& family : families) completeSets(std::move(family), worn);
    return worn;
}

std::optional<SoulSetInfoCharacterInfo> GetSetSoulFormulaStrCharacterInfo() {
    const auto [sets, gsns] = wornRuneSets();
    if (sets.empty()) return std::nullopt;
    return SoulSetInfoCharacterInfo{
        join(sets, "\n", [](const auto& set) { return set.GetSetOptionInvenText(false); }), gsns};
}

// Surplus runes stay in their group, so CurrentCnt can exceed CompleteCnt.
std::vector<RuneSetCheck> GetRuneSetCheckInfo() {
    return groupedBySet(false);
}

// Of five worn runes of a set of two this lists the first four; the fifth forms a group that stays
// incomplete.
std::vector<uint64_t> GetRuneSetPresetGsnList() {
    std::vector<uint64_t> gsns;
    for (const auto& group : groupedBySet(true))
        if (group.IsComplete()) gsns.insert(gsns.end(), group.GsnList.begin(), group.GsnList.end());
    return gsns;
}

}  // namespace halvard::UIFormula
