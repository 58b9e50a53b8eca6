#pragma once

// The two kinds of magic bullet, and how far the character has trained each. A kind is the id of its item;
// any other id is no bullet, with the group and type 0.

#include "client/data/Lookups.h"
#include "client/net/protocol/forward/bullets.h"
#include "engine/objects/Action.h"

namespace halvard {

class Sprite;

namespace MagicBulletHelper {

inline constexpr uint32_t attackBullet = 310010001, defenceBullet = 310020001;
inline constexpr uint32_t AtkBulletItemType = 31001, DefBulletItemType = 31002;

constexpr uint32_t BulletTID(uint32_t kind) {  // its item type
    return kind == attackBullet ? AtkBulletItemType : kind == defenceBullet ? DefBulletItemType : 0;
}
uint32_t GetGroupTID(uint32_t kind);
void SetMagicBulletSprite(uint32_t kind, const Ref<Sprite>& sprite);

Rows<MagicBulletLowData::MagicBulletInfo> GetMagicBulletInfoList(uint32_t kind);
Row<MagicBulletLowData::MagicBulletInfo> GetMagicBulletInfo(uint32_t kind, uint32_t level);

Rec<MagicBulletLevelInfo> NetMagicBulletInfo(uint32_t kind);  // without one, a new one of level 1
uint32_t NetBulletLevel(uint32_t kind);                       // at least 1
float GetMagicBulletExpAmount(uint32_t group);                // 1 is the next level

void ServerMagicBulletUpgrade(uint32_t group, Action<bool> callback);
void ServerMagicBulletAddExp(uint32_t itemTid, uint64_t count, Action<bool> callback);

}  // namespace MagicBulletHelper
}  // namespace halvard
