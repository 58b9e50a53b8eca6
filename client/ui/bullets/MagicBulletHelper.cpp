/*
 * Leads from the id of a bullet's item to its item group, and from there to the table rows, the
 * training and the level. Most functions take the kind and find the group themselves, but
 * GetMagicBulletExpAmount() and ServerMagicBulletUpgrade() expect the group, so the two numbers
 * must not be confused.
 */
#include "client/ui/bullets/MagicBulletHelper.h"

#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/game/requests/BulletRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/bullets/BulletTraining.h"
#include "client/net/protocol/bullets.h"
#include "client/widgets/frame/Sprites.h"

namespace halvard::MagicBulletHelper {
namespace {

Row<ItemLowData::ItemInfoInfo> itemOfBullet(uint32_t kind) {
    // Any other id has the type 0 and gives null here without a search in the table.
    return BulletTID(kind) ? LowDataMgr::GetItemInfo_ItymType(BulletTID(kind)) : nullptr;
}

}  // namespace

uint32_t GetGroupTID(uint32_t kind) {
    const auto item = itemOfBullet(kind);
    return item ? item->ItemGroup : 0;
}

void SetMagicBulletSprite(uint32_t kind, const Ref<Sprite>& sprite) {
    // For an id that is no bullet the sprite keeps its picture.
    if (const auto item = itemOfBullet(kind)) UIMgr::SetSprite(sprite, item->Icon);
}

Rows<MagicBulletLowData::MagicBulletInfo> GetMagicBulletInfoList(uint32_t kind) {
    return LowDataMgr::GetMagicBulletInfoList(GetGroupTID(kind));
}

Row<MagicBulletLowData::MagicBulletInfo> GetMagicBulletInfo(uint32_t kind, uint32_t level) {
    return bulletLevelRow(GetGroupTID(kind), level);
}

Rec<MagicBulletLevelInfo> NetMagicBulletInfo(uint32_t kind) {
    return bulletTrainingOf(GetGroupTID(kind));
}

uint32_t NetBulletLevel(uint32_t kind) {
    return bulletLevelOf(GetGroupTID(kind));
}

float GetMagicBulletExpAmount(uint32_t group) {
    const auto training = bulletTrainingOf(group);
    const auto row = bulletLevelRow(group, bulletLevelOf(group));
    // With 30 points gathered and a TrainingPoint of 120 the result is 0.25. A missing row or a
    // TrainingPoint of 0 gives 0, which also avoids dividing by zero. The result is not limited to
    // 1.
    return row && row->TrainingPoint ? float(training->magic_bullet_exp) / float(row->TrainingPoint) : 0;
}

void ServerMagicBulletUpgrade(uint32_t group, Action<bool> callback) {
    MClient::MagicBulletUpgrade(group, UILogic::replyTo(callback));
}

void ServerMagicBulletAddExp(uint32_t itemTid, uint64_t count, Action<bool> callback) {
    MClient::MagicBulletAddExp(itemTid, count, UILogic::replyTo(callback));
}

}  // namespace halvard::MagicBulletHelper
