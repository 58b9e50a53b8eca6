/*
 * Holds what event pages have in common: shared layout pieces, the choice of page by event type,
 * and the base class that fills in picture and texts. Init stores the event, sets the common parts
 * and then calls the hooks of the derived page, first Begin and then UpdateInfo. The shop button
 * is optional, and a press on it replaces the event popup with the shop.
 */
#include "client/ui/events/pages/EventPopupObjectBase.h"

#include "client/data/tables/EventLowData.h"
#include "client/game/rules/events/EventSteps.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/net/protocol/items.h"
#include "client/ui/events/UIEventPopUp.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/content/Texture.h"
#include "engine/text/LowerCase.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

Ref<Texture> eventPicture(std::string_view name) {
    // Table entries can say in several ways that there is no picture. "None" and "NONE" count as
    // well, since case is ignored.
    const bool isNone = name.empty() || name == "0" || lowerCase(name) == "none";
    return isNone ? nullptr : UIMgr::LoadUITexture(name);
}

std::vector<UIItemIcon::Data> eventRewardIcons(const EventLowData::EventInfo& event) {
    std::vector<UIItemIcon::Data> icons;
    // A single item shows no number; two or more do.
    for (const auto& [item, count] : UIEventHelper::GetEventRewardTids(event))
        icons.push_back({.Tid = item,
                         .Count = count,
                         .Tabletype = uint8_t(eItemType::eItemType_Item),
                         .IsShowCount = count > 1});
    return icons;
}

// The space pushes whatever is in more to the bottom of the column, below the texts.
UiBox aboutEvent(const UiBoxes& more) {
    using namespace hint;
    return column({texture("EventBgTexture").size(440, 220), label("DateLabel").centered().tint(theme::gold),
                   paragraph("CautionLabel").lines(3).font(theme::usualFont), space(), column(more)})
        .width(440);
}

UiBox shopButton() {
    constexpr uint32_t toShop = 91220009;
    return hint::row({hint::mainButton("Button_Shop", toShop)}).centered();
}

UiBox eventPage(const UiBox& about, const UiBox& steps) {
    return hint::row({about, steps}).gap(theme::wideGap).size(912, 526);
}

// The result must match the name under which a page is registered, as with EventPopupObject3. Both
// quest types share one page, as do both payment types. The caller has to handle the empty name.
std::string_view eventPageOf(CustomEventMgr::eEventType type) {
    using enum CustomEventMgr::eEventType;
    switch (type) {
        case Picture:
            return "EventPopupObject1";
        case FirstPayment:
            return "EventPopupObject2";
        case ComebackQuests:
        case Quests:
            return "EventPopupObject3";
        case Levels:
            return "EventPopupObject4";
        case Payments:
        case StorePayments:
            return "EventPopupObject5";
        case StoreReview:
            return "EventPopupObject6";
        default:
            return {};
    }
}

void EventPopupObjectBase::onWake() {
    // Some pages leave the button out of their layout, so there may be nothing to wire.
    if (!Button_Shop) return;
    onClick(Button_Shop, eUISoundCommon::Confirm, [] {
        UIMgr::Open<UIShopPanel>(PrevReturnType::None);
        UIPanelCloser::Close<UIEventPopUp>();
    });
}

void EventPopupObjectBase::Init(CustomEventMgr::EventRow event) {
    // Comes first because the hooks below read _EventInfo.
    _EventInfo = event;
    EventBgTexture->texture = eventPicture(event->EventImg);
    DateLabel->setText(UIEventHelper::eventText(event->EventTermLocale));
    if (CautionLabel) CautionLabel->setText(UIEventHelper::eventText(event->EventLimitLocale));
    // Set at every Init, as the page is used again for other events. Both the page and the opening
    // state of the shop must allow it.
    if (Button_Shop)
        Button_Shop->setActive(leadsToShop() &&
                               UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop));
    // Begin must precede UpdateInfo: a page may build there what UpdateInfo reads, as
    // EventPopupObject3 does with its list.
    Begin();
    UpdateInfo();
}

}  // namespace halvard
