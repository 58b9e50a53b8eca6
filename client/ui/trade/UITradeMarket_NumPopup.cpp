/*
 * Shows the number of an offer in a small window near the button that was tapped. Opened() moves
 * the window there but keeps it inside the view; the background and the close button both close
 * it.
 */
#include "client/ui/trade/UITradeMarket_NumPopup.h"

#include <algorithm>

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/BoxLayout.h"
#include "engine/ui/Label.h"

namespace halvard {

// Used for the layout and for the limits in Opened(), so the two cannot drift apart.
static constexpr Vec2 kNumberSize{320, 104};

static UiBox offerNumberBox() {
    using namespace hint;
    constexpr uint32_t numberText = 10005043;
    return column("Window",
                  {row({caption(numberText).tint(theme::gold), closeButton("CloseButton").size(36)}),
                   label("NumLabel").centered()})
        .size(kNumberSize.x, kNumberSize.y)
        .pad(14, 10)
        .look(theme::window)
        .touchable()
        .at(Pivot::Center);
}

SCREEN(UITradeMarket_NumPopup, "Popup/TradeMarket/UITradeMarket_NumPopup")
HINTS(UITradeMarket_NumPopup, stack("Background").cover().touchable(), offerNumberBox())

void UITradeMarket_NumPopup::Init() {
    for (const auto& area : {Background, CloseButton})
        onClick(area, eUISoundCommon::Close, bind<&UITradeMarket_NumPopup::Close>(this));
}

void UITradeMarket_NumPopup::Opened(const Arguments& asked) {
    NumLabel->setText(std::to_string(asked.MarketGsn));
    const Vec3 place = UIMgr::RootOf(UIType)->pointToLocal(asked.place);
    // How far the centre may lie from the middle. In a view of 1280 by 720 this is 480 by 308, so
    // a button at x 600 puts the window at 480, with its edge at 640. The view must not be smaller
    // than the window, as std::clamp needs ordered limits.
    const Vec2 room = (narrowestView - kNumberSize) / 2.f;
    Window->setLocalPosition({std::clamp(place.x, -room.x, room.x), std::clamp(place.y, -room.y, room.y), 0});
}

}  // namespace halvard
