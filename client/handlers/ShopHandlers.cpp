/*
 * Settles purchases, sales and the coin wallet in the stores, then tells the screens. A purchase
 * can touch the shop, the inventory and the mail at once, so its events wait until all three are
 * up to date. Wallet balances arrive as text and pass through readBalance, which keeps the old
 * value if the text is no use. Failed coin rewards are kept in ShopStore until a retry succeeds in
 * removing them by their purchase gsn.
 */
#include <cmath>

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/wallet.h"
#include "client/services/RedDotManager.h"
#include "engine/text/Decimal.h"

namespace halvard {
namespace {

// What is no number leaves the balance as it was.
void readBalance(std::string_view text, double& balance) {
    // Cuts the blanks at the end. For text of blanks alone the search gives npos, and adding 1
    // wraps it to 0, which leaves an empty view.
    text = text.substr(0, text.find_last_not_of(" \t\r\n") + 1);
    // Cuts blanks and plus signs at the front, so " +12.50" becomes "12.50". If nothing else is
    // there the search gives npos, and the minimum keeps the cut within the text, as remove_prefix
    // demands.
    text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n+"), text.size()));
    // A parser may accept infinity or NaN as a number; neither may become a balance.
    if (const auto value = readDecimal<double>(text); value && std::isfinite(*value)) balance = *value;
}

// A template, because the reply and the notice are different types with the same three fields. One
// event follows when all three balances have been read.
void setWalletBalances(const auto& wallet) {
    const auto shop = ShopStore::instance();
    readBalance(wallet.usdc, shop->usdc);
    readBalance(wallet.game_credit, shop->ombreLux);
    readBalance(wallet.tsvkc, shop->tsvkc);
    fire(CoinShopDataUpdateEvent);
}

}  // namespace

HANDLER(OnShopBuy, ResShopBuy) {
    ShopStore::instance()->AddShopBuyInfo(message->ShopBuyinfo);
    ShopStore::instance()->AddShopBuylimitInfo(message->ShopBuylimitinfo);
    gain(message->listAddItem);
    spend(message->listUseItem);
    gain(message->RewardItem, message->RewardRune, message->RewardEquipment, message->RewardJewel);
    MailStore::instance()->AddUnitMailInfo(message->listUnitMailInfo);
    MailStore::instance()->AddAccountMailInfo(message->listAccountMailInfo);

    // Mail screens are told only if the purchase really brought mail, to the character or to the
    // account.
    if (!message->listUnitMailInfo.empty() || !message->listAccountMailInfo.empty()) fire(MailUpdateEvent);
    fire(InventoryUpdateEvent);
    RedDotManager::OnEventShopBuy();
    fire(ShopDataUpdateEvent, CoinShopDataUpdateEvent);
    // Comes after the goods are stored. If answerCoinPurchase takes up this product, the request
    // isn't finished with this reply, and keepWaiting holds it open.
    const auto bought = message->ShopBuyinfo;
    if (bought && MClient::answerCoinPurchase(bought->product_id, Rec<Message>(message)))
        RecvHandler::keepWaiting();
}

HANDLER(OnSellItem, ResSellItem) {
    gain(message->listAddItem);
    spend(message->listDeleteItemInfo);
    // Sold equipment, runes and jewels stay in their lists with the position Sold, so code that
    // walks these lists must heed the position.
    const auto owned = InventoryStore::instance();
    mark(owned->EquipmentInfos, message->listDeleteEquipmentGsn, &EquipmentInfo::Position,
         PiecePosition::Sold);
    mark(owned->RuneInfos, message->listDeleteRuneGsn, &RuneInfo::Position, PiecePosition::Sold);
    mark(owned->JewelInfos, message->listDeleteJewelGsn, &JewelInfo::Position, PiecePosition::Sold);
    fire(MoneyUpdate);
    fire(InventoryUpdateEvent);
}

HANDLER(OnGetShopInfoProductFlagList, ResGetShopInfoProductFlagList) {
    const auto shop = ShopStore::instance();
    const std::string& bytes = message->ShopInfoProductFlagList;
    // Only the first flags are taken. Once the list has content, a later reply leaves it alone.
    if (auto& flags = shop->m_ShopInfoProductFlagList.byteAr; flags.empty())
        flags.assign(bytes.begin(), bytes.end());
}

// The coin wallet

HANDLER(OnResWalletBalance, ResWalletBalance) {
    setWalletBalances(*message);
}

HANDLER(OnNotiWalletBalance, NotiWalletBalance) {
    setWalletBalances(*message);
}

HANDLER(OnNotiWalletAssociation, NotiWalletAssociation) {
    NetData::instance()->isWalletPossible = message->success;
}

HANDLER(OnNotiCoinRewardFail, NotiCoinRewardFail) {
    ShopStore::instance()->AddCoinRewardFailInfo(message->fail_info);
    fire(CoinShopDataUpdateEvent);
}

HANDLER(OnNotiCoinRewardFailList, NotiCoinRewardFailList) {
    // All failures are stored before the single event, so the screens don't refresh once for each.
    for (const auto& failure : message->fail_info_list) ShopStore::instance()->AddCoinRewardFailInfo(failure);
    fire(CoinShopDataUpdateEvent);
}

HANDLER(OnResCoinRewardReTry, ResCoinRewardReTry) {
    Logger::MessageFormat("usdc : {0}", message->recv_usdc);
    // The failed reward is found by the gsn of its purchase and removed before the screens are
    // told.
    ShopStore::instance()->RemoveCoinRewardInfoByPurchase_coin_gsn(message->purchase_coin_gsn);
    fire(CoinShopDataUpdateEvent);
}

}  // namespace halvard
