/*
 * Keeps training records by magic_bullet_group, and has RedDotManager look again when merge has
 * returned a record.
 */
#include "client/game/store/BulletStore.h"

#include "client/net/protocol/bullets.h"
#include "client/services/RedDotManager.h"

namespace halvard {

void BulletStore::AddMagicBulletLevelInfo(const Rec<MagicBulletLevelInfo>& level) {
    if (merge(MagicBulletLevelInfos, level, &MagicBulletLevelInfo::magic_bullet_group))
        RedDotManager::OnEventAddMagicBulletLevelInfo();
}

}  // namespace halvard
