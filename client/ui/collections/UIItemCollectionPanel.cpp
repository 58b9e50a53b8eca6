/*
 * Runs the collection screen: tabs by category, filters, pages of groups, and a side view with
 * either the totals or the selected slot. Tabs, filters and search lead to Refresh, which filters
 * the collections of the tab and puts the current page in shown_; Update then draws shown_,
 * selected_ and the tabs from fresh progress. Game events and slot taps lead to Update alone, so
 * the list keeps its make-up. Pages, Filters and MainTab must be set up in Init before a Refresh
 * can work.
 */
#include "client/ui/collections/UIItemCollectionPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/collections/CollectionCalls.h"
#include "client/game/rules/collections/CollectionPages.h"
#include "client/services/RedDotManager.h"
#include "client/ui/collections/CollectionFilterBar.h"
#include "client/ui/collections/UIItemCollectionGroup.h"
#include "client/ui/collections/UIItemCollectionInfo.h"
#include "client/ui/collections/UIItemCollectionRegisterPanel.h"
#include "client/ui/collections/UIItemCollectionResetPopup.h"
#include "client/ui/collections/UIItemCollectionSelectItemInfo.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/PageTurner.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr int kGroupsOfPage = 3;

static UiBox collectionPage() {
    using namespace hint;
    constexpr uint32_t titleText = 10000033, resetText = 91440005;
    const UiBox list = stack({column(times(kGroupsOfPage, part("Group_{0}").as("GroupList"))).gap(6),
                              paragraph("NoticeNoListItemLabel").tint(theme::dim).at(Pivot::Center)})
                           .fill();
    const UiBox reset =
        row("CollectionResetButton", {label("ResetLabel", resetText).noField().centered(), part("ResetCost")})
            .size(300, 46)
            .pad(14, 4)
            .look(theme::plainFace)
            .touchable()
            .with<UISimpleWidgetColor>();
    const UiBox left = column({part("Filters"), list, row({part("Pages"), space(), reset}).height(48)});
    const UiBox right = stack({part("UICollectionInfo"), part("UISelectlItemInfo").hidden()}).width(460);
    return page(title(titleText), "CloseButton",
                {scrollingTabs("MainTab"), row({left.fill(), right}).fill()});
}

SCREEN(UIItemCollectionPanel, "Popup/ItemCollection/UIItemCollectionPanel")
HINTS(UIItemCollectionPanel, collectionPage())

void UIItemCollectionPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIItemCollectionPanel::Close>(this));
    onClick(CollectionResetButton, "UI_ConfirmBtn",
            bind<&UIItemCollectionPanel::OnEventCollectionResetButton>(this));
    onClick(UISelectlItemInfo->SelectlItemInfoClose, "UI_CloseBtn", bind(this, [this] { Select({}); }));
    // A selected slot would no longer be on the page shown, so turning the page drops it.
    Pages->Init(bind(this, [this] {
        selected_.reset();
        Refresh();
    }));
    Filters->Init(eSearchType::ItemCollection, bind<&UIItemCollectionPanel::ShowFromStart>(this),
                  bind<&UIItemCollectionPanel::OnEventSearchList>(this));
    // What the character owns decides which slots he could fill, so a change of the inventory
    // redraws too.
    onEvent<&UIItemCollectionPanel::UpdateSoon>(this, ItemCollectionUpdateEvent, InventoryUpdateEvent);
    // Last, because the handler of a tab uses Pages and Filters.
    CreateTabs();
}

void UIItemCollectionPanel::LateInit() {
    UIPage::LateInit();
    // The category is worked out anew here, not taken over from CreateTabs. If its tab is already
    // selected a redraw is enough; otherwise the tab is clicked for the player.
    const auto category = int32_t(ItemCollections::categoryToOpen({}));
    MainTab->SelectIndex() == category ? Update() : MainTab->OnEventClick(category);
    RedDotManager::OnEventItemCollectionPanelOpen();
}

void UIItemCollectionPanel::Close() {
    // The popups go first, so that neither stays open without this screen.
    UIPanelCloser::Close<UIItemCollectionRegisterPanel, UIItemCollectionResetPopup>();
    UIPage::Close();
}

// Tabs

void UIItemCollectionPanel::CreateTabs() {
    constexpr uint32_t bookmarksText = 10000302;
    const CollectionProgress progress;
    std::vector<UIDynamicTab::TabInfo> tabs;
    for (const auto& category : ItemCollections::categories(progress))
        tabs.push_back({int32_t(category.number), category.name});
    tabs.push_back({int32_t(ItemCollections::bookmarks), GetLocale(bookmarksText)});
    MainTab->Init(tabs, bind<&UIItemCollectionPanel::OnEventTabClick>(this),
                  int32_t(ItemCollections::categoryToOpen(progress)));
    MainTab->SetReddotObject(ERedDotPoints::HUD_MENU_ITEMCOLLECTION_TAB);
}

void UIItemCollectionPanel::ShowTabs(const CollectionProgress& progress) {
    // A category with 2 of its 10 collections earned reads as its name and "2/10".
    for (const auto& [number, name, collections, earned] : ItemCollections::categories(progress))
        MainTab->SetTabName(int32_t(number), formatText("{0} {1}/{2}", name, earned, collections));
}

