/*
 * Sends shop purchases and opens bought boxes afterwards. Purchases with and without wallet coins
 * both end in finish, which picks the boxes out of the reply, tells the caller whether there are
 * some, and only then starts using them. The using is a routine that works through the list with
 * one request at a time.
 */
#include "client/ui/shop/ShopBuy.h"

#include <algorithm>

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/shop.h"
#include "client/services/Popups.h"
#include "client/world/hero/UseItemRequests.h"

namespace halvard {
namespace {

constexpr uint32_t cardBoxes[] = {30901, 30902, 30903};  // they open with a presentation, one of each
constexpr uint32_t otherBoxes[] = {30911, 30912, 30913, 30915};

// An item without a table row counts as none of the types.
bool isOneOf(const auto& types, uint32_t itemTid) {
    auto item = LowDataMgr::GetItemInfo(itemTid);
    return item && std::find(std::begin(types), std::end(types), item->ItemType) != std::end(types);
}

Routine useUp(std::vector<uint32_t> items) {
    constexpr int mostErrors = 3;
    constexpr float pause = 2;  // seconds
    int errors = 0;
    for (uint32_t item : items) {
        const bool isCardBox = isOneOf(cardBoxes, item);
        // The count is read again after each use, so a stack of other boxes is used until none is
        // left.
        while (InventoryStore::instance()->GetItemCount(item) > 0) {
            // The presentation of the card box before must be over first.
            if (isCardBox) co_await until([] { return !GlobalGachaEventManager::isCardEventActive(); });
            const Reply<AnyOutcome> reply;
            MClient::UseItem({.ItemId = item, .AutoUse = true}, reply);
            const AnyOutcome used = co_await answerOf(reply);
            co_await seconds(pause);

            const int32_t error = used.errorCode();
            // Errors are counted across items, and a success sets them back to 0. The third in a
            // row ends the whole routine, including the items that have not had their turn.
            errors = used ? 0 : errors + 1;
            if (errors == mostErrors) co_return;
            // An error of -76, for example, goes on to the next item instead of trying this one
            // again, but still counts towards the three.
            const bool isImpossible = error <= -75 && error >= -77;  // there is no room
            if (isImpossible || (used && isCardBox)) break;
        }
    }
}

void finish(const Rec<ResShopBuy>& reply, const UIMgr::ShopBuyCallback& callback) {
    const auto items = reply ? UIMgr::AutoUseItems(*reply) : std::vector<uint32_t>();
    // The caller hears of the purchase before the first box is used. After a failure it gets an
    // empty reply and false.
    callback(reply, !items.empty());
    if (!items.empty()) UIMgr::AutoUseItemUpdate(items);
}

}  // namespace

void UIMgr::ShopBuy(uint32_t Tid, uint64_t Cnt, uint32_t CostTid, ShopBuyCallback CB) {
    const auto done = [CB](const Outcome<ResShopBuy>& bought) { finish(bought.reply, CB); };
    MClient::ShopBuy(Tid, Cnt, CostTid, UILogic::replyTo(done, UILogic::Wait::Unchecked));
}

void UIMgr::CoinShopBuy(uint32_t Tid, uint64_t Cnt, uint32_t CostTid, ShopBuyCallback CB,
                        const std::string& wallet_signpass) {
    ShowShopModePanel(true, true);
    auto done = [CB](const Outcome<ResShopBuy>& bought) {
        // Taken down on failure too, and before the callback shows anything.
        ShowShopModePanel(false);
        finish(bought.reply, CB);
    };
    MClient::ShopBuy(Tid, Cnt, CostTid, done, wallet_signpass);
}

void UIMgr::CoinRewardRetry(Row<ShopLowData::ShopInfoInfo> SelectTable, int64_t purchase_coin_gsn,
                            Action<Rec<ResCoinRewardReTry>> CB) {
    const std::string product = GetLocale(SelectTable->ProductIconName);
    ShowShopModePanel(true, true, GetLocale(10004449, product));
    MClient::CoinRewardRetry(purchase_coin_gsn, [CB](const Outcome<ResCoinRewardReTry>& retried) {
        if (!MClient::isBuyingWithCoins()) ShowShopModePanel(false);  // else it covers that purchase
        CB(retried.reply);
    });
}

// It ends with NetData: the next character may have such boxes too.
void UIMgr::AutoUseItemUpdate(std::vector<uint32_t> UseItemList) {
    NetData::instance()->start(useUp(std::move(UseItemList)));
}

std::vector<uint32_t> UIMgr::AutoUseItems(const ResShopBuy& reply) {
    std::vector<uint32_t> items;
    const bool isByMail = !reply.listUnitMailInfo.empty() || !reply.listAccountMailInfo.empty();
    // An empty list makes finish report that nothing is opened, and no routine is started.
    if (isByMail || InGameEditor::instance()->NotGachaMode) return items;
    // Each reward makes its own entry, so a card box that is listed twice is opened twice if the
    // player has two.
    for (const auto& item : reply.RewardItem)
        if (isOneOf(cardBoxes, item->Tid) || isOneOf(otherBoxes, item->Tid)) items.push_back(item->Tid);
    return items;
}

}  // namespace halvard
