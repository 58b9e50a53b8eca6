/*
 * Lays out and runs the tabbed page shared by the polymorph and puppet screens, with CardKind
 * supplying what differs between them. CurrentTab picks the one group in GroupArr that is on show.
 * Init connects the tabs, the close button and the update event to the methods below, LateInit
 * shows the first group, and ShowTab moves between groups from then on. Updates reach the current
 * group alone.
 */
#include "client/ui/cards/CardPanels.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/services/RedDotManager.h"
#include "client/ui/cards/CardGroup_CardChange.h"
#include "client/ui/cards/CardGroup_Change.h"
#include "client/ui/cards/CardGroup_Collection.h"
#include "client/ui/cards/CardGroup_Compose.h"
#include "client/ui/cards/CardGroup_Point.h"
#include "client/ui/cards/CardGroup_Preset.h"
#include "client/ui/cards/CardGroup_Soul.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Grid.h"

namespace halvard {

static UiBox cardPage(UILogic::eCardType type) {
    using namespace hint;
    constexpr uint32_t composeText = 91390003, collectionText = 91390004, soulText = 91390005,
                       pointText = 91390006, exchangeText = 91390007, presetText = 91390008;
    const CardKind& kind = CardKind::of(type);
    const auto group = [](const UiBox& box) { return box.as("GroupArr").over().hidden(); };
    UiBoxes tabs;
    // The order must be that of eTab, because a tab's place is the number ShowTab receives:
    // soulText comes fourth, gets 3, and 3 is eTab::Soul. The groups in the stack below follow the
    // same order, as GroupArr is indexed by eTab too.
    for (uint32_t text :
         {kind.texts.useTab, composeText, collectionText, soulText, pointText, exchangeText, presetText})
        tabs.push_back(
            tab(tabs.size(), {caption(text).font(19).centered(), badge(kind.badges.tab, tabs.size())}));
    return page(
        title(kind.texts.name), "CloseButton",
        {blank(),  // below the HUD's strip of currencies
         row("ToggleTab", tabs).gap(4).with<Grid>().height(46),
         stack({group(part<CardGroup_Change>("Change")), group(part<CardGroup_Compose>("Compose")),
                group(part<CardGroup_Collection>("Collection")), group(part<CardGroup_Soul>("Soul")),
                group(part<CardGroup_Point>("Point")), group(part<CardGroup_CardChange>("CardChange")),
                group(part<CardGroup_Preset>("Preset"))})
             .fill()});
}

SCREEN(UIPolymorphPanel, "Popup/Polymorph/UIPolymorphPanel")
HINTS(UIPolymorphPanel, cardPage(UILogic::eCardType::Polymorph))
SCREEN(UIPuppetPanel, "Popup/Puppet/UIPuppetPanel")
HINTS(UIPuppetPanel, cardPage(UILogic::eCardType::Puppet))

static ePanelType stripOf(UILogic::eCardType type) {
    return type == UILogic::eCardType::Puppet ? ePanelType::PuppetPanel : ePanelType::PolymorphPanel;
}

void CardPanel::Init() {
    closeSound = kind().sounds.close;
    ToggleTab->Init(int32_t(CurrentTab), bind(this, [this](int32_t tab) { ShowTab(eTab(tab)); }));
    onClick(CloseButton, bind<&CardPanel::Close>(this));
    onEvent<&CardPanel::Refresh>(this, kind().updated);
}

void CardPanel::LateInit() {
    UIPage::LateInit();
    if (const auto config = LowDataMgr::GetConfigInfo(kind().currencies))
        if (const auto items = config->ConfigArrangementValue.ids(); !items.empty())
            UILogic::SetHudSubMoneyAdd(stripOf(type_), 0, items);
    // Captures the strip by value, so the callback needs nothing from the panel when it runs. It
    // is added even if the config gave no currencies.
    OnCloseEventCBList.push_back([strip = stripOf(type_)] { UILogic::SetHudSubMoneyClose(strip); });

    using UIContentsDefineSetting::IsOpenContents;
    ToggleTab->ActiveTab(int32_t(eTab::Soul), IsOpenContents(kind().soulFlag));
    ToggleTab->ActiveTab(int32_t(eTab::Point), IsOpenContents(kind().pointFlag));
    UILogic::showOnly(GroupArr, CurrentTab);
    Refresh();
    kind().opened();
}

// The other groups need no update while hidden, since ShowTab calls this again once one of them
// becomes current.
void CardPanel::Refresh() {
    GroupArr[size_t(CurrentTab)]->Show();
}

void CardPanel::ShowTab(eTab tab) {
    if (tab == CurrentTab) return;
    CurrentTab = tab;
    ToggleTab->VisualSet(int32_t(tab));
    // The incoming group hears of the change while it is still hidden, before showOnly swaps the
    // groups and Refresh fills it.
    GroupArr[size_t(tab)]->OnChangeGroup();
    UILogic::showOnly(GroupArr, tab);
    Refresh();
    // Going from Soul to Compose finds the flag set, so the new souls are forgotten on leaving and
    // not on arriving. The flag is updated only afterwards, because this test needs its value from
    // the previous tab.
    if (tab != eTab::Soul && IsRedDotSoul) ForgetNewSouls();
    IsRedDotSoul = tab == eTab::Soul;
}

void CardPanel::ForgetNewSouls() {
    RedDotManager::DisableEvent(kind().newSoul);
}

void CardPanel::ExtractRefresh() {
    // Only the Change group takes part, and nothing happens on another tab.
    if (CurrentTab == eTab::Change) cast<CardGroup_Change>(GroupArr[size_t(eTab::Change)])->ExtractRefresh();
}

void CardPanel::Close() {
    ForgetNewSouls();
    UIPage::Close();
}

}  // namespace halvard
