/*
 * Shows an event as a picture with its date and up to two buttons, one to crafting and one to the
 * shop. The crafting button follows both the event's row and the player's progress, and a tap on
 * it swaps the event pop-up for the crafting panel.
 */
#include "client/ui/events/pages/PicturePage.h"

#include "client/data/tables/EventLowData.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/ui/events/UIEventPopUp.h"
#include "client/ui/making/MakingItemPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t toCrafting = 10000019, toShopText = 91220009;

SCREEN(EventPopupObject1, "Popup/Event/EventPopupObject1")
HINTS(EventPopupObject1,
      column({texture("EventBgTexture").size(880, 440), label("DateLabel").centered().tint(theme::gold),
              row({mainButton("MakeItemButton", toCrafting), mainButton("Button_Shop", toShopText)})
                  .centered()
                  .height(theme::buttonSize.y)})
          .centered(),
      absent({"CautionLabel"}))

void EventPopupObject1::onWake() {
    EventPopupObjectBase::onWake();
    onClick(MakeItemButton, eUISoundCommon::Confirm, bind(this, [this] {
                // MakeButtonOn is more than a switch: its value is handed to the crafting panel as
                // an argument, so changing it in the table also changes what the panel is given.
                UIMgr::Open<MakingItemPanel>({_EventInfo->MakeButtonOn});
                UIPanelCloser::Close<UIEventPopUp>();
            }));
}

void EventPopupObject1::UpdateInfo() {
    // Zero in the row hides the button, and so does crafting that is not open to the player yet.
    MakeItemButton->setActive(_EventInfo->MakeButtonOn != 0 &&
                              UILogic::IsContentsOpenLevel(eContentsType::MakingItem));
}

bool EventPopupObject1::leadsToShop() const {
    return _EventInfo->PaymentButtonOn == 1;
}

}  // namespace halvard
