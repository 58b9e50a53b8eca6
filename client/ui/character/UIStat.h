#pragma once

// The lines that float up when stats change.

#include <optional>

#include "client/data/ItemRecords.h"
#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

enum class eUIStatPosition { HudPanelBase, EquipmentEnchantPanelPos };

class UIStat : public UIBasePanel {
public:
    struct Info {
        std::string StatNameStr, StatValueStr;
        bool isPlusStat = false;
    };

    static void ShowOnHud(const std::vector<Info>& changes);  // opens the screen, unless there are none
    void OnAdd(const std::vector<Info>& changes, eUIStatPosition position);
};

namespace UIFormula {

// What changes from one piece, or none, to another.
std::vector<UIStat::Info> GetUIStatInfo(const std::optional<EquipmentStatTextInfo>& before,
                                        const std::optional<EquipmentStatTextInfo>& after);
// The same for runes, 0 for none, when the preset holds the new one already.
std::vector<UIStat::Info> GetUIStatInfo(uint64_t runeBefore, uint64_t runeAfter);

}  // namespace UIFormula
}  // namespace halvard
