#pragma once

// How far the magic bullets are trained.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"

namespace halvard {

struct MagicBulletLevelInfo;

class BulletStore : public Store<BulletStore> {
public:
    Records<MagicBulletLevelInfo> MagicBulletLevelInfos;
    void AddMagicBulletLevelInfo(const Rec<MagicBulletLevelInfo>&);
};

}  // namespace halvard
