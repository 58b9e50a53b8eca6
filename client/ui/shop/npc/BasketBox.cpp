/*
 * Keeps a basket of products on screen and buys what lies in it. Add, Set, Clear and the remove
 * buttons change the basket and then call Show, which draws lines, weight and prices from it.
 * Buying goes from AskToBuy over the player's consent to BuyItem, which sends one request at a
 * time and waits for its answer. Code that changes the public basket directly has to call Show
 * itself.
 */
#include "client/ui/shop/npc/BasketBox.h"

#include "client/data/tables/ShopLowData.h"
#include "client/game/connection/MClient.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/UIMoneyIcon.h"

namespace halvard {

UiBoxes hint::basketBox(const std::vector<Caption>& additions) {
    constexpr uint32_t buyText = 91345001;
    constexpr int mostCurrencies = 2;
    return {column("Chosen", chosenThings(ProductBasket::kMostLines, additions, 4, 0.69f)).gap(8), space(),
            column(times(mostCurrencies, part("Price_{0}").as("Prices").scaled(0.85f).size(320, 32))).gap(2),
            mainButton("BuyButton", buyText).size(0, theme::iconButtonSize)};
}

COMPONENT(BasketBox)

void BasketBox::Init(const Texts& texts, Action<size_t> add, Action<> ended) {
    texts_ = texts;
    ended_ = std::move(ended);
    Chosen->Init(std::move(add),
                 bind(this,
                      [this](size_t line) {
                          basket.remove(line);
                          Show();
                      }),
                 bind<&BasketBox::Clear>(this));
    onClick(BuyButton, eUISoundCommon::Confirm, bind<&BasketBox::AskToBuy>(this));
}

void BasketBox::Show() {
    Chosen->Show(basket.things(), basket.weight());
    const auto prices = basket.prices();
    auto price = prices.begin();
    // Icons and prices are walked side by side. With one currency and two icons, the first is
    // filled and the second hidden.
    for (const auto& icon : Prices) {
        icon->object()->setActive(price != prices.end());
        if (price == prices.end()) continue;
        const auto [item, amount] = *price++;
        icon->Init(item, shownCount(item, amount), UIMoneyIcon::PivotType::Right,
                   UIMoneyIcon::MoneyMark::Comma, true,
                   shownCount(item, InventoryStore::instance()->GetItemCount(item)));
    }
    // Only dims the button. It can still be tapped, and AskToBuy then says why nothing is bought.
    BuyButton->get<Widget>()->setAlpha(basket.lines().empty() ? 0.45f : 1);
}

void BasketBox::Add(const ShopProduct& product, uint64_t units) {
    if (!product) return refuseWith(texts_.empty);
    ShowAfter(basket.add(product, units));
}

void BasketBox::Set(const ShopProduct& product, uint64_t units) {
    ShowAfter(basket.set(product, units));
}

void BasketBox::ShowAfter(std::optional<BasketRefusal> refusal) {
    // The value of a refusal is itself the id of the text that explains it.
    if (refusal) refuseWith(uint32_t(*refusal));
    Show();
}

void BasketBox::Clear() {
    basket.clear();
    Show();
}

void BasketBox::AskToBuy() {
    if (basket.lines().empty()) return refuseWith(texts_.empty);
    // The basket as a whole is checked once more before the player is asked.
    if (const auto refusal = basket.refusal()) return refuseWith(uint32_t(*refusal));
    UIMgr::ShowTradePopupPanel("", GetLocale(texts_.question), bind(this, [this] { start(BuyItem()); }),
                               [] {});
}

// Line by line, so that what was bought has left the basket when the next one is refused. A line without an
// answer leaves it, too: it may have been bought.
Routine BasketBox::BuyItem() {
    // Starts as succeeded so that the loop is entered for the first line.
    AnyOutcome last{.succeeded = true};
    {
        // The indicator lives as long as this block, so it is gone before the message and before
        // ended_ is called.
        const UIMgr::ShownIndicator indicator;
        while (last.succeeded && !basket.lines().empty()) {
            // A copy of the line, which stays valid when the line is removed below.
            const auto [product, units] = basket.lines().front();
            const Reply<AnyOutcome> reply;
            MClient::ShopBuy(product.info->TID, units, product.price->TID, reply);
            last = co_await answerOf(reply);
            // Of three lines whose second is refused with an error, the first is gone and the
            // other two stay. The loop ends there, the message is left out, and ended_ is still
            // called.
            if (!last.error) basket.remove(0);
            Show();
        }
    }
    if (last.succeeded) tellPlayer(texts_.bought);
    ended_();
}

}  // namespace halvard
