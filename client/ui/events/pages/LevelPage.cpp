/*
 * Lists an event's quests as steps with rewards, next to a product that goes with the event.
 * UpdateInfo looks for quest records to decide whether the event is open, and shows either the
 * button that takes all rewards or the one that opens the event for a price. OpenEvent compares
 * the price with the inventory before it asks the server, and redraws when that succeeds. Claim is
 * the request that the base page makes for a step.
 */
#include "client/ui/events/pages/LevelPage.h"

#include <algorithm>

#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/requests/QuestRequests.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/Toasts.h"
#include "client/ui/shop/UIShopDetailInfoPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

constexpr uint32_t openText = 91480013;

static UiBox levelPage() {
    using namespace hint;
    const UiBox product = row({picture("ItemSprite", 56).mayBeEmpty(), label("NameLabel"),
                               iconButton("Button_Info", theme::help)})
                              .pad(10, 6)
                              .look(theme::raised);
    const UiBox opening = row("Button_Open", {caption(openText).right(), part("OpenPrice").width(100)})
                              .gap(8)
                              .pad(10, 4)
                              .size(240, theme::buttonSize.y)
                              .look(theme::mainFace)
                              .touchable();
    return eventPage(aboutEvent({product, shopButton()}), stepList().holding({opening.at(Pivot::Bottom)}));
}

SCREEN(EventPopupObject4, "Popup/Event/EventPopupObject4")
HINTS(EventPopupObject4, levelPage())

void EventPopupObject4::onWake() {
    EventStepPage::onWake();
    OpenPrice->CurrentPivotType = UIMoneyIcon::PivotType::Left;
    onClick(Button_Open, eUISoundCommon::Confirm, bind<&EventPopupObject4::OpenEvent>(this));
    onClick(Button_Info, eUISoundCommon::Confirm, bind(this, [this] {
                // The product is looked up at the tap, and without a row no panel opens.
                if (const auto product = LowDataMgr::GetShopInfoInfo(_EventInfo->EventOpenProduct))
                    UIMgr::Open<UIShopDetailInfoPanel>({product});
            }));
}

// It is open as soon as the character has one of its quests.
static bool isOpened(const std::vector<uint32_t>& quests) {
    // One record is enough. An id without a quest row counts as no record, and an empty list means
    // the event is not open.
    return std::ranges::any_of(quests, [](uint32_t tid) {
        const auto quest = LowDataMgr::GetQuestInfo(tid);
        return quest && eventQuestRecord(*quest);
    });
}

void EventPopupObject4::UpdateInfo() {
    ShowSteps(eventSteps(*_EventInfo));
    const bool isOpen = isOpened(_EventInfo->EventQuest.ids());
    // The two buttons are for opposite states and both sit at the foot of the list, so they are
    // switched from the same flag.
    AllGetButton->setActive(isOpen);
    Button_Open->setActive(!isOpen);
    OpenPrice->SetPrice(_EventInfo->EventOpenItem, _EventInfo->EventOpenItemValue);
    ShowProduct();
}

void EventPopupObject4::ShowProduct() {
    const auto product = LowDataMgr::GetShopInfoInfo(_EventInfo->EventOpenProduct);
    // Without a product the info button goes, and the name and picture are emptied so that nothing
    // of an earlier one stays.
    Button_Info->setActive(bool(product));
    NameLabel->setText(product ? GetLocale(product->ProductIconName) : "");
    showSprite(ItemSprite, product ? product->ProductIcon : "");
}

void EventPopupObject4::Claim(uint32_t step, Action<bool> done) {
    // The step's number is what goes out as the quest to complete.
    MClient::QuestComplete(step, 0, 0, done);
}

void EventPopupObject4::OpenEvent() {
    constexpr uint32_t tooExpensive = 19000142;
    const uint32_t item = _EventInfo->EventOpenItem;
    // An item of 0 means there is nothing to check, and the request goes out at once. Otherwise
    // holding exactly the price is enough: at a price of 100, a player with 99 is refused and one
    // with 100 goes on.
    if (item && InventoryStore::instance()->GetItemCount(item) < _EventInfo->EventOpenItemValue)
        return refuseWith(tooExpensive);
    UIEventHelper::Server_EventOpenLevelReward(_EventInfo->EventGroup, bind(this, [this](bool isOpen) {
                                                   // The redraw reads the quest records again, so it is
                                                   // those, and not this reply, that decide which
                                                   // button shows next.
                                                   if (isOpen) UpdateInfo();
                                               }));
}

}  // namespace halvard
