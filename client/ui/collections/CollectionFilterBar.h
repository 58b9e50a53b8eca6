#pragma once

// The filters above a list of collections: by completion, by stat, and by the name of what they take.
//
// Among the hints: part("Filters").

#include "client/game/rules/collections/CollectionLists.h"
#include "client/game/rules/texts/SearchNames.h"
#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UISearchPanel;
class UIToggleTab;

class CollectionFilterBar : public Component {
public:
    Ref<UIToggleTab> CompleteToggleTab;
    Ref<UISearchPanel> SearchPanel;
    Ref<SceneObject> StatButton;
    Ref<Label> StatSortLabel;
    FIELDS(CollectionFilterBar, CompleteToggleTab, SearchPanel, StatButton, StatSortLabel)

    // A search may lead elsewhere, so it has a callback of its own. That also hears when the search ends.
    void Init(eSearchType type, Action<> filtered, Action<> searched);
    void SearchFor(const std::string& name);  // exactly this one
    const CollectionFilter& filter() const { return filter_; }

private:
    void ChooseStat();

    CollectionFilter filter_;
    Action<> filtered_, searched_;
};

}  // namespace halvard
