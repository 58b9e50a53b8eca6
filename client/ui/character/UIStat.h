#pragma once

// How the stats have changed by a piece or a rune, one line a second.

#include <deque>
#include <optional>

#include "client/game/rules/items/ItemRecords.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

class UIStat : public UIBasePanel {
public:
    struct Info {
        std::string StatNameStr, StatValueStr;
        bool isPlusStat = false;
    };
    struct Arguments {
        std::vector<Info> changes;
    };

    Ref<Label> StatNameLabel, StatValueLabel;
    Ref<Sprite> PlusSprite;
    FIELDS(UIStat, StatNameLabel, StatValueLabel, PlusSprite)

    static void ShowOnHud(const std::vector<Info>& changes);  // opens the screen, unless there are none

    void LateInit() override;
    void Opened(const Arguments& asked) { OnAdd(asked.changes); }
    void onFrame() override;

private:
    void OnAdd(const std::vector<Info>& changes);  // in place of those that still wait
    void OnShow(const Info& change);

    std::deque<Info> StatViewQueue;
    float untilNext_ = 0;  // seconds
};

namespace UIFormula {

// What changes from one piece, or none, to another.
std::vector<UIStat::Info> GetUIStatInfo(const std::optional<EquipmentStatTextInfo>& before,
                                        const std::optional<EquipmentStatTextInfo>& after);
// The same for runes, 0 for none, when the preset holds the new one already.
std::vector<UIStat::Info> GetUIStatInfo(uint64_t runeBefore, uint64_t runeAfter);

}  // namespace UIFormula
}  // namespace halvard
