#include "client/ui/start/UILoginLocalPanel.h"

#include "client/app/Auth.h"
#include "client/app/settings/InGameEditor.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RegionListLowData.h"
#include "client/net/NetData.h"
#include "client/ui/frame/Buttons.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/logic/UILogic.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/ui/widgets/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UILoginLocalPanel, "LoginLocalPanel")
HINTS(UILoginLocalPanel, screen(), rows<UILoginLocalItem>("regionList"))
COMPONENT(UILoginLocalItem)
HINTS(UILoginLocalItem, in("recommandObject", {"recommandLabel"}), in("newTextObject", {"newTextLabel"}),
      in("lastConnetObject", {"lastConnetLabel"}), in("selectBtn", {"selectBtnLabel"}))

void UILoginLocalItem::onWake() {
    recommandLabel->setText(LowDataMgr::GetLocale(10000006));
    newTextLabel->setText(LowDataMgr::GetLocale(10000007));
    lastConnetLabel->setText(LowDataMgr::GetLocale(10000482));
    selectBtnLabel->setText(LowDataMgr::GetLocale(10000171));
    onClick(selectBtn, eUISoundCommon::Confirm, bind<&UILoginLocalItem::Select>(this));
}

void UILoginLocalItem::Init(Row<RegionListLowData::RegionListInfo> region) {
    data = region;
    regionNameLabel->setText(LowDataMgr::GetLocale(region->RegionName));
    charIconObject->setActive(false);
    charaterCntLabel->object()->setActive(false);
    lastConnetObject->setActive(region->TID == UILogic::GetLastRegionType());
    recommandObject->setActive(region->TID == 1);
}

void UILoginLocalItem::Select() {
    const bool isChanged = NetData::instance()->curRegionType != data->TID;
    UIPanelCloser::Close<UILoginLocalPanel>();
    if (!isChanged) return;
    Auth::instance().SetRegion(data);
    UIPanelCloser::Close<UILoginPanel>();
    UIMgr::Open<UIAccountLoginPanel>();
}

void UILoginLocalPanel::Init() {
    popUpTitleLabel->setText(LowDataMgr::GetLocale(10000788));
    std::vector<Row<RegionListLowData::RegionListInfo>> regions;
    for (auto region : LowDataMgr::GetRegionListInfos())
        if (InGameEditor::instance()->TestMode || region->TID != Auth::TestServerRegionType)
            regions.push_back(region);
    auto items = regionList->Refresh<UILoginLocalItem>(regions.size());
    for (size_t i = 0; i < items.size(); ++i) items[i]->Init(regions[i]);
    onClick(closeBtn, bind<&UILoginLocalPanel::Close>(this));
}

void UILoginLocalPanel::LateInit() {
    UIBasePanel::LateInit();
    const bool canClose = at(parameters, 0).get(false);
    closeBtn->setActive(canClose);
    IsMutePrev = !canClose;
}

}  // namespace halvard
