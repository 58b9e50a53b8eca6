/*
 * Lists the regions and switches the client to the one that is chosen. Init filters the region
 * table and hands each remaining row to an item, which fills its labels and keeps the region for
 * its button. Choosing another region closes both this list and the login screen, sets the region
 * and opens the account login. Choosing the current one just closes the list.
 */
#include "client/ui/start/UILoginLocalPanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RegionListLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/store/NetData.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

// Builds the small coloured plates of a row, so they share size and font and differ only in names
// and tint.
static UiBox regionTag(std::string_view name, std::string_view text, Color color) {
    using namespace hint;
    return stack(name, {label(text).font(theme::smallFont).centered()})
        .size(130, 30)
        .look(theme::whitePlate)
        .tint(color);
}

// Ribbon and title start at this same height, which puts one on the other; the list begins 84
// lower, at 308.
static constexpr float belowGameTitle = 224;

SCREEN(UILoginLocalPanel, "LoginLocalPanel")
HINTS(UILoginLocalPanel,
      stack({blank().look(theme::ribbon).size(900, 72).at(Pivot::Top, belowGameTitle),
             title("popUpTitleLabel").height(72).at(Pivot::Top, belowGameTitle),
             anchored("Anchor_TR", Pivot::TopRight, {closeButton("closeBtn")}).pad(theme::margin),
             scroll("View", {list<UILoginLocalItem>("regionList", 1, Pivot::Top)})
                 .size(760, 412)  // five rows, and the edge of a sixth
                 .at(Pivot::Top, belowGameTitle + 84)}))
COMPONENT(UILoginLocalItem)
HINTS(UILoginLocalItem, row({label("regionNameLabel").font(26), icon("charIconObject", theme::whiteDisc, 24),
                             note("charaterCntLabel").width(30),
                             stack({regionTag("recommandObject", "recommandLabel", rgb(150, 108, 40)),
                                    regionTag("newTextObject", "newTextLabel", rgb(50, 116, 76)).hidden()}),
                             regionTag("lastConnetObject", "lastConnetLabel", rgb(64, 76, 108)),
                             mainButton("selectBtn", byCode("selectBtnLabel")).size(150, 48)})
                            .height(72)
                            .pad(theme::margin, 0)
                            .look(theme::window))

void UILoginLocalItem::onWake() {
    // These texts are the same for every region, so they are set once here, while Init sets what
    // depends on the region.
    recommandLabel->setText(GetLocale(10000006));
    newTextLabel->setText(GetLocale(10000007));
    lastConnetLabel->setText(GetLocale(10000482));
    selectBtnLabel->setText(GetLocale(10000171));
    onClick(selectBtn, eUISoundCommon::Confirm, bind<&UILoginLocalItem::Select>(this));
}

// Called by the list for each region. Both marks are set to on or off rather than only switched
// on, so a row that is filled again keeps nothing from its former region.
void UILoginLocalItem::Init(Row<RegionListLowData::RegionListInfo> region) {
    data = region;
    regionNameLabel->setText(GetLocale(region->RegionName));
    charIconObject->setActive(false);
    charaterCntLabel->object()->setActive(false);
    lastConnetObject->setActive(region->TID == UILogic::GetLastRegionType());
    recommandObject->setActive(region->TID == 1);
}

void UILoginLocalItem::Select() {
    const bool isChanged = NetData::instance()->curRegionType != data->TID;
    UIPanelCloser::Close<UILoginLocalPanel>();
    if (!isChanged) return;
    // The region is set before the account login opens, so that screen already starts with the new
    // one.
    Auth::instance().SetRegion(data);
    UIPanelCloser::Close<UILoginPanel>();
    UIMgr::Open<UIAccountLoginPanel>();
}

void UILoginLocalPanel::Init() {
    popUpTitleLabel->setText(GetLocale(10000788));
    std::vector<Row<RegionListLowData::RegionListInfo>> regions;
    // The test server's region is listed only in test mode; the others are listed in table order.
    for (auto region : LowDataMgr::GetRegionListInfos())
        if (InGameEditor::instance()->TestMode || region->TID != Auth::TestServerRegionType)
            regions.push_back(region);
    regionList->Show(regions, &UILoginLocalItem::Init);
    constexpr size_t inView = 5;
    const auto view = regionList->object()->inParents<ScrollView>();
    // Scrolling is on only when the list is longer than the view: five regions leave it off, six
    // turn it on.
    view->setEnabled(regions.size() > inView);
    view->object()->get<TouchArea>()->setEnabled(view->enabled());  // what lies behind takes touches, too
    onClick(closeBtn, bind<&UILoginLocalPanel::Close>(this));
}

void UILoginLocalPanel::Opened(const Arguments& asked) {
    // When closing isn't allowed, the button is hidden and going back is muted too; otherwise the
    // back action would get around the forced choice.
    closeBtn->setActive(asked.canClose);
    IsMutePrev = !asked.canClose;
}

}  // namespace halvard
