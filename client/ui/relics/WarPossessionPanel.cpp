/*
 * Runs the page with two tabs, one for all relics and one for those of the player's guild. A click
 * on a tab activates its group, draws it from what is stored, and asks for newer relic data, which
 * leads to a second drawing. Refresh events take the same path through Refresh, which draws only
 * the selected group and then both red dots. The order in TabGroup, the tab texts and the red dot
 * indices must match: 0 is all relics, 1 the guild's.
 */
#include "client/ui/relics/WarPossessionPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/RedDotManager.h"
#include "client/ui/relics/RelicNews.h"
#include "client/ui/relics/WarPossessionOccupationItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static constexpr uint32_t relicsText = 10021001;

SCREEN(WarPossessionRelicItem, "Popup/WarPossession/WarPossessionRelicItem")
HINTS(WarPossessionRelicItem, relicCard().look(theme::raised))

void WarPossessionRelicItem::OnInit(Row<HolyThingLowData::HolyThingInfoInfo> relic) {
    // The dot is tied to the relic's TID, so each card shows its own news.
    RedDotObjectPaging->Init(ERedDotPoints::HUD_MENU_WARPOSSESSION_RELIC_TAB_ITEM, relic->TID);
    Show(relic, WarPossessionHelper::isBattleCurrenHolyThing(
                    RelicStore::instance()->GetMonsterHpInfo(relic->HolyThing)));
}

COMPONENT(WarPossessionGroup_Base)

void WarPossessionGroup_Base::onDisable() {
    // Leaving a tab hides its group, and this is where the event that the group names through
    // news() is switched off.
    RedDotManager::DisableEvent(news());
}

COMPONENT(WarPossessionGroup_Relic)
HINTS(WarPossessionGroup_Relic, paging<WarPossessionRelicItem>("RelicScrollview", "RelicGrid", 3))

void WarPossessionGroup_Relic::onWake() {
    // OnRefreshUI uses this paging without a test, so the group must have woken before it is first
    // drawn.
    RelicListPaging = UIPaging::Create<WarPossessionRelicItem>(RelicScrollview, RelicGrid);
}

void WarPossessionGroup_Relic::OnRefreshUI() {
    // The rows come straight from the table, so relics that nobody holds are listed too.
    RelicListPaging->Show(HolyThingLowData::HolyThingInfoInfoList.rows(), &WarPossessionRelicItem::OnInit);
}

ERedDotEvents WarPossessionGroup_Relic::news() const {
    return ERedDotEvents::WARPOSSESSION_RELIC;
}

COMPONENT(WarPossessionGroup_Occupation)
HINTS(WarPossessionGroup_Occupation,
      stack({scroll("View", {list<WarPossessionOccupationItem>("OccupationGrid", 3)}),
             label("EmptyInfomationLabelObj", 91490005).centered().tint(theme::dim)}))

void WarPossessionGroup_Occupation::OnRefreshUI() {
    // Gathers the records whose guild is the player's. They are copied into a list of their own,
    // so sorting leaves the store's order alone.
    std::vector<Rec<HolyThingInfo>> ours;
    for (const auto& relic : RelicStore::instance()->listHolyThingInfo)
        if (UIGuildHelper::IsMyGuildGSN(relic->guild_gsn)) ours.push_back(relic);
    // Sorted by relic id, so the cards keep their places however the store orders its records.
    std::ranges::sort(ours, {}, [](const auto& relic) { return *relic->hallows_id; });
    // The text for an empty list shows exactly when no relic is held; the grid still gets the
    // empty list, so that it can drop old cards.
    EmptyInfomationLabelObj->setActive(ours.empty());
    OccupationGrid->Show(ours, &WarPossessionOccupationItem::OnInitOccupationTab);
}

ERedDotEvents WarPossessionGroup_Occupation::news() const {
    return ERedDotEvents::WARPOSSESSION_OCCUPATION;
}

// Both groups bear the field name TabGroup, and their order here gives their index. The second
// starts hidden, as only one may show at a time.
SCREEN(WarPossessionPanel, "Popup/WarPossession/WarPossessionPanel")
HINTS(WarPossessionPanel,
      page(title(relicsText), "CloseButton",
           {row({part("DynamicTab"), space(), iconButton("InfomationButton", theme::help)}),
            stack({part<WarPossessionGroup_Relic>("Relic").as("TabGroup"),
                   part<WarPossessionGroup_Occupation>("Occupation").as("TabGroup").hidden()})
                .fill()}))

static void showHelp() {
    constexpr uint32_t helpText = 10021021;
    UIMgr::Open<HelpPanel>({GetLocale(relicsText), GetLocale(helpText)});
}

void WarPossessionPanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&WarPossessionPanel::Close>(this));
    onClick(InfomationButton, eUISoundCommon::Confirm, showHelp);
    // These events can arrive before a tab is selected, which Refresh has to allow for.
    onEvent<&WarPossessionPanel::Refresh>(this, OnWarPossessionPanelRefreshEvent, OnRefreshHolythingInfo,
                                          GuildDataUpdateEvent);
}

void WarPossessionPanel::LateInit() {
    constexpr uint32_t allText = 10021015, oursText = 10021016;
    UIPage::LateInit();
    DynamicTab->InitDefault({GetLocale(allText), GetLocale(oursText)},
                            bind<&WarPossessionPanel::OnClickTab>(this));
}

// What is known shows at once; how the relics stand follows.
void WarPossessionPanel::OnClickTab(int32_t TabIndex) {
    constexpr uint32_t secondsFresh = 10;
    // The group is activated before Refresh draws it. With TabIndex 1, group 0 goes off and group
    // 1 comes on.
    for (size_t i = 0; i < TabGroup.size(); ++i) TabGroup[i]->object()->setActive(int32_t(i) == TabIndex);
    Refresh();
    // If the stored data is fresh the callback comes at once, so the group is drawn twice in a
    // row. After false, the first drawing stays.
    WarPossessionHelper::OnGetServerHolyThingList(secondsFresh, bind(this, [this](bool success) {
                                                      if (success) Refresh();
                                                  }));
}

void WarPossessionPanel::Refresh() {
    // A negative index means that no tab is selected; cast to size_t it would reach far outside
    // TabGroup.
    if (DynamicTab->SelectIndex() < 0) return;
    TabGroup[size_t(DynamicTab->SelectIndex())]->OnRefreshUI();
    RefreshRedDotTab();
}

// Sets the dots of both tabs, not just the open one, since news may wait behind the other.
void WarPossessionPanel::RefreshRedDotTab() {
    using enum ERedDotPoints;
    DynamicTab->SimpleSetRedDot(0, RedDotManager::IsShowRedDot(HUD_MENU_WARPOSSESSION_RELIC_TAB, 0));
    DynamicTab->SimpleSetRedDot(1, RedDotManager::IsShowRedDot(HUD_MENU_WARPOSSESSION_OCCUPATION_TAB, 0));
}

}  // namespace halvard
