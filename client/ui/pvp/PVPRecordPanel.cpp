/*
 * Runs a page of three tabs, each backed by one PVPGroup_Base component. LateInit shows the
 * current tab, and later tab events go through Show, which makes one group visible and calls its
 * Init.
 */
#include "client/ui/pvp/PVPRecordPanel.h"

#include "client/ui/pvp/PVPGroup_Ranking.h"
#include "client/ui/pvp/PVPGroup_Record.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

COMPONENT(PVPGroup_Base)

static UiBox pvpPage() {
    using namespace hint;
    constexpr uint32_t pvpText = 10000036, recordText = 91520101, rankingText = 10000040,
                       rewardsText = 91520001;
    // The places 0, 1 and 2 and the order of the tab texts must both match ePanelType, because the
    // tab number is cast to it and then used as an index.
    return page(title(pvpText), "CloseButton",
                {tabs("TabToggle", {recordText, rankingText, rewardsText}, ERedDotPoints::HUD_MENU_PVP_TAB),
                 stack({part<PVPGroup_Record>("Record").as("PVPGroupList", 0),
                        part<PVPGroup_Ranking>("Ranking").as("PVPGroupList", 1).hidden(),
                        part<PVPGroup_RankingReward>("Rewards").as("PVPGroupList", 2).hidden()})
                     .fill()});
}

SCREEN(PVPRecordPanel, "Popup/PVP/PVPRecordPanel")
HINTS(PVPRecordPanel, pvpPage())

void PVPRecordPanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&PVPRecordPanel::Close>(this));
}

void PVPRecordPanel::LateInit() {
    UIPage::LateInit();
    TabToggle->Init(int32_t(CurrentPanelType), bind<&PVPRecordPanel::OnEventToggleTab>(this));
    // Calls Show itself, since OnEventToggleTab ignores a tab that is already current.
    Show(CurrentPanelType);
}

void PVPRecordPanel::OnEventToggleTab(int32_t tab) {
    // Choosing the open tab again does not rebuild it.
    if (ePanelType(tab) != CurrentPanelType) Show(ePanelType(tab));
}

void PVPRecordPanel::Show(ePanelType tab) {
    CurrentPanelType = tab;
    UILogic::showOnly(PVPGroupList, tab);
    // Runs on every visit, so a group's Init must bear being called repeatedly.
    PVPGroupList[size_t(tab)]->Init();
}

}  // namespace halvard
