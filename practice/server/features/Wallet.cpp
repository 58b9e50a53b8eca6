/*
 * Keeps a wallet for each account, shared by its characters, and reports its balance. The first
 * payout on an account is held back as a lost purchase, which the client can claim by a retry;
 * later ones are credited at once. Login repeats the balance and any purchase still unclaimed.
 */
#include "practice/server/features/Wallet.h"

#include "client/net/protocol/wallet.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

// One number is enough, as a wallet holds at most one lost purchase.
constexpr int64_t kLostPurchase = 1;

template <class Message>
Message balanceOf(const Wallet& wallet) {
    return {.usdc = std::to_string(wallet.usdc),
            .game_credit = std::to_string(wallet.game_credit),
            .tsvkc = std::to_string(wallet.tsvkc)};
}

Rec<CoinRewardFailInfo> lostPurchase(const Wallet& wallet) {
    const auto info = makeRec<CoinRewardFailInfo>();
    info->shop_tid = wallet.lostProduct;
    info->purchase_coin_gsn = kLostPurchase;
    return info;
}

struct Losses {
    bool happened = false;
    FIELDS(Losses, happened)
};

}  // namespace

void tellBalance(Character& me) {
    me.send(balanceOf<NotiWalletBalance>(me.account.extra<Wallet>()));
}

// exchange gives the old value, so only the first call goes past this branch. With a balance of
// 25, a first payout of 5 leaves 25, and the retry makes it 30.
void payOut(Character& me, uint32_t product, double usdc) {
    Wallet& wallet = me.account.extra<Wallet>();
    if (std::exchange(me.account.extra<Losses>().happened, true)) {
        wallet.usdc += usdc;
        return tellBalance(me);
    }
    wallet.lostProduct = product;
    wallet.lostUsdc = usdc;
    me.send(NotiCoinRewardFail{.fail_info = lostPurchase(wallet)});
}

ON_REQUEST(ReqWalletBalance) {
    me.send(balanceOf<ResWalletBalance>(me.account.extra<Wallet>()));
}

ON_REQUEST(ReqCoinRewardReTry) {
    Wallet& wallet = me.account.extra<Wallet>();
    if (!wallet.lostProduct) return me.refuse();
    // Clearing the product first marks the purchase as claimed, so a second retry is refused.
    wallet.lostProduct = 0;
    wallet.usdc += wallet.lostUsdc;
    me.send(ResCoinRewardReTry{.purchase_coin_gsn = request.purchase_coin_gsn,
                               .recv_usdc = std::to_string(wallet.lostUsdc)});
    tellBalance(me);
}

ON(gifts, linkWallet, Character& me) {
    Wallet& wallet = me.account.extra<Wallet>();
    // Once per account: a further character does not reset the balance.
    if (std::exchange(wallet.isLinked, true)) return;
    wallet.usdc = 25, wallet.game_credit = 400, wallet.tsvkc = 3;
}

ON(loggingIn, tellOfWallet, Character& me, ResCharacterLogin&) {
    // Put off, so that these messages are not sent while the login reply is still being made.
    me.server.after(0, [&me] {
        const Wallet& wallet = me.account.extra<Wallet>();
        if (!wallet.isLinked) return;
        me.send(NotiWalletAssociation{.success = true});
        tellBalance(me);
        if (wallet.lostProduct) me.send(NotiCoinRewardFailList{.fail_info_list = {lostPurchase(wallet)}});
    });
}

}  // namespace halvard::practice
