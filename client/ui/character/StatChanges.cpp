// The lists that UIStat shows.

#include "client/game/rules/stats/RuneOptions.h"
#include "client/game/rules/stats/RuneSets.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/character/UIStat.h"

namespace halvard::UIFormula {
namespace {

// Lines for a piece put on or taken off with nothing in exchange. The sign turns the values: a
// weapon with a MinAtk of 12 gives 12 when put on and -12 when taken off, and the flag marks gain
// or loss.
std::vector<UIStat::Info> linesOfWholePiece(const EquipmentStatTextInfo& piece, bool isPutOn) {
    const int sign = isPutOn ? 1 : -1;
    std::vector<UIStat::Info> lines;
    if (piece.isWeapon) lines.push_back({piece.WeaponStatName, std::to_string(sign * piece.MinAtk), isPutOn});
    for (const auto& stat : piece.StatInfoList)
        lines.push_back({stat.StatName, stat.GetTargetConvertValueString(sign * stat.ConvertValue), isPutOn});
    return lines;
}

// Lists what differs between two pieces, in a fixed order: attack, stats on both with another
// value, stats on the new piece alone, stats on the old one alone. What is equal on both gets no
// line.
std::vector<UIStat::Info> linesOfSwap(const EquipmentStatTextInfo& before,
                                      const EquipmentStatTextInfo& after) {
    std::vector<UIStat::Info> lines;
    if (const int32_t change = after.MinAtk - before.MinAtk; after.isWeapon && change != 0)
        lines.push_back({after.WeaponStatName, std::to_string(change), change > 0});
    // Whether and in which direction a stat has changed is decided by the original values, while
    // the text shows the gap between the converted ones.
    for (const auto& old : before.StatInfoList)
        if (const auto* now = after.find(old.StatType); now && now->OriginalValue != old.OriginalValue)
            lines.push_back({now->StatName, now->GetGapConverValueString2(old.ConvertValue),
                             now->OriginalValue > old.OriginalValue});
    for (const auto& stat : after.StatInfoList)
        if (!before.find(stat.StatType)) lines.push_back({stat.StatName, stat.GetNormalValue(), true});
    for (const auto& stat : before.StatInfoList)
        if (!after.find(stat.StatType)) lines.push_back({stat.StatName, stat.GetNormalValue(), false});
    return lines;
}

// The result is 0 both without a rune and for a rune that belongs to no set.
uint32_t setIdOf(const Rec<RuneInfo>& rune) {
    const auto set = rune ? GetSoulSetOption(rune->Tid) : std::nullopt;
    return set ? set->SetId : 0;
}

// The bonus of a set that the one rune has broken by leaving, and of one that the other has completed.
void addSetChange(StatList& balance, uint32_t left, uint32_t joined) {
    // Within the same set, or with no set on either side, the counts stay as they are and no bonus
    // changes.
    if (left == joined) return;
    for (const auto& group : GetRuneSetCheckInfo()) {
        // A set counts again at each multiple of CompleteCnt. The first test keeps a count of 0
        // out of the division.
        const auto isWholeWith = [&](size_t runes) {
            return group.CompleteCnt && runes % group.CompleteCnt == 0;
        };
        // The counts must be those after the exchange. With a CompleteCnt of 4, a set now at 3 had
        // 3 + 1 = 4 before, so its bonus is subtracted; a joined set now at 4 has just become
        // whole, so its bonus is added.
        if (group.SetId == left && isWholeWith(group.CurrentCnt() + 1))
            balance.add(SoulSetOptionData{left}.stats(), -1);
        if (group.SetId == joined && isWholeWith(group.CurrentCnt()))
            balance.add(SoulSetOptionData{joined}.stats());
    }
}

}  // namespace

std::vector<UIStat::Info> GetUIStatInfo(const std::optional<EquipmentStatTextInfo>& before,
                                        const std::optional<EquipmentStatTextInfo>& after) {
    // Two pieces are compared, a single one is listed whole as put on or taken off, and without
    // either the list is empty.
    if (before && after) return linesOfSwap(*before, *after);
    if (before || after) return linesOfWholePiece(after ? *after : *before, after.has_value());
    return {};
}

// Takes the serial numbers of the runes, with 0 for none. All gains and losses go into one balance
// by type, so a stat that both runes grant appears once, with the difference.
std::vector<UIStat::Info> GetUIStatInfo(uint64_t runeBefore, uint64_t runeAfter) {
    const auto owned = InventoryStore::instance();
    const auto before = runeBefore ? owned->GetRune(runeBefore) : nullptr;
    const auto after = runeAfter ? owned->GetRune(runeAfter) : nullptr;
    StatList balance;
    if (before) balance.add(statsOf(*before), -1);
    if (after) balance.add(statsOf(*after));
    addSetChange(balance, setIdOf(before), setIdOf(after));

    std::vector<UIStat::Info> lines;
    for (const auto& [type, change] : balance) {
        const auto [name, value] = statStrings(type, change);
        // What cancels out is dropped: 5 lost and 5 gained give no line, while 5 lost and 8 gained
        // give one of 3.
        if (change != 0) lines.push_back({name, value, change > 0});
    }
    return lines;
}

}  // namespace halvard::UIFormula
