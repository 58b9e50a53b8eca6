/*
 * Builds the texts that compare a rune at its present level with the same rune one level higher.
 * previewOf finds the rune's row, has the main options filled in, asks nextSubOptionOf what
 * happens to the sub options and then words each sub line to match. The next level is looked up
 * only below MaxEnchant, so at the top the lines show present values alone.
 */
#include "client/game/rules/runes/RunePreview.h"

#include <algorithm>

#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/stats/RuneOptions.h"
#include "client/net/protocol/items.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

constexpr const char* kUnchanged = "[808080]( - )[-]";

void addMainOption(const RuneInfo& rune, uint32_t maxLevel, RunePreview& preview) {
    constexpr uint32_t generalText = 11000203;
    const auto now = UIFormula::GetSoulMainOption(rune, rune.EnchantGrade);
    if (!now) return;
    const auto skill = LowDataMgr::GetSkillInfoInfo(now->SoulMainOptionTargetSkill);
    // A target skill of 0 gets the general title, while a skill that is set but has no row leaves
    // the title empty.
    if (skill || !now->SoulMainOptionTargetSkill)
        preview.mainTitle = GetLocale(skill ? skill->SkillName : generalText);

    const auto next = rune.EnchantGrade < maxLevel ? UIFormula::GetSoulMainOption(rune, rune.EnchantGrade + 1)
                                                   : std::nullopt;
    for (size_t i = 0; i < now->ValueList.size(); ++i) {
        const auto& value = now->ValueList[i];
        const auto shown = value.text(value.Value);
        RuneOptionLine& line = preview.main.emplace_back(shown.StatName, shown.GetNormalValue());
        if (!next) continue;
        // The lists of both levels are matched by position, so the next level must list the same
        // values in the same order. Shown is the difference and not the new value: 50 now and 65
        // next gives 15.
        const double gain = double(next->ValueList[i].Value) - value.Value;
        line.next =
            gain == 0 ? kUnchanged : formatText("[37A624]{0} ▲[-]", value.text(gain).GetNormalValue());
    }
}

// What a raised sub option may gain.
std::string rangeOf(uint32_t group, uint32_t stat) {
    // The first range of the group with this stat is taken; a stat without one gives an empty
    // text.
    for (const auto range : LowDataMgr::GetSoulSubOptionGroupInfoList(group)) {
        if (range->StatType != stat) continue;
        const auto least = UIFormula::statStrings(stat, range->MinStatValue).value,
                   most = UIFormula::statStrings(stat, range->MaxStatValue).value;
        // Limits are compared as the player would read them, so two that look alike appear as one
        // number instead of a range.
        return formatText("[37A624]{0} ▲ [-]", least == most ? most : least + "~" + most);
    }
    return {};
}

}  // namespace

RuneSubOptionAddType nextSubOptionOf(const RuneInfo& rune) {
    using enum RuneSubOptionAddType;
    const auto row = LowDataMgr::GetSoulInfoInfo(rune.Tid);
    const auto step = row && rune.EnchantGrade < row->MaxEnchant
                          ? LowDataMgr::GetSoulNextEnchantInfo(row->ItemGrade, rune.EnchantGrade + 1)
                          : nullptr;
    if (!step || step->SubOptionUpdate != 1) return None;
    // With a SubOptionCountCheck of 3, a rune with two sub options gains another, and one with
    // three has an existing one raised.
    return UIFormula::GetSoulSubOption(rune).size() < step->SubOptionCountCheck ? OptionAdd : OptionEnchant;
}

RunePreview previewOf(const RuneInfo& rune) {
    using enum RuneSubOptionAddType;
    constexpr uint32_t addsText = 11000204, raisesText = 11000205;
    RunePreview preview;
    const auto row = LowDataMgr::GetSoulInfoInfo(rune.Tid);
    if (!row) return preview;
    addMainOption(rune, row->MaxEnchant, preview);
    const auto change = nextSubOptionOf(rune);
    if (change != None) preview.subTitle = GetLocale(change == OptionAdd ? addsText : raisesText);
    for (const auto& [stat, value] : UIFormula::GetSoulSubOption(rune)) {
        RuneOptionLine& line =
            preview.sub.emplace_back(UIFormula::GetStatName(stat), UIFormula::statStrings(stat, value).value);
        // A step that adds an option leaves the present ones as they are, so their next value is
        // the same text.
        if (change == OptionAdd) line.next = line.value;
        if (change == OptionEnchant) line.next = rangeOf(row->SubOptionGroup, stat);
        if (change == None && rune.EnchantGrade < row->MaxEnchant) line.next = kUnchanged;
    }
    return preview;
}

}  // namespace halvard
