/*
 * Lists cards in a scrolled grid beneath tabs of their grades. Init has to come first, as it
 * stores the kind and the callbacks that filling and tapping use. Show then keeps the cards, and
 * the paging calls Fill with an index into them whenever a cell needs its content. Choosing a tab
 * only reports the change; the owner answers by calling Show with a new list.
 */
#include "client/ui/cards/CardGrid.h"

#include <algorithm>

#include "client/services/RedDotManager.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

UiBox hint::gradeTabs(std::string_view field) {
    constexpr uint32_t allText = 2101, grades = 6;
    UiBoxes tabs;
    // Both ends count, which gives seven tabs: 0 for all with text 2101, up to grade 6 with text
    // 2107.
    for (uint32_t grade = 0; grade <= grades; ++grade)
        tabs.push_back(tab(grade, {caption(allText + grade).font(16).centered(),
                                   part<RedDotObject_Code>("RedDot").at(Pivot::TopRight, -3)}));
    return row(field, tabs).gap(3).with<Grid>().height(38);
}

static UiBox cardGridBox() {
    using namespace hint;
    constexpr uint32_t noCardsText = 91390009;
    constexpr float width = 480;
    return column({gradeTabs("ToggleGradeTab"),
                   stack({scroll("PagingScroll",
                                 {cells("PagingGrid", part<CardItem>("FittedRow").scaled(CardGrid::kScale),
                                        CardGrid::kColumns)
                                      .gap(8)
                                      .placed(UIPaging::SetRowAside)})
                              .over(),
                          paragraph("NoRegisteObject", noCardsText).tint(theme::dim).over().hidden()})
                       .fill()})
        .width(width);
}

COMPONENT(CardGrid)
HINTS(CardGrid, cardGridBox())

void CardGrid::Init(const CardKind& kind, OnCard fill, OnCard tapped, Action<> gradeChosen) {
    // Only the address is kept, so the kind must outlive the grid.
    kind_ = &kind;
    fill_ = std::move(fill);
    tapped_ = std::move(tapped);
    gradeChosen_ = std::move(gradeChosen);
    ToggleGradeTab->Init(int32_t(grade_), bind<&CardGrid::ChooseGrade>(this));
    ShowGradeTabs();
}

void CardGrid::ShowGradeTabs() {
    // One more than the highest grade, for the tab of all: a maximum of 4 shows five tabs.
    // onEnable may call this before Init, when there is no kind yet.
    if (kind_) ToggleGradeTab->SetButtonActive(1 + int32_t(std::min(SettingMaxGrade(*kind_), 6u)));
}

void CardGrid::ShowBadges(ERedDotPoints point) {
    for (uint64_t grade = 0; grade < ToggleGradeTab->ToggleDatas.size(); ++grade)
        ToggleGradeTab->ToggleDatas[grade].Button->inChildren<RedDotObject_Code>(true)->Init(point, grade);
}

void CardGrid::ChooseGrade(int32_t grade) {
    // Tapping the chosen tab again reports nothing, so the owner does not reload for it.
    if (std::exchange(grade_, uint32_t(grade)) != uint32_t(grade)) gradeChosen_();
}

void CardGrid::SetGrade(uint32_t grade) {
    grade_ = grade;
    ToggleGradeTab->VisualSet(int32_t(grade));
}

void CardGrid::Show(std::vector<CardData> cards, bool fromStart) {
    constexpr size_t lines = 6;
    // Must be stored before the paging is made or resized, since Fill reads from it by index.
    cards_ = std::move(cards);
    NoRegisteObject->setActive(cards_.empty());
    // The paging is made once; later calls only change its count, from the top or at the place
    // reached. The first one makes 6 lines of 4, or 24 cells, however long the list is.
    if (paging_)
        return fromStart ? paging_->ResizeMaxCnt(cards_.size()) : paging_->ResizeInPlace(cards_.size());
    paging_ = UIPaging::CreatePaging(PagingScroll, PagingGrid, "CardItem",
                                     {.CreateObjCnt = lines * kColumns,
                                      .MaxItemCnt = cards_.size(),
                                      .CallBackCnt = kColumns,
                                      .ResourceSize = kScale},
                                     bind<&CardGrid::Fill>(this));
    // Cells are reused for other cards, so the handler is bound once to the cell, and Tap looks up
    // the card that it shows at that moment.
    for (const auto& item : paging_->GetAllObject<CardItem>())
        onClick(item->object(), "UI_Tab", bind(this, [this, item] { Tap(item); }));
}

void CardGrid::Fill(size_t index, const Ref<SceneObject>& row) {
    const CardData& card = cards_[index];
    const auto item = row->get<CardItem>();
    item->Init(card.Tid, card.EndUseTime, kind_->type);
    item->ShowToolTip(true, CardTooltip::eAnchor::Center);
    // Comes after Init and the tooltip, so that the owner's additions are not overwritten by them.
    fill_(card, *item);
}

void CardGrid::Tap(const Ref<CardItem>& item) {
    // Hands over a copy, because the callback may call Show, which replaces the list that the
    // pointer leads into.
    if (const CardData* card = find(item->Tid)) tapped_(CardData(*card), *item);
}

const CardData* CardGrid::find(uint32_t tid) const {
    // Gives the first card with this id, or null. The pointer holds only until the next Show.
    const auto found = std::ranges::find(cards_, tid, &CardData::Tid);
    return found == cards_.end() ? nullptr : &*found;
}

Ref<CardItem> CardGrid::itemOf(uint32_t tid) const {
    if (paging_)
        for (const auto& item : paging_->GetAllObject<CardItem>())
            if (item->Tid == tid && item->object()->activeSelf()) return item;
    return nullptr;
}

}  // namespace halvard
