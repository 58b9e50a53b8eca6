/*
 * Shows one offer of the guild storage with its price and lets the player buy it, or the guild
 * master withdraw it. Opened copies the offer's number and price into the panel, and the buttons
 * work from these copies. Both server calls end in Finish, which closes the panel, after a refusal
 * possibly only once the list of offers has been fetched again.
 */
#include "client/ui/guild/storage/UIGuildStorageBuyPanel.h"

#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox purchaseBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91400218, priceText = 91400212, buyText = 91400219,
                       withdrawText = 91400220;
    return popup(
        680, {header(title(titleText)),
              row({part("ItemIcon"), column({label("ItemNameLabel").lines(2),
                                             row({caption(priceText).tint(theme::dim), part("PriceIcon")})})
                                         .centered()})
                  .gap(theme::wideGap),
              footer({button("CancelButton", texts::cancel), dangerButton("CancelSellButton", withdrawText),
                      mainButton("BuyButton", buyText)})});
}

SCREEN(UIGuildStorageBuyPanel, "Popup/Guild/UIGuildStorageBuyPanel")
HINTS(UIGuildStorageBuyPanel, purchaseBox())

void UIGuildStorageBuyPanel::Init() {
    IsNotOpenSleepPanel = true;
    closeSound = "UI_CloseBtn";
    onClick(CancelButton, bind<&UIGuildStorageBuyPanel::Close>(this));
    onClick(CancelSellButton, eUISoundCommon::Close,
            bind<&UIGuildStorageBuyPanel::OnEventCancelSellButton>(this));
    // Registered without a sound, because OnEventBuyButton plays it itself once its checks have
    // passed.
    onClick(BuyButton, bind<&UIGuildStorageBuyPanel::OnEventBuyButton>(this));
}

void UIGuildStorageBuyPanel::Opened(const Arguments& asked) {
    ItemIcon->Init(asked.good);
    Gsn = asked.offer;
    price_ = asked.price;
    // The name comes from the icon, so the icon has to be initialised first.
    ItemNameLabel->setText(ItemIcon->GetItemName());
    PriceIcon->SetPrice(price_.item, price_.count);
    // Members of any other rank do not see the withdraw button.
    CancelSellButton->setActive(UIGuildHelper::GetGuildMyPosition() == eGuildPosition::Master);
}

void UIGuildStorageBuyPanel::OnEventBuyButton() {
    // An offer number of 0 or a price of 0 means there is nothing to buy, and the tap is ignored
    // without a message. A price the player cannot pay does get one.
    if (Gsn == 0 || price_.count == 0) return;
    if (!price_.isHeld()) return tellPlayer(texts::tooExpensive);
    SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    UILogic::ServerGuildStorageItemBuy(Gsn, bind<&UIGuildStorageBuyPanel::Finish>(this));
}

void UIGuildStorageBuyPanel::OnEventCancelSellButton() {
    UILogic::ServerGuildStorageItemSellCancel(Gsn, bind<&UIGuildStorageBuyPanel::Finish>(this));
}

// After a refusal the offer is probably gone.
void UIGuildStorageBuyPanel::Finish(bool isDone) {
    constexpr auto coolTime = ECooltimeDefine::eCTD_GuildStorageGetSellListCoollTimeSeconds;
    const Action<> close = bind<&UIGuildStorageBuyPanel::Close>(this);
    // A success closes at once, and so does a refusal while the list is still in its cool time.
    // Otherwise the panel hands its closing to the fetch as the callback.
    if (isDone || UIGuildHelper::IsCoolTime(coolTime)) return close();
    UIGuildHelper::ServerGuildStorageGetSellList(close);
}

}  // namespace halvard
