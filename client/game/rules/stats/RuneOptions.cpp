/*
 * Turns a rune's table rows and its record into values and stat lists, for one rune or for those
 * worn in the current preset. GetSoulMainOption pairs each value row of a main option with its
 * value without enchanting and its value in force, and statsOf merges the plain stats among them
 * with the sub options. The worn functions all start from wornRunes, which joins the preset to the
 * inventory at each call, so a result does not follow later changes in either store.
 */
#include "client/game/rules/stats/RuneOptions.h"

#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/items.h"

namespace halvard::UIFormula {

// The row is read before the grade is tested, so it must exist whatever the grade.
int32_t GetSoulEnchantValue(Row<SoulLowData::SoulMainOptionValueInfo> row, uint32_t grade) {
    // The leading 0 fills the place of grade 0, so that the grade is itself the index: grade 3
    // reads Enchant3Value.
    const int32_t values[] = {0,
                              row->Enchant1Value,
                              row->Enchant2Value,
                              row->Enchant3Value,
                              row->Enchant4Value,
                              row->Enchant5Value,
                              row->Enchant6Value,
                              row->Enchant7Value,
                              row->Enchant8Value,
                              row->Enchant9Value,
                              row->Enchant10Value,
                              row->Enchant11Value,
                              row->Enchant12Value,
                              row->Enchant13Value,
                              row->Enchant14Value,
                              row->Enchant15Value};
    if (grade < std::size(values)) return values[grade];
    Logger::Message("잘못된 정보이다.");
    return 0;
}

bool SoulMainOptionValue::isStat() const {
    return row->MainOptionLocale == 0;
}

// Stats match by StatType, captioned values by their compare group. The two kinds never match each
// other, even where the numbers agree, and a key of 0 matches nothing, not even another 0.
bool SoulMainOptionValue::comparesWith(const SoulMainOptionValue& other) const {
    const auto key = [](const SoulMainOptionValue& value) {
        return value.isStat() ? value.row->StatType : value.row->SkillRuneMainOptionCompareGroup;
    };
    return isStat() == other.isStat() && key(*this) != 0 && key(*this) == key(other);
}

// A plain stat takes its divisor, decimals and unit from the stat's row, a captioned value from
// its own option row.
StatInfoTextInfo SoulMainOptionValue::text(double value) const {
    if (isStat()) return GetDefaultStatInfoTextInfo(row->StatType, value);
    return formatValue(GetLocale(row->MainOptionLocale), value,
                       {row->DivideValue, row->Decimalpoint, row->StatPointTypeLocale});
}

std::string SoulMainOptionValue::GetStrValue() const {
    if (isStat()) return GetStatStr(row->StatType, Value);
    const auto shown = text(Value);
    return shown.StatName + " : " + shown.GetNormalValue();
}

std::optional<SoulMainOptionGroupData> GetSoulMainOption(Row<SoulLowData::SoulMainOptionGroupInfo> group,
                                                         uint32_t runeTid, uint32_t grade) {
    // The rune's row gives only the slot; the values come from the group and the grade.
    const auto rune = LowDataMgr::GetSoulInfoInfo(runeTid);
    if (!rune || !group || !group->SoulMainOptionID.IsVaild()) return std::nullopt;
    SoulMainOptionGroupData option{rune->SoulEquipSlot, group->TID, group->SoulMainOptionTargetSkill, {}};
    // Value rows that the table lacks are skipped, so an option can come back with an empty
    // ValueList. The value at a grade replaces the base value and is not added to it: with a base
    // of 100 and an Enchant3Value of 130, grade 3 gives 130. Grade 0 is handled here, as
    // GetSoulEnchantValue would give 0 for it instead of 100.
    for (uint32_t tid : group->SoulMainOptionID.ids())
        if (const auto row = LowDataMgr::GetSoulMainOptionValueInfo(tid))
            option.ValueList.push_back(
                {row, row->BaseValue, grade ? GetSoulEnchantValue(row, grade) : row->BaseValue});
    return option;
}

std::optional<SoulMainOptionGroupData> GetSoulMainOption(const RuneInfo& rune, uint32_t grade) {
    return GetSoulMainOption(LowDataMgr::GetSoulMainOptionGroupInfo(rune.MainOptionId), rune.Tid, grade);
}

// Slots without an option row or with a value of 0 are not listed. Two slots of one stat, with 30
// and 20, become one entry of 50.
StatList GetSoulSubOption(const RuneInfo& rune) {
    const std::pair<uint32_t, uint32_t> slots[] = {{rune.SubOptionId_1, rune.SubOptionValue_1},
                                                   {rune.SubOptionId_2, rune.SubOptionValue_2},
                                                   {rune.SubOptionId_3, rune.SubOptionValue_3},
                                                   {rune.SubOptionId_4, rune.SubOptionValue_4}};
    StatList stats;
    for (const auto& [tid, value] : slots)
        if (const auto row = LowDataMgr::GetSoulSubOptionGroupInfo(tid))
            SetStatValue(stats, row->StatType, int32_t(value));
    return stats;
}

// Captioned values are left out, as a StatList knows nothing but stat types. A sub option of the
// same stat as the main option is added to the entry that the main option made.
StatList statsOf(const RuneInfo& rune) {
    StatList stats;
    if (const auto main = GetSoulMainOption(rune, rune.EnchantGrade))
        for (const auto& value : main->ValueList)
            if (value.isStat()) stats.add(value.row->StatType, value.Value);
    stats.add(GetSoulSubOption(rune));
    return stats;
}

std::vector<Rec<RuneInfo>> wornRunes() {
    std::vector<Rec<RuneInfo>> runes;
    // A slot or Gsn of 0 is passed over without asking the store, and a Gsn for which the store
    // gives no rune is dropped, so callers can dereference each entry.
    for (const auto& [slot, gsn] : PresetStore::instance()->current().RunePresetDic)
        if (const auto rune = slot && gsn ? InventoryStore::instance()->GetRune(gsn) : nullptr)
            runes.push_back(rune);
    return runes;
}

std::vector<SoulMainOptionGroupData> wornMainOptions() {
    std::vector<SoulMainOptionGroupData> groups;
    for (const auto& rune : wornRunes()) {
        auto group = GetSoulMainOption(*rune, rune->EnchantGrade);
        // The first worn rune of a group wins, with the values of its own grade; a later one is
        // dropped even if its grade is higher.
        if (group && std::ranges::count(groups, group->OptionTid, &SoulMainOptionGroupData::OptionTid) == 0)
            groups.push_back(*std::move(group));
    }
    return groups;
}

StatList wornSubOptions() {
    StatList stats;
    for (const auto& rune : wornRunes()) stats.add(GetSoulSubOption(*rune));
    return stats;
}

}  // namespace halvard::UIFormula
