/*
 * Books the results of growth: changed stats, learned skills, trained magic bullets, and restored
 * equipment or experience. Skill, bullet and restore replies put the new state into its store and
 * take off the cost before their events fire, so listeners see both. Two reply types share
 * learnSkill and two share trainMagicBullet, which works because their fields have the same names.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/NetData.h"
#include "client/game/store/RestoreStore.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/magic_bullets.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/status.h"

namespace halvard {
namespace {

void learnSkill(const auto& reply) {
    SkillStore::instance()->AddCharacterSkillInfo(reply.CharacterSkillinfo);
    // The three cost pairs are passed on without a check here, whether or not the skill uses them
    // all.
    spendItem(reply.CostItemId_1, reply.CostItemCnt_1);
    spendItem(reply.CostItemId_2, reply.CostItemCnt_2);
    spendItem(reply.CostItemId_3, reply.CostItemCnt_3);
    fire(SkillDataUpdateEvent);
}

void trainMagicBullet(const auto& reply) {
    GachaStore::instance()->AddMagicBulletLevelInfo(reply.MagicBulletLevelinfo);
    spend(reply.listUseItemInfo);
    fire(MoneyUpdate);
}

}  // namespace

HANDLER(OnChangeUnitStat, ResChangeUnitStat) {
    // A reply without the record counts as a failed request and leaves the current stats in place.
    if (!message->Userinfo) return RecvHandler::failRequest();
    NetData::instance()->MainUserInfo = message->Userinfo;
}

HANDLER(OnGetSkill, ResGetSkill) {
    learnSkill(*message);
}

HANDLER(OnUpgradeSkill, ResUpgradeSkill) {
    learnSkill(*message);
}

HANDLER(OnMagicBulletUpgrade, ResMagicBulletUpgrade) {
    trainMagicBullet(*message);
}

HANDLER(OnMagicBulletAddExp, ResMagicBulletAddExp) {
    trainMagicBullet(*message);
}

// A notice brings levels without a cost, so it does not go through trainMagicBullet.
HANDLER(OnNotiMagicBulletLevelUpdate, NotiMagicBulletLevelUpdate) {
    for (const auto& level : message->listMagicBulletLevelInfo)
        GachaStore::instance()->AddMagicBulletLevelInfo(level);
}

HANDLER(OnRestoreEquipment, ResRestoreEquipment) {
    gain(message->Equipmentinfo);
    RestoreStore::instance()->AddRestoreEquipInfo(message->RemoveRestoreEquipInfo);
    spendItem(message->UseItemId, message->ullUseItemCnt);
    fire(RecoverUpdate, eRecoverEvent::None);
}

HANDLER(OnRestoreExp, ResRestoreExp) {
    // The reply holds the new total, so it replaces the old value instead of being added to it.
    NetData::instance()->MainUserInfo->ullExp = *message->ullExp;
    RestoreStore::instance()->AddRestoreExpInfo(message->RemoveRestoreExpInfo);
    spendItem(message->UseItemId, message->UseItemCnt);
    takeIfPresent(RestoreStore::instance()->m_RestoreExpCountInfo, message->RestoreExpCountinfo);
    // An experience of 0 sends no ExpUpdate; the recovery and quest events go out regardless.
    if (message->ullExp != 0) fire(ExpUpdate);
    fire(RecoverUpdate, eRecoverEvent::None);
    fire(QuestUpdateEvent);
}

}  // namespace halvard
