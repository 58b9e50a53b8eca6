/*
 * Shows the leftover items of a season in a grid of fixed size and claims them with one request.
 * LateInit draws from the list in EventStore; TakeAll sends the request, and its reply closes or
 * hides the box, depending on whether that list is empty by then.
 */
#include "client/ui/events/UISeasonBox.h"

#include "client/data/Locale.h"
#include "client/game/requests/EventRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/store/EventStore.h"
#include "client/net/protocol/events.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t aboutBox = 10023002, takeAllText = 10000116;
constexpr size_t kSlots = 200, kColumns = 8;

SCREEN(UISeasonBox, "Popup/SeasonBox/SeasonBoxItemPopup")
HINTS(UISeasonBox,
      popup({840, 600},
            {header(title("popupTitleText"), "CloseBtn"), paging<UIItemIcon>("scrollPanel", "Grid", kColumns),
             note("tipText", aboutBox).centered(), footer({mainButton("AccepetBtn", takeAllText)})}))

void UISeasonBox::Init() {
    onClick(CloseBtn, eUISoundCommon::Close, bind<&UISeasonBox::Hide>(this));
    onClick(AccepetBtn, eUISoundCommon::Confirm, bind<&UISeasonBox::TakeAll>(this));
    slots_ = UIPaging::Create<UIItemIcon>(scrollPanel, Grid);
}

void UISeasonBox::LateInit() {
    constexpr uint32_t titleText = 10023001;
    UIBasePanel::LateInit();
    // A copy, because the resize below pads it with empty stacks, while TakeAll tests the stored
    // list for being empty.
    auto stacks = EventStore::instance()->list_season_carryover_item;
    // Counts before the padding: 12 stacks give 12 and 200, not 200 twice.
    popupTitleText->setText(GetLocale(titleText, stacks.size(), kSlots));
    stacks.resize(kSlots);
    slots_->ShowFromStart(stacks, [](UIItemIcon& icon, const auto& stack) {
        stack ? icon.Init(stack->item_id, uint64_t(stack->item_cnt)) : icon.ClearData();
    });
}

void UISeasonBox::TakeAll() {
    const auto taken = [](const Rec<ResRecvSeasonCarryOverItem>& reply) {
        constexpr uint32_t byMail = 10005541;
        if (!reply->mail_info_array.empty()) tellPlayer(byMail);
        // Looked up anew and not captured, since the box may be gone when the reply comes; the
        // mail notice appears either way.
        const auto box = findOne<UISeasonBox>();
        if (!box) return;
        EventStore::instance()->list_season_carryover_item.empty() ? box->Close() : box->Hide();
    };
    MClient::ReqSeasonCarryOverItem(UILogic::replyTo(taken, UILogic::Wait::Unchecked));
}

}  // namespace halvard