void UIItemCollectionPanel::OnEventTabCode(int32_t category) {
    MainTab->UIActiveTab(category);
    ShowFromStart();
}

void UIItemCollectionPanel::OnEventTabClick(int32_t) {
    SoundMgr::PlayTableSound("UI_Tab", eSoundLayer::All);
    ShowFromStart();
}

// Search

void UIItemCollectionPanel::SetShotCut(const std::string& itemName) {
    start(SearchFor(itemName));
}

// The screen may have been opened just now.
Routine UIItemCollectionPanel::SearchFor(std::string itemName) {
    // The name is a copy, since the caller's string may be gone when the routine goes on.
    co_await endOfFrame();
    Filters->SearchFor(itemName);
}

void UIItemCollectionPanel::OnEventSearchList() {
    // Opens the tab of the first found collection that is running. The return matters: later finds
    // would switch the tab again.
    for (uint32_t id : Filters->filter().searchedFor) {
        const auto collection = LowDataMgr::GetItemCollectionInfo(id);
        if (!collection || !ItemCollections::isRunning(collection)) continue;
        return OnEventTabCode(int32_t(collection->CategoryNum));
    }
    // Reached when the search has ended or found nothing that is running: the current tab is
    // filtered anew, and the selection stays.
    Refresh();
}

// The list

void UIItemCollectionPanel::ShowFromStart() {
    Pages->ToStart();
    selected_.reset();
    Refresh();
}

void UIItemCollectionPanel::Refresh() {
    const CollectionProgress progress;
    const auto all = ItemCollections::collectionsIn(uint32_t(MainTab->SelectIndex()));
    // Filtering comes before paging, so the pages count just what passes the filters.
    shown_ = Pages->Present(ItemCollections::listed(all, Filters->filter(), progress), kGroupsOfPage);
    Update();
}

// Does not filter again: a collection completed just now stays in its place until the next
// Refresh, even if the filter asks for open ones.
void UIItemCollectionPanel::Update() {
    constexpr uint32_t noBookmarksText = 10003808, noneText = 10003809;
    // A delayed update still waiting would merely repeat this one.
    cancel("Update");
    const CollectionProgress progress;
    ShowTabs(progress);
    ShowResetButton(progress);
    const bool isBookmarks = MainTab->SelectIndex() == int32_t(ItemCollections::bookmarks);
    NoticeNoListItemLabel->setText(shown_.empty() ? GetLocale(isBookmarks ? noBookmarksText : noneText) : "");
    // With one collection in shown_ the first group is filled and the other two are hidden.
    for (size_t i = 0; i < GroupList.size(); ++i) {
        GroupList[i]->object()->setActive(i < shown_.size());
        if (i < shown_.size())
            GroupList[i]->SetData(shown_[i], progress, selected_, bind<&UIItemCollectionPanel::Select>(this));
    }
    // Both views share one place, so exactly one of them is active.
    UICollectionInfo->object()->setActive(!selected_);
    UISelectlItemInfo->object()->setActive(selected_.has_value());
    if (selected_)
        UISelectlItemInfo->Init(*selected_, progress);
    else
        UICollectionInfo->Show(ItemCollections::totals(progress));
}

void UIItemCollectionPanel::UpdateSoon() {
    // Several events in a row leave one waiting update, as each cancels the one before.
    cancel("Update");
    after(0, "Update", [this] { Update(); });
}

void UIItemCollectionPanel::Select(const std::optional<ItemCollectionSlot>& slot) {
    if (selected_ == slot) return;
    selected_ = slot;
    Update();
}

// Reset

// Those of the tab that would be emptied.
static std::vector<uint32_t> resettableIn(int32_t tab, const CollectionProgress& progress) {
    return ItemCollections::resettable(ItemCollections::collectionsIn(uint32_t(tab)), progress);
}

void UIItemCollectionPanel::ShowResetButton(const CollectionProgress& progress) {
    constexpr uint32_t currencyRow = 10000811, priceRow = 10000812;
    const bool canBeReset = ItemCollections::canBeReset(uint32_t(MainTab->SelectIndex()));
    CollectionResetButton->setActive(canBeReset);
    if (!canBeReset) return;
    // With nothing to reset the button stays visible but takes its off colour.
    CollectionResetButton->get<UISimpleWidgetColor>()->SetOnOffColor(
        !resettableIn(MainTab->SelectIndex(), progress).empty());
    ResetCost->SetPrice(uint32_t(LowDataMgr::GetConfigValue(currencyRow)),
                        uint64_t(LowDataMgr::GetConfigValue(priceRow)));
}

void UIItemCollectionPanel::OnEventCollectionResetButton() {
    const auto ids = resettableIn(MainTab->SelectIndex(), {});
    if (ids.empty()) return;
    // The ids are copied, so what is reset is what the popup was given, even if the tab changes
    // meanwhile. The list is shown from the start whatever the call answers.
    const Action<> reset = bind(this, [this, ids] {
        UILogic::ServerRemoveItemCollection(ids, bind(this, [this](bool) { ShowFromStart(); }));
    });
    UIMgr::Open<UIItemCollectionResetPopup>({ids, reset});
}

}  // namespace halvard
