#pragma once

// The list of cards beside a tab's own part: any number of them, four in a line, with tabs of their grades.
//
//     Cards->Init(kind(), bind<&CardGroup_Compose::FillCard>(this),                                // once
//                 bind<&CardGroup_Compose::OnClickCardItem>(this), bind<&CardGroup_Compose::Refresh>(this));
//     Cards->Show(GetCardDatas(kind(), {.grade = Cards->grade()}), isReset);       // whenever they change

#include "client/game/rules/cards/CardLists.h"
#include "client/ui/cards/CardItem.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;
class UIToggleTab;

class CardGrid : public Component {
public:
    static constexpr size_t kColumns = 4;
    static constexpr float kScale = 0.84f;

    Ref<UIToggleTab> ToggleGradeTab;
    Ref<ScrollView> PagingScroll;
    Ref<Grid> PagingGrid;
    Ref<SceneObject> NoRegisteObject;  // shown in place of an empty list
    FIELDS(CardGrid, ToggleGradeTab, PagingScroll, PagingGrid, NoRegisteObject)

    using OnCard = Action<const CardData&, CardItem&>;

    // The cards that `fill` gets show their picture and open the tooltip; it adds what else they show.
    void Init(const CardKind& kind, OnCard fill, OnCard tapped, Action<> gradeChosen);
    void Show(std::vector<CardData> cards, bool fromStart);
    void ShowBadges(ERedDotPoints point);  // on the tabs, by their grade

    uint32_t grade() const { return grade_; }  // of the chosen tab; 0: all
    void SetGrade(uint32_t grade);             // calls nobody
    const std::vector<CardData>& cards() const { return cards_; }
    const CardData* find(uint32_t tid) const;  // a listed card
    Ref<CardItem> itemOf(uint32_t tid) const;  // a card in sight

    void onEnable() override { ShowGradeTabs(); }

private:
    void ShowGradeTabs();
    void ChooseGrade(int32_t grade);
    void Fill(size_t index, const Ref<SceneObject>& row);
    void Tap(const Ref<CardItem>& item);

    const CardKind* kind_ = nullptr;
    OnCard fill_, tapped_;
    Action<> gradeChosen_;
    std::vector<CardData> cards_;
    uint32_t grade_ = 0;
    Ref<UIPaging> paging_;  // from the first Show on
};

namespace hint {
UiBox gradeTabs(std::string_view field);  // all, and each grade by its number
}

}  // namespace halvard
