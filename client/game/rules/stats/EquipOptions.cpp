/*
 * Reads rows of the option table into stats. The entries of a row, ten fixed pairs and on request
 * those of awakening, take one of two ways: statsOf sums them by type for recordOf to turn into
 * texts, or optionLines makes separate lines of them. equipmentRecord builds on the first way,
 * adding jewels, the attack of weapons and the order of armour stats. Missing rows lead to empty
 * results rather than errors, though optionLines also logs them.
 */
#include "client/game/rules/stats/EquipOptions.h"

#include <utility>

#include "client/base/Logger.h"
#include "client/base/Strings.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/rules/items/UseRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/stats.h"

namespace halvard {
namespace {

using OptionRow = Row<EquipLowData::EquipOptionInfo>;
using OptionEntries = std::vector<UIFormula::StatInfoData>;

std::vector<int32_t> numbersOf(const JsonCustomData& cell) {
    return StringExtension::Split<int32_t>(cell.ToString(), ',');
}

// Types and values are parallel lists matched by position, and the number of entries so far is the
// index of the next value. Types 11, 12, 13 with values 5, 7 give {11, 5} and {12, 7}; the type
// without a value is dropped.
OptionEntries awakeningEntries(const EquipLowData::EquipOptionInfo& row) {
    OptionEntries entries;
    const auto values = numbersOf(row.AwakenStatValue);
    for (uint32_t type : row.AwakenStatType.ids())
        if (entries.size() < values.size()) entries.push_back({type, values[entries.size()]});
    return entries;
}

OptionEntries optionEntries(const EquipLowData::EquipOptionInfo& row, bool withAwakening) {
    // Slots with value 0 are kept here; it is left to the users of the list to pass over them.
    OptionEntries entries = {{row.StatType1, row.StatType1Value}, {row.StatType2, row.StatType2Value},
                             {row.StatType3, row.StatType3Value}, {row.StatType4, row.StatType4Value},
                             {row.StatType5, row.StatType5Value}, {row.StatType6, row.StatType6Value},
                             {row.StatType7, row.StatType7Value}, {row.StatType8, row.StatType8Value},
                             {row.StatType9, row.StatType9Value}, {row.StatType10, row.StatType10Value}};
    if (withAwakening) std::ranges::copy(awakeningEntries(row), std::back_inserter(entries));
    return entries;
}

EquipmentStatTextInfo recordOf(const UIFormula::StatList& stats) {
    EquipmentStatTextInfo record;
    for (const auto& [type, value] : stats)
        record.StatInfoList.push_back(UIFormula::GetDefaultStatInfoTextInfo(type, value));
    return record;
}

void setWeaponAttack(EquipmentStatTextInfo& record, uint32_t itemType,
                     const EquipLowData::EquipOptionInfo& option) {
    using enum eUnitStat;
    constexpr uint32_t bow = 50103, staff = 50104;
    // Any weapon type other than bow and staff reads the melee cell.
    const auto [stat, cell] = itemType == staff ? std::pair(UnitStat_MagicAttack, option.MagicWeaponAttack)
                              : itemType == bow ? std::pair(UnitStat_RangedAttack, option.RangedWeaponAttack)
                                                : std::pair(UnitStat_MeleeAttack, option.MeleeWeaponAttack);
    auto range = numbersOf(cell);
    // Makes both reads below valid whatever the cell holds: "12,18" stays as it is, "12" becomes
    // 12 and 0, and an empty cell gives 0 and 0.
    range.resize(2);
    record.isWeapon = true;
    // The number of the stat is also the id of the text that names it.
    record.WeaponStatName = GetLocale(uint32_t(stat));
    record.MinAtk = range[0];
    record.MaxAtk = range[1];
}

// An owned piece counts with its awakening and its jewels.
EquipmentStatTextInfo equipmentRecord(uint32_t tid, uint32_t enchant, const EquipmentInfo* owned) {
    const auto piece = LowDataMgr::GetEquipInfo(tid);
    // Without a piece the option stays null too, so the one check below covers both and piece can
    // be read after it.
    const auto option = piece ? LowDataMgr::GetEquipOptionInfoByEquipTid(tid, enchant) : nullptr;
    if (!option) return {};
    auto stats = UIFormula::statsOf(option, owned != nullptr);
    // Jewels join the list before the texts are made, so a stat granted by both the piece and a
    // jewel shows as one sum.
    if (owned) stats.add(UIFormula::jewelStatsOf(*owned));

    auto record = recordOf(stats);
    record.JewelSlotCount = option->JewelSlotcount;
    const eUnitStat main = UILogic::GetEquipMainOptionType(piece->ItemType);
    // UnitStat_None is how GetEquipMainOptionType reports a weapon, whose attack comes from cells
    // of its own and not from the stat pairs.
    if (main == eUnitStat::UnitStat_None) setWeaponAttack(record, piece->ItemType, *option);
    // The stable sort leaves stats that the comparison ranks equal in the order they had.
    if (main == eUnitStat::UnitStat_PhysicalDefense)
        std::ranges::stable_sort(record.StatInfoList, UILogic::EquipPhysicalDefenseCompare);
    return record;
}

// entriesOf chooses which entries of the row are used: all of them or just those of awakening.
std::vector<EquipOptionData> optionLines(OptionRow option, auto entriesOf, bool hasStatName,
                                         bool isMinusValue) {
    std::vector<EquipOptionData> lines;
    if (!option)
        Logger::Message("[ERROR] _EquipOptionInfo == null  ");
    else
        for (const auto& [type, value] : entriesOf(*option))
            UILogic::SetStatValueStr(lines, type, value, hasStatName, isMinusValue);
    return lines;
}

}  // namespace

UIFormula::StatList UIFormula::statsOf(OptionRow option, bool isEquip) {
    StatList stats;
    if (option)
        for (const auto& [type, value] : optionEntries(*option, isEquip)) SetStatValue(stats, type, value);
    return stats;
}

UIFormula::StatList UIFormula::GetStatInfoDatas(uint32_t optionTid, bool isEquip) {
    return statsOf(LowDataMgr::GetEquipOptionInfo(optionTid), isEquip);
}

UIFormula::StatList UIFormula::GetStatInfoDatas(const std::vector<uint32_t>& optionTids) {
    StatList stats;
    for (uint32_t tid : optionTids) stats.add(GetStatInfoDatas(tid));
    return stats;
}

// Follows jewel, enchant step and option row, and gives null as soon as one is missing. The
// enchant level is an index into the jewel's list of steps, so a list of 5 allows levels 0 to 4.
OptionRow UIFormula::jewelOptionOf(uint64_t jewelTid, uint32_t enchant) {
    const auto jewel =
        std::in_range<uint32_t>(jewelTid) ? LowDataMgr::GetJewelInfoInfo(uint32_t(jewelTid)) : nullptr;
    if (!jewel || enchant >= uint32_t(jewel->JewelEnchant.Count())) return nullptr;
    const auto step = LowDataMgr::GetJewelEnchantInfo(jewel->JewelEnchant.GetUint(int32_t(enchant)));
    return step ? LowDataMgr::GetEquipOptionInfo(step->JewelOption) : nullptr;
}

UIFormula::StatList UIFormula::jewelStatsOf(const EquipmentInfo& piece) {
    StatList stats;
    // A socket holds only the GSN of its jewel; tid and enchant level come from the inventory. A
    // socket whose jewel isn't found there adds nothing.
    for (const auto& socket : piece.listEquipmentJewelInfo)
        if (const auto jewel = InventoryStore::instance()->GetJewelInfo(socket->EquipJewelGsn))
            stats.add(statsOf(jewelOptionOf(jewel->Tid, jewel->EnchantGrade)));
    return stats;
}

EquipmentStatTextInfo UIFormula::GetAllEquipOptionData(uint32_t equipTid, uint32_t enchant) {
    return equipmentRecord(equipTid, enchant, nullptr);
}

std::optional<EquipmentStatTextInfo> UIFormula::GetAllEquipAndJewelOptionData(
    const Rec<EquipmentInfo>& piece) {
    if (!piece) return std::nullopt;
    // The plain pointer is used only during the call, while piece keeps the record alive.
    return equipmentRecord(piece->Tid, piece->Enchant, &*piece);
}

std::optional<EquipmentStatTextInfo> UIFormula::GetAllJewelOptinData(uint64_t jewelTid, uint32_t enchant) {
    const auto option = jewelOptionOf(jewelTid, enchant);
    // Nothing is returned for a missing row, so callers can tell it from a row that grants no
    // stats.
    if (!option) return std::nullopt;
    return recordOf(statsOf(option));
}

std::vector<StatInfoTextInfo> UIFormula::GetAllEquipOptionData_EquipOptionTid(uint32_t optionTid) {
    return recordOf(GetStatInfoDatas(optionTid)).StatInfoList;
}

eUnitStat UILogic::GetEquipMainOptionType(uint32_t itemType) {
    using enum eUnitStat;
    const EquipmentGroup group = GetEquipmentType(itemType);
    if (group == EquipmentGroup::Weapon) return UnitStat_None;
    // Whatever is neither weapon nor armour falls to UnitStat_AbnormalHit.
    return group == EquipmentGroup::Armor ? UnitStat_PhysicalDefense : UnitStat_AbnormalHit;
}

// Only armour has a second main stat that differs from its first among the pieces that aren't
// weapons; the rest get UnitStat_AbnormalHit from both functions, and callers that list both must
// expect the repeat.
eUnitStat UILogic::GetEquipMainOptionType2(uint32_t itemType) {
    using enum eUnitStat;
    return GetEquipMainOptionType(itemType) == UnitStat_PhysicalDefense ? UnitStat_MagicDefense
                                                                        : UnitStat_AbnormalHit;
}

std::vector<EquipOptionData> UILogic::GetStatValueStr(uint32_t optionTid, bool hasStatName,
                                                      bool isMinusValue) {
    // Awakening is included here whether or not the caller has an awakened piece.
    const auto allEntries = [](const auto& row) { return optionEntries(row, true); };
    return optionLines(LowDataMgr::GetEquipOptionInfo(optionTid), allEntries, hasStatName, isMinusValue);
}

std::vector<EquipOptionData> UILogic::GetAwakenStatValueStr(uint32_t equipTid, uint32_t enchant,
                                                            bool hasStatName, bool isMinusValue) {
    return optionLines(LowDataMgr::GetEquipOptionInfoByEquipTid(equipTid, enchant), awakeningEntries,
                       hasStatName, isMinusValue);
}

void UILogic::SetStatValueStr(std::vector<EquipOptionData>& lines, uint32_t type, double value,
                              bool hasStatName, bool isMinusOption) {
    // A value of 0 makes no line in either mode, which keeps unused slots of a row out of the
    // list.
    if (value > 0 || (isMinusOption && value < 0))
        lines.push_back({type, hasStatName ? GetStatNameStr(type) : "", int32_t(value)});
}

}  // namespace halvard
