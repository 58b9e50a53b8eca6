/*
 * Keeps a CollectionFilter up to date from a completion tab, a stat button and a search field, and
 * tells the owner when it changes. Init stores the owner's callbacks and connects the controls; a
 * change is written to filter_ before a callback runs, since the owner then reads it through
 * filter().
 */
#include "client/ui/collections/CollectionFilterBar.h"

#include "client/ui/collections/UICommonStatSelectPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UISearchPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox filterBoxes() {
    using namespace hint;
    // The tab numbers 0, 1 and 2 are later cast to eCompleteType, so they must agree with its
    // values.
    constexpr uint32_t allText = 10003759, openText = 91440001, completeText = 91440002;
    const auto face = [](uint32_t text) { return UiBoxes{caption(text).centered().height(28)}; };
    const UiBox completion =
        row("CompleteToggleTab", {tab(0, face(allText)), tab(1, face(openText)), tab(2, face(completeText))});
    return row({completion.gap(4).fill(),
                smallButton("StatButton", byCode("StatSortLabel"))
                    .size(130, 48)
                    .holding({icon("Arrow", theme::downArrow, 16).at(Pivot::Right, 6)}),
                part("SearchPanel").width(330)});
}

COMPONENT(CollectionFilterBar)
HINTS(CollectionFilterBar, filterBoxes())

void CollectionFilterBar::Init(eSearchType type, Action<> filtered, Action<> searched) {
    filtered_ = std::move(filtered);
    searched_ = std::move(searched);
    StatSortLabel->setText(UIFormula::GetStatName(filter_.stat));
    CompleteToggleTab->Init(
        int32_t(filter_.completion), bind(this, [this](int32_t tab) {
            // The new tab is stored and compared with the old one: going from 0 to 2 filters
            // again, a second tap on 2 does not.
            if (std::exchange(filter_.completion, eCompleteType(tab)) != eCompleteType(tab)) filtered_();
        }));
    onClick(StatButton, "UI_Liston", bind<&CollectionFilterBar::ChooseStat>(this));
    SearchPanel->Init(type, bind(this, [this](const SearchNames::Ids& found) {
                          // Nothing found and nothing searched before changes nothing. An empty
                          // result after a search goes on, and so clears the filter.
                          if (found.empty() && filter_.searchedFor.empty()) return;
                          filter_.searchedFor = found;
                          searched_();
                      }));
}

void CollectionFilterBar::SearchFor(const std::string& name) {
    SearchPanel->GetShotCut(name);
}

void CollectionFilterBar::ChooseStat() {
    const Action<uint32_t> choose = bind(this, [this](uint32_t stat) {
        filter_.stat = stat;
        StatSortLabel->setText(UIFormula::GetStatName(stat));
        filtered_();
    });
    UIMgr::Open<UICommonStatSelectPanel>({filter_.stat, choose});
}

}  // namespace halvard
