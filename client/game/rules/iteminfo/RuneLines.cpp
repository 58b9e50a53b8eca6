// The lines of runes.

#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/iteminfo/Comparison.h"
#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/game/rules/stats/RuneOptions.h"
#include "client/game/rules/stats/RuneSets.h"
#include "client/game/store/MyCharacter.h"
#include "engine/text/Format.h"

namespace halvard::UIItemInfoHelper {
namespace {

using UIFormula::SoulMainOptionGroupData;

// Takes the first of the other rune's values that comparesWith accepts, so the two lists need not
// agree in order or length. An empty list falls through to notComparedText().
std::string mainValueComparison(const UIFormula::SoulMainOptionValue& value,
                                const SoulMainOptionGroupData& other) {
    for (const auto& theirs : other.ValueList)
        if (value.comparesWith(theirs))
            return GetCompareValueString(value.text(value.Value), theirs.Value, !value.isStat());
    return notComparedText();
}

// Builds a single popup line: a heading and then a row for each value, each handed to the group
// together with its comparison. Each option is worked out at its own rune's EnchantGrade, so the
// column compares the runes as they stand, not at a common level.
void addMainOption(const RuneInfo& rune, const Rec<RuneInfo>& compared, ItemLines& lines) {
    constexpr uint32_t generalText = 10000548;
    const auto option = UIFormula::GetSoulMainOption(rune, rune.EnchantGrade);
    if (!option) return;
    // Stays as constructed when there is no compared rune or when that one has no main option. The
    // loop below then finds no counterpart, so neither case needs a branch of its own.
    SoulMainOptionGroupData other;
    if (compared) other = UIFormula::GetSoulMainOption(*compared, compared->EnchantGrade).value_or(other);

    ComparedLines group;
    const auto skill = LowDataMgr::GetSkillInfoInfo(option->SoulMainOptionTargetSkill);
    // A skill with a row gives its name as heading and a target of 0 gives the general text. A
    // target without a row gives no heading, but its values are still listed.
    if (skill)
        group.add(formatText("[FF9402][u]{0}[/u][-]", GetLocale(skill->SkillName)),
                  other.SoulMainOptionTargetSkill == skill->TID ? "" : notComparedText());
    else if (!option->SoulMainOptionTargetSkill)
        group.add(GetLocale(generalText), "");
    for (const auto& value : option->ValueList) {
        const auto base = value.text(value.BaseValue);
        group.add(valueLine(&base, value.text(value.Value)), mainValueComparison(value, other));
    }
    if (group.text.empty()) return;
    lines.push_back({.ContentsType = skill ? eItemInfoPopupTextContents::SkillInfo
                                           : eItemInfoPopupTextContents::NormalText,
                     .MainText = GetLocale(mainOptionText),
                     .SubText = group.text,
                     .SubText2 = compared ? group.column : "",
                     .SkillTid = skill ? skill->TID : 0});
}

// Pairs the stats by type, whatever their order. The loop runs over this rune alone, so a stat
// that only the compared rune has does not appear.
void addSubOptions(const RuneInfo& rune, const Rec<RuneInfo>& compared, ItemLines& lines) {
    const auto others = compared ? UIFormula::GetSoulSubOption(*compared) : UIFormula::StatList();
    ComparedLines group;
    for (const auto& [type, value] : UIFormula::GetSoulSubOption(rune)) {
        const auto stat = UIFormula::GetDefaultStatInfoTextInfo(type, value);
        const auto* other = others.find(type);
        group.add(valueLine(&stat, stat),
                  other ? GetCompareValueString(stat, other->Value) : notComparedText());
    }
    if (!group.text.empty())
        lines.push_back({.MainText = GetLocale(subOptionText),
                         .SubText = group.text,
                         .SubText2 = compared ? group.column : ""});
}

// What appraising may bring.
void OnRuneStatOptionUnAppraised(const SoulLowData::SoulInfoInfo& rune, ItemLines& lines) {
    // Only groups for the player's class count. With none the main option line is left out, while
    // the sub option line below is added regardless.
    const auto groups =
        LowDataMgr::GetSoulMainOptionGroupInfoList_GroupID(rune.MainOptionGroup, UILogic::GetMyClassType());
    if (!groups.empty()) {
        std::string text = GetLocale(rune.UnappraisedMainInfoLocale);
        for (auto group : groups)
            if (group->UnappraisedGetMainOptionLocale)
                text += "\n" + GetLocale(group->UnappraisedGetMainOptionLocale);
        lines.push_back({.MainText = GetLocale(mainOptionText), .SubText = text});
    }
    lines.push_back(
        {.MainText = GetLocale(subOptionText), .SubText = GetLocale(rune.UnappraisedSubInfoLocale)});
}

}  // namespace

void RuneInfoCheck(const LowMainObject& item, const LowMainObject& compared, ItemLines& lines) {
    constexpr uint32_t setTitle = 10000549;
    const auto row = item.LowSoulInfo();
    if (!row) return;
    // Kept so that the separator at the end is added only if a line was. An appraised rune without
    // options or set text leaves the popup as it was.
    const size_t before = lines.size();
    // An item without a rune record has no rolled options to show, so it takes the same path as an
    // unappraised rune and is described from its table row.
    if (const auto& rune = item.NetRuneInfo; rune && rune->AppraiseType != 0) {
        addMainOption(*rune, compared.NetRuneInfo, lines);
        addSubOptions(*rune, compared.NetRuneInfo, lines);
    } else {
        OnRuneStatOptionUnAppraised(*row, lines);
    }
    if (const auto set = UIFormula::SoulSetOptionData{row->SetID}.GetStrValuePlus(); !set.empty())
        lines.push_back({.MainText = GetLocale(setTitle), .SubText = set});
    if (lines.size() > before) lines.push_back({.isShowLine = true});
}

}  // namespace halvard::UIItemInfoHelper
