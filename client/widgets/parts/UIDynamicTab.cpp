/*
 * Fills a bar of tabs from a list and keeps one of them selected by its id, which need not be its
 * position. Init reuses the tabs it already has, clones what is lacking and then selects through
 * the same path as a click: OnEventClick drops repeats, OnEventEnable marks the tab through
 * UIActiveTab and calls the owner. Tabs that are not needed stay in ItemList_, hidden and with
 * their old ids, so code that looks for a visible tab goes through shown().
 */
#include "client/widgets/parts/UIDynamicTab.h"

#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

COMPONENT(UIDynamicTabItem)
COMPONENT(UIDynamicTab)

// Buttons in a row; the selected look covers the other one.
HINTS(UIDynamicTabItem,
      stack({stack("ClickObject", {label("TabNameLabel").centered()}).pad(8, 4).look(theme::tabFace),
             stack("SelectObject", {label("SelectTabNameLabel").centered()}).pad(8, 4).look(theme::chosenTab),
             unseen("TitleLineSprite"), badge("RedDotIcon"), badge("RedDotPaging")})
          .size(theme::tabSize.x, theme::tabSize.y))
HINTS(UIDynamicTab, cells("ItemGrid", part("ItemPrefab"), 0).gap(4))

void UIDynamicTabItem::SetData(int32_t index, const std::string& name, Action<int32_t> click) {
    TabIndex_ = index;
    SetName(name);
    onClick(ClickObject, [index, click = std::move(click)] { click(index); });
}

void UIDynamicTabItem::SetName(const std::string& name) {
    TabNameLabel->setText(name);
    // Both looks carry the name, since the selected one covers the other. A template may lack the
    // second label.
    if (SelectTabNameLabel) SelectTabNameLabel->setText(name);
}

void UIDynamicTabItem::SetRedDotIcon(ERedDotPoints inPointType) {
    // The id of the tab goes along as the key of the red dot, so SetData has to come first.
    if (RedDotIcon) RedDotIcon->Init(inPointType, uint64_t(TabIndex_));
}

void UIDynamicTabItem::RefreshRedDotIcon(ERedDotPoints inPointType) {
    if (RedDotPaging) RedDotPaging->Init(inPointType, uint64_t(TabIndex_));
}

void UIDynamicTabItem::SimpleSetRedDot(bool inFlag) {
    if (RedDotPaging) RedDotPaging->SimpleSetRedDot(inFlag);
}

void UIDynamicTab::Init(const std::vector<TabInfo>& tabs, Action<int32_t> click, int32_t InitIndex) {
    // Comes before the checks, so that a call without a callback or without tabs leaves an empty
    // bar and not the old one.
    DisableList();
    if (!click || !alive()) return;  // an answer can come after its screen has closed
    ClickAction_ = std::move(click);
    // Forgets the old selection; otherwise OnEventClick below would take the same id for a repeat,
    // and the owner would not be called for the new list.
    SelectIndex_ = -1;
    if (tabs.empty()) return;

    // The list only grows. Going from 3 tabs to 5 makes two clones, and going back to 2 leaves
    // three hidden for later. DisableList has already put the template in as the first.
    while (ItemList_.size() < tabs.size())
        ItemList_.push_back(clone(ItemPrefab->object(), ItemGrid->object())->get<UIDynamicTabItem>());
    for (size_t i = 0; i < tabs.size(); ++i) {
        SceneObject& tab = *ItemList_[i]->object();
        tab.setActive(true);
        tab.setName(formatText("DynamicTab_{0}", i + 1));
        // The line separates a tab from the next one, so the last tab shows none.
        if (auto line = tab.child("TitleLineSprite")) line->setActive(i + 1 < tabs.size());
        // The tabs report to the bar and not to the owner, which lets the bar move the selection
        // and drop repeated clicks.
        ItemList_[i]->SetData(tabs[i].Index, tabs[i].Name, bind<&UIDynamicTab::OnEventClick>(this));
    }
    ItemGrid->reposition();
    // An id that belongs to no tab still reaches the callback, but no tab looks selected then.
    OnEventClick(InitIndex == -1 ? tabs.front().Index : InitIndex);
}

void UIDynamicTab::Init(const std::vector<int32_t>& ids, const std::vector<std::string>& names,
                        Action<int32_t> click, int32_t InitIndex) {
    std::vector<TabInfo> tabs;
    // Lists of different lengths give no tabs at all, so the bar stays empty rather than pairing
    // ids with wrong names.
    for (size_t i = 0; i < ids.size() && ids.size() == names.size(); ++i) tabs.push_back({ids[i], names[i]});
    Init(tabs, std::move(click), InitIndex);
}

void UIDynamicTab::InitDefault(const std::vector<std::string>& names, Action<int32_t> click,
                               int32_t InitIndex) {
    std::vector<TabInfo> tabs;
    // The size before the push is the position, so the ids run 0, 1, 2.
    for (const std::string& name : names) tabs.push_back({int32_t(tabs.size()), name});
    Init(tabs, std::move(click), InitIndex);
}

void UIDynamicTab::OnEventClick(int32_t index) {
    if (index != SelectIndex_) OnEventEnable(index);
}

void UIDynamicTab::OnEventEnable(int32_t index) {
    // The selection changes before the call, so the owner already sees the new id in
    // SelectIndex(). A callback must have been given to Init by then.
    UIActiveTab(index);
    ClickAction_(index);
}

void UIDynamicTab::UIActiveTab(int32_t index) {
    SelectIndex_ = index;
    for (const auto& tab : ItemList_) tab->SelectObject->setActive(tab->GetTabIndex() == index);
    const auto view = ItemGrid->object()->inParents<ScrollView>();
    // A hidden tab may still have this id from an earlier list, and the view must not scroll to
    // it.
    for (const auto& tab : shown())
        if (view && tab->GetTabIndex() == index) view->reveal(*tab->object());
}

void UIDynamicTab::SetTabName(int32_t index, const std::string& name) {
    for (const auto& tab : ItemList_)
        if (tab->GetTabIndex() == index) tab->SetName(name);
}

std::vector<Ref<UIDynamicTabItem>> UIDynamicTab::shown() const {
    std::vector<Ref<UIDynamicTabItem>> tabs;
    for (const auto& tab : ItemList_)
        if (tab->object()->activeSelf()) tabs.push_back(tab);
    return tabs;
}

void UIDynamicTab::SetReddotObject(ERedDotPoints inPointType) {
    for (const auto& tab : shown()) tab->SetRedDotIcon(inPointType);
}

void UIDynamicTab::RefreshRedDotObject(ERedDotPoints inPointType) {
    for (const auto& tab : shown()) tab->RefreshRedDotIcon(inPointType);
}

void UIDynamicTab::DisableRedDotObjectPaging() {
    for (const auto& tab : shown()) tab->DisableRedDotIcon();
}

void UIDynamicTab::SimpleSetRedDot(int32_t index, bool inFlag) {
    // Stops at the first tab with this id; an unknown id changes nothing.
    for (const auto& tab : shown())
        if (tab->GetTabIndex() == index) return tab->SimpleSetRedDot(inFlag);
}

void UIDynamicTab::SetDragAmount(float x, float y) {
    if (auto view = ItemGrid->object()->inParents<ScrollView>()) view->setDragAmount(x, y);
}

void UIDynamicTab::DisableList() {
    // The template lies in the grid itself. As the first entry it is hidden and filled like the
    // others instead of standing there as an extra tab.
    if (ItemList_.empty()) ItemList_.push_back(ItemPrefab);
    for (const auto& tab : ItemList_) tab->object()->setActive(false);
}

}  // namespace halvard
