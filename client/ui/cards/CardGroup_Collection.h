/*
 * Declares the tab that filters card collections by grade and search and shows them in pages;
 * Refresh works out the view from CurrentGradeTab, Filters and Pages.
 */
#pragma once

// Collections of cards, which complete themselves.

#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class CollectionFilterBar;
class PageTurner;
class UIItemCollectionInfo;
class UISimpleList;
class UIToggleTab;

class CardGroup_Collection : public CardGroup_Base {
public:
    Ref<UIToggleTab> ToggleGradeTab;
    Ref<CollectionFilterBar> Filters;
    Ref<PageTurner> Pages;
    Ref<UISimpleList> CollectionItems;
    Ref<UIItemCollectionInfo> Totals;
    Ref<SceneObject> NoneLabel;
    FIELDS(CardGroup_Collection, ToggleGradeTab, Filters, Pages, CollectionItems, Totals, NoneLabel)

    void Init() override;
    void Refresh() override;

private:
    void RefreshFromStart();

    // Holds the tab number, which Refresh compares directly with the grade of a collection.
    uint32_t CurrentGradeTab = 0;  // 0: all
};

}  // namespace halvard
