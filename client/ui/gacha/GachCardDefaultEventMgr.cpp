/*
 * Runs the card screen of a gacha draw, from the laid-out cards to the choice of drawing again.
 * ResetData lays the cards, a touch calls EventStart, and the EventUpdate routine takes up to five
 * drops from GachaStore, plays the deal and then either starts a game or shows the buttons.
 * ReStart repeats the last draw, through a purchase if lastPrice finds one, else by using another
 * box. SetRestartData decides which of these is offered, and brings the button back when using a
 * box fails.
 */
#include "client/ui/gacha/GachCardDefaultEventMgr.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/chat/SystemMessages.h"
#include "client/game/rules/gacha/GachaGames.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/inventory.h"
#include "client/ui/gacha/GachaDeal.h"
#include "client/ui/gacha/GachaEventMgr.h"
#include "client/ui/gacha/GachaPopupBasePanel.h"
#include "client/ui/shop/ShopBuy.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/hero/UseItemRequests.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox dealScreen() {
    using namespace hint;
    constexpr uint32_t touchText = 91350001, againText = 91350012, closeText = 91350003;
    const UiBox again = row("ReStartButton", {caption(againText).width(130), part("Cost").size(130, 32)})
                            .size(320, theme::buttonSize.y)
                            .pad(18, 4)
                            .look(theme::mainFace)
                            .touchable();
    const UiBox hint = heading("TouchLabel", touchText).centered().outlined().size(700, 40);
    return stack(
        {stack("Group", {part("Deal").at(Pivot::Center),
                         stack("TouchPanel", {hint.at(Pivot::Bottom, 70)}).cover().touchable().hidden(),
                         again.at(Pivot::Bottom, 60).moved(-98, 0).hidden(),
                         button("CloseButton", closeText).at(Pivot::Bottom, 60).hidden()})
             .over()
             .hidden(),
         stack("RandomBox_Transition")
             .look(theme::white)
             .cover()
             .with<TweenAlpha>(
                 [](TweenAlpha& fading) { fading.from = 1, fading.to = 0, fading.duration = 0.8f; })
             .hidden()});
}

SCREEN(GachCardDefaultEventMgr, "Gacha/GachCardDefaultEventMgr")
HINTS(GachCardDefaultEventMgr, screen(), dealScreen())

void GachCardDefaultEventMgr::onWake() {
    onClick(TouchPanel, bind<&GachCardDefaultEventMgr::EventStart>(this));
    onClick(ReStartButton, bind<&GachCardDefaultEventMgr::ReStart>(this));
    onClick(CloseButton, &GlobalGachaEventManager::CloseEvent);
}

// Escape stands for a touch or for the close button, whichever is on screen. EventStart hides both
// for the deal, so the key does nothing then, and it is ignored here while a GachaPopupBasePanel
// exists.
void GachCardDefaultEventMgr::onFrame() {
    if (!input().released(Key::Escape) || findOne<GachaPopupBasePanel>()) return;
    if (TouchPanel->activeInHierarchy())
        EventStart();
    else if (CloseButton->activeInHierarchy())
        GlobalGachaEventManager::CloseEvent();
}

// Dealing

void GachCardDefaultEventMgr::ResetData() {
    Group->setActive(true);
    Deal->Lay(GachaStore::instance()->GetGachaDefaultInfos.size());
    Deal->Enter();
    TouchPanel->setActive(true);
}

void GachCardDefaultEventMgr::EventStart() {
    // Takes away all three controls, so that they can't start the deal twice or leave it midway.
    for (const auto& part : {TouchPanel, ReStartButton, CloseButton}) part->setActive(false);
    Group->setActive(true);
    // A deal may still be in its last wait when the next one starts. Stopping it keeps its
    // EndOfCards from running into the new deal.
    stop(deal_);
    deal_ = start(EventUpdate());
}

Routine GachCardDefaultEventMgr::EventUpdate() {
    using enum eGachaRewardType;
    constexpr size_t cards = 5;
    const auto gacha = GachaStore::instance();
    const int64_t type = gacha->GachaJackpotEventType;
    const int64_t before = std::exchange(PrevGachaJackpotEventType, type);
    // PrevGachaJackpotEventType starts at -1, so the first deal changes nothing. Type 2 followed
    // by 2 changes nothing either, while 2 followed by 3 does.
    if (before >= 0 && before != type) GachaEventMgr::ChangeMapAndDragonByEventType();

    const auto jackpot = GlobalGachaEventManager::CurrentGachaJackpotType;
    const auto event = BonusKind::of(jackpot) ? Bonus : HiddenAward::of(jackpot) ? Award : None;
    auto& drops = gacha->GetGachaDefaultInfos;
    // At most five cards a deal: of 12 drops 5 are taken and 7 stay in the store, of 3 all 3 are
    // taken. The prizes are built first, since the erase destroys the drops they come from.
    const auto last = drops.begin() + ptrdiff_t(std::min(cards, drops.size()));
    const auto prizes = prizesOf({drops.begin(), last});
    drops.erase(drops.begin(), last);

    co_await Deal->Play(prizes, event, true);
    if (event != None) {
        GlobalGachaEventManager::StartGame();
        co_return;
    }
    TellOfCards();
    ShowButtons();
    constexpr float readingTime = 2;  // before another box opens by itself
    co_await seconds(readingTime);
    GlobalGachaEventManager::EndOfCards();
}

