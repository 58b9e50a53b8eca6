/*
 * Stores magic bullet levels that arrive as replies to an upgrade or added experience, or as a
 * notice from the server. Both replies share one path that also books the used items and then
 * announces the money change, while the notice only updates levels.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/BulletStore.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/bullets.h"

namespace halvard {
namespace {

// Takes any reply that has the two fields read here. The event comes last, so its listeners find
// the new level and the items already spent.
void trainMagicBullet(const auto& reply) {
    BulletStore::instance()->AddMagicBulletLevelInfo(reply.MagicBulletLevelinfo);
    spend(reply.listUseItemInfo);
    fire(MoneyUpdate);
}

}  // namespace

HANDLER(OnMagicBulletUpgrade, ResMagicBulletUpgrade) {
    trainMagicBullet(*message);
}

HANDLER(OnMagicBulletAddExp, ResMagicBulletAddExp) {
    trainMagicBullet(*message);
}

HANDLER(OnNotiMagicBulletLevelUpdate, NotiMagicBulletLevelUpdate) {
    for (const auto& level : message->listMagicBulletLevelInfo)
        BulletStore::instance()->AddMagicBulletLevelInfo(level);
}

}  // namespace halvard
