/*
 * Builds a guide page of two rows of tabs over a scrolling list and fills the list from the soul
 * help table. The two tab indexes are the state that decides what is shown: a tap on either row
 * goes through Turn, which stores the index and has RefreshUI rebuild the page. RefreshUI turns
 * the indexes, which count from zero, into table categories, which count from one, and hands each
 * row found to RuneInfoPopupItem::SetData.
 */
#include "client/ui/runes/RuneInfoPopupPanel.h"

#include <algorithm>

#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox guideRow() {
    using namespace hint;
    // The picture is centred in a plate of 68, which leaves 6 around its 56, so the grade colour
    // given to the plate in SetData shows as a rim.
    const UiBox picture = stack({stack("BgSprite").look(theme::whitePlate).over(),
                                 hint::picture("RuneSprite", 56).at(Pivot::Center)})
                              .size(68);
    // The column is bound as TitleParent, so switching that off takes both texts of an option away
    // together.
    const UiBox option = column("Option_{0}", {label("OptionTitle").font(17).tint(theme::gold),
                                               label("OptionName").font(theme::smallFont).lines(2)})
                             .as("TitleParent")
                             .gap(2);
    return row({picture, label("RuneNameLabel").lines(2).width(150),
                row(times(3, part("OptionUIInfos").holding({option}))).fill()})
        .size(1010, 96)
        .pad(12, 6)
        .look(theme::raised);
}

static UiBox guidePage() {
    using namespace hint;
    // Captions are consecutive text ids: the page tabs take 91420011 to 91420018 and the grade
    // tabs 2102 to 2107. The order of the tabs is thus the order of the ids.
    constexpr uint32_t titleText = 91230015, firstPage = 91420011, firstGrade = 2102;
    std::vector<Caption> pages;
    UiBoxes grades;
    for (uint32_t i = 0; i < 8; ++i) pages.push_back(firstPage + i);
    for (uint32_t i = 0; i < 6; ++i)
        grades.push_back(tab(i, {caption(firstGrade + i).font(17).centered()}).width(146));
    return page(
        title(titleText), "CloseButton",
        {row({sideTabs("MainTabs", pages), column({row("SubTabs", grades).gap(4).with<Grid>().height(46),
                                                   scroll("View", {list<RuneInfoPopupItem>("Items")})})
                                               .fill()})
             .gap(theme::wideGap)
             .fill()});
}

COMPONENT(RuneInfoPopupItem)
HINTS(RuneInfoPopupItem, guideRow())

void RuneInfoPopupItem::SetData(Row<SoulLowData::SoulHelpInfoInfo> row) {
    // An id of 0 means that the row has no such text, so it gives an empty one without a lookup.
    const auto textOf = [](uint32_t id) { return id ? GetLocale(id) : ""; };
    showSprite(RuneSprite, row->SoulIcon);
    // Rows without a grade have 0 here and get no coloured plate.
    BgSprite->object()->setActive(row->SubCategory != 0);
    BgSprite->color = UILogic::GetGradeBgColor(row->SubCategory);
    RuneNameLabel->setText(textOf(row->SoulName));
    const std::pair<uint32_t, uint32_t> options[] = {
        {row->Info1Title, row->Info1}, {row->Info2Title, row->Info2}, {row->Info3Title, row->Info3}};
    // The table row has three pairs of title and text, so OptionUIInfos may hold three entries at
    // most; guideRow lays out just that many.
    for (size_t i = 0; i < OptionUIInfos.size(); ++i) {
        const auto [title, text] = options[i];
        OptionUIInfos[i].TitleParent->setActive(title || text);
        OptionUIInfos[i].OptionTitle->setText(textOf(title));
        OptionUIInfos[i].OptionName->setText(textOf(text));
    }
}

SCREEN(RuneInfoPopupPanel, "Popup/RuneInfo/RuneInfoPopupPanel")
HINTS(RuneInfoPopupPanel, guidePage())

void RuneInfoPopupPanel::Init() {
    // Both rows of tabs share Turn; each passes its own index field by reference.
    MainTabs->Init_NoChangeInit(0, bind(this, [this](int32_t tab) { Turn(mainTab_, tab); }));
    SubTabs->Init_NoChangeInit(0, bind(this, [this](int32_t tab) { Turn(subTab_, tab); }));
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&RuneInfoPopupPanel::Close>(this));
}

void RuneInfoPopupPanel::LateInit() {
    UIBasePanel::LateInit();
    // Goes back to the first page and grade. RefreshUI is called directly because Turn would
    // return at once for an unchanged index.
    mainTab_ = subTab_ = 0;
    RefreshUI();
}

void RuneInfoPopupPanel::Turn(int32_t& tab, int32_t to) {
    if (tab == to) return;
    SoundMgr::PlayTableSound("UI_Tab", eSoundLayer::All);
    tab = to;
    RefreshUI();
}

// The sets have no grades; elsewhere only those are offered of which there is something to tell.
void RuneInfoPopupPanel::RefreshUI() {
    const auto category = uint32_t(mainTab_ + 1);
    const bool hasGrades = mainTab_ != 0;
    std::vector<int32_t> grades;
    if (hasGrades)
        for (const auto row : LowDataMgr::GetSoulHelpInfoList(category, 0))
            if (row->SubCategory != 0) grades.push_back(row->SubCategory - 1);
    // Keeps the chosen grade where the new page has it, or else takes the first one listed. With
    // rows of SubCategory 3 and 5 the list is 2 and 4, so a chosen index of 0 becomes 2 and the
    // rows of grade 3 are shown. For the sets the list is empty and subTab_ stays, ready for the
    // next page with grades.
    if (!grades.empty() && std::ranges::count(grades, subTab_) == 0) subTab_ = grades.front();
    SubTabs->SetButtonActive(grades);
    MainTabs->VisualSet(mainTab_);
    SubTabs->VisualSet(subTab_);
    Items->Show(LowDataMgr::GetSoulHelpInfoList(category, hasGrades ? uint32_t(subTab_ + 1) : 0),
                &RuneInfoPopupItem::SetData);
    // The new list may be shorter than the old one, so it is shown from its start.
    View->resetPosition();
}

}  // namespace halvard
