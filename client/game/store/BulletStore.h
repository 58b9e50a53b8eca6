#pragma once

// How far the magic bullets are trained.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/bullets.h"

namespace halvard {

class BulletStore : public Store<BulletStore> {
public:
    Records<MagicBulletLevelInfo> MagicBulletLevelInfos;
    void AddMagicBulletLevelInfo(const Rec<MagicBulletLevelInfo>&);
};

}  // namespace halvard
