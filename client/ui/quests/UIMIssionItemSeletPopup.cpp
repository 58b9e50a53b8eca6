/*
 * Shows the contents of a box as a grid of icons, lets the player mark one and asks the server to
 * use the box with that choice. Opened stores the box and CreateItems draws the icons; a click
 * stores the choice and draws them again, so the mark follows SelectItemTid. The click also starts
 * a routine that fades the item's name in and out. Confirming does nothing until a choice is made.
 */
#include "client/ui/quests/UIMIssionItemSeletPopup.h"

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/services/Toasts.h"
#include "client/ui/itemuse/ItemUseCalls.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace halvard {

constexpr uint32_t kChooseOneText = 91245003;

SCREEN(UIMIssionItemSeletPopup, "Popup/Quest/UIMIssionItemSeletPopup")
HINTS(UIMIssionItemSeletPopup,
      popup({680, 440},
            {header(title(kChooseOneText)), scroll("ScrollView", {list<UIItemIcon>("RewardItemList", 6)}),
             stack("ItemNamePanel", {label("ItemNameLabel").font(theme::largeFont).centered()})
                 .height(44)
                 .look(theme::ribbon)
                 .with<TweenAlpha>(),
             answers("CancelButton", "ConfirmButton")}))

void UIMIssionItemSeletPopup::Init() {
    onClick(CancelButton, eUISoundCommon::Close, bind<&UIMIssionItemSeletPopup::Close>(this));
    onClick(ConfirmButton, eUISoundCommon::Confirm,
            bind<&UIMIssionItemSeletPopup::OnEventConfirmButton>(this));
    ItemNamePanel->object()->setActive(false);
}

void UIMIssionItemSeletPopup::Opened(const Arguments& asked) {
    if (asked.box == 0) return Close();
    // Opening the same box again keeps the earlier choice; another box clears it, so that an item
    // of the old box can't be sent with the new one.
    if (std::exchange(ItemTid, asked.box) != asked.box) SelectItemTid = SelectProductTid = 0;
    CreateItems();
}

void UIMIssionItemSeletPopup::CreateItems() {
    const auto box = LowDataMgr::GetItemInfo(ItemTid);
    // An unknown box gives no choices, hence no icons, and the loop below never reads the null
    // box.
    const auto choices = box ? box->CallFunctionID.ids() : std::vector<uint32_t>();
    const auto icons = RewardItemList->Refresh<UIItemIcon>(choices.size());
    for (size_t i = 0; i < icons.size(); ++i) {
        icons[i]->InitItemType(box->ItemType, choices[i], 0, 0);
        // The test for 0 keeps icons without an item from being marked while nothing is chosen.
        icons[i]->SetSelectSprite(SelectItemTid && icons[i]->ItemTid == SelectItemTid);
        onClick(icons[i]->object(), bind<&UIMIssionItemSeletPopup::OnEventClickItem>(this));
    }
}

void UIMIssionItemSeletPopup::OnEventClickItem(const Ref<SceneObject>& object) {
    SoundMgr::PlayUISound(eUISoundCommon::Tab);
    const auto icon = object->get<UIItemIcon>();
    if (icon->ItemTid == 0) return;
    SelectItemTid = icon->ItemTid;
    // Both ids are kept: ItemTid marks the icon, while the server is sent SetupTid.
    SelectProductTid = icon->SetupTid;
    ItemNameLabel->setText(icon->GetItemName());
    // A quick second click would otherwise leave the first routine running, and it would hide the
    // panel in the middle of the new name's display.
    stop(nameShows_);
    nameShows_ = start(ShowItemNamePanel());
    CreateItems();
}

void UIMIssionItemSeletPopup::FadeName(float from, float to) {
    ItemNamePanel->from = from;
    ItemNamePanel->to = to;
    ItemNamePanel->rewind();
    ItemNamePanel->play();
}

Routine UIMIssionItemSeletPopup::ShowItemNamePanel() {
    ItemNamePanel->object()->setActive(true);
    FadeName(0, 1);
    // The name fades out two seconds after it began to fade in, and the panel is switched off a
    // second later.
    co_await seconds(2);
    FadeName(1, 0);
    co_await seconds(1);
    ItemNamePanel->object()->setActive(false);
}

void UIMIssionItemSeletPopup::OnEventConfirmButton() {
    constexpr uint32_t receivedText = 10004099;
    if (SelectItemTid == 0) return;
    UILogic::ServerUseItem({.ItemId = ItemTid, .SelectValue_1 = SelectProductTid},
                           bind(this, [this](bool success) {
                               if (success) {
                                   tellPlayer(receivedText);
                                   fire(InventoryUpdateEvent);
                               }
                               // The popup closes on failure too; only the message and the
                               // inventory event depend on success.
                               Close();
                           }));
}

}  // namespace halvard
