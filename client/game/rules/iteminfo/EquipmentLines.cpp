// The lines of equipment and jewels.

#include "client/base/Strings.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/AttributeLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/rules/iteminfo/Comparison.h"
#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/rules/stats/Elements.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/stats.h"
#include "engine/text/Format.h"

namespace halvard::UIItemInfoHelper {
namespace {

using Stats = EquipmentStatTextInfo;

// One item's stats in two states, `base` at enchant grade 0 and `current` at its own grade, with
// those of the worn thing. While `compared` is unset, the add methods leave SubText2 empty.
struct ShownStats {
    Stats base, current;
    std::optional<Stats> compared;

    void addWeapon(ItemLines& lines) const;
    void addGroup(ItemLines& lines, uint32_t title, bool (*belongs)(uint32_t statType)) const;
};

// One dash if both ends are alike. Otherwise each end is compared by itself: 10-20 against 8-20
// gives an arrow up with 2, then a grey dash for the maximum.
std::string attackComparison(const Stats& current, const Stats& compared) {
    if (current.MinAtk == compared.MinAtk && current.MaxAtk == compared.MaxAtk) return "[BCBCBC]-[-]";
    return GetCompareValueString(current.MinAtk, compared.MinAtk) + "[16EF06] -[-]" +
           GetCompareValueString(current.MaxAtk, compared.MaxAtk);
}

void ShownStats::addWeapon(ItemLines& lines) const {
    std::string text = formatText("{0} [f7c056]{1}-{2}[-]", base.WeaponStatName, base.MinAtk, base.MaxAtk);
    // One number stands for the whole range: the change of the minimum, or that of the maximum
    // where the minimum is unchanged. From 10-20 to 13-24 it is +3, from 10-20 to 10-24 it is +4.
    // At 0 the bracket is left out.
    if (const int32_t bonus =
            current.MinAtk != base.MinAtk ? current.MinAtk - base.MinAtk : current.MaxAtk - base.MaxAtk)
        text += formatText(" [90ff4d]({0}{1})[-]", bonus > 0 ? "+" : "", bonus);
    lines.push_back({.MainText = GetLocale(mainOptionText),
                     .SubText = text,
                     .SubText2 = compared && compared->isWeapon ? attackComparison(current, *compared) : ""});
}

// Makes one line of all stats that `belongs` accepts, with a row for each, and no line if there
// are none. The worn thing's stat is looked up by type, not by position, as the two lists may
// differ.
void ShownStats::addGroup(ItemLines& lines, uint32_t title, bool (*belongs)(uint32_t)) const {
    ComparedLines group;
    for (const auto& [plain, stat] : pairStats(base, current)) {
        if (!belongs(stat.StatType)) continue;
        const auto* other = compared ? compared->find(stat.StatType) : nullptr;
        // Takes the OriginalValue of the other stat, since GetCompareValueString does the dividing
        // itself, by the DivideValue of the shown one.
        group.add(valueLine(plain, stat),
                  other ? GetCompareValueString(stat, other->OriginalValue) : notComparedText());
    }
    if (!group.text.empty())
        lines.push_back(
            {.MainText = GetLocale(title), .SubText = group.text, .SubText2 = compared ? group.column : ""});
}

bool isDefence(uint32_t type) {
    return eUnitStat(type) == eUnitStat::UnitStat_PhysicalDefense ||
           eUnitStat(type) == eUnitStat::UnitStat_MagicDefense;
}

bool isAnyStat(uint32_t) {
    return true;
}

// Sets off the lines that were added behind the first so many.
void endBlock(ItemLines& lines, size_t before) {
    // Without this return, an item that added nothing would mark a line of an earlier block as its
    // end.
    if (lines.size() == before) return;
    lines.back().isShowLine = lines.back().isEndLine = true;
    lines.emplace_back();
}

// Adds the attack line of a weapon first, then the groups. Accessories and relics get all their
// stats under one title; for other equipment defence goes under the main title and the rest under
// the sub title, so each stat is shown once.
void OnEquipmentStatOptionAdd(const LowMainObject& item, const LowMainObject& compared, ItemLines& lines) {
    using UIFormula::GetAllEquipOptionData, UILogic::EquipmentGroup;
    ShownStats stats{
        GetAllEquipOptionData(item.TID(), 0), GetAllEquipOptionData(item.TID(), item.EnchantGrade()), {}};
    if (!compared.IsEmpty()) stats.compared = GetAllEquipOptionData(compared.TID(), compared.EnchantGrade());
    if (stats.base.isWeapon && stats.current.isWeapon) stats.addWeapon(lines);

    const auto group = UILogic::GetEquipmentType(item.ItemTypeValue());
    if (eItemKind(item.CategoryKind()) == eItemKind::Accessory || group == EquipmentGroup::Relic ||
        group == EquipmentGroup::HolyRelic)
        return stats.addGroup(lines, optionText, isAnyStat);
    stats.addGroup(lines, mainOptionText, isDefence);
    stats.addGroup(lines, subOptionText, [](uint32_t type) { return !isDefence(type); });
}

std::string shownValue(uint32_t type, double value) {
    return UIFormula::signedValue(UIFormula::GetDefaultStatInfoTextInfo(type, value));
}

// `worn` comes from the current preset, whether or not the shown item is part of it. With 3 worn,
// a bonus that needs 2 is green and one that needs 4 is grey.
std::string equipmentSetText(const EquipLowData::EquipSetInfoInfo& set) {
    const size_t worn = GetEquipSetCnt(set.TID);
    std::string text = formatText("\n[E5354A]{0}[-] ({1} / {2})", GetLocale(set.SetName), worn, set.SetCount);
    const auto counts = set.SetOptionActiveCount.ids(), types = set.SetStatType.ids();
    const auto values = StringExtension::Split<int32_t>(set.SetStatValue.ToString(), ',');
    if (!counts.empty()) text += "\n";
    // The three lists run in parallel, one place for each bonus. The shortest sets the end, so a
    // row with uneven lists is not read past it.
    for (size_t i = 0; i < std::min({counts.size(), types.size(), values.size()}); ++i)
        text += formatText(
            worn < counts[i] ? "\n[BCBCBC]{0} : {1} {2}[-]" : "\n[16EF06]{0} : {1}[-] [f7c056]{2}[-]",
            counts[i], UILogic::GetStatNameStr(types[i]), shownValue(types[i], values[i]));
    return text;
}

// Into an empty line, below the separator that it holds.
void writeAwakening(const LowMainObject& item, ItemLabelInfo& line) {
    // Needs an item with an equipment row, which EquipInfoCheck has made sure of. MainText is
    // replaced, while SubText is added to. Both begin with a line break, which keeps title and
    // stats level with each other.
    constexpr uint32_t title = 10021063;
    line.MainText = formatText("\n[16EF06]{0}[-]", GetLocale(title));
    for (const auto& stat : UILogic::GetAwakenStatValueStr(item.TID(), item.EnchantGrade(), true, false))
        line.SubText +=
            formatText("\n{0} [f7c056]{1}[-]", stat.StatName, shownValue(stat.StatType, stat.StatValue));
    // The set's text brings a line break of its own, so the one added here leaves a blank row
    // between the stats and the set.
    if (const auto set = LowDataMgr::GetEquipSetInfo(item.LowEquipInfo()->SetEquipInfo))
        line.SubText += (line.SubText.empty() ? "" : "\n") + equipmentSetText(*set);
}

void addElement(uint32_t element, uint32_t grade, ItemLines& lines) {
    constexpr uint32_t title = 10000084, attackText = 10000542, gradeText = 10000543;
    // An element without a grade, or a grade without an element, counts as none.
    if (!element || !grade) return;
    std::string text = GetLocale(gradeText, UILogic::GetElementName(element), grade);
    if (const auto row = LowDataMgr::GetAttribueteInfo_AttrGrade(element, grade)) {
        // The order is that of the element numbers, which start at 1: index 0 is fire, named by
        // GetElementName(1). A new element has to take the place that fits its number.
        const int32_t attacks[] = {row->FireAttack,      row->WaterAttack, row->EarthAttack, row->WindAttack,
                                   row->LightningAttack, row->DarkAttack,  row->HolyAttack};
        for (uint32_t i = 0; i < std::size(attacks); ++i)
            if (attacks[i] > 0)
                text += "\n" + GetLocale(attackText, UILogic::GetElementName(i + 1), attacks[i]);
    }
    lines.push_back({.MainText = formatText("[BCBCBC]{0}[-]", GetLocale(title)), .SubText = text});
}

}  // namespace

// Goes through the plain stats first, then through those that only the enchanted thing has. A
// plain stat missing from `current` is dropped. The pairs point into both arguments, so these must
// outlive the result; temporaries would leave them dangling.
std::vector<EnchantedStat> pairStats(const Stats& base, const Stats& current) {
    std::vector<EnchantedStat> pairs;
    for (const auto& plain : base.StatInfoList)
        if (const auto* stat = current.find(plain.StatType)) pairs.push_back({&plain, *stat});
    for (const auto& stat : current.StatInfoList)
        if (!base.find(stat.StatType)) pairs.push_back({nullptr, stat});
    return pairs;
}

void EquipInfoCheck(const LowMainObject& item, const LowMainObject& compared, ItemLines& lines) {
    if (!item.LowEquipInfo()) return;
    // Remembered before the stats are added, so that endBlock can tell whether any were.
    const size_t before = lines.size();
    OnEquipmentStatOptionAdd(item, compared, lines);
    endBlock(lines, before);
    // Goes into the last line, which is the empty one from endBlock or, if no stats were added,
    // the separator that linesOf put before this call. Only a caller that starts with no lines
    // gets a new one.
    if (item.LowEquipInfo()->AwakenType)
        writeAwakening(item, lines.empty() ? lines.emplace_back() : lines.back());
    // An owned piece has its element in the server's record; anything else takes it from
    // CurrentData.
    if (const auto& piece = item.NetEquipmentInfo)
        addElement(piece->ElementId, piece->ElementGrade, lines);
    else
        addElement(item.CurrentData.ElementID, item.CurrentData.ElementGrade, lines);
}

void JewelInfoCheck(const LowMainObject& item, const LowMainObject& compared, ItemLines& lines) {
    using UIFormula::GetAllJewelOptinData;
    if (!item.LowJewelInfo()) return;
    const auto base = GetAllJewelOptinData(item.TID(), 0),
               current = GetAllJewelOptinData(item.TID(), item.EnchantGrade());
    // Both are dereferenced below, so a jewel that lacks either gets no lines at all.
    if (!base || !current) return;
    const size_t before = lines.size();
    ShownStats{*base, *current, GetAllJewelOptinData(compared.TID(), compared.EnchantGrade())}.addGroup(
        lines, optionText, isAnyStat);
    endBlock(lines, before);
}

// Walks through each position of the current preset and groups the pieces by set, in the order in
// which the sets are first met. Each call builds the list anew, so a change of preset shows at the
// next call.
std::vector<EquipSetCheck> GetEquipSetCheckInfo() {
    std::vector<EquipSetCheck> sets;
    for (const auto& [slot, serials] : PresetStore::instance()->current().EquipmentPresetDic)
        for (const auto& [position, gsn] : serials) {
            const auto row = LowMainObject(InventoryStore::instance()->GetEquipment(gsn)).LowEquipInfo();
            const auto set = row ? LowDataMgr::GetEquipSetInfo(row->SetEquipInfo) : nullptr;
            // A serial whose piece has no row, or whose row names no known set, is passed over.
            if (!set) continue;
            const auto listed = std::ranges::find(sets, set->TID, &EquipSetCheck::SetId);
            if (listed != sets.end())
                listed->GsnList.push_back(gsn);
            else
                sets.push_back({set->TID, set->SetCount, {gsn}});
        }
    return sets;
}

EquipSetCheck GetEquipSetCheck(uint32_t setId) {
    const auto sets = GetEquipSetCheckInfo();
    const auto found = std::ranges::find(sets, setId, &EquipSetCheck::SetId);
    // Returned as a copy, because the list it was found in ends with this call.
    return found == sets.end() ? EquipSetCheck() : *found;
}

}  // namespace halvard::UIItemInfoHelper
