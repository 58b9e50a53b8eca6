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
    constexpr size_t rowsMade = 7;
    onClick(CloseBtn, eUISoundCommon::Close, bind<&UISeasonBox::Hide>(this));
    onClick(AccepetBtn, eUISoundCommon::Confirm, bind<&UISeasonBox::TakeAll>(this));
    slots_ = UIPaging::CreatePaging(scrollPanel, Grid, "UIItemIcon",
                                    {.CreateObjCnt = rowsMade * kColumns, .CallBackCnt = kColumns},
                                    bind<&UISeasonBox::ShowSlot>(this));
}

void UISeasonBox::LateInit() {
    constexpr uint32_t titleText = 10023001;
    UIBasePanel::LateInit();
    popupTitleText->setText(
        GetLocale(titleText, EventStore::instance()->list_season_carryover_item.size(), kSlots));
    slots_->ResizeMaxCnt(kSlots);
}

void UISeasonBox::ShowSlot(size_t place, const Ref<SceneObject>& icon) {
    const auto& stacks = EventStore::instance()->list_season_carryover_item;
    if (place < stacks.size())
        icon->get<UIItemIcon>()->Init(stacks[place]->item_id, uint64_t(stacks[place]->item_cnt));
    else
        icon->get<UIItemIcon>()->ClearData();
}

void UISeasonBox::TakeAll() {
    const auto taken = [](const Rec<ResRecvSeasonCarryOverItem>& reply) {
        constexpr uint32_t byMail = 10005541;
        if (!reply->mail_info_array.empty()) tellPlayer(byMail);
        const auto box = findOne<UISeasonBox>();
        if (!box) return;
        EventStore::instance()->list_season_carryover_item.empty() ? box->Close() : box->Hide();
    };
    MClient::ReqSeasonCarryOverItem(UILogic::replyTo(taken, UILogic::Wait::Unchecked));
}

}  // namespace halvard
