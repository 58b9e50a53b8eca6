#include "client/world/hero/UseItemRequests.h"

#include <algorithm>
#include <deque>

#include "client/base/Singletons.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/connection/Request.h"
#include "client/game/requests/AnswerOf.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

// Potions are drunk by themselves while the player opens a box, so several may wait for this kind of reply.
struct WaitingUse {
    uint32_t item;
    double sentAt;
    OnReply<ResUseItem> callback;

    void end(const Outcome<ResUseItem>& outcome) const {
        if (!outcome) MClient::freeItemUseLock(item);  // else the reply's handler has done it
        callback(outcome);
    }
};
using WaitingUses = std::deque<WaitingUse>;

struct ItemUses : Singleton<ItemUses> {
    std::unordered_map<uint32_t, double> SendUseItemLockDic;  // until when
    std::weak_ptr<WaitingUses> waiting;                       // gone when all callbacks were forgotten
};

void awaitReply(const std::shared_ptr<WaitingUses>& uses) {
    const auto answer = [uses](const Outcome<Message>& any) {
        Outcome<ResUseItem> outcome(messageAs<ResUseItem>(any.reply));
        outcome.error = any.error;
        if (!outcome && !outcome.error) {  // nor will there be one for the others
            for (const WaitingUse& use : std::exchange(*uses, {})) use.end(outcome);
            return;
        }
        std::erase_if(*uses, [](const WaitingUse& use) { return Time::now() - use.sentAt > longestAnswer; });
        if (uses->empty()) return;  // or a listener has ended the connection
        // Answers come in the order of the requests, but only a success names its item. It may be one that
        // the server uses while a slot is held, or come too late.
        auto answered = uses->begin();
        if (outcome) {
            const auto unique = outcome->UseUniqueItemInfo;
            const uint32_t item = unique ? *unique->item_id : *outcome->ItemId;
            if (item != 0) answered = std::ranges::find(*uses, item, &WaitingUse::item);
            if (answered == uses->end()) return awaitReply(uses);
        }
        const WaitingUse use = *answered;
        uses->erase(uses->begin(), answered + 1);
        if (!uses->empty()) awaitReply(uses);
        use.end(outcome);
    };
    RecvHandler::AddCBDic(ResUseItem::kind, answer, IfLost::Repeat, ReqUseItem::kind);
}

}  // namespace

bool MClient::UseItem(const ItemUse& use, OnReply<ResUseItem> callback) {
    constexpr double lockTime = 0.5;
    double& lockedUntil = ItemUses::instance().SendUseItemLockDic[use.ItemId];
    if (Time::now() < lockedUntil) {
        callback({});
        return false;
    }
    lockedUntil = Time::now() + lockTime;

    const auto player = CharacterMgr::instance()->MainPlayer;
    const auto target = player ? player->targets.TargetUnit() : nullptr;
    const ReqUseItem request{.ItemId = use.ItemId,
                             .ullItemGsn = use.ItemGsn,
                             .UseCount = use.UseCnt,
                             .SelectValue_1 = use.SelectValue_1,
                             .SelectValue_2 = use.SelectValue_2,
                             .SelectValue_3 = use.SelectValue_3,
                             .AutoUse = use.AutoUse,
                             .TargetSuid = target ? target->Suid : 0};
    const WaitingUse waiting{use.ItemId, Time::now(), std::move(callback)};
    if (!send(request)) {
        waiting.end({});
        return false;
    }
    auto uses = ItemUses::instance().waiting.lock();
    if (!uses) ItemUses::instance().waiting = uses = std::make_shared<WaitingUses>();
    uses->push_back(waiting);
    awaitReply(uses);
    return true;
}

void MClient::freeItemUseLock(uint32_t ItemId) {
    ItemUses::instance().SendUseItemLockDic.erase(ItemId);
}

void MClient::UseQuickPotionStart(uint32_t ItemTid) {
    send(ReqUseQuickPotionStart{.UseItemTid = ItemTid});
}

void MClient::UseQuickPotionEnd(uint32_t ItemTid) {
    send(ReqUseQuickPotionEnd{.UseItemTid = ItemTid});
}

}  // namespace halvard
