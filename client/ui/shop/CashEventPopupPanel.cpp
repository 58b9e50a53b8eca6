/*
 * Shows a queue of banners in one popup, one at a time. Opened takes over the list, and both close
 * buttons lead to ShowNext, which closes the panel only when nothing is left in the queue. The
 * today button passes its choice for the current banner to EventBanners at each tap, not on
 * closing.
 */
#include "client/ui/shop/CashEventPopupPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/content/Texture.h"
#include "engine/ui/Label.h"
#include "engine/ui/SecondTap.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(CashEventPopupPanel, "Popup/Shop/CashEventPopupPanel")
HINTS(CashEventPopupPanel, popup(900, {texture("EventTexture").size(852, 426),
                                       label("EventTimeLabel").centered().tint(theme::gold),
                                       row({checkBox("TodayButton", 91340009, "CheckMark").width(360),
                                            space(), mainButton("CloseButton2", texts::confirm)}),
                                       closeButton("CloseButton").at(Pivot::TopRight, 30)}))

void CashEventPopupPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, bind<&CashEventPopupPanel::ShowNext>(this));
    onClick(TodayButton, bind<&CashEventPopupPanel::OnClickTodayButton>(this));
}

void CashEventPopupPanel::Opened(const Arguments& asked) {
    popupList = asked.banners;
    ShowNext();
}

// With three banners, Opened shows the first, two taps on a close button bring the others, and the
// third tap closes.
void CashEventPopupPanel::ShowNext() {
    dropSecondTap();  // the next offer lies where this one did
    if (popupList.empty()) return Close();
    selectedPopupInfo = popupList.front();
    popupList.erase(popupList.begin());
    // The tick belongs to a single banner, so each one starts without it.
    isTodayShow = true;
    CheckMark->setActive(false);
    EventTexture->texture = UIMgr::LoadUITexture(selectedPopupInfo->EventImg);
    const uint32_t period = selectedPopupInfo->EventTermLocale;
    EventTimeLabel->setText(period ? GetLocale(period) : "");
}

void CashEventPopupPanel::OnClickTodayButton() {
    // There is no banner yet if the panel was first opened with an empty list.
    if (!selectedPopupInfo) return;
    isTodayShow = !isTodayShow;
    CheckMark->setActive(!isTodayShow);
    EventBanners::setShown(selectedPopupInfo->TID, isTodayShow);
}

}  // namespace halvard
