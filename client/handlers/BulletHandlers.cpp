#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/store/BulletStore.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/NetData.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/bullets.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/status.h"

namespace halvard {
namespace {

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
