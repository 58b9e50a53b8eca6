/*
 * Shows the guild storage as a row of sub-tabs with one view each, of which one is visible. A tap
 * goes to OnEventTabButton, which fetches a stale list first where the tab needs one, then sets
 * CurrentSubTabs and calls Refresh. Views and tab buttons are matched by position alone, so both
 * follow the order of eSubTabs.
 */
#include "client/ui/guild/storage/UIGuildGroup_Storage.h"

#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Calculator.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Inven.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Sell.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_WaitingReceive.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

static UiBox storagePage() {
    using namespace hint;
    const auto view = [](const UiBox& box) { return box.as("SubGroups"); };
    return column(
        {tabs("SubTabs", std::vector<Caption>(size_t(UIGuildGroup_Storage::eSubTabs::Max)),
              ERedDotPoints::HUD_MENU_GUILD_STORAGE_TAB)
             .scaled(0.8f),
         stack({view(part<UIGuildStorageGroup_Inven>("Inven")), view(part<UIGuildStorageGroup_Sell>("Sell")),
                view(part<UIGuildStorageGroup_Calculator>("Calculator")),
                view(part<UIGuildStorageGroup_WaitingReceive>("WaitingReceive")),
                view(part<UIGuildStorageGroup_GetRecord>("GetRecord")),
                view(part<UIGuildStorageGroup_SellRecord>("SellRecord")),
                view(part<UIGuildStorageGroup_TaxRecord>("TaxRecord"))})
             .fill()});
}

COMPONENT(UIGuildGroup_Storage)
HINTS(UIGuildGroup_Storage, storagePage())

void UIGuildGroup_Storage::Init() {
    SubTabs->Init_NoChangeInit(int32_t(CurrentSubTabs), bind<&UIGuildGroup_Storage::OnEventTabButton>(this));
}

void UIGuildGroup_Storage::OnEventTabButton(int32_t inIdx) {
    using enum eSubTabs;
    using enum ECooltimeDefine;
    constexpr uint32_t noRecords = 10004799;
    const auto tab = eSubTabs(inIdx);
    if (tab == CurrentSubTabs) return;
    // Runs at once or when the server has answered. CurrentSubTabs changes only here, so the old
    // view stays current while a request is under way.
    const Action<> enter = bind(this, [this, tab] {
        CurrentSubTabs = tab;
        Refresh();
    });
    if (tab == Sell && !UIGuildHelper::isFreshEnough(GuildStorageStore::instance()->hasSales,
                                                     eCTD_GuildStorageGetSellListCoollTimeSeconds))
        return UIGuildHelper::ServerGuildStorageGetSellList(enter);
    // Without an answer from the server the tab is not entered, and the player is told that there
    // are no records.
    if (tab == GetRecord && !UIGuildHelper::isFreshEnough(GuildStore::instance()->hasKills,
                                                          eCTD_GuildMonsterContributionListCoolTimeSeconds))
        return UILogic::ServerGuildMonsterContributionList(
            [enter](bool isThere) { isThere ? enter() : refuseWith(noRecords); });
    enter();
}

void UIGuildGroup_Storage::Refresh() {
    UILogic::showOnly(SubGroups, CurrentSubTabs);
    SubTabs->VisualSet(int32_t(CurrentSubTabs));
    const auto& shown = SubGroups[size_t(CurrentSubTabs)];
    // The view must know whether this is the inter-server case before it draws itself. Only the
    // visible view is refreshed.
    shown->BaseInit(IsInterServer);
    shown->Refresh();
    TabNameRefresh();
}

void UIGuildGroup_Storage::TabNameRefresh() {
    // Names are taken from all views, hidden ones too, since their tab buttons remain visible.
    for (int32_t tab = 0; const auto& view : SubGroups) SubTabs->SetName(tab++, view->TabName());
}

// Hidden views are told as well, not only the current one.
void UIGuildGroup_Storage::OnChange(bool inFlag) {
    for (const auto& view : SubGroups) view->OnChange(inFlag);
}

}  // namespace halvard
