/*
 * Keeps the set of bets already asked for, so that each is sent at most once while this component
 * lives. What is in the set is also passed along when the next uncollected bet is looked up.
 */
#include "client/ui/arena/war/WarClaims.h"

#include "client/game/requests/ArenaRequests.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/net/protocol/arena_war.h"
#include "client/ui/arena/HallPopup.h"
#include "client/ui/arena/war/UIFIghtResultPanel_New.h"
#include "client/ui/arena/war/UIFightBattleRefundPanel_New.h"

namespace halvard {

Ref<WarClaims> WarClaims::ofVisit() {
    return MonsterBattleMgr::UICamera_()->getOrAdd<WarClaims>();
}

Rec<MonsterWarBattingInfo> WarClaims::next() const {
    const bool isShown = findOne<UIFIghtResultPanel_New>() || findOne<UIFightBattleRefundPanel_New>();
    return isShown ? nullptr : MonsterWar::uncollectedBet(asked_);
}

void WarClaims::collect(uint64_t bet, OnReply<ResMonsterWarCalculate> callback) {
    // The bet is entered before the request goes out, so a failed request is not sent again
    // either. A repeated call gets an empty outcome at once.
    if (!asked_.insert(bet).second) return callback({});
    MClient::MonsterBattleCalculate(bet, hallReplyTo<ResMonsterWarCalculate>(callback));
}

void WarClaims::collectReward(uint64_t bet, Action<> collected) {
    constexpr uint32_t inBag = 10005540, inMail = 10005541;
    collect(bet, [collected](const Outcome<ResMonsterWarCalculate>& reply) {
        collected();
        if (reply) tellInHall(reply->AddItemInfo ? inBag : inMail);
    });
}

}  // namespace halvard
