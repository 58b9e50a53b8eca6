#pragma once

// Searches by name on another screen. Closed it shows what was searched for; open, an input with suggestions.
//
//     SearchPanel->Init(eSearchType::ItemCollection, bind<&CollectionPanel::ShowFound>(this));
//
// Among the hints: part("SearchPanel").

#include "client/game/rules/texts/SearchNames.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Grid;
class InputField;
class Label;
class ScrollView;
class UIPaging;

struct UISearchItem : Component {
    Ref<SceneObject> ClickObject;
    Ref<Label> NameLabel;
    FIELDS(UISearchItem, ClickObject, NameLabel)

    void SetData(const std::string& name, Action<const std::string&> ClickAction);
};

class UISearchPanel : public Component {
public:
    // The ids that were found, or none: nothing has such a name, or the search was cleared.
    using Found = Action<const SearchNames::Ids&>;

    Ref<SceneObject> Normal_Group, TermObject, Normal_SearchButton, Normal_DeleteButton;
    Ref<Label> Normal_SearchLabel;
    Ref<SceneObject> Detail_Group, Detail_SearchButton, Detail_DeleteButton, Detail_CancelButton;
    Ref<InputField> Detail_Input;
    Ref<SceneObject> Suggestions;
    Ref<ScrollView> SuggestionView;
    Ref<Grid> SuggestionGrid;
    FIELDS(UISearchPanel, Normal_Group, TermObject, Normal_SearchButton, Normal_DeleteButton,
           Normal_SearchLabel, Detail_Group, Detail_SearchButton, Detail_DeleteButton, Detail_CancelButton,
           Detail_Input, Suggestions, SuggestionView, SuggestionGrid)

    void Init(eSearchType type, Found callback);  // only the first call counts
    bool GetIsInit() const { return bool(list_); }
    void GetShotCut(const std::string& name);  // as if that suggestion was touched
    void InitSearchItemViewInfo();             // forgets the term, and calls nobody

private:
    void ShowDetail(bool isDetail);
    void OpenDetail();
    void CreateItems();
    void Search();
    void OnEventClickItem(const std::string& name);

    SearchNames names_;
    Found CbAction;
    Ref<UIPaging> list_;
};

}  // namespace halvard
