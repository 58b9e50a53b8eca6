/*
 * Sends requests to use items and holds back quick repeats. UseItem keeps one lock per item id in
 * ItemUseLocks, sets it before sending, and drops it early when the reply is a failure. The quick
 * potion messages go out directly, without a lock.
 */
#include "client/world/battle/UseItemRequests.h"

#include "client/base/Singletons.h"
#include "client/game/connection/Request.h"
#include "client/net/protocol/inventory.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/core/Time.h"

namespace halvard {
namespace {

struct ItemUseLocks : Singleton<ItemUseLocks> {
    std::unordered_map<uint32_t, double> SendUseItemLockDic;  // until when
};

}  // namespace

bool MClient::UseItem(const ItemUse& use, OnReply<ResUseItem> callback) {
    constexpr double lockTime = 0.5;
    // An id seen for the first time is entered with 0, which lies in the past, so its first use
    // passes.
    double& lockedUntil = ItemUseLocks::instance().SendUseItemLockDic[use.ItemId];
    if (Time::now() < lockedUntil) {
        // A refused use still gets its callback, with an empty outcome and before this method
        // returns.
        callback({});
        return false;
    }
    // A use at 10.0 blocks the same item until 10.5, while other items stay free.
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
    return ask<ResUseItem>(request, [item = use.ItemId, callback](const Outcome<ResUseItem>& outcome) {
        // A reply may be that of an earlier use, so its handler frees the item that it names.
        if (!outcome) freeItemUseLock(item);
        callback(outcome);
    });
}

void MClient::freeItemUseLock(uint32_t ItemId) {
    // Erasing an id that has no lock does nothing, so repeated calls do no harm.
    ItemUseLocks::instance().SendUseItemLockDic.erase(ItemId);
}

void MClient::UseQuickPotionStart(uint32_t ItemTid) {
    send(ReqUseQuickPotionStart{.UseItemTid = ItemTid});
}

void MClient::UseQuickPotionEnd(uint32_t ItemTid) {
    send(ReqUseQuickPotionEnd{.UseItemTid = ItemTid});
}

}  // namespace halvard
