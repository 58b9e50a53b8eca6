/*
 * Lets the player pick one stat from a list and hands the choice to the opener. LateInit builds
 * the list from the stat table, marks the stat given as argument 0 and ties each row to its own
 * stat. A click leads to the callback in argument 1, after which the panel closes.
 */
#include "client/ui/popups/UICommonStatSelectPanel.h"

#include <algorithm>

#include "client/data/tables/StatInfoLowData.h"
#include "client/ui/Buttons.h"
#include "client/ui/UIFormula.h"
#include "client/ui/widgets/UISimpleList.h"
#include "engine/ui/DefaultTemplate.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(UICommonStatSelectItem)
HINTS(UICommonStatSelectItem, in("ClickObject", {"StatLabel", "SelectObject"}))
SCREEN(UICommonStatSelectPanel, "Popup/Common/Collection/UICommonStatSelectPanel")
HINTS(UICommonStatSelectPanel, popup(), rows<UICommonStatSelectItem>("SimpleList", 3))

// In the order in which they are listed.
static std::vector<uint32_t> selectableStats() {
    std::vector<Row<StatInfoLowData::CharacterStatInfoInfo>> rows;
    for (auto row : StatInfoLowData::CharacterStatInfoInfoList)
        if (row->CollectionStatOrder) rows.push_back(row);
    // Rows with equal order numbers keep their table order. With orders 2, 0 and 1 the second row
    // was already dropped above, and the third is listed before the first.
    std::stable_sort(rows.begin(), rows.end(),
                     [](auto a, auto b) { return a->CollectionStatOrder < b->CollectionStatOrder; });
    // Stat 0 leads the list whatever the table holds, so the list has at least one row.
    std::vector<uint32_t> stats = {0};
    for (auto row : rows) stats.push_back(row->StatType);
    return stats;
}

void UICommonStatSelectPanel::LateInit() {
    UIBasePanel::LateInit();
    const auto selected = at(parameters, 0).get<uint32_t>();
    const auto stats = selectableStats();
    auto rows = SimpleList->Refresh<UICommonStatSelectItem>(stats.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->StatLabel->setText(UIFormula::GetStatName(stats[i]));
        rows[i]->SelectObject->setActive(stats[i] == selected);
        // The stat is copied into the handler, since the stats list ends with this method.
        onClick(rows[i]->ClickObject, "UI_CheckBox",
                bind(this, [this, stat = stats[i]] { OnEventItemClick(stat); }));
    }
}

void UICommonStatSelectPanel::OnEventItemClick(uint32_t StatType) {
    at(parameters, 1).get<Action<uint32_t>>()(StatType);
    Close();
}

}  // namespace halvard
