/*
 * Shows card collections a page at a time, with totals beside them. Every change of tab, filter or
 * page ends in Refresh, which builds the collections anew, counts them, drops those that do not
 * fit, and hands the rest to Pages to cut out the present page. Changes that alter which
 * collections fit go through RefreshFromStart, so the player sees the first page of the new
 * selection.
 */
#include "client/ui/cards/CardGroup_Collection.h"

#include "client/game/rules/cards/CardCollections.h"
#include "client/game/rules/cards/CardLists.h"
#include "client/ui/cards/CardGrid.h"
#include "client/ui/cards/CollectionItem.h"
#include "client/ui/collections/CollectionFilterBar.h"
#include "client/ui/collections/UIItemCollectionInfo.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/PageTurner.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

COMPONENT(CardGroup_Collection)
HINTS(CardGroup_Collection,
      column({part("Filters"),
              row({column({row({gradeTabs("ToggleGradeTab").fill(), part("Pages")}),
                           stack({list<CollectionItem>("CollectionItems", 1, Pivot::TopLeft, 3).over(),
                                  paragraph("NoneLabel", 91395031).tint(theme::dim).over().hidden()})
                               .fill()})
                       .fill(),
                   part("Totals").width(290)})
                  .fill()}))

void CardGroup_Collection::Init() {
    const auto refresh = bind<&CardGroup_Collection::Refresh>(this);
    const auto restart = bind<&CardGroup_Collection::RefreshFromStart>(this);
    // Choosing the tab that is already open leaves the page where it is.
    ToggleGradeTab->Init(int32_t(CurrentGradeTab), bind(this, [this](int32_t grade) {
                             if (std::exchange(CurrentGradeTab, uint32_t(grade)) != uint32_t(grade))
                                 RefreshFromStart();
                         }));
    // One more than the highest grade, since tab 0 stands for all: with a highest grade of 5 there
    // are six tabs, 0 to 5.
    ToggleGradeTab->SetButtonActive(1 + int32_t(SettingMaxGrade(kind())));
    Filters->Init(kind().collectionSearch, restart, refresh);
    Pages->Init(refresh);
}

void CardGroup_Collection::RefreshFromStart() {
    Pages->ToStart();
    Refresh();
}

void CardGroup_Collection::Refresh() {
    constexpr size_t perPage = 3;
    constexpr uint32_t completeText = 91395034, cardsText = 91395035;
    auto collections = cardCollections(kind());
    // Taken before the filtering below, so the totals cover all collections whatever tab or filter
    // is set.
    Totals->Show(totalsOf(kind(), collections), completeText, cardsText);
    std::erase_if(collections, [this](const CardCollection& collection) {
        const CollectionFilter& filter = Filters->filter();
        return !filter.fits(collection.isComplete()) || !filter.fits(collection.row) ||
               (CurrentGradeTab != 0 && collection.row.Grade != CurrentGradeTab);
    });
    NoneLabel->setActive(collections.empty());
    CollectionItems->Show(Pages->Present(collections, perPage), &CollectionItem::SetData, kind());
}

}  // namespace halvard
