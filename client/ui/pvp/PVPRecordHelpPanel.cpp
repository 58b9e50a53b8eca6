/*
 * Builds and runs a help popup with two tabs, each showing one page of rules text in its own
 * scroll view. The tab number is also the page's index in GroupList, and it alone decides which
 * page is visible.
 */
#include "client/ui/pvp/PVPRecordHelpPanel.h"

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Scroll.h"

namespace halvard {

static UiBox helpBox() {
    using namespace hint;
    constexpr uint32_t pvpText = 10000036, rankingText = 10000040, followUpsText = 91520130,
                       rankingRules = 10004615, followUpRules = 91520131;
    // The place becomes the index in GroupList, so it has to follow the order of the texts given
    // to the tabs below.
    const auto page = [](std::string_view name, int place, uint32_t text) {
        return scroll(name, {paragraph("Text", text).left().wraps()}).as("GroupList", place);
    };
    return popup({720, 480},
                 {header(title(pvpText), "CloseButton"), tabs("TabToggle", {rankingText, followUpsText}),
                  stack({page("Ranking", 0, rankingRules), page("FollowUps", 1, followUpRules)}).fill()},
                 "CloseButton2");
}

SCREEN(PVPRecordHelpPanel, "Popup/PVP/PVPRecordHelpPanel")
HINTS(PVPRecordHelpPanel, helpBox())

void PVPRecordHelpPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&PVPRecordHelpPanel::Close>(this));
}

void PVPRecordHelpPanel::LateInit() {
    UIBasePanel::LateInit();
    TabToggle->Init(0, bind<&PVPRecordHelpPanel::OnEventToggleTab>(this));
    // Shows the first page directly, whether or not the tab bar reports its starting tab.
    OnEventToggleTab(0);
}

void PVPRecordHelpPanel::OnEventToggleTab(int32_t tab) {
    UILogic::showOnly(GroupList, tab);
    // Each visit to a tab starts at the top of its text.
    GroupList[size_t(tab)]->get<ScrollView>()->resetPosition();
}

}  // namespace halvard
