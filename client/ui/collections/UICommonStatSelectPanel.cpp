/*
 * Fills a popup with the stats a collection can be filtered by and returns the tapped one. Opened
 * keeps the caller's action and lists the stats, giving the rows one shared click handler and the
 * current stat; a tap passes the row's stat to the action and closes the popup.
 */
#include "client/ui/collections/UICommonStatSelectPanel.h"

#include "client/game/rules/collections/CollectionLists.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/SmallComponents.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

static constexpr uint32_t kStatsText = 91230003;

COMPONENT(UICommonStatSelectItem)
HINTS(UICommonStatSelectItem,
      stack({stack("ClickObject", {highlight("SelectObject"), label("StatLabel").centered()})
                 .pad(10, 4)
                 .look(theme::raised)})
          .height(56))
SCREEN(UICommonStatSelectPanel, "Popup/Common/Collection/UICommonStatSelectPanel")
HINTS(UICommonStatSelectPanel,
      popup({780, 520}, {row({blank().size(theme::iconButtonSize), title(kStatsText),
                              closeButton("CloseButton").with<UIAddCloseButton>([](UIAddCloseButton& close) {
                                  // The button is given the panel it belongs to, found among its
                                  // parents.
                                  close.ParentPanel = close.object()->inParents<UIBasePanel>();
                              })}),
                         divider(), scroll("View", {list<UICommonStatSelectItem>("SimpleList", 3)})}))

void UICommonStatSelectItem::SetData(uint32_t StatType, Action<uint32_t> click, uint32_t selected) {
    StatLabel->setText(UIFormula::GetStatName(StatType));
    SelectObject->setActive(StatType == selected);
    // The handler copies the stat and the action, since the parameters are gone by the time of a
    // tap.
    onClick(ClickObject, "UI_CheckBox", [=] { click(StatType); });
}

void UICommonStatSelectPanel::Opened(const Arguments& asked) {
    SelectAction = asked.chosen;
    std::vector<uint32_t> stats = UILogic::listedCollectionStats();
    // 0 goes in front of the listed stats, so the choice of all is the first row.
    stats.insert(stats.begin(), 0);
    SimpleList->Show(stats, &UICommonStatSelectItem::SetData,
                     bind<&UICommonStatSelectPanel::OnEventItemClick>(this), asked.stat);
}

void UICommonStatSelectPanel::OnEventItemClick(uint32_t StatType) {
    // The action runs first, while this panel still holds it.
    SelectAction(StatType);
    Close();
}

}  // namespace halvard