void GachCardDefaultEventMgr::ShowButtons() {
    SetRestartData();
    CloseButton->setActive(true);
}

// Prizes that go to the gacha storage were told with the reply.
void GachCardDefaultEventMgr::TellOfCards() const {
    constexpr uint32_t polymorph = 10000025, puppet = 10000032;
    if (ShopStore::instance()->LastBuyShopTid != 0) return;
    for (const auto& card : Deal->CardPanels) {
        const GachaPrize& prize = card->Prize;
        const bool isPet = prize.kind == GachaPrize::Pet;
        if (!card->object()->activeSelf() || (!isPet && prize.kind != GachaPrize::Polymorph)) continue;
        UILogic::ShowSystemGradeMessage(int32_t(prize.grade), prize.name,
                                        GetLocale(isPet ? puppet : polymorph));
    }
}

// Drawing again: the same product of the shop, or another box of the same kind

static Row<ShopLowData::ShopCostInfo> lastPrice() {
    const auto shop = ShopStore::instance();
    // Null means that the last draw was not a shop purchase, or that its cost entry isn't found.
    return shop->LastBuyShopTid ? LowDataMgr::GetShopCostInfo(shop->LastBuyShopCostTid) : nullptr;
}

static uint64_t costOfAnother(const ShopLowData::ShopCostInfo& price) {
    const double letOff = price.ShopCostDiscount == 1 ? shopDiscount() : 0;
    // The small addend guards the cut to a whole number: with a discount of 0.9, a price of 100
    // comes out as 9.999999999999998 and would be cut to 9 instead of 10.
    return uint64_t((1 - letOff) * double(price.BuyCostItemCount) + 1e-6);
}

void GachCardDefaultEventMgr::SetRestartData() {
    const auto price = lastPrice();
    const uint32_t box = GlobalGachaEventManager::LastUseItemTid;
    // Forgets a product without a price, so that the screen turns to the box and TellOfCards
    // doesn't take the next draw for a purchase.
    if (!price) ShopStore::instance()->LastBuyShopTid = 0;
    ReStartButton->setActive(price || GlobalGachaEventManager::RestartItem());
    // The close button makes room at x 168 when drawing again is offered, and goes back to the
    // middle when not.
    const float besideIt = ReStartButton->activeSelf() ? 168 : 0;
    CloseButton->setLocalPosition({besideIt, CloseButton->localPosition().y, 0});
    if (price)
        Cost->SetPrice(price->BuyCostItem, costOfAnother(*price));
    else if (ReStartButton->activeSelf())
        Cost->SetPrice(box, InventoryStore::instance()->GetItemCount(box));
}

void GachCardDefaultEventMgr::ReStart() {
    constexpr double pause = 0.5;
    // Presses within half a second of an accepted one are dropped: after one at 10.0, the next
    // counts from 10.5.
    if (Time::now() < RestartSendDelay) return;
    RestartSendDelay = Time::now() + pause;
    if (lastPrice()) return AskToBuy();
    // Hidden while the request is under way, so that it can't be sent twice. A failed use brings
    // it back through SetRestartData.
    ReStartButton->setActive(false);
    const Action<bool> used = bind(this, [this](bool isUsed) {
        if (!isUsed) SetRestartData();
    });
    if (!MClient::UseItem({.ItemId = GlobalGachaEventManager::LastUseItemTid},
                          UILogic::replyTo(used, UILogic::Wait::Unchecked)))
        SetRestartData();
}

void GachCardDefaultEventMgr::AskToBuy() {
    constexpr uint32_t tooPoor = 19000608, question = 19000642;
    const auto price = lastPrice();
    // price is not null here, because ReStart comes this way only after lastPrice has found one.
    const uint64_t needed = costOfAnother(*price);
    const uint64_t held = InventoryStore::instance()->GetItemCount(price->BuyCostItem);
    const auto panel = GlobalGachaEventManager::OpenPopup("GachaPopupBasePanel");
    if (!panel) return;
    const auto popup = panel->get<GachaPopupBasePanel>();
    if (held < needed) {
        const auto toShop = [] {
            GlobalGachaEventManager::CloseEvent();
            UIShopPanel::OnCashTabShotCut();
        };
        popup->Init(GetLocale(tooPoor), toShop, &GlobalGachaEventManager::CloseEvent, true);
    } else {
        popup->Init(
            GetLocale(question), bind<&GachCardDefaultEventMgr::Buy>(this), [] {}, false);
    }
    popup->SetMoney(price->BuyCostItem, needed, held);
}

void GachCardDefaultEventMgr::Buy() {
    // A second confirmation stops here, since the first has hidden the button.
    if (!ReStartButton->activeSelf()) return;
    ReStartButton->setActive(false);
    const auto shop = ShopStore::instance();
    // The product is looked up now and kept for the reply, by when LastBuyShopTid may have
    // changed.
    const auto product = LowDataMgr::GetShopInfoInfo(shop->LastBuyShopTid);
    UIMgr::ShopBuy(shop->LastBuyShopTid, 1, shop->LastBuyShopCostTid,
                   bind(this, [this, product](const Rec<ResShopBuy>& reply, bool isOpened) {
                       if (!reply) return GlobalGachaEventManager::CloseEvent();
                       UILogic::showPurchase(product, 1, reply, isOpened);
                       if (!isOpened) SetRestartData();  // else the next draw comes by itself
                   }));
}

}  // namespace halvard
